/*
 * Shows the selected flower with its badge, boosts, energy bar and a running tip on its next
 * stage. SetData gathers the details of the garden's flowers and picks one; InitUI draws the whole
 * panel from _selectFlower and starts up to two clocks. Changes of state, interaction or selection
 * come as messages and lead back to InitUI, which stops the old clocks first. Countdowns are
 * stored in milliseconds as of init_time, so the time passed since then has to be deducted.
 * RoomOperateStatePanel is put aside while this panel is open and brought back in OnClose.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using App.Common.Localization;
using Extension;

namespace KivoroFramework;

/// <summary>One flower close up: how it is called, how it grows, when it gives energy next.</summary>
public class RoomFlowerFocusPanel : UIPanelViewRef<APP.RoomFlowerFocusPanelRef>
{
    /// <summary>
    /// FullWidth is the energy bar's width when full. Second is both the clock's interval and what
    /// each tick adds.
    /// </summary>
    const float FullWidth = 172, CameraHeight = -1.5f, Second = 1;
    /// <summary>
    /// Day is in seconds and separates the two forms of the tip, a plain duration below it and
    /// days, hours and minutes from it upwards.
    /// </summary>
    const int Day = 86400, NewVersion = 1;

    // A flower in bloom, one that waits for its bud, one that waits to open.
    const int Blooming = 0, Sprouting = 1, Budding = 2;

    /// <summary>
    /// By object id; filled when the panel is given its data or meets a new flower, refreshed on a
    /// change of state and emptied on closing.
    /// </summary>
    [Runtime] readonly Dictionary<string, FlowerDetail> _allFlowerDetails = [];
    /// <summary>
    /// Id and detail change together. An empty id with a null detail means that nothing is
    /// selected, and InitUI then draws nothing.
    /// </summary>
    [Runtime] (string Id, FlowerDetail Detail) _selectFlower = ("", null);
    /// <summary>
    /// Both repeat without end, so they have to be killed through StopClocks before others take
    /// their place.
    /// </summary>
    [Runtime] Tween _flowerInfoHandle, _flowerTipHandle;

    static RoomDataModule Room => DataManager.Instance.RoomDataModule;
    static RoomInfoNew Info => Room.GetRoomInfo<RoomInfoNew>();
    static LanguageManager Texts => LanguageManager.Instance;

    /// <summary>Seconds since its countdowns were told.</summary>
    static float Since(FlowerDetail flower) => (float)(GardenClock.Now - flower.init_time);

    /// <summary>
    /// Looked up in the room at each call, so it turns null as soon as the flower is taken out of
    /// the room's list.
    /// </summary>
    public FlowersInfo CurrentFlowersInfo => Info?.GetFlowersInfo(_selectFlower.Id);
    public SpaceBuffInfo SpaceBuffInfo => Room.PersonalRoomData?.SpaceBuffInfo;
    public bool IsSelfRoom => Room.IsMeRoom;
    public bool IsNewFlowerVersion => Room.PersonalRoomData?.is_new_flower_version == NewVersion;

    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.BtnClose.onClick = Leave;
        viewRef.BtnRemove.onClick = AskToRemove;
        viewRef.BtnInfo1.onClick = viewRef.BtnInfo2.onClick = ShowBook;
        viewRef.TxtInfo2.SceneObject.GetOrAdd<CustomButton>().onClick = Collect;
    }

    /// <summary>The room's mode hears the key.</summary>
    public override bool OnEscape() => true;

    protected override void AddMessageHandlers()
    {
        base.AddMessageHandlers();
        Life.Hear(MsgType.ExitFlowerNearState, Leave);
        Life.Hear<string>(MsgType.FlowerStateChanged, OnFlowerStateChanged);
        Life.Hear<InteractionData>(MsgType.RoomInteractionDataChanged, OnRoomInteractionDataChanged);
        Life.Hear<string, List<string>>(MsgType.SelectedFlowerChanged, OnSelectedFlowerChanged);
        Life.Hear<string>(MsgType.DeleteCurSelectedFlower, OnDeleteCurSelectedFlower);
    }

    static FlowerDetail DetailOf(string id) => Room.PersonalRoomData?.GetFlowerDetailByObjectId(id);

    /// <param name="args">The flower, and all of them along the garden.</param>
    public override void SetData(params object[] args)
    {
        base.SetData(args);
        if (args is [string id, List<string> all, ..])
        {
            // TryAdd keeps a detail that is already held; flowers without one are left out and can
            // be looked up again on selection.
            foreach (string one in all)
                if (DetailOf(one) is { } detail)
                    _allFlowerDetails.TryAdd(one, detail);
            _selectFlower = (id, _allFlowerDetails.GetValueOrDefault(id));
            RoomBusinessTrackHelper.ExposePageFlowerFocusPage(DataManager.Instance.CurRoomSpaceId, CurrentFlowersInfo?.asset_id);
        }
        else
            YLog.Error("args error");
        // May be missing, hence the checks on each use. OnClose reverses both the hiding and the
        // switching off.
        var around = UIManager.Instance.GetUI<RoomOperateStatePanel>(UIType.RoomOperateStatePanel);
        if (_selectFlower.Detail == null)
            YLog.Error("selectFlowerId error");
        else
        {
            around.Alive()?.OnHideInScreen();
            InitUI();
        }
        Messenger.Broadcast(MsgType.ChangeRoomCameraHeight, CameraHeight);
        around.Alive()?.SceneObject.SetActive(false);
    }

    /// <summary>
    /// The handles are set to null after the kill, so calling this again does no harm.
    /// </summary>
    void StopClocks()
    {
        _flowerInfoHandle?.Kill();
        _flowerTipHandle?.Kill();
        (_flowerInfoHandle, _flowerTipHandle) = (null, null);
    }

    void InitUI()
    {
        if (this == null || _selectFlower.Detail is not { } flower)
            return;
        // Otherwise a clock started for the former flower would go on writing its text over the
        // new one.
        StopClocks();
        ShowBoosts();
        // Energy is shown only if it comes before the flower withers: with 60000 to the next
        // energy and 50000 to withering, the plain layout is used.
        bool givesEnergy = IsNewFlowerVersion && flower.status == FlowerDetail.Mature && flower.count_down_to_next_energy >= 0
            && flower.count_down_to_wither > flower.count_down_to_next_energy;
        viewRef.Bg1.SceneObject.SetActive(!givesEnergy);
        viewRef.Bg2.SceneObject.SetActive(givesEnergy);
        if (BadgeOf(flower) is { } badge)
            (givesEnergy ? viewRef.ImgLevel2 : viewRef.ImgLevel1).Texture = badge;
        (givesEnergy ? viewRef.TxtName2 : viewRef.TxtName1).Text = Texts.GetStringForKey(flower.name);
        if (givesEnergy)
            ShowEnergy(flower);
        ShowTip(flower);
        viewRef.BtnRemove.SceneObject.SetActive(IsSelfRoom);
    }

    /// <summary>Null for a level that has none.</summary>
    Texture2D BadgeOf(FlowerDetail flower) => (flower.Level, flower.status == FlowerDetail.Withering) switch
    {
        ("A", false) => viewRef.IconLevelA, ("B", false) => viewRef.IconLevelB, ("S", false) => viewRef.IconLevelS,
            ("SS", false) => viewRef.IconLevelSS,
        ("A", true) => viewRef.IconLevelA1, ("B", true) => viewRef.IconLevelB1, ("S", true) => viewRef.IconLevelS1,
            ("SS", true) => viewRef.IconLevelSS1,
        _ => null,
    };

    void ShowBoosts()
    {
        // Under another flower version the list is empty whatever the data hold, which leads to
        // the panel for no boosts.
        var boosts = IsNewFlowerVersion ? (SpaceBuffInfo?.PropList ?? []).Concat(SpaceBuffInfo?.ExtraList ?? []).Where(b => b.PropNum > 0)
            .ToList() : [];
        viewRef.PanelAddition.SceneObject.SetActive(boosts.Count > 0);
        viewRef.PanelAdditionNone.SceneObject.SetActive(boosts.Count == 0);
        if (!IsNewFlowerVersion)
            viewRef.PanelAdditionNone.SceneObject.GetOrAdd<CustomButton>().onClick = () =>
                UIManager.Instance.ShowMessageWithKey("mine_kzone_flower_prop_toast_version_addlimit");
        if (boosts.Count == 0)
            return;
        viewRef.PanelAddition.SceneObject.GetOrAdd<CustomButton>().onClick = () => UIManager.Instance.ShowUI(UIType.RoomBuffPanel);
        var template = viewRef.AdditionItem.SceneObject;
        // The template stays switched off and serves only to be copied; that is why the clearing
        // below spares it, together with the title.
        template.SetActive(false);
        // Goes backwards so that removing a child can't shift those still to be visited.
        for (int i = viewRef.PanelAddition.ChildCount - 1; i >= 0; i--)
            if (viewRef.PanelAddition.GetChild(i).SceneObject is { } old && old != template && old != viewRef.TxtTitle.SceneObject)
                EngineObject.Destroy(old);
        foreach (var boost in boosts)
        {
            var entry = EngineObject.Instantiate(template);
            entry.Transform.SetParent(viewRef.PanelAddition, false);
            entry.SetActive(true);
            // The child names must match those in the template, as the results of Find are used
            // unchecked.
            _ = entry.Transform.Find("ImgIcon").Get<FigmaImage>().LoadImageFromUrlAsync(boost.Icon);
            entry.Transform.Find("TxtCount").Get<AutoResizeTextBox>().text = boost.Coefficient + "%";
        }
    }

    /// <summary>
    /// Picks the countdown that fits the stage and turns milliseconds into seconds, so 90000 gives
    /// 90. The caller's value counts only in bloom; an unlisted stage gives 0.
    /// </summary>
    static float SecondsOf(FlowerDetail flower, long blooming) =>
        flower.stage switch { Blooming => blooming, Sprouting => flower.count_down_to_bud, Budding => flower.count_down_to_mature,
            _ => 0 } / 1000f;

    void ShowEnergy(FlowerDetail flower)
    {
        float total = flower.next_energy_time_period / 1000f, countdown = SecondsOf(flower, flower.count_down_to_next_energy);
        Draw();
        // With nothing left to count, the first drawing already offers collecting and no clock is
        // needed.
        if (countdown > 0)
            _flowerInfoHandle = Each(passed =>
            {
                Draw();
                if (passed >= total)
                    InitUI();
            });

        void Draw()
        {
            // Worked out from GardenClock at each drawing rather than from the ticks, so a late
            // tick doesn't add an error.
            float left = countdown - Since(flower);
            viewRef.TxtInfo2.Text = left <= 0 ? Texts.GetStringForKey("mine_profile_energy_hint_collect") + " <sprite name=star>"
                : Texts.StringFormat("mine_kzone_flowerpage_hint_timetogetenergy", TimeUtils.GetDuration((int)left, true),
                    FormatUtil.Instance.GetNumberFormat(flower.pre_next_energy))
                    .Replace("<icon=energy>", "<sprite name=star>");
            var rect = viewRef.ImgHandler.Rect;
            // With a period of 3600 seconds and 1200 left, the bar is 1 - 1200 / 3600 = 2/3 full,
            // about 115 wide. A period of zero gives a full bar and avoids the division; the clamp
            // keeps the rest within the frame.
            rect.SizeDelta = rect.SizeDelta with { X = Math.Clamp(total <= 0 ? 1 : 1 - left / total, 0, 1) * FullWidth };
        }
    }

    void ShowTip(FlowerDetail flower)
    {
        if (flower.status == FlowerDetail.Withering)
        {
            viewRef.TxtTip.Text = Texts.GetStringForKey("mine_kzone_flowerpage_hint_dead");
            return;
        }
        // The time since init_time is deducted once here, and Draw then takes off only what its
        // clock has counted. Deducting it there as well would count it twice.
        float countdown = SecondsOf(flower, flower.count_down_to_wither) - Since(flower);
        Draw(0);
        _flowerTipHandle = Each(Draw);

        void Draw(float passed)
        {
            var left = TimeSpan.FromSeconds(Math.Max(0, countdown - passed));
            // 90000 seconds are over a day and read as 01, 01 and 00 for days, hours and minutes;
            // 3600 seconds go through GetDuration instead.
            viewRef.TxtTip.Text = left.TotalSeconds < Day
                ? Texts.StringFormat(flower.stage switch
                {
                    Budding => "mine_kzone_flowerpage_hint_bloomtime", Sprouting => "mine_kzone_flowerpage_hint_beforebloomtime_time",
                        _ => "mine_kzone_flowerpage_hint_dietime",
                }, TimeUtils.GetDuration((int)left.TotalSeconds, false))
                : Texts.StringFormat(flower.stage switch
                {
                    Budding => "mine_kzone_flowerpage_hint_bloomtime_day", Sprouting => "mine_kzone_flowerpage_hint_beforebloomtime_day",
                        _ => "mine_kzone_flowerpage_hint_dietime_day",
                }, $"{left.Days:00}", $"{left.Hours:00}", $"{left.Minutes:00}");
        }
    }

    /// <summary>Told how many seconds it has run.</summary>
    static Tween Each(Action<float> tick)
    {
        // Each clock has its own counter, kept alive by the callback. The first tick comes after
        // one interval with the value 1, so callers draw the start themselves.
        float passed = 0;
        return new Sequence().AppendInterval(Second).AppendCallback(() => tick(passed += Second)).SetLoops(-1);
    }

    void OnFlowerStateChanged(string id)
    {
        if (DetailOf(id) is { } detail)
        {
            // The stored detail is replaced for whichever flower changed, but the selection only
            // if it is that flower.
            _allFlowerDetails[id] = detail;
            if (id == _selectFlower.Id)
                _selectFlower = (id, detail);
        }
        InitUI();
    }

    void OnRoomInteractionDataChanged(InteractionData data) => InitUI();

    void OnSelectedFlowerChanged(string id, List<string> all)
    {
        // The stored detail is preferred; the room's data are asked only for a flower not met
        // before, which is then stored.
        if (!_allFlowerDetails.TryGetValue(id, out var detail) && (detail = DetailOf(id)) != null)
            _allFlowerDetails[id] = detail;
        _selectFlower = detail == null ? ("", null) : (id, detail);
        if (detail == null)
            YLog.Error("RoomFlowerFocusPanel OnSelectedFlowerChanged flowerDetail is null, objectId:" + id);
        else
            InitUI();
    }

    /// <summary>
    /// Changes only what is held here: the flower leaves the room's list, the slot selection is
    /// reset and the camera lets go of its target. Telling the server is left to Remove or to
    /// saving.
    /// </summary>
    static void OnDeleteCurSelectedFlower(string id)
    {
        if (string.IsNullOrEmpty(id))
            return;
        Info?.Flowers?.RemoveAll(f => f.object_id == id);
        if (RoomMgr.Instance.ECSRoomWorld?.GetCRoomSlotView(Room.SpaceId) is { } slots)
            slots.SelectRoomPosIndex = -1;
        if (Camera.Main is { } main && main != null && main.SceneObject.Get<RoomCameraComponent>() is { } camera && camera != null)
            camera.SetTagetNull();
    }

    void Leave()
    {
        UIManager.Instance.CloseUI(UIType.RoomFurniturePanel);
        Close();
    }

    void AskToRemove() => UIManager.Instance.CreateCommonDialog().SetTitleKey("mine_kzone_flowers_uproot_popup_title")
        .SetContentKey("mine_kzone_flowers_uproot_popup_content_seed").SetPositiveTextKey("mine_kzone_flowers_uproot_popup_uproot")
        .SetNegativeTextKey("global_popupbutton_general_center_think").SetShowCancel(false).SetPositiveCallBack(Remove).Show();

    void Remove()
    {
        // Both are taken before the broadcast, because OnDeleteCurSelectedFlower removes the
        // flower from the list that CurrentFlowersInfo searches.
        var (room, flower) = (Info, CurrentFlowersInfo);
        Messenger.Broadcast(MsgType.DeleteCurSelectedFlower, _selectFlower.Id);
        UIFuncCenter.SnapshotCount = 0;
        UIFuncCenter.SendRoomSnapshotToServer();
        NetManager.Instance.RoomNet.PostSaveFlowerMsg(success =>
        {
            // Another room may be shown by now, or this one as the server has it.
            if (!success && flower != null)
            {
                // Put back only if it isn't there already, so a reloaded room doesn't get it
                // twice. The room can't be null here, since the flower was found through it.
                if (room.GetFlowersInfo(flower.object_id) == null)
                    room.Flowers?.Add(flower);
            }
            else if (this != null)
                Close();
        }, false);
    }

    /// <summary>As a tap on the bubble over its cube does, which can't be seen from here.</summary>
    void Collect()
    {
        // Asks the room's data and not the stored detail whether the energy is ready.
        if (DetailOf(_selectFlower.Id) is { count_down_to_next_energy: 0 } && CurrentFlowersInfo is { } flower)
            Messenger.Broadcast(MsgType.CollectRoomEnergyBubble, flower.spaceIndex);
    }

    void ShowBook() => NativeUtil.OpenHtmlPage("#/flower/detail", "DovSpace", showType: 4, immersion: true,
        toHtmlParams: new() { ["asset_id"] = CurrentFlowersInfo?.asset_id ?? "" });

    public override void OnClose()
    {
        base.OnClose();
        // Details are gathered anew at the next SetData, where TryAdd would otherwise keep the old
        // ones.
        _allFlowerDetails.Clear();
        StopClocks();
        if (UIManager.Instance.GetUI<RoomOperateStatePanel>(UIType.RoomOperateStatePanel) is { } around && around != null)
        {
            around.OnShowInScreen();
            around.SceneObject.SetActive(true);
        }
        // Somewhere else nobody is sent back.
        if (RoomMgr.Instance.ECSRoomWorld?.GetCRoomStateMachine(Room.SpaceId) is { CurState: BaseRoomStateMachine.StateType.RoomFlowerDetailState } machine)
            machine.CurState = RoomFlowerDetailState.WayBack(machine);
    }
}
