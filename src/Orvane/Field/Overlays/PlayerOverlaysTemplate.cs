/*
 * Builds the object tree for the marks of one player and hands its parts to a PlayerOverlays
 * component, which later shows, tints, moves and scales them. The sizes chosen here are in metres
 * on the ground. White is mostly a starting colour: the first render puts the jersey or arrow
 * colour over it, and marks that go through Marks.Recolor keep the opacity given here.
 */
using System.Numerics;
using Engine;
using Engine.Assets;
using Engine.Rendering;

namespace Orvane;

static class PlayerOverlaysTemplate
{
    const float RingRadius = 0.62f, RingWidth = 0.09f, RingFill = 0.22f;
    /// <summary>
    /// Also read by PlayerOverlays to work out how large the ring looks in the window. Its inner
    /// edge, at 0.90, stays clear of the team ring, which ends at 0.665.
    /// </summary>
    public const float FocusRadius = 0.95f;
    const float FocusWidth = 0.10f;

    /// <summary>
    /// The name has to match what PlayerOverlays.TemplatePath returns.
    /// </summary>
    [Template("PlayerOverlays")]
    public static SceneObject Build()
    {
        // A court is seen from nearer than a field.
        float tokenRadius = Configurator.Sport == SPORTS.BASKETBALL ? 0.5f : 0.8f;
        SceneObject token = Marks.Disc("color", tokenRadius, Color.White);
        // Below all tokens: over a neighbour's it would cover the name.
        SceneObject arrow = Marks.Arrowhead("arrow", 0.5f * tokenRadius, 0.8f * tokenRadius, Color.White, Marks.Order.Fill - 1);
        // Added, not assigned, to keep the height above the ground that Marks has set. With a
        // radius of 0.8 the arrow reaches from 0.86 to 1.26, just outside the rim.
        arrow.Transform.LocalPosition += new Vector3(0, 0, tokenRadius + 0.06f);
        SceneObject rim = Marks.Ring("edge", tokenRadius, 0.05f, Color.White);
        // One parent for all three, so that rim and arrow grow and shift together with the token.
        SceneObject circle = new SceneObject("CircleOverlay").Add(token, rim, arrow);

        SceneObject ring = new SceneObject("TeamRing").Add(
            [Marks.Disc("fill", RingRadius, Color.White.WithAlpha(RingFill)), .. Marks.Edged(Marks.Ring("line", RingRadius, RingWidth, Color.White))]);
        SceneObject influence = Marks.Ring("InfluenceRing", 1, 0.08f, Color.White.WithAlpha(0.75f), Marks.Order.Fill);
        SceneObject focus = Marks.Ring("FocusRing", FocusRadius, FocusWidth, Color.White, Marks.Order.Focus);
        SceneObject screen = ScreenMark();
        SceneObject label = FieldLabel.Build();
        SceneObject path = PathLines.Build("PlayerPath", Color.White);
        SceneObject shadow = World.Current.Get<ModelSet>().Get("venues/models/contact.glb").Build();
        shadow.Transform.LocalScale = new Vector3(0.75f, 1, 0.75f);

        SceneObject marks = new SceneObject("overlaysContainer").Add(
            circle, ring, influence, focus, screen, path, label);
        var overlays = new PlayerOverlays
        {
            CircleOverlay = circle,
            circleColor = token.Get<Visual>()!,
            CircleEdge = rim.Get<Visual>()!,
            CircleDirectionArrow = arrow.Get<LineVisual>()!,
            PlayerShadow = shadow,
            PlayerLabelRichText = label.Get<FieldLabel>()!,
            PlayerPath = path.Get<PathLines>()!,
            FocusRing = focus,
            ScreenActionOverlay = screen,
            InfluenceRing = influence,
            TeamRing = ring,
            TokenRadius = tokenRadius,
            overlaysContainer = marks,
        };
        // The shadow stays outside the container, so hiding the overlays does not hide it; it has
        // its own switch.
        return new SceneObject("PlayerOverlays", overlays).Add(shadow, marks);
    }

    /// <summary>The bar across a player's way that stands for a screen on every coach's board.</summary>
    static SceneObject ScreenMark() => new SceneObject("ScreenActionOverlay").Add(
        Marks.Line("stem", 0.14f, Color.White, Marks.Order.Ring, new(0, -0.1f), new(0, 0.55f)),
        Marks.Line("bar", 0.18f, Color.White, Marks.Order.Ring, new(-0.75f, 0.55f), new(0.75f, 0.55f)));
}
