/*
 * Drives the current room's CRoomStateMachine and answers messages about the room as a whole. Each
 * update builds the machine once data is there or an error is to be shown, then switches to the
 * wished mode, then lets it work. Between updates, handlers reload the room, open or close panels
 * and run the countdown of a buff. RegisterEvent has to come first for these to be heard, and
 * UnRegisterEvent also ends the countdown.
 */
using System.Linq;
using App;
using KivoroFramework.RoomECS;
using Newtonsoft.Json.Linq;
using static BaseRoomStateMachine;

/// <summary>Begins the room's modes and lets the present one work. Hears some of what concerns the room as a whole.</summary>
public partial class SRoomStateMachine(WorldBase world) : RoomSystemBase(world)
{
    const string HideStateChanged = "kIntimateRelationshipHideStateChanged", EnergyAsked = "GoGetEnergyPage", LevelAsked = "GoSpaceLevelPage";

    Tween _buffHandle;
    Lifetime boostsAsked;

    static RoomDataModule Store => DataManager.Instance.RoomDataModule;

    /// <summary>
    /// Looked up on each use, so it follows a change of the current room; null while that room has
    /// no machine.
    /// </summary>
    CRoomStateMachine Machine => World.GetCRoomStateMachine(DataManager.Instance.CurRoomSpaceId);

    public override void InitComponnentTypes() => _componenttypes = [nameof(CRoomStateMachine), nameof(CRoomData)];

    public override bool CanUpdate() => true;

    public override void OnUpdate(ComponentGroup group)
    {
        // An error needs no data: without a machine nobody would tell of it.
        if (Machine is not { } machine || machine.RoomDataModule?.RoomData == null && machine.CurState != StateType.RoomErrorState)
            return;
        // InitStateMachine sets IsInit before anything else, so even an unknown room type is tried
        // once and not on every update.
        if (!machine.IsInit)
        {
            machine.InitStateMachine();
            PlimmoNet.Instance.RequestGetPlimmoOpenRegionConfig(new(), static answer =>
            {
                // A failed answer leaves the flag as it was.
                if (answer.IsGood)
                    RoomDiskCacheHelper.PlimmoOpenFlag = answer.Value.open_flag;
            });
        }
        // Switching comes first, so that a newly wished mode already works in this same update.
        if (machine.IsRefresh())
            machine.SwitchState();
        machine.Update();
    }

    public override void RegisterEvent()
    {
        Life.Hear<string>(MsgType.SwitchRoomTypeDone, OnSwitchRoomTypeDone);
        Life.Hear<int>(MsgType.ShowRoomAddGrowthAnim, ShowGrowth);
        Life.Hear(MsgType.StartTheBuffCountdown, StartTheBuffCountdown);
        Life.Hear<string>(MsgType.CloseRoomFurniturePanel, CloseRoomFurniturePanel);
        Life.HearHost(HideStateChanged, OnHideStateChanged);
        Life.HearHost(EnergyAsked, OnEnergyAsked);
        Life.HearHost(LevelAsked, OnLevelAsked);
        ListenToFlowers();
    }

    public override void UnRegisterEvent()
    {
        base.UnRegisterEvent();
        UnlistenToFlowers();
        // A countdown left running would ask for the buff after the system has stopped listening.
        _buffHandle?.Kill();
        _buffHandle = null;
    }

    /// <summary>Another of the owner's rooms counts now.</summary>
    void OnSwitchRoomTypeDone(string targetSpaceId)
    {
        // Only when the room is the module in front and has been entered; otherwise there is
        // nothing to reload.
        if (NAModuleMgr.Instance.CurrentModule<RoomModuleEntry>() is not { } entry || Store.RoomSceneMsg is not { } entered)
            return;
        // Changes the store's own entry message, which then goes to ReloadRoom. The flag set next
        // is true for the owner in any mode but RoomAtHomeState, and also when there is no
        // machine, as null differs from that mode.
        entered.targetSpaceId = targetSpaceId;
        (entered.parameters ??= new()).isChangeRoomToCenter = Store.IsMeRoom && Machine?.CurState != StateType.RoomAtHomeState;
        entry.ReloadRoom(entered);
    }

    /// <summary>Two belong together again, and their room is there.</summary>
    void OnHideStateChanged(JToken body)
    {
        // Goes on only when isHide is true; a body that is no object, or lacks the field, counts
        // as no. A Personale room is left alone.
        if ((bool?)(body as JObject)?["isHide"] != true || Store.RoomType == RoomType.Personale)
            return;
        // The type is set before the broadcast, since that leads to OnSwitchRoomTypeDone and a
        // reload. The null names no target space.
        Store.RoomType = RoomType.CoupleRoom;
        Messenger.Broadcast(MsgType.SwitchRoomTypeDone, (string)null);
    }

    /// <summary>With the words on what energy is.</summary>
    static void OnEnergyAsked(JToken body) => UIManager.Instance.ShowUI(UIType.RoomEnergyDetailPanel, true);

    static void OnLevelAsked(JToken body) => RoomLevelPanel.OpenMySelf();

    static void CloseRoomFurniturePanel(string objectId)
    {
        // The panel closes only if it shows this very object; one opened for another stays.
        if (UIManager.Instance.GetUI<RoomFurniturePanel>(UIType.RoomFurniturePanel)?.IsCurSelectObjectId(objectId) == true)
            UIManager.Instance.CloseUI(UIType.RoomFurniturePanel);
    }

    static void ShowGrowth(int value)
    {
        // An open panel gets one more item; otherwise the panel is opened with the value as its
        // argument.
        if (UIManager.Instance.GetUI<RoomGrowthAnimPanel>(UIType.RoomGrowthAnimPanel) is { } panel)
            panel.CreateGrowthAnimItem(value);
        else
            UIManager.Instance.ShowUI(UIType.RoomGrowthAnimPanel, value);
    }

    void StartTheBuffCountdown()
    {
        // The earlier countdown and its request give way before the check below, so a buff that is
        // gone leaves none running.
        _buffHandle?.Kill();
        var wish = Life.Instead(ref boostsAsked);
        if (Store.PersonalRoomData?.SpaceBuffInfo is not { BuffExpireTime: > 0 } buff)
            return;
        // BuffExpireTime is used as the length of the wait, not as a moment: with 90, the request
        // goes out after an interval of 90. Zero, less or no buff starts nothing.
        _buffHandle = new Sequence().AppendInterval(buff.BuffExpireTime).OnComplete(() => NetManager.Instance.RoomNet.GetRoomBuffInfo(wish, Store.SpaceId, now =>
        {
            // The data is read again when the answer comes, as it may have gone during the wait.
            if (Store.PersonalRoomData is not { } room)
                return;
            room.SpaceBuffInfo = now.SpaceBuffInfo;
            Messenger.Broadcast(MsgType.UpdateRoomGrowthValue);
        }));
    }
}
