namespace Host.Bridge;

/// <summary>Plays sounds for the phone app; the window program implements it.</summary>
public interface IPhoneSound
{
    /// <summary>Plays files or addresses one after the other under the session's name, replacing what it played.</summary>
    void Play(string session, string[] sources, double fromSeconds, bool muted);

    void Pause(string session);

    void Resume(string session);

    void Stop(string session);

    void Mute(string session, bool muted);

    /// <summary>From 0 to 1, for all that the session plays from now on.</summary>
    void SetVolume(string session, float volume) { }

    /// <summary>A short sound of the phone's own, such as "tap", beside whatever plays.</summary>
    void Touch(string name) { }

    /// <summary>Whether music, and everything else, is heard at all, in the 3D part too.</summary>
    void Switch(bool music, bool effects) { }

    /// <summary>Length of a local sound file in seconds, 0 when it can't be read.</summary>
    double Duration(string file);
}
