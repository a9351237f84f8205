/*
 * Connects a room to the phone app and to the message bus. Init hangs the handlers on the visit
 * lifetime; Clear ends that lifetime and drops the chat state. While a room is open, the coroutine
 * OnRoomService picks a handler by the request's action and can answer through its result. The
 * overload that takes two strings serves what the room was opened for, where there is no result to
 * fill.
 */
using System.Collections;
using System.Collections.Generic;
using HotUpdate.Application.NAModuleManage;
using Newtonsoft.Json.Linq;
using static ServiceBusCaller;

// What the phone app asks of a room.
public partial class RoomNet
{
    /// <summary>
    /// These are compared with what is sent, so spelling and case must match the other side. Some
    /// differ from their names: GotoShopPanelTab is "showMenuId".
    /// </summary>
    public const string
        RoomService = "RoomService", RoomPhotoWallService = "RoomPhotoWallService",
        NAkFieldChatIMComponentElementNotification = "kFieldChatIMComponentElementNotification",
        WelcomeShake = "WelcomeShake", PlayFireworks = "PlayFireworks", PostUserStatusAction = "PostUserStatus",
        ChangeRoomCameraFovAction = "ChangePersonalSpaceCameraFov", RemoveWeatherStick = "RemoveWeatherStick",
        GotoEditorPanelTab = "gotoEditorPanelTab", ProfileEnterNoteAction = "ProfileEnterNote", BackAction = "back",
        ProfileEnterGoFriendSpacePanelAction = "ProfileEnterGoFriendSpacePanel", GotoShopPanelTab = "showMenuId",
        ProfileEnterPhotoWallAction = "ProfileEnterPhotoWall", ChatInSpaceAction = "OpenRoomChatMsg",
        OpenRoommateRequestPanel = "OpenRoommateRequestPanel", CheckWeatherStick = "CheckWeatherStick",
        OpenRoomFlowerPollenPanel = "OpenRoomFlowerPollenPanel", OpenRoomFlowerGrowthPanel = "OpenRoomFlowerGrowthPanel";

    /// <summary>While a room is open.</summary>
    Lifetime visit = new();

    /// <summary>While this room is open. What was asked for it is of no use in the next.</summary>
    public Lifetime Visit => visit;

    /// <summary>
    /// Guards Init against registering the handlers twice.
    /// </summary>
    bool inited;

    /// <summary>Until <see cref="Clear"/>; a second time does nothing.</summary>
    public void Init()
    {
        if (inited)
            return;
        // Gives the handlers below a fresh lifetime and removes chat state left from before. It
        // also sets inited to false, which is why the flag is raised only at the end.
        Clear();
        visit.HearHost(NAkFieldChatIMComponentElementNotification, OnIMComponentElement);
        visit.HearMessages(ImType.Room, OnRoomIMReceive);
        visit.HearMessages(ImType.RoomOfflineMsg, OnRoomOfflineIMReceive);
        visit.Serve(RoomService, OnRoomService);
        visit.Serve(RoomPhotoWallService, OnRoomPhotoWallService);
        visit.Hear<NoteMsg>(MsgType.NoteChanged, UpdateNote);
        visit.Hear<Color>(MsgType.BackGroundChangeColor, UpdateDecoration);
        inited = true;
    }

    public void Clear()
    {
        // The old lifetime is ended before it is replaced, so that its handlers don't outlive the
        // room. Resetting joining lets ChatInit start again, even for the same room.
        visit.End();
        visit = new();
        joining = null;
        isRoomChatInit = false;
        var room = Store;
        room.CurChatInfo.Clear();
        room.CurChatRoomGroupID = room.CurChatRoomGId = null;
        inited = false;
    }

    IEnumerator OnRoomPhotoWallService(Request request, Result result)
    {
        // Runs when the coroutine is first advanced, before its only yield.
        OnPhotoWall(request, result);
        yield return null;
    }

    /// <summary>What opens something of its own leaves no time to celebrate a new level.</summary>
    public bool CheckLevelUpOnboardingCanShow(string action) => action is not (ChatInSpaceAction or PlayFireworks or GotoEditorPanelTab
        or ProfileEnterNoteAction or ProfileEnterGoFriendSpacePanelAction or OpenRoommateRequestPanel or GotoShopPanelTab
        or ProfileEnterPhotoWallAction or OpenRoomFlowerPollenPanel or OpenRoomFlowerGrowthPanel);

