namespace Engine.Desktop.Headsets;

/// <summary>The headset that is set up on this computer.</summary>
public static class SystemHeadset
{
    /// <summary>Why it cannot be used, in a sentence; null when it can.</summary>
    public static string? FindProblem()
    {
        try
        {
            using var found = new OpenXr(nameof(SystemHeadset));
            return null;
        }
        catch (NoHeadsetException problem)
        {
            return problem.Message;
        }
    }
}
