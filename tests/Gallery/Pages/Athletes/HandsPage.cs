/*
 * Plays a demo play and turns ten moments around one event into a sheet of stills, five across and
 * two down. A film component looks up the player and the time of the event once, then advances the
 * play by a fixed step per frame and keeps a still whenever the next moment is reached. Each still
 * is a frozen copy of the player, and of the ball if it is near, on a layer that only its own
 * camera tile shows besides layer 0.
 */
using System.Globalization;
using System.Numerics;
using Engine;
using Engine.Rendering;
using Orvane;

namespace Gallery.Pages;

/// <summary>
/// One player close up, in ten moments of a demo play: "throw/ultimate/1" is the first pass of the first play, "catch" the other end of
/// it, and a further number chooses a later one. "start", "cut" and "halt" are seen from one place: somebody sets off, changes direction in
/// full run, or stops.
/// </summary>
sealed class HandsPage : Page
{
    const int Columns = 5, Rows = 2;
    const float Apart = 0.07f;

    public override IEnumerable<string> Names =>
        from what in new[] { "throw", "catch", "start", "cut", "halt" }
        from play in Playbooks.Plays
        from pass in new[] { "", "/2", "/3" }
        select $"{what}/{play}{pass}";

    public override void Open(World world, string name)
    {
        string[] words = name.Split('/');
        Playbooks.Begin(world, name);
        // "throw/ultimate/1/2" splits into four words and the last is the number; without it the
        // first event is meant.
        int number = int.Parse(words.ElementAtOrDefault(3) ?? "1", CultureInfo.InvariantCulture);
        world.Scenes.Permanent.Add(new SceneObject("film", new Film { What = words[0], Number = number }));
    }

    /// <summary>Runs the play and keeps what it shows at each moment as a still.</summary>
    sealed class Film : Component
    {
        public required string What { get; init; }
        public int Number { get; init; }

        (string Player, float Middle, Vector3? Place)? scene;
        int taken;

        protected override void OnAfterFrame()
        {
            OrvaneStore store = OrvaneStore.Instance;
            (string player, float middle, Vector3? place) = scene ??=
                Find(store.appState.ActivePlayState.ActivePlay!.PlayTiming.BallTimings, store.appState.PlayerTimeBasedState);
            // Places the event late in the sheet. For a throw the stills run from 7.5 * 0.07 =
            // 0.525 seconds before it to 0.105 after; for the rest, from 0.42 before to 0.21
            // after.
            float next = middle + (taken - Columns * Rows * (What == "throw" ? 0.75f : 0.6f)) * Apart;
            // Returning here also ends the time updates below, so the play is no longer advanced
            // once the sheet is full.
            if (taken == Columns * Rows) return;
            // At most one still is kept per frame. The step of 1/45 second is shorter than the
            // 0.07 between stills, so they keep their spacing.
            if (store.appState.TimeState.AnimationTime >= next) Keep(store, player, place, taken++);
            store.Dispatch(ACTIONS.TIME_UPDATE, 1 / 45f);
        }

        (string Player, float Middle, Vector3? Place) Find(BallTimingContainer balls, PlayerTimeBasedState players)
        {
            if (What is not ("throw" or "catch"))
            {
                (string first, InstantTimeline way) = players.PlayerTimelinesById.First();
                // With fewer changes than asked for, the last one found is used; with none at all,
                // the start of the first player's last timeline entry.
                return Changes(players).Take(Number).LastOrDefault((first, way.locations[^1].StartTime, way.locations[^1].GetMoveLocation()));
            }

            // Asking for more passes than there are gives the last one, but a play without a pass
            // throws here.
            BallPassFlightTimingData pass = balls.ballTimings.OfType<BallPassFlightTimingData>().Take(Number).Last();
            return What == "catch" ? (pass.ToPlayerId, pass.EndTime(), null) : (pass.FromPlayerId, pass.StartTime, null);
        }

        /// <summary>
        /// Compares each timeline entry with the one after it. A cut needs a speed above 3 before
        /// it and a turn of more than 60 degrees, measured between the direction in which the first
        /// path ends and that in which the second begins; a control point, where there is one,
        /// gives that direction. Results go player by player, not in order of time across the play.
        /// </summary>
        IEnumerable<(string Player, float Middle, Vector3? Place)> Changes(PlayerTimeBasedState players) =>
            from player in players.PlayerTimelinesById
            from change in player.Value.locations.Zip(player.Value.locations.Skip(1))
            where What switch
            {
                "start" => change is (PlayerWaitTimingData, PlayerMoveTimingData),
                "halt" => change is (PlayerMoveTimingData, PlayerWaitTimingData),
                _ => change is (PlayerMoveTimingData { Speed: > 3 } before, PlayerMoveTimingData after)
                    && Angles.Between(
                        before.ToLocation - (before.Control ?? before.FromLocation), (after.Control ?? after.ToLocation) - after.FromLocation) > 60,
            }
            select (player.Key, change.Second.StartTime, (Vector3?)change.Second.GetMoveLocation());

        void Keep(OrvaneStore store, string id, Vector3? place, int number)
        {
            Transform player = store.appState.WorldObjectsState.PlayerTransformForId[id];
            foreach (SkinVisual each in player.Object.GetAllBelow<SkinVisual>()) Freeze(each, number);
            // A ball 4 units or more away is left out, as it belongs to somebody else's moment.
            if (BallContainer.GetAutonomousBall()?.Object.GetBelow<MeshVisual>() is { } ball && Vector3.Distance(ball.Transform.Position, player.Position) < 4)
                Add(new MeshVisual { Mesh = ball.Mesh, Materials = ball.Materials }, ball.Transform, number);

            // Still 7 is column 2 of the second row: x 0.4, y 0, a fifth wide and half high.
            var part = new Rect(number % Columns / (float)Columns, 0.5f - number / Columns * 0.5f, 1f / Columns, 0.5f);
            Vector3 at = (place ?? player.Position) + Vector3.UnitY;
            // Without a fixed place the offset turns with the player, so each still shows the same
            // side of the body. With one, all ten cameras stand alike and the movement past them
            // can be seen.
            Vector3 aside = place == null ? Vector3.Transform(new Vector3(1.9f, 0.5f, 2.6f), player.Rotation) : new Vector3(2.6f, 0.5f, 2.6f);
            Stage.AddCamera(World, at + aside, at, 42, part, 1u | 1u << (16 + number));
        }

        void Freeze(SkinVisual of, int number)
        {
            // The pose is read out once into an array, and the copy is given that array for every
            // later request. Sharing the source's own delegate would let the still move on with
            // the play.
            var joints = new Matrix4x4[of.JointCount];
            of.Joints!(joints);
            var still = new SkinVisual
            {
                Mesh = of.Mesh,
                Materials = of.Materials,
                Detail = of.Detail,
                JointCount = joints.Length,
                Joints = into => joints.CopyTo(into),
            };
            Add(still, of.Transform, number);
        }

        void Add(Visual visual, Transform at, int number)
        {
            // Layers 16 to 25 hold the ten stills, matching the bit in each camera's mask.
            var still = new SceneObject("still", visual) { Layer = 16 + number };
            World.Scenes.Permanent.Add(still);
            (still.Transform.Position, still.Transform.Rotation) = (at.Position, at.Rotation);
        }
    }
}
