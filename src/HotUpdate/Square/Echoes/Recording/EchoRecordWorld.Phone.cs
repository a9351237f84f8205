/*
 * Takes the messages that come from the phone while the user types or speaks. The latest text and
 * volume stay in m_strInputWord and m_fintensity, where the avatars' DoUpdate picks them up, and
 * each known action is also broadcast to the rest of the scene.
 */
using System.Collections;
using App.Data.Models;

// What the phone's keyboard and recorder tell meanwhile.
public partial class EchoRecordWorld
{
    const string InputSync = "SpeechAndKeyBoardSyncService";

    void Serve() => Life.Serve(InputSync, OnSpeechAndKeyBoardSyncService);

    static T Read<T>(ServiceBusCaller.Request request) => Json.Read<T>(Json.TextOf(request.param));

    IEnumerator OnSpeechAndKeyBoardSyncService(ServiceBusCaller.Request request, ServiceBusCaller.Result result)
    {
        switch (request.action)
        {
            case "KeyBoardInputSync":
                var typed = Read<KeyBoardInputSyncInfo>(request);
                // DoUpdate takes the length of this text, so it must not become null.
                m_strInputWord = typed.inputText ?? "";
                Messenger.Broadcast(MsgType.OnKeyBoardInputSync, typed);
                break;
            case "VolumeIntensitySync":
                var heard = Read<VolumeIntensitySyncInfo>(request);
                m_fintensity = heard.intensity;
                Messenger.Broadcast(MsgType.OnVolumeIntensitySync, heard);
                break;
            case "KeyBoardCloseSync":
                NativeServiceUtil.HideInput(new() { businessId = BussinessId });
                Messenger.Broadcast(MsgType.OnKeyBoardCloseSyncInfo, Read<KeyBoardCloseSyncInfo>(request));
                break;
            case "SpeechInputSync":
                Messenger.Broadcast(MsgType.OnSpeechInputSync, Read<SpeechInputSyncInfo>(request));
                break;
        }
        // No action waits for anything, so the iterator ends in its first run.
        yield break;
    }
}
