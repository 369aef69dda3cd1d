namespace Orvane;

/// <summary>The play that the coach shows. Coaches change plays, so the id alone does not say what everybody should see.</summary>
/// <param name="Id">Empty or null: the coach's field is empty.</param>
/// <param name="LastModified">See <see cref="PlayData.LastModified"/>.</param>
public sealed record PlayVersion(string? Id, double LastModified)
{
    public static PlayVersion Of(PlayData? play) => new(play?.Id, play?.LastModified ?? 0);
}
