using System.Collections.Generic;

namespace Host.People.VoiceRooms;

/// <summary>What somebody real has heard and seen in voice rooms. Nothing comes twice as long as there is something else.</summary>
sealed class Told
{
    public readonly HashSet<VoiceTalk> Talks = [];
    public readonly HashSet<VoiceTalk.Line> Lines = [];

    /// <summary>Whose each photo is: nobody else holds it up.</summary>
    public readonly Dictionary<string, string> Photos = [];
}
