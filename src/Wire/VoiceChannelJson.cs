using System.Text.Json;
using Google.Protobuf;
using Kivoro.Liveroom.Protobuf;

namespace Wire;

/// <summary>A room's voice channel as the phone's live service takes it. Holds credentials: never log these texts.</summary>
public static class VoiceChannelJson
{
    /// <summary>Schema names, only what is set, 64-bit numbers as text.</summary>
    public static string ForStart(RTCParameter parameter) => JsonFormatter.Default.Format(parameter);

    /// <summary>Property names, every field, numbers as numbers.</summary>
    public static string ForStop(RTCInfo channel) => JsonSerializer.Serialize(channel);
}
