using System.Diagnostics;
using Engine;
using Kelvo.Speed;

// What it costs to dispatch an action in an application of the usual size. Run it in a release build, with nothing else running.
using var world = new World();
using World.Scope scope = world.Enter();

var store = new SpeedStore();
world.Set(store);
Measure("one dispatch, 20 middlewares, 40 slices, one of them changed", atMost: 20);

var root = new SceneObject("root");
for (int i = 0; i < 200; i++) root.Add<Bystander>();
world.Scenes.Permanent.Add(root);
world.Frames.Step();
int renders = Bystander.Renders;
Measure("the same with 200 components that it does not concern", atMost: 70);
if (Bystander.Renders != renders) throw new InvalidOperationException("Components rendered without a reason.");

void Measure(string what, double atMost)
{
    const int Rounds = 50, Dispatches = 2000;
    var times = new List<double>();
    long bytes = 0;
    for (int round = 0; round < Rounds; round++)
    {
        long before = GC.GetAllocatedBytesForCurrentThread(), start = Stopwatch.GetTimestamp();
        for (int i = 0; i < Dispatches; i++) store.Dispatch("change");
        times.Add(Stopwatch.GetElapsedTime(start).TotalMicroseconds / Dispatches);
        bytes = (GC.GetAllocatedBytesForCurrentThread() - before) / Dispatches;
    }

    times.Sort();
    double median = times[Rounds / 2];
    Console.WriteLine($"{median,7:0.00} µs, {bytes} bytes  {what}{(median > atMost ? $"  TOO SLOW, at most {atMost}" : "")}");
}
