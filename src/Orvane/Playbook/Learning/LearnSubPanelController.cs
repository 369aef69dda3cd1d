/*
 * Fills the learn panel that LearnPanel.Build has laid out. UpdateContentVisibility chooses
 * between the play's details and the prompt, while UpdatePlayInfo writes the details for the
 * option that is set in the play. The two are independent, so a caller has to use both when a play
 * is opened. Option buttons are kept and used again from one play to the next.
 */
using Engine;
using Engine.Ui;

namespace Orvane;

/// <summary>Tells about the play that is open: its options, what it is for, and what is left to learn.</summary>
public sealed class LearnSubPanelController : Component
{
    readonly List<PlayOptionButtonController> playOptionButtons = [];

    public required SceneObject playSelectedContent { get; init; }
    public required SceneObject noPlaySelectedContent { get; init; }
    public required Label playName { get; init; }
    public required Label playDescription { get; init; }
    public required Label playCreationInfo { get; init; }
    public required SceneObject playOptionsContainer { get; init; }
    public required Template optionTemplate { get; init; }
    public required PlayProgressField watchPlay { get; init; }
    public required PlayProgressField playQuiz { get; init; }
    public required PlayProgressField practice { get; init; }

    public void UpdateContentVisibility(bool playSelected)
    {
        playSelectedContent.SetActive(playSelected);
        noPlaySelectedContent.SetActive(!playSelected);
    }

    /// <param name="progression">With an entry for each of the play's options.</param>
    public void UpdatePlayInfo(PlayData activePlay, PlayProgressionData progression)
    {
        // Index of the chosen option; it picks the entry from each progress list below. An index
        // past a list's end reads as not watched or not graded.
        int option = activePlay.PlayOption;
        playName.Text = activePlay.Name;
        ShowOptions(activePlay);
        playDescription.Text = activePlay.Description;
        watchPlay.SetProgress(progression.Watched.ElementAtOrDefault(option));
        // Hides the button but not the slot around it, so the other buttons stay where they are.
        playQuiz.Object.SetActive(activePlay.PlayTiming.QuestionsTimings.Count > 0);
        playQuiz.SetProgress(progression.QuizScore.ElementAtOrDefault(option));
        practice.Object.SetActive(activePlay.Players.PlayerIds().Count > 0);
        practice.SetProgress(progression.PracticeScore.ElementAtOrDefault(option));
        playCreationInfo.Text = $"Created: {DateText(activePlay.CreatedAt)}\nLast Updated: {DateText(activePlay.LastModified)}";
    }

    void ShowOptions(PlayData play)
    {
        // A single option leaves nothing to choose, so it counts as none and the whole row is
        // hidden.
        int count = play.PlayOptions.Length > 1 ? play.PlayOptions.Length : 0;
        playOptionsContainer.SetActive(count > 0);
        // The list grows but does not shrink. After a play with four options, one with two shows
        // the first two buttons again and the loop below hides the rest.
        while (playOptionButtons.Count < count)
            playOptionButtons.Add(optionTemplate.Instantiate(playOptionsContainer).Get<PlayOptionButtonController>()!);

        for (int i = 0; i < playOptionButtons.Count; i++)
        {
            PlayOptionButtonController button = playOptionButtons[i];
            button.Object.SetActive(i < count);
            if (i >= count) continue;
            // Has to come before SetName: it writes the letter, which SetName replaces if the name
            // has any words.
            button.SetData(i);
            button.SetName(play.PlayOptions[i].optionName);
            button.SetColor(play.PlayOptions[i].optionColor);
            button.Select(i == play.PlayOption);
        }
    }

    /// <summary>Empty for a date that no calendar has.</summary>
    static string DateText(double date) => date is > 0 and < 2_958_466 ? DateTime.FromOADate(date).ToString("d", UserLanguage.Current) : "";
}
