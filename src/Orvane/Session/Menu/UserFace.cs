using Engine;
using Engine.Ui;
using static Engine.Ui.Make;

namespace Orvane;

/// <summary>The head of a user on the field, as a sign for screens. The plate takes the user's colour.</summary>
static class UserFace
{
    public static SceneObject Build() => Plate(Color.White, 11).Named("Face").Sized(36, 36).Holding(
        Pill(Theme.Ink0).Named("Visor").Pin(Side.Center, 0, -1, 30, 14).Holding(
            Pill(Color.White).Named("Eye").Pin(Side.Center, -5, 0, 4, 7),
            Pill(Color.White).Named("Eye").Pin(Side.Center, 5, 0, 4, 7)));
}
