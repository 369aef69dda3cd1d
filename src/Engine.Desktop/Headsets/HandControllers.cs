/*
 * Turns what OpenXR reports about two controllers into one TrackedDevice per hand. The constructor
 * makes the actions, suggests paths for each kind of controller, attaches the set and then makes
 * the spaces; OpenXR refuses new actions and suggestions once the set is attached, so that order
 * has to stay. From then on Refresh fetches the state of both hands, and Read puts one hand
 * together from it. An action is known by its position in the first table, a hand by 0 for left
 * and 1 for right.
 */
using System.Numerics;

namespace Engine.Desktop.Headsets;

/// <summary>The controllers in both hands. What each kind calls its buttons is in the table below.</summary>
sealed unsafe class HandControllers
{
    /// <summary>
    /// Read, Stick and the constructor use these positions as plain numbers, from 0 for the grip
    /// pose to 8 for the menu, and the paths below follow the same order. Inserting a row shifts
    /// what comes after it, so a new action belongs at the end. Its kind has to fit the call that
    /// reads it, or OpenXR returns an error.
    /// </summary>
    static readonly (string Name, XrActionType Kind)[] Actions =
    [
        ("grip_pose", XrActionType.Pose), ("aim_pose", XrActionType.Pose), ("stick", XrActionType.Vector2), ("stick_button", XrActionType.Boolean),
        ("trigger", XrActionType.Float), ("grip", XrActionType.Float), ("primary", XrActionType.Boolean), ("secondary", XrActionType.Boolean),
        ("menu", XrActionType.Boolean),
    ];

    /// <summary>Paths below a hand, left and right, in the order of the actions; an empty one is missing there.</summary>
    static readonly (string Profile, string Left, string Right)[] Kinds =
    [
        ("khr/simple_controller", "grip/pose aim/pose - - select/click - - - menu/click", "grip/pose aim/pose - - select/click - - - menu/click"),
        ("oculus/touch_controller", "grip/pose aim/pose thumbstick thumbstick/click trigger/value squeeze/value x/click y/click menu/click",
            "grip/pose aim/pose thumbstick thumbstick/click trigger/value squeeze/value a/click b/click -"),
        ("valve/index_controller", "grip/pose aim/pose thumbstick thumbstick/click trigger/value squeeze/value a/click b/click trackpad/force",
            "grip/pose aim/pose thumbstick thumbstick/click trigger/value squeeze/value a/click b/click -"),
        ("microsoft/motion_controller", "grip/pose aim/pose thumbstick thumbstick/click trigger/value squeeze/click trackpad/click - menu/click",
            "grip/pose aim/pose thumbstick thumbstick/click trigger/value squeeze/click trackpad/click menu/click -"),
    ];

    readonly OpenXr xr;
    readonly ulong session, set;
    /// <summary>
    /// The handles in actions run parallel to the table above; the other three arrays have one
    /// entry per hand.
    /// </summary>
    readonly ulong[] actions = new ulong[Actions.Length], hands, grips, aims;

    public HandControllers(OpenXr xr, ulong session)
    {
        (this.xr, this.session) = (xr, session);
        // MakeActions passes these paths on with each action, so they have to be there first.
        hands = [xr.Path("/user/hand/left"), xr.Path("/user/hand/right")];
        set = MakeActions();
        foreach ((string profile, string left, string right) in Kinds) Suggest(profile, left, right);
        ulong own = set;
        var attach = new XrActionSetsAttachInfo { Type = XrType.ActionSetsAttachInfo, Count = 1, Sets = &own };
        OpenXr.Check(xr.Call.AttachSessionActionSets(session, &attach));
        grips = [.. hands.Select(hand => MakeSpace(actions[0], hand))];
        aims = [.. hands.Select(hand => MakeSpace(actions[1], hand))];
    }

    /// <summary>Asks for news of both; nothing can be read before.</summary>
    public void Refresh()
    {
        // No hand is named, so one call covers both. While the session lacks the input focus,
        // OpenXR reports the actions as inactive, and the readers below give false or zero.
        var active = new XrActiveSet { Set = set };
        var info = new XrActionsSyncInfo { Type = XrType.ActionsSyncInfo, Count = 1, Sets = &active };
        OpenXr.Check(xr.Call.SyncActions(session, &info));
    }

