using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Engine.Film;
using SDL;
using static SDL.SDL3;

namespace Engine.Desktop.Recording;

/// <summary>The system's chosen microphone as one channel, whatever the device itself delivers.</summary>
sealed unsafe class Microphone : ISoundSource
{
    readonly SDL_AudioStream* stream;

    Microphone(SDL_AudioStream* stream) => this.stream = stream;

    /// <summary>Null where there is none or the user forbids it.</summary>
    public static Microphone? Open()
    {
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO)) return null;
        var wanted = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = 1, freq = FilmRecorder.SoundRate };
        SDL_AudioStream* stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_RECORDING, &wanted, null, 0);
        if (stream != null && SDL_ResumeAudioStreamDevice(stream)) return new Microphone(stream);
        if (stream != null) SDL_DestroyAudioStream(stream);
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        return null;
    }

    public int Available => Math.Max(SDL_GetAudioStreamAvailable(stream), 0) / sizeof(float);

    public int Read(Span<float> samples)
    {
        fixed (float* target = samples) return Math.Max(SDL_GetAudioStreamData(stream, (nint)target, samples.Length * sizeof(float)), 0) / sizeof(float);
    }

    /// <summary>
    /// A film ends on any thread. The system's sound may only end on the window's: while that asks for events, it uses memory that the
    /// other would free.
    /// </summary>
    public void Dispose()
    {
        SDL_DestroyAudioStream(stream);
        SDL_RunOnMainThread(&EndSound, 0, false);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void EndSound(nint nothing) => SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
}