    public IEnumerator OnRoomService(Request request, Result result)
    {
        string text = Json.TextOf(request.param);
        YLog.Debug($"RoomService {request.action} {text}");
        // With an empty text nothing is done, not even for actions that don't read it, such as
        // back, and the level-up flag keeps its value.
        if (text == "")
            yield break;
        // Set anew for each request that gets this far, also for actions which the switch doesn't
        // know: PlayFireworks gives false, WelcomeShake true.
        Store.CanShowRoomLevelUpOnboarding = CheckLevelUpOnboardingCanShow(request.action);
        // An object that is already parsed is used as it is; otherwise the text is read.
        var param = request.param as JObject ?? Read<JObject>(text);
        switch (request.action)
        {
            case WelcomeShake:
                Messenger.Broadcast(MsgType.WelcomeCameraAni);
                break;
            case PlayFireworks:
                PlayFireworksFun(text);
                break;
            case PostUserStatusAction:
                RoomMgr.Instance.CheckNaMsg(Json.Read<PersonalHomePageNaMsg>(text));
                break;
            case ChangeRoomCameraFovAction:
                ChangeRoomCameraFov(result);
                break;
            case RemoveWeatherStick:
                OnRemoveWeatherStick(text);
                break;
            case GotoEditorPanelTab:
                // A missing menuType counts as 0 and becomes None; another number is cast to the
                // enum. Both settings are stored before the broadcast, so that listeners find them
                // in place.
                int menu = (int?)param?["menuType"] ?? 0;
                Store.SetRoomEditPanelDefaultMenuType(menu == 0 ? RoomEditorMenuType.None : (RoomEditorMenuType)menu);
                Store.SetIsOpenShop((bool?)param?["isOpenShop"] ?? false);
                Messenger.Broadcast(MsgType.GotoEditorPanelTab);
                break;
            case ProfileEnterNoteAction:
                ProfileEnterNote(text, result);
                break;
            case BackAction:
                GoBack();
                break;
            case ProfileEnterGoFriendSpacePanelAction:
                ProfileEnterGoFriendSpacePanel(text, result);
                break;
            case GotoShopPanelTab:
                Messenger.Broadcast(MsgType.Notice2ShopPanelChangeTab, (int)param["menu_id"]);
                break;
            case ProfileEnterPhotoWallAction:
                ProfileEnterPhotoWall(text, result);
                break;
        }
        yield return null;
    }

    /// <summary>Open panels answer for themselves; when none has a way back, the key leads out of the room.</summary>
    void GoBack()
    {
        // No answers means BackRoomAtHome. If all answers are false, the room is left by
        // BackRoomAtHomeFromCenter. A single true, as in [false, true], means that a panel has
        // used the key, and nothing more happens.
        var answers = new List<bool>();
        ReturnMessenger<bool>.Broadcast(answers, MsgType.BackGesture);
        if (answers.Count == 0)
            BackRoomAtHome();
        else if (!answers.Contains(true))
            RoomMgr.Instance.BackRoomAtHomeFromCenter();
    }

    /// <summary>What the room was opened for.</summary>
    public void OnRoomService(string action, string data)
    {
        // Only fireworks and notes are also served by the coroutine. The null result tells
        // ProfileEnterNote that the room is open, so it skips the step from the preview. An
        // unlisted action does nothing.
        switch (action)
        {
            case ChatInSpaceAction:
                ViewSpaceChat(data);
                break;
            case PlayFireworks:
                PlayFireworksFun(data);
                break;
            case ProfileEnterNoteAction:
                ProfileEnterNote(data, null);
                break;
            case OpenRoommateRequestPanel:
                OnOpenRoommateRequestPanel(data);
                break;
            case CheckWeatherStick:
                OnCheckWeatherStick(data);
                break;
            case OpenRoomFlowerPollenPanel:
                OnOpenRoomFlowerPollenPanel();
                break;
            case OpenRoomFlowerGrowthPanel:
                OnOpenRoomFlowerGrowthPanel(data);
                break;
        }
    }
}
