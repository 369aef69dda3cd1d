using System.Numerics;
using Engine;
using Engine.Animation;

namespace Orvane.Figures;

/// <summary>
/// How a body gets along its player's way. The play changes speeds and directions at once; a body eases from one into the next and so
/// cuts corners by up to a step. All of it follows from the play, so it is the same however the clock came there.
/// </summary>
sealed class Strides
{
    /// <summary>Seconds between two moments that are worked out; the others lie between them.</summary>
    const float Tick = 1 / 30f;

    /// <summary>A change of speed begins so many ticks early and ends as many late.</summary>
    const int Easing = 12;

    /// <summary>Between these speeds, in metres a second, feet that stand begin to take turns.</summary>
    const float StandsBelow = 0.1f, WalksAbove = 0.6f;

    readonly Figure figure;
    readonly Vector3[] places;

    /// <summary>How many cycles of two steps are done at each tick.</summary>
    readonly float[] counts;
    readonly List<Contact> left, right;

    /// <param name="start">Where in its cycle the player begins.</param>
    public Strides(InstantTimeline way, Figure figure, float start)
    {
        this.figure = figure;
        int ticks = (int)(way.endTime / Tick) + 2;
        places = Eased([.. Enumerable.Range(-2 * Easing, ticks + 4 * Easing).Select(tick => way.GetLocationAtTime(tick * Tick)?.Location ?? Vector3.Zero)]);
        counts = new float[places.Length];
        counts[0] = start;
        for (int i = 1; i < counts.Length; i++) counts[i] = counts[i - 1] + figure.CadenceAt(Vector3.Distance(places[i], places[i - 1]) / Tick) * Tick;
        (left, right) = (Contacts(0), Contacts(0.5f));
    }

    /// <summary>The time in which a foot stands in one place.</summary>
    public readonly record struct Contact(float Lands, float Leaves)
    {
        public float Middle => (Lands + Leaves) / 2;
    }

    public float CountAt(float time)
    {
        (int tick, float after) = Find(time);
        return Blend.Lerp(counts[tick], counts[tick + 1], after);
    }

    public Vector3 PlaceAt(float time)
    {
        (int tick, float after) = Find(time);
        return Vector3.Lerp(places[tick], places[tick + 1], after);
    }

    /// <summary>In metres a second.</summary>
    public Vector3 VelocityAt(float time) => (PlaceAt(time + Tick / 2) - PlaceAt(time - Tick / 2)) / Tick;

    /// <summary>The contacts of a foot with the ground before and after a moment; both are the same one while it stands.</summary>
    public (Contact Last, Contact Next) ContactsAt(float time, bool isLeft)
    {
        List<Contact> all = isLeft ? left : right;
        int next = 0;
        while (next < all.Count - 1 && all[next].Leaves < time) next++;
        return all[next].Lands <= time || next == 0 ? (all[next], all[next]) : (all[next - 1], all[next]);
    }

    List<Contact> Contacts(float foot)
    {
        var contacts = new List<Contact>();
        float? lands = null;
        float over = 0;
        for (int i = 0; i < counts.Length; i++)
        {
            // How much of its time on the ground the foot has left, in parts of a cycle.
            float count = counts[i] - foot, speed = VelocityAt(TimeOf(i)).Length() / figure.Scale;
            float rest = Blend.Lerp(1, figure.Model.Stride.StanceAt(speed), Blend.Smooth(StandsBelow, WalksAbove, speed)) - Gait.Wrap(count);
            if (lands == null && rest > 0)
            {
                float before = i == 0 ? count : counts[i - 1] - foot, cycle = MathF.Floor(count);
                float late = before < cycle ? (count - cycle) / (count - before) : over < 0 ? rest / (rest - over) : 0;
                lands = TimeOf(i - late);
            }
            else if (lands is { } since && rest <= 0)
            {
                contacts.Add(new Contact(since, TimeOf(i + rest / (over - rest))));
                lands = null;
            }

            over = rest;
        }

        if (lands is { } last) contacts.Add(new Contact(last, TimeOf(counts.Length)));
        return contacts;
    }

    static float TimeOf(float tick) => (tick - Easing) * Tick;

    (int Tick, float After) Find(float time)
    {
        float place = Math.Clamp(time / Tick + Easing, 0, places.Length - 1.001f);
        return ((int)place, place - (int)place);
    }

    /// <summary>The mean of what lies around each place, the nearest counting most; the ends have no neighbours and are left out.</summary>
    static Vector3[] Eased(Vector3[] sharp)
    {
        var eased = new Vector3[sharp.Length - 2 * Easing];
        for (int i = 0; i < eased.Length; i++)
            for (int j = 1; j < 2 * Easing; j++) eased[i] += sharp[i + j] * ((Easing - Math.Abs(j - Easing)) / (float)(Easing * Easing));
        return eased;
    }
}
