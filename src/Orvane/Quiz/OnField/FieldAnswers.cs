/*
 * Makes what can be seen on the field reachable as controls: an invisible button over each player
 * or area, or a movable ring when the answer is a free place. Offer clears the last question's
 * controls and makes those for the new one, each paired with a function that finds its target on
 * the screen. Follow calls these functions after each frame and moves the buttons along, since
 * camera and players move. Clear ends it, and the finder found in OnCreated has to exist before
 * either of them runs.
 */
using System.Numerics;
using Engine;
using Engine.Rendering;
using Engine.Ui;
using static Engine.Ui.Make;

namespace Orvane;

/// <summary>
/// Lays a control over everything on the field that can be the answer, so that keys reach it, and so that a player who stands
/// behind another one can be chosen by the label.
/// </summary>
public sealed class FieldAnswers : Component
{
    /// <summary>In canvas units: a frame round an area keeps off its edge, and what is far away is still seen to have the focus.</summary>
    const float Margin = 4, SmallestFrame = 28;

    /// <summary>
    /// Area gives pixels on the screen, or null while its target cannot be seen; the control is
    /// then switched off.
    /// </summary>
    readonly List<(Button Control, Func<Camera, Rect?> Area)> offered = [];
    PlaceFinder finder = null!; // found when created

    /// <summary>
    /// Fills its parent, because Follow places the controls by offsets from its corner.
    /// </summary>
    public static SceneObject Build() => Box(PlaceFinder.Build()).Named("FieldAnswers").With(new FieldAnswers()).Fill();

    /// <summary>
    /// Question types without a case, such as text answers, get no controls.
    /// </summary>
    public void Offer(QuestionData question, ActivePlayState play, WorldObjectsState onField)
    {
        Clear();
        switch (question.QuestionType)
        {
            case QUESTION_TYPE.PLAYER_BLIND_CHOICE:
                // A player who has no living transform or no character in the scene is passed
                // over.
                foreach (PlayerData player in play.ActivePlay!.Players.GetPlayers())
                    if (onField.PlayerTransformForId.GetValueOrDefault(player.Id).Live()?.Object.Get<PlayerCharacter>() is { } character)
                        Add($"Answer {character.Object.Name}", ACTIONS.INPUT_PLAYER_CLICK, player.Id,
                            camera => LabelOf(character, camera), catchesPointer: true);
                break;
            case QUESTION_TYPE.REGION_MULTIPLE_CHOICE:
                // The pointer goes through these frames. Each is the upright rectangle round an
                // area, so it can cover ground outside of it that must not count as a click on the
                // area.
                foreach (RegionData area in question.Choices.Select(choice => ((RegionChoice)choice).Data))
                    Add("Answer area", ACTIONS.QUESTION_ANSWER_SELECT, area.RegionId, camera => AreaOf(area, camera), catchesPointer: false);
                break;
            case QUESTION_TYPE.REGION_BLIND_CHOICE:
                finder.Object.SetActive(true);
                break;
        }

        // Places the new controls at once, as First compares their distances and must not wait for
        // the end of the frame.
        Follow();
    }

    public void Clear()
    {
        foreach ((Button control, _) in offered) control.Object.Destroy();
        offered.Clear();
        // The finder is kept and only switched off, which also makes it forget where it last
        // tapped.
        finder.Object.SetActive(false);
    }

    /// <summary>What is chosen already leaves Enter to the button that submits.</summary>
    public void ShowChosen(Func<object?, bool> isChosen)
    {
        // The data is the player's or region's id that Add gave to the handler.
        foreach ((Button control, _) in offered) control.TakesEnter = !isChosen(control.Object.Get<UIButtonHandler>()!.Data);
    }

    /// <summary>Where somebody who works with keys begins: in the middle of what there is.</summary>
    public Control? First
    {
        get
        {
            // The ring goes before all else when it is on. Otherwise the result is null if no
            // control is visible.
            if (finder.Object.IsActive) return finder;
            Vector2 middle = World.Screen.Size / 2;
            return offered.Select(each => each.Control).Where(control => control.Object.IsActive)
                .MinBy(control => Vector2.Distance(control.Object.Get<UiRect>()!.PixelArea.Center, middle));
        }
    }

    protected override void OnCreated() => finder = Object.GetBelow<PlaceFinder>(alsoInactive: true)!;

    protected override void OnAfterFrame() => Follow();

    void Add(string name, ACTIONS action, object data, Func<Camera, Rect?> area, bool catchesPointer)
    {
        // The image is clear and serves only to catch the pointer where that is wanted; what can
        // be seen is the focus ring.
        SceneObject control = new SceneObject(name, new UiRect(), new Image { Color = Color.Clear, CatchesPointer = catchesPointer }, new Button(),
            new FocusRing { Corners = Theme.InnerRadius }).Sends(action, data);
        Object.Add(control);
        offered.Add((control.Get<Button>()!, area));
    }

    void Follow()
    {
        if (offered.Count == 0 || World.Get<CameraSet>().OfWindow is not { } camera) return;
        float unit = Canvas.Above(Object)!.Scale;
        foreach ((Button control, Func<Camera, Rect?> areaOf) in offered)
        {
            Rect? area = areaOf(camera);
            control.Object.SetActive(area != null);
            if (area is not { } seen) continue;
            UiRect rect = control.Object.Get<UiRect>()!;
            // Pixels become canvas units, then the margin is added on both sides. At a scale of 2
            // an area of 100 by 60 pixels gives 50 by 30 and a frame of 58 by 38. A mere point
            // would give 8 by 8 and is raised to 28 by 28.
            Vector2 size = Vector2.Max(seen.Size / unit + new Vector2(2 * Margin), new Vector2(SmallestFrame)), middle = seen.Center / unit;
            (rect.AnchorMin, rect.AnchorMax, rect.OffsetMin, rect.OffsetMax) = (Vector2.Zero, Vector2.Zero, middle - size / 2, middle + size / 2);
        }
    }

    /// <summary>
    /// Prefers the label, which stays apart from the bodies when players overlap. Without one it
    /// gives a point at half the player's height, which Follow widens to the smallest frame, and
    /// null if that lies behind the camera.
    /// </summary>
    static Rect? LabelOf(PlayerCharacter player, Camera camera)
    {
        if (player.IsDestroyed || !player.Object.IsActive) return null;
        if (player.Object.GetBelow<FieldLabel>() is { } label) return label.AreaIn(camera);
        Vector3 body = camera.ToScreen(player.Transform.Position + new Vector3(0, player.Height / 2, 0));
        return body.Z > 0 ? new Rect(body.X, body.Y, 0, 0) : null;
    }

    static Rect? AreaOf(RegionData area, Camera camera)
    {
        Vector3[] corners = [.. area.Corners().Select(camera.ToScreen)];
        // One corner behind the camera is enough to give up the area, since its projection would
        // not be a place on the screen and would spoil the rectangle.
        if (Array.Exists(corners, corner => corner.Z <= 0)) return null;
        return Rect.FromCorners(new(corners.Min(corner => corner.X), corners.Min(corner => corner.Y)),
            new(corners.Max(corner => corner.X), corners.Max(corner => corner.Y)));
    }
}
