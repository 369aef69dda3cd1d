/*
 * Draws a simple post for each player of the active play and keeps it in step with the store.
 * Every frame it reads positions and facings from the state, making a figure the first time a
 * player has a position. A new figure also hands its transform to the store, so that code which
 * looks up a player's transform finds the post.
 */
using System.Numerics;
using Engine;
using Engine.Rendering;
using Orvane;

namespace Gallery.Pages.Cameras;

/// <summary>A post with a nose for each player: enough to see what a camera does.</summary>
sealed class StandIns : Component
{
    /// <summary>
    /// The nose starts where the post's front face ends, at z 0.12, so it points along the figure's
    /// own forward. Both meshes are built once and shared by all figures.
    /// </summary>
    static readonly Mesh Post = Box(new(-0.22f, 0, -0.12f), new(0.22f, 1.8f, 0.12f)), Nose = Box(new(-0.05f, 1.55f, 0.12f), new(0.05f, 1.65f, 0.3f));

    /// <summary>
    /// Keyed by player id, so each player gets one figure; entries stay even when the play changes.
    /// </summary>
    readonly Dictionary<string, SceneObject> figures = [];

    protected override void OnFrame()
    {
        OrvaneState state = OrvaneStore.Instance.appState;
        foreach (PlayerData player in state.ActivePlayState.ActivePlay?.Players.GetPlayers() ?? [])
        {
            // A player without a position yet is passed over and looked for again next frame.
            if (!state.PlayerTimeBasedState.PlayerInstantsById.TryGetValue(player.Id, out PlayerInstantData? instant)) continue;
            if (!figures.TryGetValue(player.Id, out SceneObject? figure)) figures.Add(player.Id, figure = Make(player));
            figure.Transform.LocalPosition = instant.LocationInstant.Location;
            // Without a facing the figure keeps the heading it had.
            if (state.PlayerFacingsState.AngleForPlayer.TryGetValue(player.Id, out float heading)) figure.Transform.LocalEuler = new Vector3(0, heading, 0);
        }
    }

    SceneObject Make(PlayerData player)
    {
        Material[] jersey = [new Material { Color = player.JerseyColor }];
        SceneObject figure = new(player.Id, new MeshVisual { Mesh = Post, Materials = jersey, ThrowsShadow = true });
        figure.Add(new SceneObject("nose", new MeshVisual { Mesh = Nose, Materials = jersey }));
        Object.Add(figure);
        OrvaneStore.Instance.Dispatch(ACTIONS.SET_PLAYER_TRANSFORM, new SetPlayerTransformData(player.Id, figure.Transform));
        return figure;
    }

    /// <summary>
    /// Gives each face four corners of its own, 24 in all, because corners shared between faces
    /// could not carry a flat normal for each.
    /// </summary>
    static Mesh Box(Vector3 min, Vector3 max)
    {
        var positions = new List<Vector3>();
        var normals = new List<Vector3>();
        var indices = new List<uint>();
        foreach ((Vector3 n, Vector3 u, Vector3 v) in new[]
        {
            (Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ), (-Vector3.UnitX, Vector3.UnitZ, Vector3.UnitY),
            (Vector3.UnitY, Vector3.UnitZ, Vector3.UnitX), (-Vector3.UnitY, Vector3.UnitX, Vector3.UnitZ),
            (Vector3.UnitZ, Vector3.UnitX, Vector3.UnitY), (-Vector3.UnitZ, Vector3.UnitY, Vector3.UnitX),
        })
        {
            uint first = (uint)positions.Count;
            Vector3 center = (min + max) / 2, half = (max - min) / 2;
            foreach ((float a, float b) in new[] { (-1f, -1f), (1f, -1f), (1f, 1f), (-1f, 1f) })
            {
                // The vectors multiply component by component. For the post's top, the centre (0,
                // 0.9, 0) and half size (0.22, 0.9, 0.12) give the first corner as (-0.22, 1.8,
                // -0.12).
                positions.Add(center + half * (n + u * a + v * b));
                normals.Add(n);
            }

            indices.AddRange([first, first + 2, first + 1, first, first + 3, first + 2]);
        }

        return new Mesh { Positions = [.. positions], Normals = [.. normals], Indices = [.. indices] };
    }
}
