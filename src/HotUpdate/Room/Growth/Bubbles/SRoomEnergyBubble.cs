/*
 * Keeps one bubble for each cube whose flowers have energy or a countdown.
 * OnRefreshRoomEnergyBubble works out the data anew from the flowers, then creates, updates or
 * removes bubbles and plans the next look at the server. A new bubble is entered at once, but its
 * view comes later with the template, so methods that touch the view must allow for its absence.
 * OnUpdate runs the countdowns down and, while _isShowingBubbleToUI is set, keeps the bubbles on
 * the panel above their cubes. When a countdown ends, LookAgain asks the server for the flowers.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using App.Common.Localization;
using KivoroFramework.RoomECS;
using static VibrateNativeService;

/// <summary>
/// Shows above each cube what its flowers give, or when they will. A tap takes it. Bubbles lie on the room's main panel while that shows,
/// else in the room.
/// </summary>
public partial class SRoomEnergyBubble : RoomSystemBase
{
    const string Template = "Assets/ExportRemote/9_zone/Flower/Effect/vfx_ui_flower2_nengliangqiu_01.prefab";
    const string Idle = "Eff_Ani_Kzone_Flower_UI_nengliangqiu_idle_dz", Pop = "Eff_Ani_Kzone_Flower_UI_nengliangqiu_dissape_2_dz";
    const float Cell = 0.25f, InRoom = 0.45f, OnPanel = 0.5f;
    const int Above = 22, StepsASecond = 50;

    readonly Action<string, CRoomEnergyBubbleView> _update;
    readonly List<int> _toRemoveIndexList = [];
    /// <summary>
    /// The time of the last request by the index of the cube, so that a tap on one bubble doesn't
    /// block another.
    /// </summary>
    readonly Dictionary<int, float> _lastPostCollectTimeDict = [];

    IFrameActionIndex stateChangeActionIndex;
    bool _isShowingBubbleToUI;

    /// <summary>What whole milliseconds leave of each frame.</summary>
    double _rest;
    long _passed;

    /// <summary>
    /// Made once here, so that OnUpdate doesn't create a new delegate in each frame.
    /// </summary>
    public SRoomEnergyBubble(WorldBase world) : base(world) => _update = Update;

    static RoomDataModule Room => DataManager.Instance.RoomDataModule;
    static ECSRoomWorld Shown => RoomMgr.Instance.ECSRoomWorld;
    static CRoomEnergyBubbleView View => Shown?.GetCRoomEnergyBubbleView(Room.SpaceId);
    static RoomOperateStatePanel Panel => UIManager.Instance.GetUI<RoomOperateStatePanel>(UIType.RoomOperateStatePanel);

    /// <summary>
    /// Null while the panel or its root is missing; the bubbles then stay where they are.
    /// </summary>
    static RectTransform PanelRoot => Panel is { } panel && panel.viewRef.EnegyBubbleRoot is var root && root != null ? root.Rect : null;

    public override void InitComponnentTypes() => _componenttypes = [nameof(CRoomEnergyBubbleView)];

    public override void RegisterEvent()
    {
        Life.Hear(MsgType.RefreshRoomEnergyBubble, OnRefreshRoomEnergyBubble);
        Life.Hear<bool>(MsgType.ToggleEnergyBubbleDisplay, OnToggleEnergyBubbleDisplay);
        Life.Hear<int>(MsgType.CollectRoomEnergyBubble, OnCollectRoomEnergyBubble);
        Life.Hear<OnPostRoomReceiveEnergyDoneEventData>(MsgType.OnPostRoomReceiveEnergyDone, OnPostRoomReceiveEnergyDone);
        Life.Hear<List<SeedItem>>(MsgType.OnShowGetSeedPanel, OnShowGetFlowerSeedPanel);
    }

    public override void Destroy()
    {
        base.Destroy();
        // A planned look or effect would otherwise still run after the system is gone. The bubbles
        // themselves are destroyed by their component.
        stateChangeActionIndex?.Remove();
        stateChangeActionIndex = null;
        EndSteps();
    }

    void OnRefreshRoomEnergyBubble()
    {
        if (Shown?.GetCRoomSpace(Room.SpaceId)?.RoomSpaces is not { } cubes || View is not { } view)
            return;
        _toRemoveIndexList.Clear();
        long soonest = 0;
        int changing = -1;
        foreach (var cube in cubes)
        {
            if (cube.SpaceInfo is not { } info)
                continue;
            var data = GetEnergyBubbleDataBySpaceIndex(info.Index);
            // Hidden is a cube with nothing ready and nothing on its way. Energy 0 with 90000 ms
            // left shows a grey bubble, energy 0 with 0 ms shows none.
            bool isHidden = data.CollectEnergyTime < 0 || data.CollectEnergyTime == 0 && data.energy < 1;
            if (view.Bubbles.TryGetValue(info.Index, out var bubble))
            {
                if (isHidden)
                    _toRemoveIndexList.Add(info.Index);
                else
                {
                    bubble.Data = data;
                    RefreshBubble(view, info.Index, info.Position);
                }
            }
            else if (!isHidden)
                CreateNewBubble(view, info.Index, data, info.Position);
            // Finds the cube whose flower changes first. Hidden cubes count too, because a flower
            // without energy can still be growing.
            if (data.StateChangedTime > 0 && (changing < 0 || data.StateChangedTime < soonest))
                (soonest, changing) = (data.StateChangedTime, info.Index);
        }
        // Bubbles whose cube has left the room. They are gathered first and removed afterwards, as
        // the dictionary can't be changed while its keys are being read.
        _toRemoveIndexList.AddRange(view.Bubbles.Keys.Where(index => !cubes.Any(c => c.SpaceInfo?.Index == index)));
        foreach (int index in _toRemoveIndexList)
            RemoveBubble(view, index);
        if (changing >= 0)
            OnMinStateChangedTimeHiddenBubble(soonest, changing);
    }

    /// <summary>Looks again when the next flower changes, and never more than once a second.</summary>
    void OnMinStateChangedTimeHiddenBubble(long milliseconds, int spaceIndex)
    {
        // Only one look is planned at a time; a new refresh replaces the earlier one.
        stateChangeActionIndex?.Remove();
        // Whole seconds, at least one, times 50: 90500 ms gives 4500 steps and 400 ms gives 50.
        // The upper bound keeps a very long wait within an int.
        int steps = (int)Math.Min(int.MaxValue / 2, Math.Max(1, milliseconds / 1000) * StepsASecond);
        stateChangeActionIndex = FrameSchedule.Inst.RegisterDelayAction(eFrameActionPriority.Other, () =>
        {
            stateChangeActionIndex = null;
            LookAgain(spaceIndex);
        }, steps, 0, true);
    }

    // Without somebody to call back the answer would change nothing.
    static void LookAgain(int spaceIndex) => NetManager.Instance.RoomNet.OnPostFlowerBatchGet(Room.SpaceId, spaceIndex, static _ => { });

    /// <summary>What the flowers of a cube say. Their countdowns began when the server told them.</summary>
    public EnergyBubbleData GetEnergyBubbleDataBySpaceIndex(int spaceIndex)
    {
        var data = new EnergyBubbleData { spaceIndex = spaceIndex };
        var room = Room;
        // Without flower data the fields stay 0, which the refresh takes as a cube without a
        // bubble.
        if (room.GetRoomInfo<RoomInfoNew>()?.Flowers is not { } flowers
            || room.PersonalRoomData?.FlowerInfos?.flower_detail_new is not { } details)
            return data;
        long next = 0, change = 0, energy = 0;
        bool isAny = false;
        foreach (var flower in flowers)
        {
            if (flower.spaceIndex != spaceIndex || flower.object_id == null || !details.TryGetValue(flower.object_id, out var detail))
                continue;
            isAny = true;
            // A countdown of 0 means that the flower's energy is ready and is added up; otherwise
            // the flower only competes for the soonest countdown.
            if (detail.count_down_to_next_energy == 0)
                energy += detail.pre_next_energy;
            else
                next = Sooner(next, detail.count_down_to_next_energy, detail);
            change = Sooner(change, detail.count_down_to_bud, detail);
            change = Sooner(change, detail.count_down_to_mature, detail);
            change = Sooner(change, detail.count_down_to_wither, detail);
        }
        // Both can be set: one flower with 5 ready and another with 60000 ms to go give energy 5
        // and time 60000. Such a bubble shows as full, and its time doesn't run down.
        if (isAny)
            (data.CollectEnergyTime, data.energy, data.isReady, data.StateChangedTime) = (next, (int)energy, next == 0, change);
        return data;
    }

    /// <summary>
    /// The smaller of the known time and what is left of this countdown, where 0 stands for none.
    /// With 60000 ms told 45 seconds ago, 15000 are left, which wins over a known 20000.
    /// </summary>
    static long Sooner(long known, long countdown, FlowerDetail flower)
    {
        if (countdown <= 0)
            return known;
        // At least 1, because 0 would read as no countdown at all. After 70 of 60 seconds the
        // result is 1, which the next frames bring to 0, and that starts a new look at the server.
        long left = Math.Max(1, countdown - (long)((GardenClock.Now - flower.init_time) * 1000));
        return known == 0 ? left : Math.Min(known, left);
    }

    void CreateNewBubble(CRoomEnergyBubbleView view, int spaceIndex, EnergyBubbleData data, Cells at)
    {
        // Entered before the template is there, so that a refresh in the meantime updates this
        // entry and doesn't make a second bubble.
        var bubble = view.Bubbles[spaceIndex] = new() { spaceIndex = spaceIndex, Data = data, Position = PlaceOver(at) };
        ResourcesMgr.Instantiate(Template, made =>
        {
            if (made == null)
                return;
            // The bubble was removed or replaced while its template was loading, so nobody else
            // would destroy this object.
            if (view.Bubbles.GetValueOrDefault(spaceIndex) != bubble)
            {
                SceneObject.Destroy(made);
                return;
            }
            Fill(bubble, made);
            // Placed in the room first, whatever the display; if the panel is in use, the call at
            // the end moves it there.
            Put(bubble, false);
            RefreshBubble(view, spaceIndex, at);
            if (_isShowingBubbleToUI)
                UpdateBubblesScreenPosition(view);
        });
    }

    /// <summary>
    /// Cells into world units, 22 cells up: the cell (8, 0, 4) gives (2, 5.5, 1).
    /// </summary>
    static Vector3 PlaceOver(Cells at) => new(at.x * Cell, (at.y + Above) * Cell, at.z * Cell);

    void Fill(EnergyBubble bubble, SceneObject made)
    {
        bubble.View = made;
        bubble.NormalObj = FindChild(made, "normal");
        bubble.GrayObj = FindChild(made, "gray");
        (bubble.NormalAnimator, bubble.GrayAnimator) = (AnimatorOf(bubble.NormalObj), AnimatorOf(bubble.GrayObj));
        int index = bubble.spaceIndex;
        Press(bubble.NormalObj, () => PostCollectRoomEnergy(index));
        // A grey bubble has a button too, but pressing it does nothing.
        Press(bubble.GrayObj, static () => { });
        bubble.EnergyTxt = FindText(made, "energy_txt");
        bubble.NextTimeTxt = FindText(made, "next_time");
        bubble.TipTxt = FindText(made, "tip_txt");
        made.SetActive(true);
    }

    static SceneObject FindChild(SceneObject parent, string name) => parent.Transform.FindDeep(name) is { } found && found != null
        ? found.SceneObject : null;

    static Animator AnimatorOf(SceneObject part) => part == null ? null : part.Get<Animator>();

    static void Press(SceneObject part, Action pressed)
    {
        if (part == null)
            return;
        var button = part.GetOrAdd<Button>();
        button.OnClick.RemoveAll();
        button.OnClick.Add(pressed);
    }

    /// <summary>
    /// Also fits the text with its font and outline components and hides it until RefreshBubble
    /// shows the right ones. A missing text gives null, which the users of these fields skip.
    /// </summary>
    static Label FindText(SceneObject parent, string name)
    {
        if (FindChild(parent, name) is not { } found || found.Get<Label>() is not { } text || text == null)
            return null;
        found.GetOrAdd<ChangeFontByLanguage>();
        found.GetOrAdd<TMPOutlineSetterNew>();
        found.SetActive(false);
        return text;
    }

    void RefreshBubble(CRoomEnergyBubbleView view, int spaceIndex, Cells at)
    {
        // Before the template has arrived there is nothing to show. The data is already in the
        // bubble, and CreateNewBubble calls this again once the view is filled.
        if (view.Bubbles.GetValueOrDefault(spaceIndex) is not { View: not null } bubble || bubble.View == null)
            return;
        bubble.Position = PlaceOver(at);
        bool isFull = bubble.Data?.energy > 0;
        Show(isFull, bubble.NormalObj, bubble.EnergyTxt, bubble.TipTxt);
        Show(!isFull, bubble.GrayObj, bubble.NextTimeTxt);
        PlayBubbleIdleAnimation(isFull ? bubble.NormalAnimator : bubble.GrayAnimator);
        if (!isFull)
        {
            // No countdown yields -1 minutes, so ShowCountdown is sure to write the text.
            bubble.ShownMinutes = -1;
            ShowCountdown(bubble);
            return;
        }
        if (bubble.EnergyTxt != null)
            bubble.EnergyTxt.Text = "+" + FormatUtil.Instance.GetNumberFormat(bubble.Data.energy, full: false);
        if (bubble.TipTxt != null)
            bubble.TipTxt.Text = LanguageManager.Instance.GetStringForKey("mine_profile_energy_hint_collect");
    }

    static void Show(bool isShown, SceneObject part, params ReadOnlySpan<Label> texts)
    {
        if (part != null)
            part.SetActive(isShown);
        foreach (var text in texts)
            if (text != null)
                text.SceneObject.SetActive(isShown);
    }

    static void PlayBubbleIdleAnimation(Animator animator)
    {
        if (animator != null)
            animator.Play(Idle);
    }

    static void RemoveBubble(CRoomEnergyBubbleView view, int spaceIndex)
    {
        // A bubble that is still loading has no view yet; the loading callback finds its entry
        // gone and destroys what it was given.
        if (view.Bubbles.Remove(spaceIndex, out var bubble) && bubble.View != null)
            SceneObject.Destroy(bubble.View);
    }

    /// <summary>
    /// Rounds up by whole seconds: 61000 ms are 2 minutes, while 60500 are 1, since the half second
    /// is dropped. So 3661000 ms are 62 minutes, written 01:02.
    /// </summary>
    static long MinutesOf(long milliseconds) => milliseconds / 60000 + (milliseconds / 1000 % 60 > 0 ? 1 : 0);

    /// <summary>Hours and minutes, begun ones counted.</summary>
    public static string FormatTimeToHHMM(long milliseconds) => $"{MinutesOf(milliseconds) / 60:D2}:{MinutesOf(milliseconds) % 60:D2}";

    static void ShowCountdown(EnergyBubble bubble)
    {
        if (bubble.NextTimeTxt == null || bubble.Data == null || MinutesOf(bubble.Data.CollectEnergyTime) == bubble.ShownMinutes)
            return;
        bubble.ShownMinutes = MinutesOf(bubble.Data.CollectEnergyTime);
        bubble.NextTimeTxt.Text = FormatTimeToHHMM(bubble.Data.CollectEnergyTime);
    }

    public override void OnUpdate(ComponentGroup group)
    {
        // Countdowns are whole milliseconds, so the fraction is carried over. Frames of 16.7 ms
        // count 16, then 17; cutting each one off would make the countdowns run slow.
        _rest += Time.Delta * 1000.0;
        _passed = (long)_rest;
        _rest -= _passed;
        ECSUtil.ForEach(group.MetaGroupIndex, Componenttypes, _worldBase, _update);
    }

    void Update(string uid, CRoomEnergyBubbleView view)
    {
        if (view.Bubbles.Count == 0)
            return;
        UpdateBubblesCountdown(view, _passed);
        if (_isShowingBubbleToUI)
            UpdateBubblesScreenPosition(view);
    }

    static void UpdateBubblesCountdown(CRoomEnergyBubbleView view, long passed)
    {
        foreach (var bubble in view.Bubbles.Values)
        {
            // Only loaded grey bubbles with time left. One that has reached 0 no longer matches,
            // so the server is asked once and not in each frame.
            if (bubble is not { View: not null, Data: { energy: 0, CollectEnergyTime: >= 1 } data })
                continue;
            data.CollectEnergyTime = Math.Max(0, data.CollectEnergyTime - passed);
            ShowCountdown(bubble);
            if (data.CollectEnergyTime == 0)
                OnCountdownFinished(bubble);
        }
    }

    static void OnCountdownFinished(EnergyBubble bubble) => LookAgain(bubble.spaceIndex);

    void OnToggleEnergyBubbleDisplay(bool isOnPanel)
    {
        // Stored even when there is no view yet, as bubbles that load later go by it.
        _isShowingBubbleToUI = isOnPanel;
        if (View is not { } view)
            return;
        if (isOnPanel)
            UpdateBubblesScreenPosition(view);
        else
            MoveBubblesTo3DScene(view);
    }

    static void UpdateBubblesScreenPosition(CRoomEnergyBubbleView view)
    {
        if (view.Bubbles.Count == 0 || Camera.Main is not { } camera || camera == null || PanelRoot is not { } root)
            return;
        foreach (var bubble in view.Bubbles.Values)
        {
            if (bubble.View == null)
                continue;
            // Moved and laid out only when it isn't on the panel yet; after that just its position
            // changes.
            if (bubble.View.Transform.Parent != root)
            {
                bubble.View.Transform.SetParent(root, keepWorld: false);
                Lay(bubble.View.Rect, OnPanel);
            }
            UpdateBubbleScreenPosition(bubble, camera, root);
        }
    }

    static void UpdateBubbleScreenPosition(EnergyBubble bubble, Camera camera, RectTransform root)
    {
        // A position of zero counts as not set.
        if (bubble.Position == Vector3.Zero)
            return;
        var screen = camera.WorldToScreen(bubble.Position);
        var rect = bubble.View.Rect;
        // The local point is measured from the root's pivot, but Lay anchors bubbles at its lower
        // left corner, so that corner is subtracted. With a corner at (-500, -300), the point (0,
        // 0) becomes (500, 300). Moves of up to 0.1 units are left out.
        if (root.ScreenToLocal(new(screen.X, screen.Y), out var place)
            && Vector2.DistanceSquared(rect.AnchoredPosition, place - root.Rect.Min) > 0.01f)
            rect.AnchoredPosition = place - root.Rect.Min;
    }

    void MoveBubblesTo3DScene(CRoomEnergyBubbleView view)
    {
        foreach (var bubble in view.Bubbles.Values)
            if (bubble.View != null)
                Put(bubble, true);
    }

    /// <summary>Into the room, where nothing else of the panel is.</summary>
    static void Put(EnergyBubble bubble, bool keepsScale)
    {
        RoomUtil.Set3DUIToUI_3D_Root(bubble.View.Transform, Room.SpaceId);
        // With keepsScale the size is read after the move to the new parent; a newly made bubble
        // gets InRoom.
        Lay(bubble.View.Rect, keepsScale ? bubble.View.Transform.LocalScale.X : InRoom);
    }

    /// <summary>
    /// The anchors at the lower left corner are what UpdateBubbleScreenPosition reckons with;
    /// changing them here would shift the bubbles on the panel.
    /// </summary>
    static void Lay(RectTransform rect, float scale)
    {
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (default, default, new(0.5f));
        (rect.LocalPosition, rect.LocalRotation, rect.LocalScale) = (Vector3.Zero, Quaternion.Identity, new(scale));
    }
}
