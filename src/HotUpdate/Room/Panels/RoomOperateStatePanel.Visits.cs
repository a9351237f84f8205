/*
 * Passes visitors' coming and going on to the room's chat, and makes the door show when there is a
 * reason to go through it. InitVisitorNetRequest puts the door back to plain and asks two
 * questions, whose answers choose the effect and the tab. ShowVisitEffect loads the effect once
 * and CheckVisitAnim plays what visitEffectType says at that moment. A tap hides the effect and
 * opens the list of rooms on the matching tab.
 */
using EntryType = KivoroFramework.RoomGoFriendSpaceListPanel.EntryType;

namespace KivoroFramework;

// Who comes and goes is told to the room's chat; the door leads to other rooms.
public partial class RoomOperateStatePanel
{
    enum EVisitEffectType { None, Energy, NewVisitor }

    const int RemovesFromChat = 2;
    const string VisitEffectPath = "Assets/ExportRemote/9_zone/Flower/Effect/vfx_ui_flower_chuanmen.prefab";
    const float VisitEffectScale = 0.6f;

    SceneObject _visitEffectGo;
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
        // Somebody the room doesn't know is added all the same, with an empty name and no profile.
        var user = Room.GetRoomUserInfoByUid(uid);
        KivNet.FieldChatNativeUI_AddMember(Room.CurChatRoomGroupID, new()
        {
            userid = uid, nickname = user == null ? "" : Room.GetUserNameFromDynamic(uid), profile = user?.profile,
        });
    }

    static void OnRemoveMember(string uid)
    {
        // A removal changes the group's members and then the list on screen; RoomVisterLeave
        // changes only the list.
        KivNet.FieldChat_MemberChange(Room.Uid, Room.SpaceId, KivNet.RoomGroup, null, [uid], RemovesFromChat, null);
        OnMemberLeave(uid);
    }

    static void OnMemberLeave(string uid) => KivNet.FieldChatNativeUI_DeleteMember(Room.CurChatRoomGroupID, uid);

    /// <summary>Somebody new came by, or energy waits at friends': the door shows it.</summary>
    void InitVisitorNetRequest()
    {
        (visitEffectType, mineTabEntryType) = (EVisitEffectType.None, EntryType.MineTab);
        HideVisitEffect();
        // The two answers may come in either order. A new visitor outranks energy: it replaces
        // energy already shown, while energy leaves a new visitor standing.
        Net.GetRequestVisitorHasNewVisitorUrl(Life, () => ShowVisitEffect(EVisitEffectType.NewVisitor));
        Net.GetRequestVisitorHasEnergyUrl(Life, energy =>
        {
            if (!energy.IsFriendHasEnergy && !energy.IsPinHasEnergy)
                return;
            // With both flags true IsPinHasEnergy decides, and the list opens on MineTab.
            mineTabEntryType = energy.IsPinHasEnergy ? EntryType.MineTab : EntryType.MineTab_Friend;
            if (visitEffectType != EVisitEffectType.NewVisitor)
                ShowVisitEffect(EVisitEffectType.Energy);
        });
    }

    void ShowVisitEffect(EVisitEffectType type)
    {
        // Kept in a field since the effect may still be loading: the animation follows the type
        // that holds when it arrives.
        visitEffectType = type;
        viewRef.VisitEffectRoot.SetActive(true);
        if (_visitEffectGo != null)
            CheckVisitAnim();
        else
            ResourcesMgr.Instantiate(VisitEffectPath, made =>
            {
                if (made == null)
                    return;
                if (this == null || _visitEffectGo != null)
                {
                    EngineObject.Destroy(made);
                    return;
                }
                _visitEffectGo = made;
                made.Transform.SetParent(viewRef.VisitEffectRoot.Transform, keepWorld: false);
                made.Transform.LocalScale = new(VisitEffectScale);
                CheckVisitAnim();
            });
    }

    /// <summary>Energy jumps out of the door, or somebody knocks at it.</summary>
    void CheckVisitAnim()
    {
        // A tap during the load has hidden the root again, and the plain door must then stay. Just
        // one of the two is shown.
        viewRef.VisitDoorImg.SetActive(!viewRef.VisitEffectRoot.ActiveSelf);
        _visitEffectGo.Get<Animator>().Play(visitEffectType == EVisitEffectType.Energy
            ? "Eff_Ani_Kzone_Flower2_UI_chuanmen_idle_dz" : "Eff_Ani_Kzone_Flower2_UI_chuanmen_idle_2_dz");
    }

    void HideVisitEffect()
    {
        viewRef.VisitEffectRoot.SetActive(false);
        viewRef.VisitDoorImg.SetActive(true);
    }

    void OnClickVisitRootBtn()
    {
        BusinessTrackHelper.ClickWidget(new BusinessTrackHelper.Builder().SetPage(IsMeRoom ? "PageMySpace" : "PageFriendSpace")
            .SetCard("dropby_card").SetParam("space_id", Room.SpaceId));
        HideVisitEffect();
        // HideVisitEffect leaves the type alone, so it can still tell here which tab the effect
        // stood for.
        RoomGoFriendSpaceListPanel.OpenMySelf(visitEffectType == EVisitEffectType.NewVisitor ? EntryType.VisitorRecordTab : mineTabEntryType);
    }
}
