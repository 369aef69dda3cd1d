/*
 * Turns the sheet's lists of names into motions on the skeleton: each entry of States becomes a
 * gait on the first layer, while clips marked for layer 1 or 2 become single states there. Plan
 * does it all through its local functions and keeps nothing between calls.
 */
using Engine;
using Engine.Animation;

namespace Orvane;

/// <summary>Sorts a figure's clips into the three layers of its animator: locomotion, arms, whole body.</summary>
static class FigureMoves
{
    const string Idle = "Idle", Ahead = "Ahead", Nothing = "No State";

    public static (LayerPlan[] Layers, Gait Stride) Plan(Skeleton skeleton, FigureSheet sheet)
    {
        var moves = sheet.Clips.ToDictionary(move => move.Name);
        // Every gait gets these same loops, whichever state it belongs to.
        GaitLoop[] measure = [.. sheet.Clips.Where(move => move.Name.StartsWith(Ahead, StringComparison.Ordinal)).Select(Loop)];
        var gaits = sheet.States.ToDictionary(state => state.Key, state => (Motion?)new Gait(
            skeleton.Clip(state.Value.First(name => name.EndsWith(Idle, StringComparison.Ordinal))),
            state.Value.Select(name => moves[name]).Where(move => move.Stride > 0).Select(Loop),
            measure));

        // The sheet must have a state of exactly this name, or the lookup throws.
        return ([new LayerPlan(gaits), Layer(1, Mask(0), Mask(1)), Layer(2)], (Gait)gaits["Locomotion Default"]!);

        // Zero degrees is straight ahead and positive is to the right: Forward 0 with Sideways 1
        // gives 90.
        GaitLoop Loop(FigureSheet.Move move) =>
            new(skeleton.Clip(move.Name), MathF.Atan2(move.Sideways, move.Forward) * Angles.ToDegrees, move.Speed, move.Stride);

        LayerPlan Layer(int layer, float[]? mask = null, float[]? standingMask = null)
        {
            var states = sheet.Clips.Where(move => move.Layer == layer)
                .ToDictionary(move => move.Name, move => (Motion?)new ClipMotion(skeleton.Clip(move.Name), move.Loop));
            // A state without motion; a clip of the same name on this layer would make Add throw.
            states.Add(Nothing, null);
            return new LayerPlan(states, mask, standingMask);
        }

        // One weight per bone, in the skeleton's order. A WhileStanding bone gets 0 from Mask(0)
        // and 1 from Mask(1); one listed in Always too gets 1 from both.
        float[] Mask(float legs) => [.. skeleton.Bones.Select(bone =>
            sheet.Masks.Layer1.Always.Contains(bone.Name) ? 1 : sheet.Masks.Layer1.WhileStanding.Contains(bone.Name) ? legs : 0)];
    }
}
