namespace Engine;

/// <summary>Messages on the way between two threads. Of a topic other than 0 only the newest waits, in the place of the first.</summary>
sealed class Mailbox
{
    readonly Queue<(ReadOnlyMemory<byte> Message, int Topic)> waiting = [];
    readonly Dictionary<int, ReadOnlyMemory<byte>> newest = [];

    public int Count
    {
        get { lock (waiting) return waiting.Count; }
    }

    public void Put(ReadOnlyMemory<byte> message, int topic)
    {
        lock (waiting)
        {
            if (topic == 0 || !newest.ContainsKey(topic)) waiting.Enqueue((message, topic));
            if (topic != 0) newest[topic] = message;
        }
    }

    public bool TryTake(out ReadOnlyMemory<byte> message, out int topic)
    {
        lock (waiting)
        {
            bool isThere = waiting.TryDequeue(out (ReadOnlyMemory<byte> Message, int Topic) next);
            (message, topic) = next;
            if (topic != 0) newest.Remove(topic, out message);
            return isThere;
        }
    }
}
