/*
 * Carries messages between the phone app and the stage. Serve registers two services for the
 * current opening; their handlers choose by the request's action and mostly pass its data on as a
 * Messenger broadcast, while an unknown action is ignored. In the other direction, the Notice
 * methods and GetShowInputAreaHeight go through TellSceneUi, which adds the scene's name.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using App.Data.Models;

// What the phone app's input bar and pages tell the stage, and the other way round.
public partial class ShowOffWorld
{
    const string SceneUi = "SceneUiUpdateService", InputSync = "SpeechAndKeyBoardSyncService";
    static readonly Dictionary<string, string> ofThisScene = new() { ["sceneName"] = "ShowOffScene" };

    /// <summary>
    /// Registers on Life, so OpenWorld has to call NewLife first; the services then belong to that
    /// one opening.
    /// </summary>
    void Serve()
    {
        Life.Serve(ServiceConstant.ShowOffService, At(OnShowOff3DActive));
        Life.Serve(InputSync, At(OnSpeechAndKeyBoardSyncService));
    }

    /// <summary>
    /// Makes a coroutine service of a plain handler. The handler runs to its end in the first step,
    /// nothing is waited for, and the result object isn't touched.
    /// </summary>
    static ServiceBusCaller.CoroutineService At(Action<ServiceBusCaller.Request> handler)
    {
        IEnumerator Answer(ServiceBusCaller.Request request, ServiceBusCaller.Result result)
        {
            handler(request);
            yield break;
        }
        return Answer;
    }

    static T Read<T>(ServiceBusCaller.Request request) => Json.Read<T>(Json.TextOf(request.param));

    void OnShowOff3DActive(ServiceBusCaller.Request request)
    {
        switch (request.action)
        {
            case ServiceConstant.EditShowOffLocationName:
                var place = Read<SelectOSMLocationInfo>(request);
                // An empty or missing place goes out as null, but whether to show it is sent
                // separately: a place with isEmpty and isShow both true gives null and true.
                Messenger.Broadcast(MsgType.ShowoffRefreshLocationInfo, place is { isEmpty: false } ? place : null, place?.isShow ?? false);
                break;
            case ServiceConstant.ShowOffFinish:
                CloseWorld();
                break;
            case "SelectActivity":
                // An unreadable choice and one without an id both end as null and are logged. A
                // valid id that comes while the main panel isn't there is dropped silently.
                string id = Read<SelectItem>(request)?.activityId;
                if (id == null)
                    YLog.Error("Entity is null or activityId is null in OnReceiveActivitySelectItem of ActivitySelectItem");
                else if (UIManager.Instance.GetUI(UIType.ShowOffMainPanel) is KivoroFramework.ShowOffMainPanel editor)
                    editor.SetSelectItemByActivityId(id, true);
                break;
            case "BubblePicDelect":
                Messenger.Broadcast(MsgType.ShowOffBubblePicDelect);
                break;
        }
    }

    void OnSpeechAndKeyBoardSyncService(ServiceBusCaller.Request request)
    {
        switch (request.action)
        {
            case "KeyBoardInputSync":
                Messenger.Broadcast(MsgType.OnKeyBoardInputSync, Read<KeyBoardInputSyncInfo>(request));
                break;
            case "VolumeIntensitySync":
                Messenger.Broadcast(MsgType.OnVolumeIntensitySync, Read<VolumeIntensitySyncInfo>(request));
                break;
            case "KeyBoardCloseSync":
                // The phone's input bar is hidden before the listeners hear of the closing. The id
                // has to be the one under which the input belongs to this stage.
                NativeServiceUtil.HideInput(new() { businessId = BussinessId });
                Messenger.Broadcast(MsgType.OnKeyBoardCloseSyncInfo, Read<KeyBoardCloseSyncInfo>(request));
                break;
            case "SpeechInputSync":
                Messenger.Broadcast(MsgType.OnSpeechInputSync, Read<SpeechInputSyncInfo>(request));
                break;
        }
    }

    /// <summary>
    /// Without parameters an empty dictionary is sent, not null. The result is the running call; a
    /// caller that wants the answer adds a callback, the others ignore it.
    /// </summary>
    public static ServiceBusCaller.AsyncService TellSceneUi(string action, object parameters = null) =>
        NativeManager.SendNativeService(SceneUi, action, parameters ?? new Dictionary<string, string>(), ofThisScene);

    /// <summary>
    /// The kind of tap is sent as a number: 1 for a long one, 0 for a short one.
    /// </summary>
    public void NoticeNAEnterShowoff(bool isLongTap) => TellSceneUi("enterShowOff", new Dictionary<string, int> { ["state"] = isLongTap ? 1 : 0 });

    public void NoticeNAShowOffSpells(string spells) => TellSceneUi("spellsShowOff", new Dictionary<string, string> { ["spells"] = spells });

    /// <summary>
    /// Returns nothing itself: the answer arrives later as a ShowOffInputAreaUpdate broadcast.
    /// Life.Guard ties the callback to the current opening of the stage.
    /// </summary>
    public void GetShowInputAreaHeight() => TellSceneUi("componentHeight")?.AddCallback(
        Life.Guard<ShowOffInputAreaInfo>(area => Messenger.Broadcast(MsgType.ShowOffInputAreaUpdate, area)));
}

public partial class GlobalNet
{
    partial void KeepActivity(string activityId) => Game.ShowOffWorld.tempActiviyId = activityId;
}
