namespace Engine;

/// <summary>
/// Who knocks at a door and has not shown the key yet. Whoever comes to a full house takes the place of the one from the same address
/// who has kept silent longest: so nobody keeps others out by saying nothing, not even those with whom they share an address.
/// </summary>
sealed class Strangers
{
    /// <summary>A whole team can come through one relay in the same moment.</summary>
    const int MostFromAddress = 32, Most = 256;

    readonly List<(string Address, CancellationTokenSource Stay)> waiting = [];

    /// <param name="stay">Is cancelled when somebody else needs the place.</param>
    public void Add(string address, CancellationTokenSource stay)
    {
        CancellationTokenSource? oldest = null;
        lock (waiting)
        {
            if (waiting.Count(each => each.Address == address) >= MostFromAddress) oldest = waiting.Find(each => each.Address == address).Stay;
            else if (waiting.Count >= Most) oldest = waiting[0].Stay;
            if (oldest != null) waiting.RemoveAll(each => each.Stay == oldest);
            waiting.Add((address, stay));
        }

        try { oldest?.Cancel(); }
        catch (ObjectDisposedException) { } // it has just come in, or left
    }

    public void Remove(CancellationTokenSource stay)
    {
        lock (waiting) waiting.RemoveAll(each => each.Stay == stay);
    }
}
