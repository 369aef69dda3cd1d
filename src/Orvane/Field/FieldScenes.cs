/*
 * Builds the object tree of each sport's field. The three attributed methods are the entry points,
 * one per scene name, and make the scenery, the whiteboard drawing and an environment controller
 * that holds both. Field then adds what the sports share: goals, advertising, light, ground, balls
 * and the objects for looks, passing lanes and court items. Basketball has its own controller,
 * because its lines and border can change.
 */
using System.Numerics;
using Engine;
using Engine.Rendering;

namespace Orvane;

/// <summary>What the three sports' scenes hold besides the players: the place, its goals, the balls and everything drawn on the field.</summary>
static class FieldScenes
{
    [SceneContent(SceneState.UltimateSceneName)]
    public static SceneObject Ultimate() => Outdoors(Venue.Ultimate);

    [SceneContent(SceneState.SoccerSceneName)]
    public static SceneObject Soccer() => Outdoors(Venue.Soccer);

    [SceneContent(SceneState.BasketballSceneName)]
    public static SceneObject Basketball()
    {
        // The scenery comes first, since the controller below finds its lines and border in it by
        // name; a renamed part would break these lookups.
        SceneObject scenery = VenueScenery.Build(Venue.Basketball);
        // Both sets of lines are built here, and the controller shows one of them according to the
        // play's court type.
        SceneObject ncaa = WhiteboardDrawing.Build(Venue.Basketball, "ncaa"), nba = WhiteboardDrawing.Build(Venue.Basketball, "nba");
        SceneObject drawing = new SceneObject("drawings").Add(ncaa, nba);
        return Field(Venue.Basketball, scenery, drawing, new BasketballEnvironmentController
        {
            environmentCollider = Room(Venue.Basketball),
            Scenery = scenery,
            Drawing = drawing,
            ncaaDrawing = ncaa,
            nbaDrawing = nba,
            ncaaCourtLines = scenery.Find("ncaaCourtLines")!,
            nbaCourtLines = scenery.Find("nbaCourtLines")!,
            customCourtLines = scenery.Find("customCourtLines")!,
            customCourtLinesRenderer = scenery.Find("customCourtLines")!.Get<MeshVisual>()!,
            courtBorder = scenery.Find("courtBorder")!.Get<MeshVisual>()!,
        });
    }

    /// <summary>A field with one set of lines, which has the name of its place.</summary>
    static SceneObject Outdoors(Venue venue)
    {
        SceneObject scenery = VenueScenery.Build(venue), drawing = WhiteboardDrawing.Build(venue, venue.Key);
        return Field(venue, scenery, drawing, new EnvironmentController
        {
            environmentCollider = Room(venue),
            Scenery = scenery,
            Drawing = drawing,
        });
    }

    static SceneObject Field(Venue venue, SceneObject scenery, SceneObject drawing, EnvironmentController environment)
    {
        // Gather runs before the flat goals join the scenery. Their parts are also named goal0 and
        // goal1, so a later search by name could take them for the meshes.
        SceneObject goals = FieldGoals.Gather(venue, scenery, out Transform goal0, out Transform goal1);
        SceneObject flatGoals = FieldGoals.Draw(venue, Color.White);
        scenery.Add(goals, flatGoals, CourtsideAdvertising.Build(venue));
        // The whiteboard needs its own flat goals in the colour of its lines, as the white ones go
        // dark together with the scenery.
        drawing.Add(FieldGoals.Draw(venue, WhiteboardDrawing.Line));

        // The collider hung here is the same one the environment controller asks for the nearest
        // camera place. Ground and goal bodies stand beside the scenery, not in it, so hiding the
        // scenery on the whiteboard leaves them active.
        return new SceneObject("Field",
            new VenueLight(venue), environment, environment.environmentCollider,
            new GoalManager { GoalTargetedByOffense = goal0, GoalTargetedByDefense = goal1 },
            new GoalOverlaysController { GoalMeshes = goals, GoalDrawing = flatGoals },
            new PhysicsController(), new LabelSpacing()).Add(
                scenery, drawing, Ground(venue), FieldGoals.Harden(venue),
                new SceneObject("Balls", new BallContainer()),
                new SceneObject("Looks", new LooksController()),
                new SceneObject("PassingLanes", new PassingLanesController()),
                new SceneObject("CourtItems", new CourtItems()));
    }

    /// <summary>
    /// The box reaches exactly from RoomMin to RoomMax: from -2 to 10 along an axis gives a centre
    /// of 4 and a size of 12.
    /// </summary>
    static BoxCollider Room(Venue venue) => new()
    {
        Center = (venue.RoomMin + venue.RoomMax) / 2,
        Size = venue.RoomMax - venue.RoomMin,
    };

    /// <summary>Balls land on it without an end; pointers meet it as far as one can see the ground.</summary>
    static SceneObject Ground(Venue venue)
    {
        // Around is added on both sides, so a field 20 wide gets a surface 140 wide.
        const float Around = 60, Thickness = 0.1f;
        // The centre lies half a thickness below zero, at -0.05, which puts the top of the surface
        // at height 0.
        var surface = new BoxCollider
        {
            Center = venue.Center with { Y = -Thickness / 2 },
            Size = new Vector3(venue.Width + 2 * Around, Thickness, venue.Length + 2 * Around),
        };
        // The floor is an object of its own because it needs another layer than the surface that
        // takes pointer events.
        SceneObject floor = new("Floor", new GroundCollider { IsSolid = true }) { Layer = SceneLayers.PhysicsBarriers };
        return new SceneObject("CourtBorder", surface, new CourtEventsComponent()) { Layer = SceneLayers.Drawable }.Add(floor);
    }
}
