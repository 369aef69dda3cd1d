namespace Orvane;

public static class LoginReducer
{
    public static LoginState Reduce(LoginState old, OrvaneAction action, SettingsState settings) => old;
}
