using Silk.NET.OpenGL;

namespace Engine.Desktop.Graphics;

/// <summary>Measures how long a graphics card draws, which goes on after the program. Nobody waits for the answer: it comes some pictures later.</summary>
sealed class CardClock(GraphicsMemory memory)
{
    readonly GL gl = memory.GL;
    readonly uint question = memory.Make(Kept.Query);
    bool isAsked, isRunning;

    /// <summary>For the last picture that was measured.</summary>
    public float Seconds { get; private set; }

    public void Start()
    {
        if (isAsked && !TakeAnswer()) return;
        gl.BeginQuery(QueryTarget.TimeElapsed, question);
        isAsked = isRunning = true;
    }

    public void Stop()
    {
        if (isRunning) gl.EndQuery(QueryTarget.TimeElapsed);
        isRunning = false;
    }

    bool TakeAnswer()
    {
        gl.GetQueryObject(question, QueryObjectParameterName.ResultAvailable, out int isThere);
        if (isThere == 0) return false;
        gl.GetQueryObject(question, QueryObjectParameterName.Result, out ulong nanoseconds);
        Seconds = nanoseconds / 1e9f;
        return true;
    }
}
