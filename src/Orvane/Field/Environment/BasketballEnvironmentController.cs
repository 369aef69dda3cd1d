using System.Numerics;
using Engine;
using Engine.Rendering;
using Kelvo;

namespace Orvane;

/// <summary>Dresses the court: whose lines it has and the colour around it.</summary>
public sealed class BasketballEnvironmentController : EnvironmentController
{
    public enum COURT { CUSTOM, NBA, NCAA }

    /// <summary>Units of a team's drawing.</summary>
    const float DrawnMetre = 100;

    // The scene sets these.
    public SceneObject ncaaCourtLines { get; init; } = null!;
    public SceneObject nbaCourtLines { get; init; } = null!;
    public SceneObject customCourtLines { get; init; } = null!;
    public MeshVisual customCourtLinesRenderer { get; init; } = null!;
    public MeshVisual courtBorder { get; init; } = null!;

    /// <summary>The same two sets of lines on the whiteboard.</summary>
    public SceneObject ncaaDrawing { get; init; } = null!;
    public SceneObject nbaDrawing { get; init; } = null!;

    /// <summary>The hall's own border lets the wood through; a team's is painted.</summary>
    float stain;

    protected override void DidAwake() => stain = courtBorder.Materials[0].Color.A;

    protected override IReadOnlyList<Element> Render()
    {
        base.Render();
        COURT standard = props.ActivePlayState.ActivePlay?.CourtType == COURT_TYPE.BASKETBALL_NBA ? COURT.NBA : COURT.NCAA;
        nbaDrawing.SetActive(standard == COURT.NBA);
        ncaaDrawing.SetActive(standard == COURT.NCAA);
        if (IsWhiteboard) return NoChildren;

        TeamConfigurationState.Court? active = props.TeamConfigState.GetActiveCourt();
        courtBorder.Materials[0].Color = active is { OutlineColor.A: > 0 } ? active.OutlineColor : Globals.Colors.BasketballCourtBaseBorder.WithAlpha(stain);

        COURT court = determineCourt(active, standard);
        if (court == COURT.CUSTOM) Lay(active!.Image!);
        customCourtLines.SetActive(court == COURT.CUSTOM);
        nbaCourtLines.SetActive(court == COURT.NBA);
        ncaaCourtLines.SetActive(court == COURT.NCAA);
        return NoChildren;
    }

    /// <summary>A drawing may reach beyond the court: its middle lies on the court's, and its lines where they belong.</summary>
    void Lay(PixelImage drawing)
    {
        customCourtLinesRenderer.Materials[0].Texture = drawing;
        Venue venue = Venue.Basketball;
        float metre = drawing.Scale * DrawnMetre;
        var share = new Vector3(drawing.Width / metre / venue.Width, 1, drawing.Height / metre / venue.Length);
        (customCourtLines.Transform.LocalScale, customCourtLines.Transform.LocalPosition) = (share, venue.Center * (Vector3.One - share));
    }

    /// <summary>A team's own lines show as soon as their picture is there; until then the court has plain ones.</summary>
    COURT determineCourt(TeamConfigurationState.Court? active, COURT standard) =>
        active == null ? standard
        : active.Image == null ? COURT.NBA
        : props.TeamConfigState.HasCustomCourt ? COURT.CUSTOM : standard;
}
