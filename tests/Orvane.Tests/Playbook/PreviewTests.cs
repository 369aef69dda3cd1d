/*
 * Tests the drawing of play previews at three levels: the pixel lists from Shapes, the finished
 * picture from PlayPreviewImage, and the store's work of drawing and caching previews after a
 * config is loaded. The picture tests use tiny courts of known colours, so a pixel read with At
 * tells what was drawn there. The store tests first dispatch a court image, then load,
 * authenticate and announce the config, and step frames until twelve previews are there.
 */
using System.Numerics;
using Engine;
using Engine.Rendering;

namespace Orvane.Tests;

/// <summary>The small pictures of plays, pixel by pixel.</summary>
public sealed class PreviewTests : StoreFixture
{
    public PreviewTests() : base(new Outside { Assets = DiskFiles.Shipped }) { }

    [Fact]
    public void Shapes_fill_what_lies_inside_them()
    {
        // A pixel counts only if it is nearer to the centre than the radius. Radius 1 leaves the
        // centre alone, and radius 3 gives the 25 points with x² + y² below 9; the four at exactly
        // 3 would make it 29.
        Assert.Equal([new Vector2(5, 7)], Shapes.FillCircle(new Vector2(5, 7), 1));
        Assert.Equal(25, Shapes.FillCircle(Vector2.Zero, 3).Count);
        Assert.Equal(11 * 2, Shapes.DrawLine(Vector2.Zero, new Vector2(10, 0), 2).Count);
        // Halfway, the curve is at a quarter of each end plus half of the control point: x = 25 +
        // 25 = 50, y = 50. A stroke of width 4 there does not reach down to y = 30.
        List<Vector2> bend = Shapes.DrawBezier(Vector2.Zero, new Vector2(50, 100), new Vector2(100, 0), 50, 4);
        Assert.Contains(new Vector2(50, 50), bend);
        Assert.DoesNotContain(new Vector2(50, 30), bend);

        // A line thinner than a pixel must still have no gaps: one pixel for each x, with y
        // rounded from 0, 1/3, 2/3 and 1.
        Assert.Equal([new(0, 0), new(1, 0), new(2, 1), new(3, 1)], Shapes.DrawLine(Vector2.Zero, new Vector2(3, 1), 0.5f));
        Assert.Equal(Enumerable.Range(0, 101), Shapes.DrawBezier(Vector2.Zero, new Vector2(50, 100), new Vector2(100, 0), 50, 0.5f)
            .Select(pixel => (int)pixel.X).Distinct());
    }

    [Fact]
    public void Everybody_stands_where_the_play_begins()
    {
        PlayData play = ConfigDeserializer.LoadConfig(world.Outside.Assets.ReadText("playbooks/ultimate.json")!).PlaysById["ult-02"];
        var court = new PixelImage(4, 8);
        // Makes the whole court opaque 0x408040, the colour expected below at (90, 320).
        for (int i = 0; i < court.Pixels.Length; i++) court.Pixels[i] = (byte)(i % 4 == 3 ? 255 : i % 4 == 1 ? 128 : 64);
        PixelImage picture = new PlayPreviewImage(play, court).Draw();

        Assert.Equal(0xCCCCCC, At(picture, 40, 100));
        Assert.Equal(0x408040, At(picture, 90, 320));
        int attackers = 0, defenders = 0;
        for (int y = 0; y < picture.Height; y++)
            for (int x = 0; x < picture.Width; x++)
            {
                if (picture.Pixels[(x + y * picture.Width) * 4 + 3] < 255) continue;
                if (At(picture, x, y) is not (0x1F6FD0 or 0xF2A51E)) continue;
                // Cards cut off the frame and a little more.
                Assert.InRange(y, 30, picture.Height - 30);
                if (At(picture, x, y) == 0x1F6FD0) attackers++;
                else defenders++;
            }

        // Pixels are counted, not figures, so discs that overlap lower the sum. A full disc of
        // radius 7 has 145 pixels, which allows 725 to 1015 for each side.
        int disc = Shapes.FillCircle(Vector2.Zero, 7).Count;
        Assert.InRange(attackers, disc * 5, disc * 7);
        Assert.InRange(defenders, disc * 5, disc * 7);
    }

    [Fact]
    public void A_card_shows_the_first_option_as_it_was_drawn_whatever_is_open()
    {
        PlayData play = ConfigDeserializer.LoadConfig(world.Outside.Assets.ReadText("playbooks/ultimate.json")!).PlaysById["ult-02"];
        var court = new PixelImage(4, 8);
        byte[] drawn = Pixels();
        play.MirrorPlay(CameraReferences.CourtCenterAxes.X);
        Assert.Equal(drawn, Pixels());
        play.SetOption(1);
        Assert.Equal(drawn, Pixels());

        // Builds a new image object for each call, so equal bytes cannot come from a picture kept
        // in an earlier one.
        byte[] Pixels() => new PlayPreviewImage(play, court).Draw().Pixels;
    }

