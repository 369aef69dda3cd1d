/*
 * Collects the scenarios that are not skipped from all suites by reflection, picks those named on
 * the command line and plays them one after the other, each in a window of its own. The exit code
 * is 2 when nothing was chosen, 1 after any failure and otherwise 0.
 */
using System.Reflection;
using Engine.Desktop;
using Suites;

// Tests run all scenarios; this plays some of them in a window, to be watched.
MethodInfo[] all =
[
    .. typeof(BaseTestSuite).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(BaseTestSuite)))
        .SelectMany(suite => suite.GetMethods()).Where(method => method.GetCustomAttribute<ScenarioAttribute>() is { Skip: null }),
];
// Needs exactly two arguments. The name is compared with case, and a suite's name selects all its
// scenarios.
MethodInfo[] chosen = args is ["show", var name] ? [.. all.Where(each => name == each.Name || name == each.DeclaringType!.Name)] : [];
if (chosen.Length == 0)
{
    Console.Error.WriteLine("suites show NAME    a scenario, or all of a suite:");
    foreach (MethodInfo each in all) Console.Error.WriteLine($"  {each.DeclaringType!.Name} {each.Name}");
    return 2;
}

int failed = 0;
foreach (MethodInfo scenario in chosen)
{
    using var suite = (BaseTestSuite)Activator.CreateInstance(scenario.DeclaringType!)!;
    Audience.Join(suite.world);
    string title = $"{scenario.DeclaringType!.Name} {scenario.Name}", result = "passed";
    new DesktopWindow(suite.world, new WindowOptions { Title = title }).Run(() =>
    {
        // Caught inside the window's callback, so that one failure is reported and the next
        // scenario still runs.
        try
        {
            suite.Run(scenario);
            Wait.Seconds(1);
        }
        catch (Exception problem)
        {
            failed++;
            result = problem.Message;
        }
    });
    Console.WriteLine($"{title}: {result}");
}

// Three failures also give 1, which keeps 2 for wrong usage.
return Math.Min(failed, 1);
