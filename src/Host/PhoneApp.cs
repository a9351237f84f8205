using System;
using System.IO;
using Host.Bridge;

namespace Host;

/// <summary>
/// The phone app around the 3D part. The window program owns one, feeds it time and input,
/// paints its two layers under and over the 3D picture, and carries texts between its pipe and the 3D part.
/// </summary>
public sealed partial class PhoneApp : IDisposable
{
    public PhoneOptions Options { get; }

    public PhoneApp(PhoneOptions options) => Options = options;

    public void Dispose() => Core?.Dispose();
}

public sealed class PhoneOptions
{
    /// <summary>Folder of the store; an empty one is a first start.</summary>
    public string DataFolder = "data";

    /// <summary>Folder of packaged pictures, sounds, texts and catalogues that the content compiler made.</summary>
    public string ContentFolder = "build/content";

    /// <summary>Keeps what first starts have made for the next ones; null lets every first start make it anew.</summary>
    public string WorldFolder;

    public string FontFolder => Path.Combine(ContentFolder, "fonts");

    /// <summary>The pictures that a person keeps on this phone.</summary>
    public string AlbumFolder => Path.Combine(DataFolder, "pictures");

    /// <summary>Somebody who isn't signed in is asked who they are; otherwise they are the demo user.</summary>
    public bool AsksWho;

    /// <summary>The home page leads to the developers' benches, too.</summary>
    public bool HasWorkshop;

    /// <summary>Null where there is none.</summary>
    public IMicrophone Microphone;

    public int Seed = 1;
    public TimeProvider Clock = TimeProvider.System;
}

/// <summary>What a finger (or the mouse) does, in window pixels from the top left.</summary>
/// <param name="Seconds">When, by any clock that all touches share; without it the phone's own time counts.</param>
public readonly record struct Touch(int Finger, TouchKind Kind, float X, float Y, double? Seconds = null);

public enum TouchKind { Down, Move, Up, Cancel }
