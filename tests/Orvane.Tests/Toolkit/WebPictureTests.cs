/*
 * Follows a web picture from its address to the card and to the disk cache, with Album standing in
 * for the web. Album answers from a dictionary keyed by path, records each request and can be
 * switched offline. The first test looks at cards, where addresses change while answers are still
 * due. The second uses WebPictures directly and shows what outlives a fresh start.
 */
using Engine;
using Engine.Paint;
using Engine.Rendering;
using Engine.Ui;
using static Engine.Ui.Make;

namespace Orvane.Tests;

public sealed class WebPictureTests : StoreFixture
{
    readonly Album album;

    public WebPictureTests() : this(new Album()) { }

    /// <summary>
    /// The album has to go into the base constructor and into the field, so the public constructor
    /// makes it once and passes it through here.
    /// </summary>
    WebPictureTests(Album album) : base(new Outside { Web = album }) => this.album = album;

    [Fact]
    public void A_face_is_fetched_once_and_a_card_that_shows_somebody_else_by_then_is_left_alone()
    {
        world.Set<IImageCodec>(new ImageCodec());
        album.Pictures["/ann"] = new ImageCodec().EncodePng(new PixelImage(4, 2));
        // The answer arrives with status 200 but holds no picture, so decoding has to fail without
        // harm.
        album.Pictures["/broken"] = "<html></html>"u8.ToArray();
        SceneObject cards = Row(0).Holding(Card(out WebPicture first), Card(out WebPicture second));
        world.Scenes.Permanent.Add(new SceneObject("canvas", new Canvas()).Holding(cards));

        first.Address = "https://pictures.example/ann";
        second.Address = "https://pictures.example/ann";
        Assert.True(first.Placeholder.IsActive);
        Settle();
        Assert.Equal((true, true, false), (Shows(first), Shows(second), first.Placeholder.IsActive));
        // Two cards with the same address, both set before any answer was shown, lead to a single
        // request.
        Assert.Equal(["/ann"], album.Asked);

        foreach (string missing in new[] { "https://pictures.example/gone", "https://pictures.example/broken", "no address" })
        {
            // A good address is replaced at once, so its answer may come when the card already
            // wants something else. The lengths 29, 31 and 10 make the address a different one in
            // each round.
            first.Address = $"https://pictures.example/ann?for={missing.Length}";
            first.Address = missing;
            Assert.True(first.Placeholder.IsActive);
            Settle();
            Assert.False(Shows(first));
        }

        // What was missing is asked for again when its screen opens again.
        first.Address = "https://pictures.example/gone";
        Settle();
        album.Pictures["/gone"] = album.Pictures["/ann"];
        cards.SetActive(false);
        cards.SetActive(true);
        Settle();
        Assert.True(Shows(first));

        static SceneObject Card(out WebPicture face) => WebPicture.Build(Icon("player").Fill()).Sized(50, 50).Out(out face);
        // A picture counts as shown only if its sprite came from a decoded image and its object is
        // active; the placeholder's icon does not count.
        static bool Shows(WebPicture face) => face.Picture is { Sprite: PictureSprite, Object.IsActive: true };
        void Settle() => hand.Wait(0.2f);
    }

    [Fact]
    public void A_face_that_came_once_needs_no_connection()
    {
        world.Set<IImageCodec>(new ImageCodec());
        album.Pictures["/ann"] = new ImageCodec().EncodePng(new PixelImage(4, 2));
        Assert.Equal(4, Fetch()?.Width);
        album.IsOnline = false;
        Assert.Equal(4, Fetch()?.Width);
        string kept = Assert.Single(world.Outside.Cache.List("pictures"));
        // The address has more than 400 characters, yet the name of the cached file stays short.
        Assert.InRange(kept.Length, 10, 100);
        world.Outside.Cache.Write(kept, "damaged"u8);
        // Offline, with a damaged file, the task must complete with null; an exception would
        // surface when Result is read.
        Assert.Null(Fetch());

        PixelImage? Fetch()
        {
            // A new instance remembers nothing, so only the cache of the shared world can supply
            // the picture once the album is offline.
            var pictures = new WebPictures();
            ((IWorldPart)pictures).Join(world);
            Task<PixelImage?> face = pictures.Get("https://pictures.example/ann?signature=" + new string('a', 400));
            hand.Wait(0.2f);
            return face.IsCompleted ? face.Result : null;
        }
    }

    sealed class Album : IWebClient
    {
        public Dictionary<string, byte[]> Pictures { get; } = [];
        public List<string> Asked { get; } = [];
        public bool IsOnline { get; set; } = true;

        public Task<WebAnswer> Send(WebRequest request, CancellationToken cancellation = default)
        {
            // Only the path is noted, without the query, and offline attempts are noted too.
            Asked.Add(request.Address.AbsolutePath);
            if (!IsOnline) return Task.FromResult(new WebAnswer(0, "There is no network.", []));
            return Task.FromResult(Pictures.TryGetValue(request.Address.AbsolutePath, out byte[]? file) ? new WebAnswer(200, "OK", file) : new WebAnswer(404, "Not Found", []));
        }
    }
}
