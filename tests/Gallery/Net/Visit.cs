using System.Diagnostics;

namespace Gallery;

/// <summary>Opens pages one after the other for a moment, and says which of them fail.</summary>
public static class Visit
{
    const float Seconds = 0.1f;

    /// <summary>Names without one of these are about ultimate.</summary>
    static readonly string[] otherSports = ["basketball", "soccer"];

    public static int Make(Options options)
    {
        long start = Stopwatch.GetTimestamp();
        int count = 0, failed = 0;
        foreach (Page page in Page.All)
            foreach (string name in options.Page == "all" ? page.Names : Few(page))
            {
                count++;
                IReadOnlyList<string> problems = Shots.TryPicture(new Options { Page = name, Seconds = Seconds, Width = 640, Height = 360 }).Problems;
                foreach (string problem in problems) Console.Error.WriteLine($"{name}: {problem}");
                if (problems.Count > 0) failed++;
            }

        Console.WriteLine($"{count} pages in {Stopwatch.GetElapsedTime(start).TotalSeconds:0} s, {failed} with problems");
        return failed;
    }

    /// <summary>The first page of a family and of each sport in it.</summary>
    static IEnumerable<string> Few(Page page) =>
        page.Names.DistinctBy(static name => (name.Split('/')[0], otherSports.FirstOrDefault(name.Contains)));
}
