/*
 * Opens a voice room as a page: it reads the host's JSON into the model, starts VoiceRoomMdu and
 * disposes it on exit. Pausing and resuming only go to aside and leave the room itself open.
 */
using System;
using Newtonsoft.Json;

namespace HotUpdate.Application.NAModuleManage;

/// <summary>A voice room. The back key is the host's: its page asks before one leaves.</summary>
public class VoiceRoomModuleEntry(string sceneName, string jsonParams, string containerId) : QuietModuleEntry(sceneName, jsonParams, containerId), ITakesDeeplinks
{
    readonly string _jsonParams = jsonParams;
    readonly Aside aside = new();
    VoiceRooms.VoiceRoomMdu _voiceRoomMdu;

    public override void OnEnter()
    {
        Life.TakeMusic();
        _voiceRoomMdu = new();
        // Must come before Init, whose first node reads the ids from the model at once.
        _voiceRoomMdu.Model.Take(_ParseJsonParams());
        _voiceRoomMdu.Init();
    }

    /// <summary>One still hears the others.</summary>
    public override void OnPause() => aside.Step(Game.GeneralVoiceRoomWorld, Game.MedWorld, Game.KTVGameWorld);

    public override void OnResume() => aside.Return();

    public override void OnExit()
    {
        _voiceRoomMdu?.Dispose();
        _voiceRoomMdu = null;
    }

    VoiceRooms.VoiceRoomEnterParams _ParseJsonParams()
    {
        try
        {
            // Asking for RoomBaseInfo decodes it here, inside the try, so bad base64 or protobuf
            // is caught now and not in Take.
            if (!string.IsNullOrEmpty(_jsonParams) && Json.Read<VoiceRooms.VoiceRoomEnterParams>(_jsonParams) is { RoomBaseInfo: not null } read)
                return read;
        }
        catch (Exception e) when (e is JsonException or FormatException or Google.Protobuf.InvalidProtocolBufferException)
        {
            YLog.Error($"Failed to parse JSON params: {_jsonParams}, Error: {e.Message}");
        }
        return new();
    }
}
