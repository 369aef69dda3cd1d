/*
 * Composes a sheet of finished pictures, with a row for each page and a column for each brand.
 * Open has Shots take every picture with options of its own, then places it as an image on one
 * canvas, which joins the scene when the last picture is in place.
 */
using System.Numerics;
using Engine;
using Engine.Ui;
using static Engine.Ui.Make;

namespace Gallery.Pages;

/// <summary>The same screens for two clubs, side by side. Each picture comes from a world of its own.</summary>
sealed class BrandsPage : Page
{
    static readonly string[] Brands = ["wrenholt", "kitewood"];

    static readonly Dictionary<string, (string Page, float Seconds)[]> Shown = new()
    {
        ["brands"] = [("sign-in", 1), ("program/startup-menu", 2)],
        ["brands/playbook"] = [("program/playbook", 3), ("settings", 1)],
        ["brands/outdoors"] = [("play/ultimate/1", 3), ("play/soccer/1", 3)],
        ["brands/hall"] = [("play/basketball/1", 3), ("poster", 2.6f)],
    };

    public override IEnumerable<string> Names => Shown.Keys;
    public override bool HasField => false;

    public override void Open(World world, string name)
    {
        // The cells keep their size while the pictures follow the screen: 2560x1440 gives pictures
        // of 1280x720 pixels in cells of 640x360.
        Vector2 cell = new(640, 360);
        Vector2 pixels = world.Screen.Size / 2;
        SceneObject sheet = new("Brands", new Canvas());
        for (int row = 0; row < Shown[name].Length; row++)
        {
            for (int column = 0; column < Brands.Length; column++)
            {
                (string page, float seconds) = Shown[name][row];
                var options = new Options { Page = page, Seconds = seconds, Brand = Brands[column], Width = (int)pixels.X, Height = (int)pixels.Y };
                Sprite picture = Shots.Picture(options);
                sheet.Add(new SceneObject(page, new UiRect(), new Image { Sprite = picture }).At(column * cell.X, row * cell.Y, cell.X, cell.Y));
            }
        }

        world.Scenes.Active.Add(sheet);
    }
}
