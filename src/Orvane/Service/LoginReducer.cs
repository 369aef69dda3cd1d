namespace Orvane;

public static class LoginReducer
{
    /// <summary>The sign-in has no forms yet that could change it.</summary>
    public static LoginState Reduce(LoginState old, OrvaneAction action, SettingsState settings) => old;
}