    [Fact]
    public void Behind_the_goal_line_the_ground_goes_on()
    {
        Configurator.Sport = SPORTS.SOCCER;
        PlayData corner = ConfigDeserializer.LoadConfig(world.Outside.Assets.ReadText("playbooks/soccer.json")!).PlaysById["soc-03"];
        var court = new PixelImage(100, 200);
        Array.Fill(court.Pixels, (byte)255);
        // Clears red and blue inside a border one pixel wide, which leaves a green field with
        // white edge lines. If the edge were repeated behind the goal line, column 100 would hold
        // far more than four white pixels.
        for (int y = 1; y < 199; y++)
            for (int x = 1; x < 99; x++) (court.Pixels[(x + y * 100) * 4], court.Pixels[(x + y * 100) * 4 + 2]) = (0, 0);
        PixelImage picture = new PlayPreviewImage(corner, court).Draw();
        Assert.InRange(Enumerable.Range(0, picture.Height).Count(y => At(picture, 100, y) == 0xFFFFFF), 1, 4);
    }

    [Fact]
    public void Pictures_are_drawn_once_for_each_version_of_a_play()
    {
        string playbook = world.Outside.Assets.ReadText("playbooks/ultimate.json")!;
        store.Dispatch(ACTIONS.STORE_COURT_IMAGE, (COURT_TYPE.ULTIMATE_FULL, new PixelImage(4, 8)));
        var notices = new List<string>();
        store.OnStoreUpdate += (_, state, _) => notices.AddRange(state.LoadingState.NotificationTrayProcesses.Values.Select(job => job.Description));
        Load(playbook);
        Assert.Equal(12, world.Outside.Cache.List("").Count);
        Assert.Contains("Generating 12 play images", notices);

        notices.Clear();
        Load(playbook);
        Assert.Empty(notices);

        // A new lastModified on one play must redraw that play alone, and its picture takes the
        // place of the old one, since the cache stays at 12.
        Load(playbook.Replace("2026-05-01T09:00:00Z", "2026-05-02T09:00:00Z"));
        Assert.Contains("Generating 1 play image", notices);
        Assert.Equal(12, world.Outside.Cache.List("").Count);
    }

    [Fact]
    public void After_an_error_the_missing_pictures_are_drawn()
    {
        store.Dispatch(ACTIONS.STORE_COURT_IMAGE, (COURT_TYPE.ULTIMATE_FULL, new PixelImage(4, 8)));
        store.Dispatch(ACTIONS.LOAD_CONFIG, world.Outside.Assets.ReadText("playbooks/ultimate.json")!);
        store.Dispatch(ACTIONS.CONFIG_AUTHENTICATE);
        store.Dispatch(ACTIONS.CONFIG_LOADED);
        store.Dispatch(ACTIONS.DEV_TEST_ERROR);
        // The condition is never true, so this uses up its whole limit and gives drawing the
        // chance to go on wrongly during the error.
        world.Frames.StepUntil(() => false, 10);
        Assert.Empty(state.UIState.PlaybookUIState.PlayPreviewsByPlayId);
        store.Dispatch(ACTIONS.ERROR_CONTINUE);
        Assert.True(world.Frames.StepUntil(() => state.UIState.PlaybookUIState.PlayPreviewsByPlayId.Count == 12));
    }

    void Load(string playbook)
    {
        store.Dispatch(ACTIONS.LOAD_CONFIG, playbook);
        store.Dispatch(ACTIONS.CONFIG_AUTHENTICATE);
        // Without this, the pictures of an earlier Load would satisfy the wait below at once. The
        // extra steps after the wait let late notices and cache writes arrive before a test counts
        // them.
        state.UIState.PlaybookUIState.PlayPreviewsByPlayId.Clear();
        store.Dispatch(ACTIONS.CONFIG_LOADED);
        Assert.True(world.Frames.StepUntil(() => state.UIState.PlaybookUIState.PlayPreviewsByPlayId.Count == 12));
        world.Frames.StepUntil(() => false, 10);
    }

    static int At(PixelImage picture, int x, int y)
    {
        // Four bytes a pixel, row by row. Alpha is left out, so bytes 64, 128, 64 give 0x408040.
        int at = (x + y * picture.Width) * 4;
        return picture.Pixels[at] << 16 | picture.Pixels[at + 1] << 8 | picture.Pixels[at + 2];
    }
}
