namespace Orvane.Tests;

/// <summary>Who has taken all tutorials: the program opens without a question, as it does on all days but the first.</summary>
static class Tutored
{
    /// <summary>In the current world, before the program starts.</summary>
    public static void Begin()
    {
        foreach (Tutorials.SEGMENT segment in Enum.GetValues<Tutorials.SEGMENT>()) StorageManager.SetValue(segment.ToStorageString(), true);
    }
}
