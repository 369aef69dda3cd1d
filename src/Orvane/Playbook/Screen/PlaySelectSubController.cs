/*
 * Fills one recycled cell of the playbook with an Entry, as a card in the grid or a row in the
 * list. RenderButton is the way in: it sets visibility, texts and colours, then the picture, the
 * progress markers and the badge, and last the places of the parts. Since a cell moves from one
 * entry to another, whatever one entry changes has to be set again for the next. The entry's
 * actions are kept in fields, which the press handler added in OnCreated reads when it runs.
 */
using System.Numerics;
using Engine;
using Engine.Ui;

namespace Orvane;

/// <summary>A play in the playbook, or one of the buttons before the first play.</summary>
public sealed class PlaySelectSubController : Component, IRecycle
{
    /// <summary>What a cell shows.</summary>
    public readonly record struct Entry
    {
        public PlaylistsPanelState.BUTTON_TYPE Type { get; init; }
        /// <summary>
        /// Null for the playlist buttons and the clear button, and also for a play that has not
        /// arrived, which the type alone does not tell apart.
        /// </summary>
        public PlayData? Play { get; init; }
        public PlayProgressionData? Progression { get; init; }
        public string Name { get; init; }
        public string Data { get; init; }
        public Sprite? Picture { get; init; }
        public Action? Action { get; init; }

        /// <summary>What a double click does, the Enter key, and the same button of a controller.</summary>
        public Action? Open { get; init; }
        public bool IsSelected { get; init; }
        public bool IsUsable { get; init; }

        public bool IsPlaylist => Type is PlaylistsPanelState.BUTTON_TYPE.PLAYLIST_WATCH or PlaylistsPanelState.BUTTON_TYPE.PLAYLIST_QUIZ;
    }

    static readonly TextStyle OnCard = new(26, 400, Theme.Text1) { LineHeight = 30, Align = TextAlign.Center, Wraps = true, MaxLines = 2 };
    static readonly TextStyle OnPlaylistCard = OnCard with { Size = 28, LineHeight = 33 };
    static readonly TextStyle InList = new(19, 400, Theme.Text1) { LineHeight = 22, Wraps = true, MaxLines = 2 };

    /// <summary>Beside the badge at the end of a row.</summary>
    static readonly UIRectResizeData ProgressInList = new((1, 0.5f), (1, 0.5f), (-345, -7), (-145, 7), (0.5f, 0.5f));

    /// <summary>
    /// OffsetMax.X becomes -345 - 12 = -357, so that 12 units stay free before the markers. This
    /// field has to stay below ProgressInList, because static fields are initialised in the order
    /// of the text.
    /// </summary>
    static readonly UIRectResizeData NameBesideProgress = PlaylistsPanelState.PlayName_list with { OffsetMax = new(ProgressInList.OffsetMin.X - 12, 0) };

    /// <summary>
    /// Previews have a frame around the field, most of which is cut off. So much makes the picture whole pixels wide in most windows: in
    /// others it and the frame over it are rounded apart, and a sideline may be lost between them.
    /// </summary>
    const float FieldZoom = 8 / 7f;

    static readonly ButtonLook Card = ButtonLook.Quiet with { Plate = new StateColors(Color.Clear, Theme.Ink2, Theme.Ink3, Color.Clear) };

    /// <summary>An empty plate keeps the place of a play that has not arrived yet.</summary>
    static readonly StateColors OnItsWay = new(Theme.Ink1, Theme.Ink1);

    /// <summary>Seconds between the two presses of a double click.</summary>
    const double DoubleClick = 0.5;

    /// <summary>
    /// Replaced with each rendering, so that a cell used for another play acts on that one.
    /// </summary>
    Action? action, open;
    /// <summary>
    /// Minus infinity makes the time since the last press infinite, so a cell's first press cannot
    /// pass for the second half of a double click.
    /// </summary>
    double pressedAt = double.NegativeInfinity;

    public required Button button { get; init; }
    public required StateTint buttonBackground { get; init; }

    /// <summary>Who comes to the playbook with keys begins at the play that they watch.</summary>
    public required FirstFocus firstFocus { get; init; }
    public required SceneObject playSelectedOutline { get; init; }
    public required Label nameText { get; init; }
    public required Label dataText { get; init; }
    public required SceneObject notification { get; init; }
    public required Label notificationText { get; init; }
    public required Mask previewMask { get; init; }
    public required Image previewImage { get; init; }
    public required AspectRatioFitter imageAspectRatioFitter { get; init; }
    public required SceneObject previewBorderImage { get; init; }
    public required SceneObject progression { get; init; }
    public required BoolProgressMarker watchPlayIndicator { get; init; }
    public required PercentageProgressMarker playQuizIndicator { get; init; }
    public required PercentageProgressMarker practiceIndicator { get; init; }

