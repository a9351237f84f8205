/*
 * Records from the default device through an SDL stream: Open starts it, Read takes what has
 * gathered without waiting, Close ends it. The stream pointer is the only state, and null means
 * closed.
 */
using Engine;
using Host.Bridge;
using SDL;
using static SDL.SDL3;

namespace Desktop;

/// <summary>The computer's own microphone.</summary>
sealed unsafe class Microphone : IMicrophone
{
    SDL_AudioStream* stream;

    public bool Open()
    {
        Close();
        // The driver without a device records silence, which would look like a working microphone.
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO) || SDL_GetCurrentAudioDriver() is null or "dummy" or "disk")
            return Refuse("no sound device");
        // One channel of 32-bit floats lets Read copy the bytes straight into a float array.
        var spec = new SDL_AudioSpec { channels = 1, format = SDL_AUDIO_F32, freq = IMicrophone.Rate };
        stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_RECORDING, &spec, null, 0);
        // The stream opens paused, so it must be resumed; failure of either step leads to Refuse.
        return stream != null && SDL_ResumeAudioStreamDevice(stream) || Refuse(SDL_GetError());
    }

    bool Refuse(string reason)
    {
        Log.Warning("There is no microphone: " + reason);
        Close();
        return false;
    }

    public float[] Read()
    {
        int bytes = stream == null ? 0 : SDL_GetAudioStreamAvailable(stream);
        // Rounds down to whole samples, 10 bytes to 2; an error's negative count gives an empty
        // array.
        var samples = new float[bytes > 0 ? bytes / sizeof(float) : 0];
        fixed (float* to = samples)
            if (samples.Length > 0)
                SDL_GetAudioStreamData(stream, (nint)to, samples.Length * sizeof(float));
        return samples;
    }

    public void Close()
    {
        if (stream != null)
            SDL_DestroyAudioStream(stream);
        stream = null;
    }
}
