using System.Diagnostics;

namespace Engine.Film.Tests;

/// <summary>A player that knows nothing of this program: what it shows and lets hear is what athletes get.</summary>
static class Player
{
    public static byte[] Play(string film, params string[] how)
    {
        using Process process = Process.Start(new ProcessStartInfo("ffmpeg", ["-v", "error", "-i", film, .. how, "-"])
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        })!;
        Task<string> complaints = process.StandardError.ReadToEndAsync();
        using var played = new MemoryStream();
        process.StandardOutput.BaseStream.CopyTo(played);
        process.WaitForExit();
        Assert.Equal("", complaints.Result);
        return played.ToArray();
    }
}

/// <summary>A test that plays films. Machines without a player leave it out and say so; CI installs one.</summary>
sealed class PlayedFactAttribute : FactAttribute
{
    public PlayedFactAttribute()
    {
        try { Process.Start(new ProcessStartInfo("ffmpeg", "-version") { RedirectStandardOutput = true })!.WaitForExit(); }
        catch (System.ComponentModel.Win32Exception) { Skip = "ffmpeg, which plays the films, is not installed."; }
    }
}
