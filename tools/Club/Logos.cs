/*
 * Tries out a club's brand in a world of its own and paints the program's icons only if nothing
 * went wrong. What drawing and shaping write to the log and what the picture decoder throws end in
 * one list, so a single run can name several problems.
 */
using System.Numerics;
using Engine;
using Engine.Paint;
using Engine.Rendering;
using Engine.Ui;
using Orvane;

namespace Club;

/// <summary>What a club's folder holds, looked at before anybody builds with it.</summary>
static class Logos
{
    /// <summary>Paints the program's icons into a folder.</summary>
    /// <exception cref="InvalidDataException">Names the files that can't be shown.</exception>
    public static void Paint(string brandFolder, string iconFolder)
    {
        var files = new DiskFiles(Path.GetDirectoryName(brandFolder)!);
        string name = Path.GetFileName(brandFolder);
        BrandContent brand = BrandContent.ReadFolder(files, name);
        using var world = new World(new Outside { Assets = files });
        var problems = new List<string>();
        // Has to listen before the brand is put on and drawn, or entries written meanwhile would
        // be lost. Each entry counts as a problem, whatever its kind.
        world.Log.Written += entry => problems.Add(entry.Text);
        Paintbox paintbox = Paintbox.Install(world);
        brand.PutOn(world);

        BrandFile?[] logos = [brand.Icons.Default, brand.Login_Vertical_Logo, brand.Secondary_Logo, brand.LoadingWheel_Image, .. brand.SplashImages];
        foreach (BrandFile logo in logos.OfType<BrandFile>())
            paintbox.Paint(Vector2.One, 1, painter => painter.DrawDrawing(logo.Address, Rect.Unit, Color.White));
        foreach (BrandFile board in brand.Courtside_Banners.Values.SelectMany(entries => entries).Select(entry => entry.Banner_Horizontal).Distinct())
            Decode(board.Address);

        // The shaped text is thrown away; only what the call writes to the log matters here.
        world.Find<ITextShaper>()!.Shape(brand.CompanyName, Theme.Title, float.PositiveInfinity);
        if (problems.Count > 0) throw new InvalidDataException(string.Join("\n", problems));
        new Icons(paintbox, brand.Icons.Default.Address).WriteTo(iconFolder);

        void Decode(string file)
        {
            try { new ImageCodec().Decode(files.Read(file)); }
            catch (InvalidDataException problem) { problems.Add($"The picture \"{file}\" cannot be read: {problem.Message}"); }
        }
    }
}
