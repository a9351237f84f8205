using System;
using System.Collections.Generic;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Threading;
using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>Mixes what sounds and hands it to the machine. Opens with the first sound; without a device, or hidden, time passes for sounds all the same.</summary>
public static unsafe class Audio
{
    const int Rate = 48000;

    static readonly Lock gate = new();
    static readonly List<Voice> voices = [];
    static float[] buffer = new float[4096];
    static SDL_AudioStream* stream;
    static bool opened;
    static double silentFrames;

    /// <summary>Of everything, 0 to 1.</summary>
    public static float Volume { get; set; } = 1;

    public static bool IsSilent
    {
        get
        {
            lock (gate)
                return voices.Count == 0;
        }
    }

    internal static void Play(Voice voice)
    {
        Open();
        lock (gate)
            voices.Add(voice);
    }

    internal static void Stop(Voice voice)
    {
        lock (gate)
            voices.Remove(voice);
        voice.IsOver = true;
    }

    /// <summary>The next moments, interleaved stereo.</summary>
    internal static void Mix(Span<float> stereo)
    {
        stereo.Clear();
        lock (gate)
        {
            foreach (var voice in voices)
                voice.Mix(stereo, stereo.Length / 2, Rate, Volume);
            voices.RemoveAll(static v => v.IsOver);
        }
        // Loud moments bend instead of cracking.
        foreach (ref float s in stereo)
            if (s is > 0.8f or < -0.8f)
                s = MathF.CopySign(1 - 0.2f * MathF.Exp(-(MathF.Abs(s) - 0.8f) / 0.2f), s);
    }

    static void Open()
    {
        if (opened)
            return;
        opened = true;
        Loop.Add(FramePhase.Messages, PassSilently);
        Runtime.Paused += static paused =>
        {
            if (stream != null && paused)
                SDL_PauseAudioStreamDevice(stream);
            else if (stream != null)
                SDL_ResumeAudioStreamDevice(stream);
        };
        if (SDL_GetCurrentVideoDriver() is null or "offscreen" || !SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO))
            return;
        var spec = new SDL_AudioSpec { channels = 2, format = SDL_AUDIO_F32, freq = Rate };
        stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &spec, &Fill, 0);
        if (stream == null)
            Log.Warning($"There is no sound: {SDL_GetError()}");
        else
            SDL_ResumeAudioStreamDevice(stream);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Fill(nint data, SDL_AudioStream* to, int needed, int total)
    {
        int count = needed / sizeof(float);
        if (buffer.Length < count)
            buffer = new float[count];
        Mix(buffer.AsSpan(0, count));
        fixed (float* samples = buffer)
            SDL_PutAudioStreamData(to, (nint)samples, needed);
    }

    static void PassSilently()
    {
        if (stream != null)
            return;
        silentFrames += Time.UnscaledDelta * (double)Rate;
        int frames = (int)silentFrames;
        silentFrames -= frames;
        lock (gate)
        {
            foreach (var voice in voices)
                voice.Mix(default, frames, Rate, 0);
            voices.RemoveAll(static v => v.IsOver);
        }
    }
}
