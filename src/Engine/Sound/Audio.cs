using System;
using System.Collections.Generic;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Threading;
using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>People can switch off music, songs among it, and everything else. Music makes way for voices; a song that somebody sings doesn't.</summary>
public enum SoundGroup { Effects, Music, Voices, Songs }

/// <summary>Hears the mixer's own output, interleaved stereo. It may be called on the sound thread.</summary>
public delegate void Ear(ReadOnlySpan<float> stereo);

/// <summary>Mixes what sounds and hands it to the machine. Opens with the first sound; without a device, or hidden, time passes for sounds all the same.</summary>
public static unsafe class Audio
{
    const int Rate = 48000;

    /// <summary>Nothing gets louder than that, however much sounds at once. It makes way quickly, and comes back slowly.</summary>
    const float Ceiling = 0.9f, MakingWay = 1 / (0.002f * Rate), ComingBack = 1 / (0.15f * Rate);

    /// <summary>In moments: the longest that an ear without a device is given at once.</summary>
    const int Breath = 480;

    static readonly Lock gate = new();
    static readonly List<Voice> voices = [];
    static float[] buffer = new float[4096];
    static SDL_AudioStream* stream;
    static bool opened;
    static double silentFrames;
    static float gain = 1;
    static bool isMusicOff, areOthersOff;
    static Ear ear;

    /// <summary>How loud music is beside a voice, and how many seconds it takes to make way and to come back.</summary>
    const float Beside = 0.5f, Yielding = 0.2f, Returning = 0.8f;

    static float musicShare = 1;

    /// <summary>Of everything, 0 to 1.</summary>
    public static float Volume { get; set; } = 1;

    /// <summary>What is off goes on unheard.</summary>
    public static void Switch(bool music, bool others) => (isMusicOff, areOthersOff) = (!music, !others);

    /// <summary>Somebody takes all that is heard from now on, also where there is no device; null ends it.</summary>
    public static void Hear(Ear by)
    {
        Open();
        ear = by;
    }

    /// <summary>A clip begins, as loud as it says.</summary>
    public static event Action<AudioClip, SoundGroup, float> Began;

    static bool IsOff(SoundGroup group) => group is SoundGroup.Music or SoundGroup.Songs ? isMusicOff : areOthersOff;

    /// <summary>What is paused doesn't count.</summary>
    public static bool IsSilent
    {
        get
        {
            lock (gate)
                return !voices.Exists(static v => !v.IsPaused);
        }
    }

    internal static void Play(Voice voice)
    {
        Open();
        lock (gate)
            voices.Add(voice);
        Began?.Invoke(voice.Clip, voice.Group, voice.IsMuted ? 0 : voice.Volume);
    }

    internal static void Stop(Voice voice)
    {
        lock (gate)
            // What is heard ends softly; the mixer takes it out then.
            if ((stream != null || ear != null) && voice.IsHeard)
            {
                voice.IsLeaving = true;
                return;
            }
            else
                voices.Remove(voice);
        voice.IsOver = true;
    }

    /// <summary>The next moments, interleaved stereo.</summary>
    internal static void Mix(Span<float> stereo)
    {
        stereo.Clear();
        lock (gate)
        {
            MakeWay(stereo.Length / 2f / Rate);
            foreach (var voice in voices)
                voice.Mix(stereo, stereo.Length / 2, Rate, IsOff(voice.Group) ? 0 : voice.Group == SoundGroup.Music ? Volume * musicShare : Volume);
            voices.RemoveAll(static v => v.IsOver);
        }
        Limit(stereo);
        ear?.Invoke(stereo);
    }

    static void MakeWay(float seconds)
    {
        bool speaks = !areOthersOff && voices.Exists(static v => v.Group == SoundGroup.Voices && v.IsSounding);
        musicShare = Math.Clamp(musicShare + (1 - Beside) * seconds / (speaks ? -Yielding : Returning), Beside, 1);
    }

    static void Limit(Span<float> stereo)
    {
        for (int i = 0; i < stereo.Length; i += 2)
        {
            float peak = MathF.Max(MathF.Abs(stereo[i]), MathF.Abs(stereo[i + 1])), wanted = peak > Ceiling ? Ceiling / peak : 1;
            gain += (wanted - gain) * (wanted < gain ? MakingWay : ComingBack);
            for (int side = i; side < i + 2; side++)
            {
                // The first moments of a sudden noise bend instead of cracking.
                float s = stereo[side] * gain, over = MathF.Abs(s) - Ceiling;
                stereo[side] = over > 0 ? MathF.CopySign(1 - (1 - Ceiling) * MathF.Exp(-over / (1 - Ceiling)), s) : s;
            }
        }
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
        if (ear != null)
        {
            if (buffer.Length < Breath * 2)
                buffer = new float[Breath * 2];
            for (int left = frames; left > 0; left -= Breath)
                Mix(buffer.AsSpan(0, Math.Min(left, Breath) * 2));
            return;
        }
        lock (gate)
        {
            foreach (var voice in voices)
                voice.Mix(default, frames, Rate, 0);
            voices.RemoveAll(static v => v.IsOver);
        }
    }
}
