/*
 * Handles what the player does in the waiting room: leaving, starting, getting ready, talking and
 * inviting. The handlers hand the request to GameRoomMgr, LudoMdu.Net or a controller, and many
 * also report the click through Track. Answers come later, when the node may have been left, so
 * they check IsNodeActive or isLeaving, or go through Front.Guard.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Newtonsoft.Json.Linq;

namespace KivoroGame;

// What one does in the room oneself.
public partial class LudoRoomPrepareNode
{
    const string Page = "PageRumbaloRoom";

    /// <param name="friend">Whom it is about; empty for nobody.</param>
    public void Track(string action, string friend = "") => LudoBusinessTrackHelper.ClickWidgetPreparePage(action, CurrentLudoLiveRoomInfo.RoomId, Owner, friend);

    public void OnClickBtnClose()
    {
        // Once a round begins or the room is being left, the button asks nothing more.
        if (!isLeaving)
            Ask("ludo_roompage_qutigame_popup_title_confirm", "ludo_roompage_qutigame_popup_content_room", "ludo_roompage_qutigame_popup_button_quit", () => Rooms.QuitGameRoom(hasLeft =>
            {
                // Another node may have come by the time the answer does, and Pop must not act for
                // that one.
                if (hasLeft && IsNodeActive())
                    Pop();
            }));
    }

    /// <summary>The back key asks as the button does.</summary>
    public bool _HandleBackKey()
    {
        OnClickBtnClose();
        // True even when isLeaving kept the question from opening.
        return true;
    }

    public void OnClickBtnStart()
    {
        // Start is shared with the reminder's dialog, which has statistics of its own, so the
        // click is tracked here and not in there.
        Start();
        Track("start");
    }

    /// <summary>
    /// One unready member with Role 0 is enough for the tip: with two of them, one ready and one
    /// not, it shows. Members of another role aren't looked at.
    /// </summary>
    void Start() => Rooms.GameRoomStart(isComing =>
    {
        // After a round it begins as soon as the others are ready.
        if (isComing && IsNodeActive() && !isLeaving && CurrentMembers.Exists(m => m.Role == 0 && !m.IsPrepare))
            LudoMdu.CtrlGroup.LudoTipsCtrl.ShowTipP2(Text("ludo_roompage_match_hint_waiting"));
    });

    public void OnClickBtnGo()
    {
        Rooms.GameRoomPrepare(true);
        LudoMdu.CtrlGroup.LudoTipsCtrl.ShowTipP2(Text("ludo_roompage_hint_beready"));
        Track("ready");
    }

    public void OnClickBtnCancelReady()
    {
        Rooms.GameRoomPrepare(false);
        LudoMdu.CtrlGroup.LudoTipsCtrl.HideTips();
        Track("unready");
    }

    /// <summary>Strangers may come, too.</summary>
    public void AcceptGlobal() => LudoMdu.Net.AcceptGlobal(CurrentLudoLiveRoomInfo.RoomId);

    public static void OnClickTogBGM() => LudoVolumeCtr.ShowVolumeSettingPage(Page, true);

    public void OnClickBtnInput() => LudoMdu.CtrlGroup.MessageCtrl.OpenKeyBoard(CurrentLudoLiveRoomInfo.RoomInfo, LudoGameConst.MaxLengthWordOnPrepare);

    public void OnClickTogMessage()
    {
        Rooms.ShowConversation(false, Page);
        Track("chat_history");
    }

    /// <param name="then">Whether one is heard now.</param>
    public void OnTogMicValueChanged(bool isOn, Action<bool> then)
    {
        LudoAuthorizationHelper.OpenMicrophone(LudoMdu, isOn, then);
        // This reports what was asked for; whether the microphone is really open comes only
        // through then.
        Track(isOn ? "mic" : "unmic");
    }

    /// <summary>The phone app's own page lets one choose among friends.</summary>
    public void Invite() =>
        ShareModule.SendMsgToNative(GlobalShareData.CreateLudoInvite(CurrentLudoLiveRoomInfo.RoomInfo?.ShareUrl, new AnalyticsContent { ["page"] = Page }, Front.Guard<JToken>(OnShareMessageWithoutMessageType)));

    void OnShareMessageWithoutMessageType(JToken chosen)
    {
        // A missing list counts as empty: one uid and no gids invites one friend and no group, and
        // with neither nothing is sent.
        var friends = chosen["uids"]?.ToObject<List<string>>() ?? [];
        var groups = chosen["gids"]?.ToObject<List<string>>() ?? [];
        if (friends.Concat(groups).Any())
            Rooms.FriendInvite(friends, groups);
    }
}
