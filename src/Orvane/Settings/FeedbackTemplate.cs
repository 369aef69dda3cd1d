/*
 * Builds the feedback dialog and hands out the FeedbackForm that runs it. The two text fields send
 * their content to the store by their own actions, and FeedbackDelivery takes it from the state
 * there, not from the fields.
 */
using Engine;
using Engine.Ui;
using static Engine.Ui.Make;

namespace Orvane;

static class FeedbackTemplate
{
    public static SceneObject Dialog(out FeedbackForm form)
    {
        // The content field gets the same limit that the form shows behind its count, so the two
        // cannot disagree.
        SceneObject panel = Panel().With(new VerticalLayout { Padding = 24 }).Fitted().Holding(
            Text("Write feedback", Theme.Heading).Set<Label>(title => title.Vertical = TextVertical.Top).Sized(height: 48),
            TextField("Add your feedback here", hasLines: true, limit: SettingsMenuUIController.FEEDBACK_CHARACTER_LIMIT).Named("FeedbackContent")
                .FocusedFirst().Sized(height: 200)
                .Out(out TextField content).With(new UIVanillaInputHandler { InputEndEditAction = ACTIONS.SETTINGS_MENU_FEEDBACK_CONTENT_ENTERED }),
            Text("", Theme.Caption with { Weight = 400, Align = TextAlign.Right }, Theme.Text2).Sized(height: 30).Out(out Label count),
            TextField("Email").Named("FeedbackEmail").Sized(height: 56)
                .Out(out TextField email).With(new UIVanillaInputHandler { InputEndEditAction = ACTIONS.SETTINGS_MENU_FEEDBACK_EMAIL_ENTERED }),
            Box().Sized(height: 20),
            Button("Submit", ButtonLook.Primary).Named("SubmitFeedbackButton").Sends(ACTIONS.SETTINGS_MENU_SUBMIT_FEEDBACK).PressedByEnter()
                .Sized(height: 48).Out(out Button submit));
        SceneObject close = IconButton("close", ButtonLook.Quiet).Sends(ACTIONS.SETTINGS_MENU_CLOSE_FEEDBACK);
        // The panel stacks its children in a column. Ignored by that layout, the button can be
        // pinned to the corner instead of taking a row.
        close.Add(new LayoutElement { IsIgnored = true });

        SceneObject modal = new SceneObject("FeedbackModal", new UiRect(), new Modal())
            .Holding(Plate(Theme.Veil).Named("Blocker").Fill(), panel.Holding(close.Pin(Side.TopRight, 12, 14, 48, 48)).Pin(Side.Center, 0, 0, 560, 400));
        form = new FeedbackForm
        {
            FeedbackModal = modal,
            FeedbackContentInput = content,
            FeedbackEmailInput = email,
            FeedbackContentCharacterCount = count,
            FeedbackSubmitButton = submit,
        };
        // Only the modal starts switched off. The form sits on the object around it, which stays
        // on, and FeedbackForm.Show switches the modal alone.
        return new SceneObject("Feedback", new UiRect(), form).Holding(modal.Off());
    }
}
