/*
 * Starred.Text writes a message as JSON and covers the values of the fields it is told. The
 * partial classes below implement ICustomDiagnosticMessage with it, which Google.Protobuf asks for
 * when it writes a message as diagnostic text, alone or inside another. The result has to stay
 * JSON, since it can become part of a larger text.
 */
using System.Text.Json.Nodes;
using Google.Protobuf;

// Texts of messages go to the log, also as parts of others: what opens a voice channel is starred there,
// and so are encoded records that carry it.
namespace Wire
{
    static class Starred
    {
        public static string Text(IMessage message, params string[] fields)
        {
            // Default is not the diagnostic formatter, so it does not call ToDiagnosticString
            // again, which would never end.
            var text = JsonNode.Parse(JsonFormatter.Default.Format(message)).AsObject();
            foreach (var field in fields)
            {
                // The formatter leaves out fields with default values; without this check, an
                // unset field would appear as if it had one.
                if (text.ContainsKey(field))
                {
                    text[field] = "***";
                }
            }
            return text.ToJsonString();
        }
    }
}

namespace Kivoro.Liveroom.Protobuf
{
    partial class RTCParameter : ICustomDiagnosticMessage
    {
        /// <summary>
        /// Names are given as the formatter writes them, in lowerCamelCase, and a name that is not
        /// found is passed over; a renamed field must be renamed here too.
        /// </summary>
        public string ToDiagnosticString() => Wire.Starred.Text(this, "userSig");
    }

    partial class RoomStreamPusherInfo : ICustomDiagnosticMessage
    {
        public string ToDiagnosticString() => Wire.Starred.Text(this, "channelKey", "bgmChannelKey");
    }

    partial class ViewerRTCInfo : ICustomDiagnosticMessage
    {
        public string ToDiagnosticString() => Wire.Starred.Text(this, "channelKey", "bgmChannelKey");
    }
}

namespace Kivoro.Liveroom.Protobuf.IMRoomGroupInAck
{
    partial class IMRoomGroupInAckMsg : ICustomDiagnosticMessage
    {
        /// <summary>
        /// An encoded record is covered whole, as its parts have no names here.
        /// </summary>
        public string ToDiagnosticString() => Wire.Starred.Text(this, "data");
    }
}

namespace Kivoro.Liveroom.Protobuf.IMRoomBaseGroupInAck
{
    partial class IMRoomBaseGroupInAck : ICustomDiagnosticMessage
    {
        public string ToDiagnosticString() => Wire.Starred.Text(this, "data");
    }
}

namespace Kivoro.Liveroom.Protobuf.IMRoomGameInfoAllSync
{
    partial class IMRoomGameInfoAllSyncMsg : ICustomDiagnosticMessage
    {
        public string ToDiagnosticString() => Wire.Starred.Text(this, "roomInfoData");
    }
}

namespace Com.Kivoro.Quorvel.Proto.Voiceroom.VoiceRoomCommonService
{
    partial class GroupStatusResponse : ICustomDiagnosticMessage
    {
        public string ToDiagnosticString() => Wire.Starred.Text(this, "intoInfo");
    }
}
