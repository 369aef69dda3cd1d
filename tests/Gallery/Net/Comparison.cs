/*
 * Takes a picture of each chosen page and holds it beside the one kept on disk, either to report
 * differences or to replace what is kept. Compare and Accept share Run, which makes the picture,
 * halves and compresses it, and hands the bytes to their judge. A judge returns null when all is
 * well or a text that counts as a problem. Difference decides for both of them what counts as
 * changed, so a picture that Compare lets pass is not written again by Accept.
 */
using System.Diagnostics;
using System.Globalization;
using Engine;
using Engine.Paint;
using Engine.Rendering;

namespace Gallery;

/// <summary>Holds pages beside the pictures that were kept of them, and keeps new ones.</summary>
public static class Comparison
{
    /// <summary>Another driver rounds colours otherwise and shifts an edge here and there; whatever a person would notice changes more.</summary>
    const int SameColor = 40, SamePixels = 60;

    /// <summary>
    /// Kept pictures were written with this quality; with another one, unchanged pages would differ
    /// from them by the compression alone.
    /// </summary>
    const int Compression = 80;

    /// <summary>How many pages look different now or fail.</summary>
    public static int Compare(Options options) => Run(options, static (kept, now) =>
    {
        if (!File.Exists(kept.File)) return "no picture is kept of this page yet: accept it first";
        PixelImage old = new ImageCodec().Decode(File.ReadAllBytes(kept.File)), current = new ImageCodec().Decode(now);
        int changed = Difference(old, current, out PixelImage difference);
        if (changed <= SamePixels) return null;
        // Names may hold slashes, which would lead into folders that do not exist here.
        string file = Path.Combine(KeptPicture.Differences, kept.Name.Replace('/', '-') + ".png");
        File.WriteAllBytes(file, new ImageCodec().EncodePng(SideBySide(old, current, difference)));
        return $"{changed} pixels differ: {file}";
    });

    /// <summary>Writes only what looks different, so that the repository grows by nothing else.</summary>
    public static int Accept(Options options) => Run(options, static (kept, now) =>
    {
        // A kept picture that is near enough stays as it is, byte for byte. A missing one goes
        // straight to the writing below.
        if (File.Exists(kept.File) && Difference(new ImageCodec().Decode(File.ReadAllBytes(kept.File)), new ImageCodec().Decode(now), out _) <= SamePixels) return null;
        Directory.CreateDirectory(Path.GetDirectoryName(kept.File)!);
        File.WriteAllBytes(kept.File, now);
        Console.WriteLine($"{kept.Name}: accepted");
        return null;
    });

    /// <summary>
    /// Returns the number of pages with problems, not of problems: a page that logs two errors and
    /// differs as well counts once. A page without a picture is not judged, but its problems are
    /// still told.
    /// </summary>
    static int Run(Options options, Func<KeptPicture, byte[], string?> judge)
    {
        // Emptied first, so that what lies there afterwards comes from this run only.
        if (Directory.Exists(KeptPicture.Differences)) Directory.Delete(KeptPicture.Differences, recursive: true);
        Directory.CreateDirectory(KeptPicture.Differences);
        // Numbers and dates on the pages must not depend on the machine's language, or the
        // pictures would.
        CultureInfo.CurrentCulture = CultureInfo.CurrentUICulture = CultureInfo.InvariantCulture;
        long start = Stopwatch.GetTimestamp();
        int count = 0, failed = 0;
        foreach (KeptPicture kept in Chosen(options))
        {
            count++;
            (PixelImage? picture, IReadOnlyList<string> problems) = Shots.TryPicture(new Options { Page = kept.Page, Seconds = kept.Seconds, Width = kept.Width, Height = kept.Height });
            // Both have gone through the same compression, so that it changes nothing between them.
            if (picture != null && judge(kept, new ImageCodec().EncodeWebp(Halved(picture), Compression)) is { } difference) problems = [.. problems, difference];
            foreach (string problem in problems) Console.Error.WriteLine($"{kept.Name}: {problem}");
            if (problems.Count > 0) failed++;
        }

        Console.WriteLine($"{count} pictures in {Stopwatch.GetElapsedTime(start).TotalSeconds:0} s, {failed} with problems");
        return failed;
    }

    /// <summary>A page and a moment that nobody kept yet are added.</summary>
    static IEnumerable<KeptPicture> Chosen(Options options)
    {
        // No page named means all that are kept.
        if (options.Page.Length == 0) return KeptPicture.All();
        // Seconds of 0 stand for any moment, so a page kept at three moments gives three pictures.
        KeptPicture[] known = [.. KeptPicture.All().Where(kept => kept.Page == options.Page && (options.Seconds == 0 || kept.Seconds == options.Seconds))];
        return known.Length > 0 ? known : [new KeptPicture(options.Page, options.Seconds, options.Width, options.Height)];
    }

    /// <summary>
    /// Counts pixels in which red, green or blue is more than SameColor apart: 40 still passes, 41
    /// counts. Alpha is not compared.
    /// </summary>
    static int Difference(PixelImage old, PixelImage now, out PixelImage difference)
    {
        difference = new PixelImage(old.Width, old.Height);
        // Sizes that differ exceed any limit; the difference stays an empty picture of the old
        // size.
        if (old.Width != now.Width || old.Height != now.Height) return int.MaxValue;
        int changed = 0;
        for (int i = 0; i < old.Pixels.Length; i += 4)
        {
            int most = 0;
            for (int part = i; part < i + 3; part++)
            {
                int apart = Math.Abs(old.Pixels[part] - now.Pixels[part]);
                // Three times as strong, so that faint changes can be seen: 20 apart becomes 60,
                // and from 85 on it is 255.
                difference.Pixels[part] = (byte)Math.Min(apart * 3, 255);
                most = Math.Max(most, apart);
            }

            difference.Pixels[i + 3] = 255;
            if (most > SameColor) changed++;
        }

        return changed;
    }

    static PixelImage SideBySide(params PixelImage[] pictures)
    {
        // As wide as all together and as high as the highest; below a lower one the sheet stays
        // empty.
        var sheet = new PixelImage(pictures.Sum(static each => each.Width), pictures.Max(static each => each.Height));
        int left = 0;
        foreach (PixelImage each in pictures)
        {
            // Copied row by row, since a row of the sheet is longer than one of the picture.
            for (int y = 0; y < each.Height; y++)
                each.Pixels.AsSpan(y * each.Width * 4, each.Width * 4).CopyTo(sheet.Pixels.AsSpan((y * sheet.Width + left) * 4));
            left += each.Width;
        }

        return sheet;
    }

    /// <summary>
    /// Each pixel becomes the mean of a square of four. With an odd width or height the last column
    /// or row is left out, so no read goes past the end.
    /// </summary>
    static PixelImage Halved(PixelImage picture)
    {
        var half = new PixelImage(picture.Width / 2, picture.Height / 2);
        int row = picture.Width * 4;
        for (int y = 0; y < half.Height; y++)
            for (int x = 0; x < half.Width * 4; x++)
            {
                // Here x counts bytes, not pixels: x = 5 is the second channel of pixel 1, and
                // comes from byte 9, the same channel of pixel 2.
                int from = y * 2 * row + x / 4 * 8 + x % 4;
                byte[] all = picture.Pixels;
                // The 2 rounds to the nearest instead of down: 10, 10, 11, 11 give 44 / 4 = 11.
                half.Pixels[y * half.Width * 4 + x] = (byte)((all[from] + all[from + 4] + all[from + row] + all[from + row + 4] + 2) / 4);
            }

        return half;
    }
}
