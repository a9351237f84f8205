/*
 * Unpacks the base64 envelope in "data", lets the first taker answer it and packs the reply the
 * same way. Volume queries are tried first, then the UI, then the server.
 */
using System;
using System.Threading.Tasks;
using Google.Protobuf;
using Com.Kivoro.Quorvel.Proto.Base;
using Com.Kivoro.Quorvel.Proto.Voiceroom.VoiceRoomCommonService;
using Host.Bridge;
using Host.Server;
using Host.Services.Voices;
using Newtonsoft.Json.Linq;

namespace Host.Services;

/// <summary>Protobuf calls of the 3D part: what is the phone's own the phone answers, the rest the server under "pb/SERVICE/ACTION".</summary>
sealed class PbService : HostService
{
    public PbService(PhoneServer server, Account account, IPhoneUi ui, PhoneVolumes volumes) : base("PbService") => On("commonAction", async p =>
    {
        CommonMessage call;
        // Bad base64 and bad protobuf both reach the caller as one Malformed error.
        try { call = CommonMessage.Parser.ParseFrom(Convert.FromBase64String(p.Get("data", ""))); }
        catch (Exception e) when (e is FormatException or InvalidProtocolBufferException) { throw new ServiceError(ServerError.Malformed, e.Message); }
        // A null task means "not mine" and passes the call on; a task that yields null is an
        // answer, and goes back as empty data.
        var answer = await (Volumes(call) ?? ui.Message(call.ServiceName, call.Action, call.Data) ?? server.Request(account.UserId, $"pb/{call.ServiceName}/{call.Action}", call.Data.ToByteArray()));
        return new JObject { ["data"] = answer == null ? "" : Convert.ToBase64String(answer.ToByteArray()) };

        Task<IMessage> Volumes(CommonMessage asked)
        {
            // A bare null, not a finished task holding null, or the call would stop here.
            if (asked is not { ServiceName: "NAVolumeSettingService", Action: "queryVolume" }) return null;
            var wanted = VolumeParam.Parser.ParseFrom(asked.Data);
            return Task.FromResult<IMessage>(volumes.Describe(wanted.Scene, wanted.TypeList));
        }
    });
}
