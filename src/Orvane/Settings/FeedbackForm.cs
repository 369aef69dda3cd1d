/*
 * Runs the feedback dialog built by FeedbackTemplate: shows and hides it, keeps the letter count
 * current and unlocks the submit button. What was typed is not sent from here; closing and
 * submitting go through the store as actions.
 */
using Engine;
using Engine.Ui;

namespace Orvane;

/// <summary>A dialog in which the user writes to the makers. Counts the letters, and takes nothing that is too short to mean much.</summary>
public sealed class FeedbackForm : ProplessComponent
{
    public required SceneObject FeedbackModal { get; init; }
    public required TextField FeedbackContentInput { get; init; }
    public required TextField FeedbackEmailInput { get; init; }
    public required Label FeedbackContentCharacterCount { get; init; }
    public required Button FeedbackSubmitButton { get; init; }

    public void Show(bool isVisible)
    {
        // Showing an open dialog again must not move the focus, nor hiding a closed one clear the
        // fields again.
        if (FeedbackModal.IsActiveSelf == isVisible) return;
        FeedbackModal.SetActive(isVisible);
        if (isVisible)
        {
            World.Get<Focus>().Select(FeedbackContentInput);
            return;
        }

        FeedbackContentInput.Show("");
        FeedbackEmailInput.Show("");
        // Count and button are reset directly, whether or not Show raises Changed.
        feedbackContentValueChanged("");
    }

    protected override void OnCreated()
    {
        FeedbackContentInput.Changed.AddLasting(feedbackContentValueChanged);
        FeedbackModal.Get<Modal>()?.Cancelled.Add(() => Dispatch(ACTIONS.SETTINGS_MENU_CLOSE_FEEDBACK));
        feedbackContentValueChanged("");
    }

    void feedbackContentValueChanged(string content)
    {
        // Length counts UTF-16 units, so many emoji count as two. The button unlocks exactly at
        // the minimum.
        FeedbackContentCharacterCount.Text = $"{content.Length}/{SettingsMenuUIController.FEEDBACK_CHARACTER_LIMIT}";
        FeedbackSubmitButton.IsInteractable = content.Length >= SettingsMenuUIController.FEEDBACK_CHARACTER_MIN;
    }
}
