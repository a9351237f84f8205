using System;
using System.Threading.Tasks;
using Com.Kivoro.Quorvel.Proto.Base;
using Google.Protobuf;
using Newtonsoft.Json.Linq;

namespace Host.Bridge;

/// <summary>Protobuf messages travel to the 3D part inside an ordinary call.</summary>
static class GuestMessages
{
    public static Task<JObject> Call(this IGuest guest, string service, string action, IMessage message) => guest.Call("PbToUnityService", "commonAction", new JObject
    {
        ["data"] = Convert.ToBase64String(new CommonMessage { ServiceName = service, Action = action, Data = message.ToByteString() }.ToByteArray()),
    });
}
