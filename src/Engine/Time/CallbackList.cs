/*
 * Calls one frame callback on the listed components in the order they were added. Removal only
 * blanks a slot, and gaps close after a pass, so indexes hold while callbacks add or remove
 * components.
 */
using System.Collections.Concurrent;
using System.Reflection;

namespace Engine;

/// <summary>The running components whose class answers one of the frame callbacks. Changes during a pass count from the next one.</summary>
sealed class CallbackList(Callback callback)
{
    static readonly ConcurrentDictionary<(Type, Callback), bool> Answers = new();

    readonly List<Component?> components = [];
    readonly Dictionary<Component, int> places = [];
    int holes;

    public void Add(Component component)
    {
        if (!DoesAnswer(component.GetType()) || !places.TryAdd(component, components.Count)) return;
        components.Add(component);
    }

    public void Remove(Component component)
    {
        if (!places.Remove(component, out int place)) return;
        // A component removed mid-pass before its turn is skipped in that same pass.
        components[place] = null;
        holes++;
    }

    public void Run()
    {
        int count = components.Count;
        for (int i = 0; i < count; i++) components[i]?.Call(callback);
        // With 60 slots, 16 holes stay but 17 are closed: 17 exceeds both 16 and 60 / 4 = 15.
        if (holes > 16 && holes > components.Count / 4) Close();
    }

    void Close()
    {
        components.RemoveAll(component => component == null);
        for (int i = 0; i < components.Count; i++) places[components[i]!] = i;
        holes = 0;
    }

    /// <summary>
    /// Callback.Frame looks up OnFrame; a class that does not override it yields Component as
    /// declaring type and is left out.
    /// </summary>
    bool DoesAnswer(Type type) => Answers.GetOrAdd((type, callback), static key =>
        key.Item1.GetMethod("On" + key.Item2, BindingFlags.Instance | BindingFlags.NonPublic)!.DeclaringType != typeof(Component));
}
