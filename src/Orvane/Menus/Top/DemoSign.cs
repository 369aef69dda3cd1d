using Engine;
using Engine.Ui;
using static Engine.Ui.Make;

namespace Orvane;

/// <summary>Says beside the play that this is the demo, and leads to the sign-in where there is one.</summary>
static class DemoSign
{
    public static SceneObject Build()
    {
        TextStyle caption = Theme.Caption with { Align = TextAlign.Center };
        if (World.Current.Get<StartOptions>().OpensDemoPlay)
            return Pill(Theme.Glass).Named("DemoModeLabel").At(156, 36, 56, 24).Holding(Text("Demo", caption).Fill());
        return Pressable(ButtonLook.OnField).Named("DemoModeLabel").Sends(ACTIONS.SETTINGS_MENU_LOG_OUT).At(156, 20, 84, 56).Holding(
            Text("Demo", caption, Theme.Text2).Pin(Side.Top, 0, 9, 84, 18),
            Text("Log In", Theme.Compact with { Align = TextAlign.Center }).Pin(Side.Bottom, 0, 8, 84, 20));
    }
}
