/*
 * Reads the command line and hands the options to the part of the gallery that the verb names; any
 * other verb opens a window. A missing graphics library or headset ends with 1, a wrong argument
 * with 2 and the help.
 */
using Engine.Desktop;
using Engine.Desktop.Headsets;
using Gallery;

Options options;
try
{
    options = Options.Read(args);
    switch (options.Verb)
    {
        case "list":
            foreach (Page page in Page.All)
                foreach (string name in page.Names) Console.WriteLine(name);
            break;
        case "shot": Shots.Take(options); break;
        case "film": Shots.TakeFilm(options); break;
        case "headset": HeadsetRun.Show(options); break;
        // Results above 1 become 1, because Unix keeps only eight bits of an exit code and 256
        // would look like success.
        case "visit": return Math.Min(Visit.Make(options), 1);
        case "compare": return Math.Min(Comparison.Compare(options), 1);
        case "accept": return Math.Min(Comparison.Accept(options), 1);
        case "time": Timing.Measure(options); break;
        case "practise": Trials.Run(options.Tier, options.Page); break;
        default: Windows.Show(options); break;
    }

    return 0;
}
catch (NoGraphicsException problem)
{
    Console.Error.WriteLine(problem.Message);
    return 1;
}
catch (NoHeadsetException problem)
{
    Console.Error.WriteLine(problem.Message);
    return 1;
}
catch (ArgumentException mistake)
{
    Console.Error.WriteLine(mistake.Message);
    Console.Error.WriteLine(Options.Help);
    return 2;
}
