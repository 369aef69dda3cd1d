/*
 * Names two states of visibility; an unset value is VISIBLE, the first member.
 */
namespace Orvane;

public enum VISIBILITY { VISIBLE, HIDDEN }

public static class VisibilityExtensions
{
    public static bool IsVisible(this VISIBILITY visibility) => visibility == VISIBILITY.VISIBLE;
}
