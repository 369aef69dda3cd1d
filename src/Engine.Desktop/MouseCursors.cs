/*
 * Each shape's SDL cursor is made on first demand, kept for reuse, and destroyed only in Dispose.
 */
using Engine.Ui;
using SDL;
using static SDL.SDL3;

namespace Engine.Desktop;

/// <summary>Shows the system's own cursor for what lies under the mouse.</summary>
sealed unsafe class MouseCursors : IDisposable
{
    readonly Dictionary<MouseCursor, nint> made = [];
    MouseCursor shown;

    public void Show(MouseCursor wanted)
    {
        // Called again with an unchanged shape, this ends before any SDL call. The field starts at
        // the enum's zero value, so asking first for that one also sets nothing.
        if (wanted == shown) return;
        shown = wanted;
        if (!made.TryGetValue(wanted, out nint cursor)) made.Add(wanted, cursor = (nint)SDL_CreateSystemCursor(Shape(wanted)));
        SDL_SetCursor((SDL_Cursor*)cursor);
    }

    public void Dispose()
    {
        foreach (nint cursor in made.Values) SDL_DestroyCursor((SDL_Cursor*)cursor);
    }

    static SDL_SystemCursor Shape(MouseCursor cursor) => cursor switch
    {
        MouseCursor.Hand => SDL_SystemCursor.SDL_SYSTEM_CURSOR_POINTER,
        MouseCursor.Text => SDL_SystemCursor.SDL_SYSTEM_CURSOR_TEXT,
        _ => SDL_SystemCursor.SDL_SYSTEM_CURSOR_DEFAULT,
    };
}
