/*
 * Shows the program in the states of a networked session by dispatching actions to its store. Open
 * starts the program with a play, then goes on as far as the page name asks: the menu alone, a
 * list of matches, or a session status with six avatars and one further step on top. The order
 * matters, as the later steps build on the status and avatars set before them. The page with the
 * full session leaves this path early and adds Crowd, which hosts through the network manager and
 * sends its players' actions over lines as messages.
 */
using System.Numerics;
using Engine;
using Orvane;

namespace Gallery.Pages;

/// <summary>A coach and five players in a session: the menu before and in it, the others on the field, and what the coach does with them.</summary>
sealed class SessionPage : Page
{
    /// <summary>
    /// The index of an entry is sent as the player's id, so the numbers used in Open (1 to observe,
    /// the list for pruning) depend on this order. Entry 0 stands at the origin, because its place
    /// is default.
    /// </summary>
    static readonly (string Name, uint Color, Vector3 Place)[] Users =
    [
        ("Dana", 0xF58634, default), ("Milo", 0x18B5A4, new(-14.4f, 2.4f, 10)), ("Ines", 0xF06CA4, new(-2.4f, 3.3f, 2)),
        ("Tomas", 0xA05BE0, new(-9.6f, 3.5f, 1)), ("Yuki", 0xBBD532, new(-2.6f, 2.3f, 12.6f)), ("Amara", 0x7080FF, new(-0.2f, 3, 7)),
    ];

    public override IEnumerable<string> Names =>
    [
        "session/menu", "session/menu/empty", "session/menu/coach", "session/menu/player", "session/menu/unlisted",
        "session/field", "session/observe", "session/gone", "session/player", "session/place", "session/twenty",
    ];

    public override void Open(World world, string name)
    {
        Playbooks.Open(world, "play/basketball/1");
        // Set before the program is started below, so that it is there from the start.
        world.Get<StartOptions>().OffersSessions = true;
        OrvaneStore store = ProgramPage.Start(world);
        store.Dispatch(ACTIONS.TIME_SET_TIME, 1f);

        // Cuts off the common prefix: "session/menu/empty" becomes "menu/empty". A name without
        // "session/" in front would be cut in the wrong place.
        string what = name["session/".Length..];
        // Returns before a status or avatars are dispatched, since Crowd brings about a real
        // hosted session instead.
        if (what == "twenty")
        {
            store.Dispatch(ACTIONS.BOTTOM_MENU_PLAY);
            world.Scenes.Permanent.Add(new SceneObject("Team", new Crowd()));
            return;
        }

        if (what.StartsWith("menu")) NetworkingMenuUIController.Open(store.Dispatch);
        List<SessionMatch> open = [Match(1, "Dana Orrelund"), Match(2, "Ruben Halvemar"), Match(3, "Priya Lindaver")];
        if (what == "menu") store.Dispatch(ACTIONS.NETWORK_STORE_MATCHES, open);
        if (what is "menu" or "menu/empty") return;

        // Only "menu/player" is seen as a client; "player" is still the coach's view, with a click
        // on one of the players.
        bool isCoach = what != "menu/player";
        store.Dispatch(ACTIONS.NETWORK_STATUS, isCoach ? NetworkState.NetworkStatus.IS_HOSTING : NetworkState.NetworkStatus.IS_CONNECTED_CLIENT);
        // The third argument of the action is the id, 0 to 5. Everyone looks at the same point of
        // the field: the direction is that point minus the place, so from the origin it is (-7.6,
        // 1, 7).
        foreach ((int id, (string user, uint color, Vector3 place)) in Users.Index())
            store.Dispatch(new OrvaneAction(ACTIONS.NETWORKED_PLAYER_AVATAR_UPDATE, new OrvaneNetworkedPlayerData
            {
                PlayerName = user,
                IdentifierColor = Color.FromRgb(color),
                Position = place,
                EulerRotation = Angles.ToEuler(Angles.Look(new Vector3(-7.6f, 1, 7) - place)),
                FieldOfView = CameraState.WideLens,
            }, id));

        // "field", "menu/coach" and "menu/player" have no case, as the status and the avatars are
        // all they show.
        switch (what)
        {
            case "menu/unlisted":
                store.Dispatch(ACTIONS.NETWORK_LIST_IS_AWAY, true);
                break;
            case "observe" or "gone":
                store.Dispatch(ACTIONS.HOST_OBSERVE, 1);
                store.Dispatch(ACTIONS.GO_TO_ROUTE, Routes.Networking.ObservePlayer);
                // The list has every id but 1, which is the player being observed.
                if (what == "gone") store.Dispatch(ACTIONS.NETWORK_PRUNE_AVATARS, (List<int>)[0, 2, 3, 4, 5]);
                break;
            case "player":
                // Needs the play opened at the top, with at least two players in it.
                store.Dispatch(ACTIONS.INPUT_PLAYER_CLICK, store.appState.ActivePlayState.ActivePlay!.Players.playerIds[1]);
                break;
            case "place":
                store.Dispatch(ACTIONS.INPUT_COURT_INTERACT_CLICK, ("1-0", new Vector2(-11, 10)));
                break;
        }
    }

