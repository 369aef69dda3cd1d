/*
 * Measures SpeedStore.Dispatch twice in one world, first with the store alone and then with 200
 * Bystander components in the permanent scene. Measure sets isSlow when a median is above its
 * limit, and that becomes exit code 1. The store has to be in the world before the components
 * mount, as they look it up there.
 */
using System.Diagnostics;
using Engine;
using Kelvo.Speed;

// What it costs to dispatch an action in an application of the usual size. Fails when that is ten times what it was on a busy machine.
bool isSlow = false;
using var world = new World();
using World.Scope scope = world.Enter();

var store = new SpeedStore();
world.Set(store);
Measure("one dispatch, 20 middlewares, 40 slices, one of them changed", atMost: 10);

var root = new SceneObject("root");
for (int i = 0; i < 200; i++) root.Add<Bystander>();
world.Scenes.Permanent.Add(root);
world.Frames.Step();
// Read after the step that mounts the components, so that their first renders do not count as
// needless ones.
int renders = Bystander.Renders;
Measure("the same with 200 components that it does not concern", atMost: 50);
if (Bystander.Renders != renders) throw new InvalidOperationException("Components rendered without a reason.");
return isSlow ? 1 : 0;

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
    // Of 50 sorted rounds this is index 25, the upper of the two middle ones; a few disturbed
    // rounds hardly move it.
    double median = times[Rounds / 2];
    isSlow |= median > atMost;
    Console.WriteLine($"{median,7:0.00} µs, {bytes} bytes  {what}{(median > atMost ? $"  TOO SLOW, at most {atMost}" : "")}");
}
