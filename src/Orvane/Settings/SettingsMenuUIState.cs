using Kelvo;

namespace Orvane;

public sealed class SettingsMenuUIState : BaseStateContainer
{
    public static readonly UIRectResizeData ParentUIRectSize_forStandardScreens = new((0.5f, 0.5f), (0.5f, 0.5f), (-500, -350), (500, 350), (0.5f, 0.5f));
    public static readonly UIRectResizeData ParentUIRectSize_forMobileScreens = UIRectResizeData.Whole;

    public VISIBILITY FeedbackModalVisibility = VISIBILITY.HIDDEN;
    public Feedback CurrentFeedback = new("", "");
}

/// <summary>What the user writes to the makers.</summary>
public readonly record struct Feedback(string Content, string Email);