    static SessionMatch Match(long id, string coach) => new(id, coach, "", 0, 0);

    /// <summary>A full session, to see what a frame costs the coach: all players move, and some draw, in every frame.</summary>
    sealed class Crowd : Component
    {
        /// <summary>
        /// One line for each simulated client; its index is the client's place on the circle and in
        /// its name.
        /// </summary>
        readonly List<ILine> lines = [];

        protected override void OnFrame()
        {
            KelvoNetworkManager manager = KelvoNetworkComponent.Instance!.networkManager;
            if (!manager.IsHosting) manager.StartHost(Task.FromResult<RelayAccess?>(null));
            // Without an invitation there is nothing to call, so the next frame tries again.
            if (manager.Invitation is not { } invitation) return;
            while (lines.Count < Matchmaker.MostClients) lines.Add(World.Outside.Network.Call(invitation));
            foreach ((int place, ILine line) in lines.Index())
            {
                // Empties the line of what the host has sent, so that unread messages don't pile
                // up over the frames.
                while (line.TryRead(out _)) { }
                // A quarter radian a second makes a full round in about 25 seconds. The places
                // share the circle evenly: with 20 lines they are 18 degrees apart.
                float angle = (float)World.Clock.Seconds / 4 + place * MathF.Tau / lines.Count;
                // An ellipse around the point that they look at, with radii 9 and 7; angle 0 gives
                // (1.4, 2.5, 7).
                var at = new Vector3(-7.6f + 9 * MathF.Cos(angle), 2.5f, 7 + 7 * MathF.Sin(angle));
                Send(line, ACTIONS.NETWORKED_PLAYER_AVATAR_UPDATE, new OrvaneNetworkedPlayerData
                {
                    PlayerName = $"Player {place + 1}",
                    IdentifierColor = Color.FromRgb(Users[place % Users.Length].Color),
                    Position = at,
                    EulerRotation = Angles.ToEuler(Angles.Look(new Vector3(-7.6f, 1, 7) - at)),
                    FieldOfView = CameraState.WideLens,
                });
                // Only places 0, 5, 10 and so on draw; the others just move.
                if (place % 5 != 0) continue;
                bool begins = World.Clock.Frame % 90 == 0;
                // Whole-number division keeps the name the same for 90 frames: place 5 draws "5 2"
                // from frame 180 to 269, and "5 3" begins at 270.
                string stroke = $"{place} {World.Clock.Frame / 90}";
                // A start carries a colour and a continuation does not. The two tuples differ in
                // type, which compiles because both are converted to the object parameter.
                Send(line, begins ? ACTIONS.DRAWING_DRAW_START : ACTIONS.DRAWING_DRAW_CONTINUE,
                    begins ? (stroke, new Vector2(at.X, at.Z), Color.White) : (stroke, new Vector2(at.X, at.Z)));
            }
        }

        /// <summary>
        /// Writes the action into a message as a client would. It gives no player id, unlike the
        /// avatars dispatched directly in Open.
        /// </summary>
        static void Send(ILine line, ACTIONS type, object data)
        {
            var writer = new MessageWriter();
            writer.WriteOrvaneAction(new OrvaneAction(type, data));
            line.Send(writer.Message);
        }
    }
}
