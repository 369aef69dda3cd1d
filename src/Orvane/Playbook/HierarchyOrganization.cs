using Engine;

namespace Orvane;

public static class HierarchyOrganization
{
    /// <summary>The ids in the wanted order. Plays that compare equal stay as they are; one that is missing has no id.</summary>
    public static IEnumerable<string?> SortPlayIds(IEnumerable<PlayData?> plays, SORTING sortMethod)
    {
        if (!Enum.IsDefined(sortMethod)) Logger.Log("Invalid play sorting method provided. Sorting alphanumerically");
        StringComparer byName = UserLanguage.ByName;
        return (sortMethod switch
        {
            SORTING.ALPHA_REVERSE => plays.OrderByDescending(play => play?.Name, byName),
            SORTING.DATE => plays.OrderByDescending(play => play?.LastModified),
            SORTING.DATE_REVERSE => plays.OrderBy(play => play?.LastModified),
            SORTING.QUIZZABLE => plays.OrderByDescending(play => play?.NumQuizzes).ThenBy(play => play?.Name, byName),
            _ => plays.OrderBy(play => play?.Name, byName),
        }).Select(play => play?.Id);
    }
}
