using System.Numerics;
using Engine;
using Kelvo;

namespace Orvane;

/// <summary>
/// Moves a player's body by the play's clock: a paused play holds every pose. The play's own players have a rehearsed role; a player
/// whom a user steers goes on from one moment to the next.
/// </summary>
[AutoGenerateComponentMethods]
[MountMethod_AttachBehaviour]
public sealed partial class PlayerAnimator : OrvaneComponent<PlayerAnimator.Props>
{
    public struct Props
    {
        public PlayerInstantData Instant;
        public PlayerData PlayerData;
        public PlayerStanceInfo StanceInfo;
        public float SpeedScale;

        /// <summary>The clock has jumped: nothing is blended.</summary>
        public bool AnimateInstantly;
        public TimeState TimeState;
        public ActivePlayState PlayState;

        /// <summary>Every player's way through the play.</summary>
        public PlayerTimeBasedState Ways;
    }

    Figure figure = null!;
    Improvisation? improvisation;

    protected override void DidAwake() => figure = Object.Get<Figure>()!;

    protected override IReadOnlyList<Element> Render()
    {
        if (!Object.IsActive) return NoChildren;
        float time = props.TimeState.AnimationTime;
        Role? role = props.PlayState.ActivePlay is { } play ? Rehearsal.Of(play, props.Ways).RoleOf(props.PlayerData.Id) : null;
        if (role != null) Perform(role, time);
        else
        {
            figure.Play(null);
            (improvisation ??= new Improvisation(figure))
                .Show(Object.Parent!.Transform, props.Instant, props.StanceInfo, time, props.SpeedScale, props.AnimateInstantly);
        }

        return NoChildren;
    }

    protected override void Unmount() => Remove();

    void Perform(Role role, float time)
    {
        figure.Play(role);
        figure.Performance!.Show(time);
        Transform.LocalPosition = Vector3.Zero;
    }
}
