/*
 * Reads both switches from the preferences each time, on unless saved otherwise, and passes the
 * pair to the sound at construction and after each change.
 */
using Host.Bridge;

namespace Host.Services;

/// <summary>Whether music and everything else is heard. It is kept.</summary>
public sealed class SoundSwitches
{
    const string MusicKey = "sound.music", EffectsKey = "sound.effects";

    readonly KeyValueStore preferences;
    readonly IPhoneSound sound;

    public SoundSwitches(KeyValueStore preferences, IPhoneSound sound)
    {
        (this.preferences, this.sound) = (preferences, sound);
        Tell();
    }

    public bool Music { get => preferences.GetInt(MusicKey, 1) == 1; set => Set(MusicKey, value); }

    public bool Effects { get => preferences.GetInt(EffectsKey, 1) == 1; set => Set(EffectsKey, value); }

    void Set(string key, bool isOn)
    {
        // Saved first, because Tell reads both values back from the preferences.
        preferences.SaveInt(key, isOn ? 1 : 0);
        Tell();
    }

    void Tell() => sound?.Switch(Music, Effects);
}
