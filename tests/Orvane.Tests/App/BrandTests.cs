/*
 * Opens worlds that each wear one club's brand and checks colours, fonts, boards and logos, and
 * what is said when a brand is damaged. Open builds the world, installs the paintbox and puts the
 * brand on it; the caller owns that world and disposes of it. Tests that spoil something work on
 * CopyOfBrands, a copy in memory, and either read the record directly or hand the copy to Open as
 * the world's assets. Scene objects are built while the world's scope is entered.
 */
using System.Numerics;
using Engine;
using Engine.Paint;
using Engine.Rendering;
using Engine.Ui;

namespace Orvane.Tests;

public sealed class BrandTests
{
    [Fact]
    public void Two_clubs_run_side_by_side_in_their_own_colours_and_letters()
    {
        using World green = Open("wrenholt"), violet = Open("kitewood");
        // The same value stands in the wrenholt record as "#23805A"; the first row of
        // A_damaged_brand_says_what_is_wrong_with_it replaces that very text, so a new club colour
        // has to be changed in both places.
        Assert.Equal(Color.FromRgb(0x23805A), LogInColour(green));
        Assert.Equal(Color.FromRgb(0x8A4FE0), LogInColour(violet));
        // Widths tell the fonts apart here: the same words in the same style come out differently
        // wide. Two different fonts that happened to be equally wide would fail this line.
        Assert.NotEqual(TitleWidth(green, "Sign in"), TitleWidth(violet, "Sign in"));
        // Neither club's font has these letters.
        Assert.Equal(TitleWidth(green, "日本"), TitleWidth(violet, "日本"));
    }

    [Theory]
    [InlineData("ultimate"), InlineData("soccer"), InlineData("basketball")]
    public void Every_board_around_a_field_shows_something_and_can_be_seen_from_the_middle(string place)
    {
        foreach (string name in (string[])["orvane", "wrenholt", "kitewood"])
        {
            using World world = Open(name);
            using World.Scope scope = world.Enter();
            // Single throws unless exactly one venue has this key, so a mistyped place fails here
            // and not at the boards.
            Venue venue = ((Venue[])[Venue.Ultimate, Venue.Soccer, Venue.Basketball]).Single(each => each.Key == place);
            world.Scenes.Permanent.Add(CourtsideAdvertising.Build(venue));
            IReadOnlyList<MeshVisual> boards = [.. world.Get<VisualSet>().All.OfType<MeshVisual>()];
            Assert.Equal(12, boards.Count);
            // Twelve boards share two pictures, so a board whose first material lacks its texture
            // would add a third value, null, and fail.
            Assert.Equal(2, boards.Select(board => board.Materials[0].Texture).Distinct().Count());
            Assert.All(boards, board =>
            {
                Transform at = board.Object.Transform;
                // The turned Z axis is where the board faces, and inwards leads from the board to
                // the middle. A board 10 to the left of the middle that faces right gives 1 * 10 =
                // 10; turned round it gives -10. Above zero means that the two directions are less
                // than 90 degrees apart.
                Vector3 front = Vector3.Transform(Vector3.UnitZ, at.Rotation), inwards = venue.Center - at.Position;
                Assert.True(Vector3.Dot(front, inwards) > 0, $"The board at {at.Position} turns its back to the field.");
            });
        }
    }

    [Fact]
    public void The_last_entry_holds_and_a_board_that_is_not_there_is_named()
    {
        using World world = Open("wrenholt");
        using World.Scope scope = world.Enter();
        var errors = new List<string>();
        world.Log.Written += entry => errors.Add(entry.Text);
        MeshVisual[] boards = [.. Enumerable.Range(0, 4).Select(_ => new MeshVisual())];
        // A board needs an object of its own, because the scale is read from
        // board.Object.Transform further down.
        foreach (MeshVisual board in boards) world.Scenes.Permanent.Add(new SceneObject("board", board));
        var name = new BrandFile("brands/wrenholt/banners/soccer-name.png");
        var courtside = new CourtsideAdvertising { AdvertisingBanners = boards, Place = "soccer" };
        // Both entries hold for "soccer", and the second names boards 0, 4 and 2. Four boards end
        // at index 3, so the 4 is logged once, and the 2 behind it must still count: boards 0 and
        // 2 get the double width, 1 and 3 keep 1.
        BrandContentCourtside[] entries = [new(name), new(name, [0, 4, 2]) { Banner_Scale = new Vector2(2, 1) }];
        courtside.Rebrand(new BrandContent { Courtside_Banners = new Dictionary<string, BrandContentCourtside[]> { ["soccer"] = entries } });
        Assert.Equal([2, 1, 2, 1], boards.Select(board => board.Object.Transform.LocalScale.X));
        Assert.EndsWith("out-of-limits courtside banner, index 1 of 4 banners", Assert.Single(errors));
    }

