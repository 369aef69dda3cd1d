namespace Engine.Ui;

/// <summary>A press on its object or below leaves the focus where it is: a keyboard on the screen types into what is chosen.</summary>
public sealed class KeepsFocus : Component;
