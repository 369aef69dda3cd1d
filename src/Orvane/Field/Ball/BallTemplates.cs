/*
 * Builds the ball object of each sport. AddressFor gives the template name for a sport, and the
 * builder whose Template attribute has the same name gets the model, sets up a rigid body and
 * picks the animator. Ball then joins these with the overlays under one object. The model comes
 * first, because the animator needs its transform.
 */
using System.Numerics;
using Engine;
using Engine.Assets;
using Engine.Rendering;

namespace Orvane;

static class BallTemplates
{
    /// <summary>
    /// Attribute arguments must be constants; AddressFor returns these same ones, so a name and its
    /// builder cannot drift apart.
    /// </summary>
    const string Basketball = "Basketball-ball", Disc = "Ultimate-disc", SoccerBall = "Soccer-ball";

    public static string AddressFor(SPORTS sport) => sport switch
    {
        SPORTS.BASKETBALL => Basketball,
        SPORTS.ULTIMATE => Disc,
        SPORTS.SOCCER => SoccerBall,
        _ => throw new SportNotImplementedException(sport),
    };

    /// <summary>Where the ball is only a sign.</summary>
    public static Color ColorFor(SPORTS sport) => sport == SPORTS.BASKETBALL ? Color.FromRgb(0xE0662A) : Color.White;

    [Template(Disc)]
    public static SceneObject BuildDisc()
    {
        SceneObject model = Model("disc");
        // It lands flat and slides a little.
        var body = new RigidBody { Radius = 0.018f, Bounce = 0.2f, Friction = 0.7f, RollingDrag = 5, KeepsRotation = true };
        return Ball(model, body, new UltimateBallAnimator(model.Transform));
    }

    [Template(Basketball)]
    public static SceneObject BuildBasketball()
    {
        SceneObject model = Model("basketball");
        var body = new RigidBody { Radius = DribbleUtils.BASKETBALL_RADIUS, Bounce = 0.76f, Friction = 0.6f, RollingDrag = 0.25f };
        return Ball(model, body, new BasketballBallAnimator(model.Transform));
    }

    [Template(SoccerBall)]
    public static SceneObject BuildSoccerBall()
    {
        SceneObject model = Model("soccer_ball");
        // FallingBall turns KeepsRotation off while it works out the fall after a shot, and then
        // puts it back.
        var body = new RigidBody { Radius = DribbleUtils.SOCCER_BALL_RADIUS, Bounce = 0.55f, Friction = 0.6f, RollingDrag = 0.8f, KeepsRotation = true };
        return Ball(model, body, new SoccerBallAnimator(model.Transform));
    }

    static SceneObject Ball(SceneObject model, RigidBody body, BallAnimator animator)
    {
        var overlays = BallOverlays.Build(out SceneObject drawing, out SceneObject path);
        return new SceneObject("ball", body, new Ball(), animator, overlays).Add(model, drawing, path);
    }

    static SceneObject Model(string name)
    {
        SceneObject model = World.Current.Get<ModelSet>().Get($"venues/models/{name}.glb").Build();
        foreach (MeshVisual mesh in model.GetAllBelow<MeshVisual>(alsoInactive: true)) mesh.ThrowsShadow = true;
        // It sits on the model and not on the ball, so a distant ball is drawn up to three times
        // larger while the body keeps its Radius.
        model.Add(new FarBall(diameter: 0.27f));
        return model;
    }
}