    /// <param name="hand">0 is the left one.</param>
    public TrackedDevice Read(int hand, ulong room, long time)
    {
        // The grip alone decides whether the hand is there. If it can't be located, the result is
        // default and the buttons go unread, even one that is held down.
        if (!Places.Locate(xr, grips[hand], room, time, out Vector3 position, out Quaternion rotation)) return default;
        Places.Locate(xr, aims[hand], room, time, out Vector3 aimPosition, out Quaternion aimRotation);
        return new TrackedDevice
        {
            IsPresent = true,
            Position = position,
            Rotation = rotation,
            AimPosition = aimPosition,
            AimRotation = aimRotation,
            Stick = Stick(hand),
            StickButton = IsDown(3, hand),
            Trigger = GameControllers.Settled(Number(4, hand)),
            Grip = GameControllers.Settled(Number(5, hand)),
            Primary = IsDown(6, hand),
            Secondary = IsDown(7, hand),
            Menu = IsDown(8, hand),
        };
    }

    ulong MakeActions()
    {
        var info = new XrActionSetCreateInfo { Type = XrType.ActionSetCreateInfo };
        OpenXr.Write("hands", info.Name, 64);
        OpenXr.Write("Hands", info.Shown, 128);
        ulong made;
        OpenXr.Check(xr.Call.CreateActionSet(xr.Instance, &info, &made));
        fixed (ulong* both = hands)
        {
            for (int i = 0; i < Actions.Length; i++)
            {
                // One action serves both hands. OpenXR lets it be read for a single hand only if
                // that hand's path was listed here.
                var action = new XrActionCreateInfo { Type = XrType.ActionCreateInfo, Kind = Actions[i].Kind, HandCount = 2, Hands = both };
                OpenXr.Write(Actions[i].Name, action.Name, 64);
                OpenXr.Write(Actions[i].Name.Replace('_', ' '), action.Shown, 128);
                fixed (ulong* into = &actions[i]) OpenXr.Check(xr.Call.CreateAction(made, &action, into));
            }
        }

        return made;
    }

    /// <summary>A headset that does not know a kind of controller refuses it; then it has none of them.</summary>
    void Suggest(string profile, string left, string right)
    {
        var bindings = new List<XrBinding>();
        foreach ((string hand, string paths) in new[] { ("left", left), ("right", right) })
        {
            string[] parts = paths.Split(' ');
            // A dash takes up its place without a binding, so that later words keep their
            // positions. For the touch controller's left hand, word 6 binds primary to
            // /user/hand/left/input/x/click; on the right, word 8 is a dash and menu stays
            // unbound.
            for (int i = 0; i < parts.Length; i++)
                if (parts[i] != "-") bindings.Add(new XrBinding { Action = actions[i], Path = xr.Path($"/user/hand/{hand}/input/{parts[i]}") });
        }

        fixed (XrBinding* first = bindings.ToArray())
        {
            var info = new XrSuggestedBindings
            {
                Type = XrType.SuggestedBindings,
                Profile = xr.Path("/interaction_profiles/" + profile),
                Count = (uint)bindings.Count,
                Bindings = first,
            };
            // The result is not passed to Check, so a refusal doesn't throw and the constructor
            // goes on with the next kind.
            xr.Call.SuggestInteractionProfileBindings(xr.Instance, &info);
        }
    }

    ulong MakeSpace(ulong action, ulong hand)
    {
        var info = new XrActionSpaceCreateInfo { Type = XrType.ActionSpaceCreateInfo, Action = action, Hand = hand, Pose = Places.Here };
        ulong space;
        OpenXr.Check(xr.Call.CreateActionSpace(session, &info, &space));
        return space;
    }

    XrActionStateGetInfo Ask(int action, int hand) => new() { Type = XrType.ActionStateGetInfo, Action = actions[action], Hand = hands[hand] };

    bool IsDown(int action, int hand)
    {
        XrActionStateGetInfo info = Ask(action, hand);
        var state = new XrActionState { Type = XrType.ActionStateBoolean };
        OpenXr.Check(xr.Call.GetActionStateBoolean(session, &info, &state));
        // An action without a binding, or whose controller is off, is inactive and counts as not
        // pressed.
        return state.IsActive != 0 && state.Bits != 0;
    }

    /// <summary>
    /// Some kinds have only a click for a Float action, such as select/click for the trigger;
    /// OpenXR then reports 0 or 1.
    /// </summary>
    float Number(int action, int hand)
    {
        XrActionStateGetInfo info = Ask(action, hand);
        var state = new XrActionState { Type = XrType.ActionStateFloat };
        OpenXr.Check(xr.Call.GetActionStateFloat(session, &info, &state));
        // Bits holds the number's bit pattern, not its value: 0x3F800000 becomes 1.
        return state.IsActive == 0 ? 0 : BitConverter.UInt32BitsToSingle(state.Bits);
    }

    Vector2 Stick(int hand)
    {
        XrActionStateGetInfo info = Ask(2, hand);
        var state = new XrActionStateVector2 { Type = XrType.ActionStateVector2 };
        OpenXr.Check(xr.Call.GetActionStateVector2f(session, &info, &state));
        return state.IsActive == 0 ? Vector2.Zero : GameControllers.Settled(state.Value);
    }
}