    public SceneObject GetSceneObject() => Object;
    public UiRect GetUiRect() => Object.Get<UiRect>()!;

    /// <summary>
    /// Has to set the colour of the name before the picture is shown, because an icon takes that
    /// colour over.
    /// </summary>
    public void RenderButton(in Entry entry, PlaybookUIState.PLAYS_VIEW view, bool isWhiteboard)
    {
        bool isList = view == PlaybookUIState.PLAYS_VIEW.LIST, isClear = entry.Type == PlaylistsPanelState.BUTTON_TYPE.CLEAR_PLAY;
        // Progress, badge and a play's preview hang on isDetailed, which also implies that Play is
        // not null; the null-forgiving uses of entry.Play below rely on that.
        bool isPlay = entry.Play != null, isDetailed = isPlay && !isWhiteboard;

        playSelectedOutline.SetActive(entry.IsSelected);
        button.Object.Name = entry.Type == PlaylistsPanelState.BUTTON_TYPE.PLAYLIST_QUIZ ? "PlaylistQuizButton" : "PlayButton";
        button.IsInteractable = entry.IsUsable;
        firstFocus.IsEnabled = entry.IsSelected && !isWhiteboard;
        // An entry that is neither a play, a playlist button nor the clear button is a play still
        // to come, and gets the empty plate in place of a button's look.
        buttonBackground.Colors = isPlay || isClear || entry.IsPlaylist ? LookOf(entry.Type, isList).Plate : OnItsWay;
        (action, open) = (entry.Action, entry.Open);

        nameText.Object.SetActive(isPlay || entry.IsPlaylist || isClear);
        nameText.Text = entry.Name;
        // The playlist style wins over the list style: a playlist button keeps size 28 in the list
        // too, and only its alignment follows the view.
        TextStyle style = entry.IsPlaylist ? OnPlaylistCard : isList ? InList : OnCard;
        int weight = entry.IsPlaylist || isClear || entry.IsSelected ? 700 : 400;
        nameText.Style = style with { Align = isList ? TextAlign.Left : TextAlign.Center, Weight = weight };
        dataText.Object.SetActive(entry.IsPlaylist && !isWhiteboard);
        dataText.Text = entry.Data;
        // Being unusable overrides the type, so a playlist button that cannot be used is greyed
        // together with its icon.
        nameText.Color = dataText.Color = !entry.IsUsable ? Theme.TextOff : entry.Type switch
        {
            PlaylistsPanelState.BUTTON_TYPE.PLAYLIST_WATCH => Theme.AccentOnPaper,
            PlaylistsPanelState.BUTTON_TYPE.PLAYLIST_QUIZ or PlaylistsPanelState.BUTTON_TYPE.CLEAR_PLAY => Theme.OnAccent,
            _ => Theme.Text1,
        };

        // The list has no previews. In the grid a playlist button shows its icon beside the
        // whiteboard too, while a play shows its field only away from it.
        previewMask.Object.SetActive(!isList && (entry.IsPlaylist || isDetailed));
        if (entry.Picture is { } picture) ShowPicture(picture, entry.IsPlaylist);
        progression.SetActive(isDetailed);
        if (isDetailed) UpdateProgression(entry.Progression, entry.Play!, isList);
        // NONE hides the badge, so passing it covers the whiteboard, the demo and entries without
        // a play in one go.
        ShowBadge(isDetailed && !Globals.IsDemoMode() ? entry.Play!.Status : PLAY_STATUS.NONE);
        LayOut(isList, entry.IsPlaylist, isDetailed);
    }

    protected override void OnCreated() => button.Clicked.AddLasting(() =>
    {
        double now = World.Clock.UnscaledSeconds;
        // Must be worked out before pressedAt is overwritten, or the difference would be 0 and
        // each press would count as double. Presses at 10.0 and 10.3 seconds are 0.3 apart and
        // open the play; Enter or the controller's button opens it at the first press.
        bool opens = now - pressedAt < DoubleClick || World.Input.WasPressed(Key.Enter) || World.Input.Controller.South;
        pressedAt = now;
        // Choosing comes before opening, because the action that opens a play carries no id and so
        // depends on the choice made here.
        action?.Invoke();
        if (opens) open?.Invoke();
    });

