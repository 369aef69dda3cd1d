namespace Orvane;

/// <summary>A session that others can join, as the match service lists it.</summary>
/// <param name="HostAddress">Where everybody reaches the host, wherever they are.</param>
/// <param name="CreationTime">In seconds since 1970.</param>
public sealed record SessionMatch(long Id, string CoachName, string HostAddress, int HostPort, long CreationTime);
