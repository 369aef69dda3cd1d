using System.Numerics;
using Engine;
using Engine.Rendering;
using Engine.Ui;

namespace Orvane;

/// <summary>What controls cover of the picture from each side, in units of the canvases over the field.</summary>
readonly record struct Covered(float Top, float Bottom, float Left, float Right)
{
    /// <summary>With the room that a figure and its label need. In a narrow window the keys stand above the bar.</summary>
    static readonly Covered Usual = new(108, 170, 45, 105), InNarrowWindow = new(160, 260, 40, 105);

    /// <summary>Up to the controls' edges. A play that is seen from above has room over the keys or on the right of them.</summary>
    static readonly Covered OverKeys = new(78, 160, 0, 84), BesideKeys = new(78, 96, 212, 84), OverKeysInNarrowWindow = new(78, 248, 0, 84);

    /// <summary>A whiteboard has no keys, but a palette.</summary>
    static readonly Covered BesidePalette = new(75, 96, 160, 0), BelowPalette = new(364, 96, 0, 0);

    /// <summary>Where one chooses among a play's options.</summary>
    const float Options = 152;

    /// <summary>What sticks out of a token that has its smallest size, in units of marks on the field.</summary>
    const float Token = 14;

    /// <summary>In a practice run: a line of text at the bottom, and the keys for the camera's height on the right.</summary>
    static readonly (float Bar, float Side) Practice = (118, HeightKeys);

    /// <summary>A narrow window has room enough above the stick and the buttons.</summary>
    static readonly (float Bar, float Side) PracticeInNarrowWindow = (330, HeightKeys);

    /// <summary>How far the stick and buttons of a practice run reach in from the lower corners, and those keys from the edge.</summary>
    const float Corner = 320, HeightKeys = 100;

    public static Covered From(Camera? camera, PlayControls controls = default)
    {
        bool isNarrow = IsNarrow(camera);
        return (isNarrow ? InNarrowWindow : Usual).With(controls, isNarrow);
    }

    /// <summary>Each of them leaves another piece of the picture free.</summary>
    public static Covered[] FromAbove(Camera? camera, PlayControls controls)
    {
        bool isNarrow = IsNarrow(camera);
        Covered[] all = controls.IsWhiteboard ? [BesidePalette, BelowPalette] : isNarrow ? [OverKeysInNarrowWindow] : [OverKeys, BesideKeys];
        float token = Token * (camera.Live() is { } live ? live.World.Get<CanvasSet>().FieldScale * SizeOf(live).Y / live.PictureSize.Y : 1);
        return [.. all.Select(each => each.With(controls, isNarrow).Plus(token))];
    }

    public static Covered InPractice(Camera? camera)
    {
        bool isNarrow = IsNarrow(camera);
        (float bar, float side) = isNarrow ? PracticeInNarrowWindow : Practice;
        return new((isNarrow ? InNarrowWindow : Usual).Top, bar, side, side);
    }

    /// <summary>What is taken of the width where the stick and the buttons of a practice run lie.</summary>
    public static float CornerInPractice(Camera? camera) => IsNarrow(camera) ? HeightKeys : Corner;

    /// <summary>The picture's, in the same units.</summary>
    public static Vector2 SizeOf(Camera? camera)
    {
        if (camera.Live() is not { } live) return Canvas.Reference;
        var canvases = live.World.Get<CanvasSet>();
        return live.PictureSize / (canvases.Scale * canvases.GrowthFor(NarrowWindow.FieldRooms));
    }

    static bool IsNarrow(Camera? camera) => SizeOf(camera).X < NarrowWindow.Widest;

    Covered Plus(float room) => new(Top + room, Bottom + room, Left + room, Right + room);

    Covered With(PlayControls controls, bool isNarrow)
    {
        const float Air = 30;
        float drawer = (controls.IsWhiteboard ? PlayDrawerUIState.Drawer_Whiteboard : PlayDrawerUIState.Drawer_Standard).OffsetMax.X;
        return this with
        {
            Top = controls is { HasOptions: true, IsWhiteboard: false } ? MathF.Max(Top, Options) : Top,
            // In a narrow window it leaves too little of the field.
            Left = controls.HasDrawer && !isNarrow ? MathF.Max(Left, drawer + Air) : Left,
        };
    }
}

/// <summary>What there is over the field beside the usual.</summary>
readonly record struct PlayControls(bool HasOptions, bool HasDrawer, bool IsWhiteboard);