    static ButtonLook LookOf(PlaylistsPanelState.BUTTON_TYPE type, bool isList) => type switch
    {
        PlaylistsPanelState.BUTTON_TYPE.PLAYLIST_WATCH => ButtonLook.Light,
        PlaylistsPanelState.BUTTON_TYPE.PLAYLIST_QUIZ or PlaylistsPanelState.BUTTON_TYPE.CLEAR_PLAY => ButtonLook.Primary,
        _ => isList ? ButtonLook.Secondary : Card,
    };

    /// <summary>A field fills its card; an icon stands alone.</summary>
    void ShowPicture(Sprite picture, bool isIcon)
    {
        previewImage.Sprite = picture;
        previewImage.Color = isIcon ? nameText.Color : Color.White;
        // At 8 / 7 a picture 700 wide is drawn 800 wide, and the mask cuts off what sticks out.
        // Icons are set back to 1, as the cell may have shown a field before.
        previewImage.Object.Get<UiRect>()!.Scale = new Vector2(isIcon ? 1 : FieldZoom);
        // The cast keeps the fraction: 900 by 600 gives 1.5, where whole numbers would give 1.
        // Other sprites count as square.
        imageAspectRatioFitter.Ratio = picture is PictureSprite { Picture: var image } ? image.Width / (float)image.Height : 1;
        previewMask.ShowsGraphic = !isIcon;
        previewBorderImage.SetActive(!isIcon);
    }

    void UpdateProgression(PlayProgressionData? progress, PlayData play, bool isList)
    {
        Show(playQuizIndicator, play.NumQuizzes > 0);
        Show(practiceIndicator, play.Players.PlayerIds().Count > 0);
        watchPlayIndicator.SetProgress(progress?.Watched ?? []);
        practiceIndicator.SetProgress(progress?.PracticeScore ?? []);
        // A score's place in the array is the number of its option, so there may be no more scores
        // than options. Options without questions drop out: if three options have 2, 0 and 1
        // question timings, the first and third scores remain.
        playQuizIndicator.SetProgress([.. (progress?.QuizScore ?? []).Where((_, option) => play.PlayOptions[option].QuestionsTimings.Count > 0)]);

        void Show(ProgressMarker mark, bool isOfUse)
        {
            // In a list each has a column of its own.
            mark.Object.SetActive(isOfUse || isList);
            // A marker switched off would give up its place in the row, so in the list a useless
            // one stays active and is made invisible. In the grid it is switched off and the rest
            // move together.
            mark.Object.GetOrAdd<FadeGroup>().Opacity = isOfUse ? 1 : 0;
        }
    }

    void ShowBadge(PLAY_STATUS status)
    {
        notification.SetActive(status != PLAY_STATUS.NONE);
        // A status other than NEW reads as updated; for NONE the text does not matter, since the
        // badge is hidden.
        notificationText.Text = status == PLAY_STATUS.NEW ? "NEW!" : "UPDATED";
    }

    void LayOut(bool isList, bool isPlaylist, bool isDetailed)
    {
        progression.Get<UiRect>()!.SetSizeData(isList ? ProgressInList : PlaylistsPanelState.Progressions_grid);
        Place(previewMask, PlaylistsPanelState.PreviewImage_list, PlaylistsPanelState.PreviewImage_quiz, PlaylistsPanelState.PreviewImage_grid);
        // Names give way to the markers only where these are shown. Beside the whiteboard there
        // are none, and a name keeps the full list width.
        Place(nameText, isDetailed ? NameBesideProgress : PlaylistsPanelState.PlayName_list, PlaylistsPanelState.PlayName_quiz, PlaylistsPanelState.PlayName_grid);
        Place(dataText, PlaylistsPanelState.PlayDate_list, PlaylistsPanelState.PlayDate_quiz, PlaylistsPanelState.PlayDate_grid);

        // The list comes first: a playlist button in the list takes the list's place, not that of
        // a playlist card.
        void Place(Component part, UIRectResizeData inList, UIRectResizeData onPlaylistCard, UIRectResizeData onCard) =>
            part.Object.Get<UiRect>()!.SetSizeData(isList ? inList : isPlaylist ? onPlaylistCard : onCard);
    }
}