    /// <summary>
    /// Each row replaces a text in the record and names words that the message must contain. The
    /// row with "AcentLine" adds an unknown entry beside the right one, so even a null under an
    /// unknown name is refused. The last row takes away each opening brace, which leaves no JSON at
    /// all.
    /// </summary>
    [Theory]
    [InlineData("\"#23805A\"", "\"green\"", "\"green\" is no colour")]
    [InlineData("logo-square.svg", "logo.svg", "no file \"logo.svg\"")]
    [InlineData("logo-square.svg", "../orvane/logo-square.svg", "no file \"../orvane")]
    [InlineData("\"CompanyName\"", "\"Company\"", "$.Company")]
    [InlineData("\"CompanyName\": \"Wrenholt\"", "\"CompanyName\": null", "CompanyName")]
    [InlineData("\"AccentLine\"", "\"AcentLine\": null, \"AccentLine\"", "AcentLine")]
    [InlineData("\"Banner_Indices\"", "\"Banner_Indexes\"", "Banner_Indexes")]
    [InlineData("{", "", "LineNumber")]
    public void A_damaged_brand_says_what_is_wrong_with_it(string right, string wrong, string said)
    {
        MemoryFiles files = CopyOfBrands();
        const string Record = "brands/wrenholt/brand.json";
        // If a row's text were no longer in the record, Replace would change nothing, the brand
        // would be read and Throws would fail. Rows must therefore follow the wording of the
        // shipped record.
        files.WriteText(Record, files.ReadText(Record)!.Replace(right, wrong));
        var problem = Assert.Throws<InvalidDataException>(() => BrandContent.Read(files, "wrenholt"));
        Assert.StartsWith("The brand \"wrenholt\" cannot be used.", problem.Message);
        Assert.Contains(said, problem.Message);
    }

    [Fact]
    public void A_record_may_begin_with_the_mark_that_some_editors_write()
    {
        MemoryFiles files = CopyOfBrands();
        const string Record = "brands/wrenholt/brand.json";
        // The mark is one character, U+FEFF, before the first brace; the rest of the record stays
        // as it was.
        files.WriteText(Record, '\uFEFF' + files.ReadText(Record)!);
        Assert.Equal("Wrenholt", BrandContent.Read(files, "wrenholt").CompanyName);
    }

    [Theory]
    [InlineData("logo-square.svg")]
    [InlineData("fonts/RobotoSlab-Bold.otf")]
    [InlineData("banners/ultimate-name.png")]
    public void A_file_with_rubbish_in_it_is_named_and_keeps_nobody_out(string file)
    {
        MemoryFiles files = CopyOfBrands();
        string address = $"brands/wrenholt/{file}";
        // Writing also creates files, so a mistyped name would spoil nothing, and the missing
        // error would look like a fault of the brand.
        Assert.True(files.Exists(address));
        files.WriteText(address, "rubbish");
        using World world = Open("wrenholt", files);
        using World.Scope scope = world.Enter();
        var errors = new List<string>();
        // Listening begins after the world is open, so the one error has to come from the uses
        // below: the logo is painted, a title is shaped and the boards are built, one for each
        // kind of file in the rows.
        world.Log.Written += entry => errors.Add(entry.Text);
        string logo = BrandContent.Current.Icons.Default.Address;
        world.Find<Paintbox>()!.Paint(new Vector2(32), 1, painter => painter.DrawDrawing(logo, new Rect(0, 0, 32, 32), Color.White));
        TitleWidth(world, "Sign in");
        world.Scenes.Permanent.Add(CourtsideAdvertising.Build(Venue.Ultimate));
        Assert.Contains(address, Assert.Single(errors));
    }

    [Fact]
    public void A_club_without_vector_drawings_sees_its_logo_too()
    {
        MemoryFiles files = CopyOfBrands();
        const string Record = "brands/wrenholt/brand.json";
        files.WriteText(Record, files.ReadText(Record)!.Replace("logo-square.svg", "banners/ultimate-name.png"));
        using World world = Open("wrenholt", files);
        string logo = world.Get<BrandContent>().Icons.Default.Address;
        PixelImage icon = world.Find<Paintbox>()!.Paint(new Vector2(32), 1, painter => painter.DrawDrawing(logo, new Rect(0, 0, 32, 32), Color.White));
        // One value above zero is enough: what counts is that something was drawn, not how it
        // looks.
        Assert.Contains(icon.Pixels, value => value > 0);
    }

    static World Open(string brand, IFileStore? assets = null)
    {
        var world = new World(new Outside { Assets = assets ?? DiskFiles.Shipped });
        Paintbox.Install(world);
        BrandContent.Read(world.Outside.Assets, brand).PutOn(world);
        return world;
    }

    /// <summary>
    /// Names are kept as they are, so "brands/wrenholt/brand.json" means the same in the copy.
    /// Nothing but the brands is copied; a test that needs other assets must add them.
    /// </summary>
    static MemoryFiles CopyOfBrands()
    {
        var files = new MemoryFiles();
        foreach (string file in DiskFiles.Shipped.List("brands")) files.Write(file, DiskFiles.Shipped.Read(file));
        return files;
    }

    /// <summary>
    /// The colour is read after the button has been on a canvas for one frame. The canvas stays in
    /// the world afterwards.
    /// </summary>
    static Color LogInColour(World world)
    {
        using World.Scope scope = world.Enter();
        SceneObject button = Make.Button("Log In", ButtonLook.Primary);
        world.Scenes.Permanent.Add(new SceneObject("Canvas", new Canvas()).Add(button));
        world.Frames.Step();
        return button.Get<RoundedImage>()!.Color;
    }

    /// <summary>
    /// With no limit to the width the text is not wrapped, so this is the width of a single line.
    /// </summary>
    static float TitleWidth(World world, string text) => world.Find<ITextShaper>()!.Shape(text, Theme.Title, float.PositiveInfinity).Size.X;
}
