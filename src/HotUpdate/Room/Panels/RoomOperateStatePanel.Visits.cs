using EntryType = KivoroFramework.RoomGoFriendSpaceListPanel.EntryType;

namespace KivoroFramework;

// Who comes and goes is told to the room's chat; the door leads to other rooms.
public partial class RoomOperateStatePanel
{
    enum EVisitEffectType { None, Energy, NewVisitor }

    const int RemovesFromChat = 2;

    EVisitEffectType visitEffectType;
    EntryType mineTabEntryType;

    void Visits_AddHandlers()
    {
        Life.Hear<string>(MsgType.RoomVisterAdd, OnRoomVisterAdd);
        Life.Hear<string>(MsgType.RoomVisterReduce, OnRemoveMember);
        Life.Hear<string>(MsgType.RoomVisterLeave, OnMemberLeave);
        viewRef.VisitRootBtn.OnClick.Add(OnClickVisitRootBtn);
        InitVisitorNetRequest();
    }

    static void OnRoomVisterAdd(string uid)
    {
        var user = Room.GetRoomUserInfoByUid(uid);
        KivNet.FieldChatNativeUI_AddMember(Room.CurChatRoomGroupID, new()
        {
            userid = uid, nickname = user == null ? "" : Room.GetUserNameFromDynamic(uid), profile = user?.profile,
        });
    }

    static void OnRemoveMember(string uid)
    {
        KivNet.FieldChat_MemberChange(Room.Uid, Room.SpaceId, KivNet.RoomGroup, null, [uid], RemovesFromChat, null);
        OnMemberLeave(uid);
    }

    static void OnMemberLeave(string uid) => KivNet.FieldChatNativeUI_DeleteMember(Room.CurChatRoomGroupID, uid);

    /// <summary>Somebody new came by, or energy waits at friends': the door shows it.</summary>
    void InitVisitorNetRequest()
    {
        (visitEffectType, mineTabEntryType) = (EVisitEffectType.None, EntryType.MineTab);
        viewRef.VisitEffectRoot.SetActive(false);
        Net.GetRequestVisitorHasNewVisitorUrl(isNew =>
        {
            if (isNew)
                ShowVisitEffect(EVisitEffectType.NewVisitor);
        });
        Net.GetRequestVisitorHasEnergyUrl(energy =>
        {
            if (energy == null || !energy.IsFriendHasEnergy && !energy.IsPinHasEnergy)
                return;
            mineTabEntryType = energy.IsPinHasEnergy ? EntryType.MineTab : EntryType.MineTab_Friend;
            if (visitEffectType != EVisitEffectType.NewVisitor)
                ShowVisitEffect(EVisitEffectType.Energy);
        });
    }

    void ShowVisitEffect(EVisitEffectType type)
    {
        if (this == null)
            return;
        visitEffectType = type;
        viewRef.VisitEffectRoot.SetActive(true);
    }

    void OnClickVisitRootBtn()
    {
        BusinessTrackHelper.ClickWidget(new BusinessTrackHelper.Builder().SetPage(IsMeRoom ? "PageMySpace" : "PageFriendSpace")
            .SetCard("dropby_card").SetParam("space_id", Room.SpaceId));
        viewRef.VisitEffectRoot.SetActive(false);
        RoomGoFriendSpaceListPanel.OpenMySelf(visitEffectType == EVisitEffectType.NewVisitor ? EntryType.VisitorRecordTab : mineTabEntryType);
    }
}
