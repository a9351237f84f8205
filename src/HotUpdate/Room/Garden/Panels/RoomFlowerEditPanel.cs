/*
 * Lists one's seeds by kind, page after page, and turns a tap or a long press into a planted
 * flower. SetData asks for the first page, Take merges each page into _currentFlowerSeedInfos, and
 * Provide fills the rows from there. Spend moves an object id from its kind into _flowersPlanting,
 * and RemoveFlowerByObjectId moves it back. A tap has its answer within the broadcast, while a
 * hold only announces the drag and OnPlantNewFlower books the result. CurSelectItem and
 * CurSelectFlowerObjectId carry the selection between these paths.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using App.Common.Localization;
using Extension;

namespace KivoroFramework;

/// <summary>One's own seeds, under the garden. A tap plants one in the next free place; held, a seed is drawn to a place of one's choice.</summary>
public partial class RoomFlowerEditPanel : UIPanelViewRef<APP.RoomFlowerEditPanelRef>, MultiTypeScrollPrefabTypeSource
{
    /// <summary>
    /// PerRow has to equal the number of cells in the row prefab: Rows divides by PerRow, while
    /// Provide multiplies by the row's own ItemCount.
    /// </summary>
    const int PerRow = 4, RowsInView = 2;
    /// <summary>
    /// Each name serves twice, as the child looked up under SVFlower and as the key that
    /// GetPrefabName returns.
    /// </summary>
    const string Row = "ItemPrefab1", End = "ItemPrefab0";

    /// <summary>
    /// What the foot of the panel offers: the planter count, taking back a flower planted since
    /// opening, or uprooting one that was there before.
    /// </summary>
    enum Tip { Count = 1, Recycle, Remove }

    /// <summary>Each kind once.</summary>
    [Runtime] readonly List<FlowerInfo.FlowerSeedItem> _currentFlowerSeedInfos = [];

    /// <summary>Planted since the panel opened, by kind: they can be taken back.</summary>
    [Runtime] readonly Dictionary<string, List<string>> _flowersPlanting = [];
    /// <summary>
    /// An empty asset id means nothing is to be planted by itself; an empty last id means there is
    /// no further page to ask for.
    /// </summary>
    [Runtime] string _needPlantFlowerAssetId = "", _currentLastId = "";
    [Runtime] int _newSlotNum;
    /// <summary>
    /// Keeps LoadMore from asking for the same page twice while an answer is outstanding.
    /// </summary>
    [Runtime] bool _isLoading;
    [Runtime] Lifetime seedsAsked;

    /// <summary>
    /// May be an object that isn't in the seed list: OnSelectedFlowerChanged builds one for a
    /// flower whose kind isn't loaded.
    /// </summary>
    public FlowerInfo.FlowerSeedItem CurSelectItem { get; set; }
    public string CurSelectFlowerObjectId { get; set; } = "";

    static RoomDataModule Room => DataManager.Instance.RoomDataModule;
    static RoomNet Net => NetManager.Instance.RoomNet;
    static RoomInfoNew Info => Room.GetRoomInfo<RoomInfoNew>();
    static string SpaceId => DataManager.Instance.CurRoomSpaceId;
    static ECSRoomWorld World => RoomMgr.Instance.ECSRoomWorld;
    static string Text(string key) => LanguageManager.Instance.GetStringForKey(key);
    static void Toast(string key) => UIManager.Instance.ShowMessageWithKey(key);

    MultiTypeVerticalScrollRect List => viewRef.SVFlower as MultiTypeVerticalScrollRect;

    public override void OnAwake()
    {
        base.OnAwake();
        ChatCover.Add(this);
        viewRef.BtnClose.onClick = () => GoTo(BaseRoomStateMachine.StateType.RoomEditFlowerCancelSaveState);
        viewRef.BtnSave.onClick = Save;
        viewRef.BtnGuide.onClick = () => Open("field_guide_card", "#/flower/handbook", 4, true);
        viewRef.BtnHelp.onClick = () => Open(null, "#/flower/strategy", 0, false);
        viewRef.BtnPollen.onClick = OpenPollen;
        viewRef.BtnVisit.onClick = () =>
        {
            Track("dropby_card");
            RoomGoFriendSpaceListPanel.OpenMySelf(RoomGoFriendSpaceListPanel.EntryType.MineTab);
        };
        // Taking back happens at once, uprooting asks first; both end in TakeOut.
        viewRef.BtnRecycle.onClick = () => TakeOut("retrieve_card");
        viewRef.BtnRemoveFlower.onClick = AskToRemove;
        foreach (string name in new[] { Row, End })
            if (viewRef.SVFlower.Transform.Find(name) is { } template)
                List.RegisterPrefab(template.SceneObject, name);
        List.PrefabTypeSource = this;
        List.provideData = Provide;
        // The end of a drag is what triggers the next page, not the scrolling itself.
        List.onEndDragDelegate = _ => LoadMore();
    }

    public override void OnClose()
    {
        ChatCover.Remove(this);
        base.OnClose();
    }

    // The room comes and goes with its panels.
    public override void OnShowInScreen() => SceneObject.SetActive(true);
    public override void OnHideInScreen() => SceneObject.SetActive(false);

    /// <summary>The room's mode hears the key.</summary>
    public override bool OnEscape() => true;

    protected override void AddMessageHandlers()
    {
        base.AddMessageHandlers();
        Life.Hear<string, List<string>>(MsgType.SelectedFlowerChanged, OnSelectedFlowerChanged);
        Life.Hear(MsgType.ExitEditFlowerNearState, OnExitEditFlowerNearState);
        Life.Hear<string, string>(MsgType.PlantNewFlower, OnPlantNewFlower);
        Life.Hear(MsgType.CancleFoucusFlower, ShowCount);
        Life.Hear<Dictionary<string, SeedItem>>(MsgType.GetFlowerSeed, OnGetFlowerSeed);
    }

    /// <param name="args">A kind that is planted by itself, and how many times.</param>
    public override void SetData(params object[] args)
    {
        base.SetData(args);
        UIFuncCenter.SnapshotCount = 0;
        HideDragIcon();
        // Only a string followed by an int sets the request; PlantGift carries it out once a page
        // has arrived.
        if (args is [string seed, int count, ..])
            (_needPlantFlowerAssetId, _newSlotNum) = (seed, count);
        ShowCount();
        Show(false, viewRef.RectNoneTip.SceneObject, viewRef.ImgRedPoint.SceneObject);
        Show(true, viewRef.ImgLoading.SceneObject);
        RefreshScrollRect("", TakeFirstPage);
        AskToPlantAgain();
    }

    /// <summary>One tap for all that has withered.</summary>
    void AskToPlantAgain()
    {
        if (!Room.IsMeRoom || Info?.Flowers is not { } flowers || Room.PersonalRoomData?.FlowerInfos?.flower_detail_new is not { } details)
            return;
        // Several flowers can share a cube, so withered ones at cubes 2, 2 and 5 give [2, 5]. A
        // flower without details doesn't count as withered.
        var cubes = flowers.Where(f => f.object_id != null && details.GetValueOrDefault(f.object_id)?.status == FlowerDetail.Withering)
            .Select(f => f.spaceIndex).Distinct().ToList();
        if (cubes.Count == 0)
            return;
        UIManager.Instance.CreateCommonDialog().SetTitleKey("room_garden_again_title").SetContentKey("room_garden_again")
            .SetPositiveTextKey("room_garden_again_yes").SetNegativeTextKey("global_popupbutton_general_center_think").SetShowCancel(false)
            .SetPositiveCallBack(() => Net.PlantAgain(SpaceId, planted =>
            {
                // After a refusal the loop runs over an empty list; after success each cube is
                // fetched anew.
                foreach (int cube in planted ? cubes : [])
                    Net.OnPostFlowerBatchGet(SpaceId, cube, static _ => { });
            })).Show();
    }

    static void Show(bool isShown, params SceneObject[] objects)
    {
        foreach (var shown in objects)
            shown.SetActive(isShown);
    }

    /// <summary>
    /// Runs before Take, which hides the no-seeds tip again if there are seeds. The cursor has to
    /// be set here already, because ShowRows reads it to decide on the end row.
    /// </summary>
    void TakeFirstPage(FlowerInfo page)
    {
        Show(true, viewRef.RectNoneTip.SceneObject);
        Show(false, viewRef.ImgLoading.SceneObject);
        _currentLastId = page.LastID ?? "";
        Show(page.RedPoint, viewRef.ImgRedPoint.SceneObject);
        Show(!page.CanSynthesize, viewRef.BtnVisit.SceneObject);
        viewRef.TxtNoneTip.Text = Text(page.CanSynthesize ? "mine_kzone_flowers_growth_noseed_tocompound"
            : "mine_kzone_flowers_growth_noseed_tovisit");
    }

    /// <summary>
    /// An empty lastId asks for the first page. The callback runs ahead of Take so that the cursor
    /// is up to date when the rows are counted.
    /// </summary>
    void RefreshScrollRect(string lastId, Action<FlowerInfo> callback)
    {
        _isLoading = true;
        Net.GetFlowerOwnList(Life.Instead(ref seedsAsked), 0, lastId, answer =>
        {
            // An unknown answer leaves the flag set, so LoadMore stays quiet and an empty list
            // keeps its loading image.
            _isLoading = answer.IsUnknown;
            if (!answer.IsGood)
            {
                Show(_isLoading && _currentFlowerSeedInfos.Count == 0, viewRef.ImgLoading.SceneObject);
                // Without seeds a guide would wait for ever; it begins again another time.
                Guide?.Forget();
                return;
            }
            callback(answer.Value);
            Take(answer.Value, isFirst: string.IsNullOrEmpty(lastId));
        });
    }

    void Take(FlowerInfo page, bool isFirst)
    {
        foreach (var seed in page.FlowerSeedItems ?? [])
        {
            // What has been planted since isn't offered again.
            seed.ObjectIDList?.RemoveAll(id => _flowersPlanting.GetValueOrDefault(seed.AssetID)?.Contains(id) == true);
            // The newer entry replaces the older one of its kind and goes to the end: [A, B]
            // merged with a new A becomes [B, A].
            _currentFlowerSeedInfos.RemoveAll(s => s.AssetID == seed.AssetID);
            _currentFlowerSeedInfos.Add(seed);
        }
        bool hasAny = _currentFlowerSeedInfos.Count > 0;
        Show(!hasAny, viewRef.RectNoneTip.SceneObject);
        Show(hasAny, viewRef.SVFlower.SceneObject);
        ShowRows();
        // Has to follow the merge, since PlantGift looks the kind up in the merged list.
        PlantGift();
        // The guide and the offer of new seeds belong to the first page only.
        if (!isFirst)
            return;
        ShowFlowerOnboarding3();
        // Whoever has run out of seeds for the first time gets some more.
        if (Room.IsMeRoom && Room.PersonalRoomData?.FlowerInfos is { init_flower_selected: 0 }
            && _currentFlowerSeedInfos.TrueForAll(seed => seed.OwnCount == 0))
            UIManager.Instance.ShowUI(UIType.RoomFlowerSeedSelectPanel);
    }

    /// <summary>What somebody has just chosen to begin with.</summary>
    void PlantGift()
    {
        if (string.IsNullOrEmpty(_needPlantFlowerAssetId))
            return;
        if (KindOf(_needPlantFlowerAssetId) is { } seed)
            for (int i = 0; i < _newSlotNum; i++)
            {
                // PlantFlower works on CurSelectItem and takes its first id, which Spend then
                // removes, so each round plants the next one. With three ids and a count of 2, the
                // first two are planted and one remains.
                CurSelectItem = seed;
                PlantFlower(() =>
                {
                    seed.RedDotFlag = 0;
                    Redraw();
                }, null);
            }
        // Cleared whether or not the kind was found, so that a later page doesn't start the
        // planting again.
        _needPlantFlowerAssetId = "";
    }

    // The first page again.
    void OnGetFlowerSeed(Dictionary<string, SeedItem> seeds) => RefreshScrollRect("", TakeFirstPage);

    FlowerInfo.FlowerSeedItem KindOf(string assetId) => _currentFlowerSeedInfos.Find(seed => seed.AssetID == assetId);

    /// <summary>
    /// Rounds up: 5 kinds give (5 + 3) / 4 = 2 rows, and none give 3 / 4 = 0.
    /// </summary>
    int Rows => (_currentFlowerSeedInfos.Count + PerRow - 1) / PerRow;

    /// <summary>
    /// With two rows, indexes 0 and 1 are seed rows and index 2 is the end row.
    /// </summary>
    public string GetPrefabName(int index) => index < Rows ? Row : End;

    /// <summary>Where all is in view nobody needs to be told that it ends.</summary>
    void ShowRows() => List.EnsureSize(Rows + (_currentLastId == "" && Rows <= RowsInView ? 0 : 1), true);

    void Redraw()
    {
        if (this != null)
            List.RefreshCells();
    }

    void LoadMore()
    {
        // Three things are needed: a cursor, no request under way, and the last seed row in view.
        // With 8 kinds that is row index 1.
        if (_currentLastId != "" && !_isLoading && List.LastVisibleItem >= Rows - 1)
            RefreshScrollRect(_currentLastId, page => _currentLastId = page.LastID ?? "");
    }

    void Provide(Transform cell, int index)
    {
        // Seed rows and the end row both pass through here; a cell without a BaseItemList is
        // finished after this call.
        cell.Get<UpLoadMoreItem>().Alive()?.Show(_currentLastId != "");
        if (cell.Get<BaseItemList>() is not { } row || row == null)
            return;
        for (int i = 0; i < row.ItemCount(); i++)
        {
            var item = row.GetItemByIndex<FlowerSeedItem>(i);
            // In rows of four, cell 2 of row 1 shows seed 6. Cells past the end of the list are
            // switched off, as the last row may be partly filled.
            int at = index * row.ItemCount() + i;
            bool isFilled = at < _currentFlowerSeedInfos.Count;
            item.SceneObject.SetActive(isFilled);
            if (!isFilled)
                continue;
            var seed = _currentFlowerSeedInfos[at];
            // The handlers hold the seed itself and not its position, because Take can reorder the
            // list while the cell is on screen.
            item.SetData(seed, (Action)(() => Tap(item, seed)), (Action<RawImage>)(_ => Draw(seed)));
        }
    }

    void Tap(FlowerSeedItem cell, FlowerInfo.FlowerSeedItem seed)
    {
        seed.RedDotFlag = 0;
        if (seed.LimitCount > 0 || seed.OwnCount == 0)
        {
            Toast("map_kiv_propplacepage_popup_unusable");
            return;
        }
        // Remembered so that a refused planting puts the former selection back.
        var before = CurSelectItem;
        CurSelectItem = seed;
        PlantFlower(cell.Refresh, () => CurSelectItem = before);
    }

    /// <summary>
    /// Plants the first id of CurSelectItem, which the caller has to set beforehand. On success the
    /// id is spent and planted runs; refused runs only when the garden turns the flower down, not
    /// when the seed itself is unusable.
    /// </summary>
    void PlantFlower(Action planted, Action refused)
    {
        if (CurSelectItem is not { OwnCount: > 0 } seed)
        {
            Toast("map_kiv_propplacepage_popup_unusable");
            return;
        }
        string id = seed.ObjectIDList[0];
        // Listeners put their verdict into this list during the broadcast, so it can be read right
        // after. One false refuses the planting; an empty list counts as consent.
        List<bool> answers = [];
        Messenger.Broadcast(answers, MsgType.CreateNewFlower, id, seed.AssetID);
        RoomBusinessTrackHelper.ClickWidgetPlantFlower(SpaceId, id);
        if (answers.Contains(false))
        {
            refused?.Invoke();
            Toast("mine_kzone_flowers_growth_toast_lackofplanter");
            return;
        }
        CurSelectFlowerObjectId = id;
        Spend(seed, seed.AssetID, id);
        planted?.Invoke();
        SetTipPanelByType(Tip.Recycle);
    }

    /// <summary>
    /// Keeps an id from being both on offer and planted. The seed may be null, and then only the
    /// planting is noted under its kind.
    /// </summary>
    void Spend(FlowerInfo.FlowerSeedItem seed, string assetId, string id)
    {
        seed?.ObjectIDList?.Remove(id);
        if (!_flowersPlanting.TryGetValue(assetId, out var planted))
            _flowersPlanting[assetId] = planted = [];
        planted.Add(id);
    }

    /// <summary>A held seed leaves the list with the finger.</summary>
    void Draw(FlowerInfo.FlowerSeedItem seed)
    {
        if (seed.LimitCount > 0 || seed.OwnCount == 0)
        {
            Toast("map_kiv_propplacepage_popup_unusable");
            return;
        }
        // The list mustn't scroll under the finger that draws the seed; HideDragIcon allows it
        // again.
        viewRef.SVFlower.Vertical = false;
        CurSelectItem = seed;
        // The receiver gets a copy of the ids, so Spend can shorten the original without changing
        // the list in its hands.
        Messenger.Broadcast(MsgType.LongPressFlowerSeedItem, seed.Image, seed.AssetID, new List<string>(seed.ObjectIDList));
    }

    /// <summary>
    /// The end of a drag that Draw began: CurSelectItem is still the drawn seed, and the id is the
    /// one that was really planted.
    /// </summary>
    void OnPlantNewFlower(string assetId, string id)
    {
        Spend(CurSelectItem, assetId, id);
        Redraw();
        ShowCount();
    }

    public void SetDragIconImage(string path)
    {
        if (viewRef.DragIconRoom == null || string.IsNullOrEmpty(path))
            return;
        var icon = viewRef.DragIcon;
        Show(false, icon.SceneObject);
        icon.Rect.AnchoredPosition = default;
        _ = icon.LoadImageFromUrlAsync(path);
        Show(true, icon.SceneObject);
    }

    /// <summary>In pixels of the screen.</summary>
    public void SetDragIconPosition(float x, float y, string remainCount)
    {
        var icon = viewRef.DragIconRoom;
        if (icon == null)
            return;
        icon.SetActive(true);
        // The point is converted into the parent's local space. If that fails, the icon stays
        // where it was and only the count changes.
        if (((RectTransform)icon.Transform.Parent).ScreenToLocal(new(x, y), out var place))
            icon.Transform.LocalPosition = new(place, 0);
        viewRef.RemainCount.Text = remainCount;
    }

    /// <summary>
    /// Besides hiding the icon this gives the list its scrolling back, even if the icon no longer
    /// exists.
    /// </summary>
    public void HideDragIcon()
    {
        viewRef.DragIconRoom.Alive()?.SetActive(false);
        viewRef.SVFlower.Vertical = true;
    }

    void OnSelectedFlowerChanged(string id, List<string> all)
    {
        CurSelectFlowerObjectId = id;
        // Null when the flower wasn't planted since the panel opened, because the default pair has
        // no key. The choice between Recycle and Remove below rests on this.
        string planted = _flowersPlanting.FirstOrDefault(kind => kind.Value.Contains(id)).Key;
        // Looks first for a seed that still owns the id, then for the kind it was planted from,
        // and last for the flower in the room's own data. Selection is null if none of them knows
        // it.
        CurSelectItem = _currentFlowerSeedInfos.Find(seed => seed.ObjectIDList?.Contains(id) == true)
            ?? KindOf(planted)
            ?? (Info?.GetFlowersInfo(id) is { } flower ? new() { AssetID = flower.asset_id, ObjectIDList = [id] } : null);
        if (Room.IsMeRoom)
            SetTipPanelByType(planted != null ? Tip.Recycle : Tip.Remove);
    }

    void OnExitEditFlowerNearState()
    {
        Messenger.Broadcast(MsgType.ChangeRoomCameraStateDecoration, true);
        Messenger.Broadcast(MsgType.CancleFoucusFlower);
        ShowCount();
    }

    void TakeOut(string card)
    {
        if (string.IsNullOrEmpty(CurSelectFlowerObjectId))
            return;
        Track(card);
        RemoveFlowerByObjectId(CurSelectFlowerObjectId);
        ShowCount();
    }

    /// <summary>
    /// Only a flower planted since opening returns to the list as a seed; an older one is just
    /// announced as deleted.
    /// </summary>
    void RemoveFlowerByObjectId(string id)
    {
        if (_flowersPlanting.FirstOrDefault(kind => kind.Value.Contains(id)) is { Key: { } assetId, Value: var planted })
        {
            planted.Remove(id);
            // An emptied kind is dropped, so the dictionary holds only kinds with something to
            // take back.
            if (planted.Count == 0)
                _flowersPlanting.Remove(assetId);
            // It goes back to its own kind, whatever has been chosen since.
            if (KindOf(assetId) is { } seed)
                (seed.ObjectIDList ??= []).Add(id);
            Redraw();
        }
        Messenger.Broadcast(MsgType.DeleteCurSelectedFlower, id);
        // With the id cleared, another tap on the button ends at the check in TakeOut.
        CurSelectFlowerObjectId = "";
    }

    void AskToRemove() => UIManager.Instance.CreateCommonDialog().SetTitleKey("mine_kzone_flowers_uproot_popup_title")
        .SetContentKey("mine_kzone_flowers_uproot_popup_content").SetPositiveTextKey("mine_kzone_flowers_uproot_popup_uproot")
        .SetNegativeTextKey("global_popupbutton_general_center_think").SetShowCancel(false)
            .SetPositiveCallBack(() => TakeOut("uproot_card")).Show();

    void ShowCount() => SetTipPanelByType(Tip.Count);

    /// <summary>
    /// Shows exactly one of the three controls. The count is worked out only when its text is the
    /// one shown, with 0 for data that isn't there.
    /// </summary>
    void SetTipPanelByType(Tip tip)
    {
        Show(tip == Tip.Count, viewRef.ATxtTip.SceneObject);
        Show(tip == Tip.Recycle, viewRef.BtnRecycle.SceneObject);
        Show(tip == Tip.Remove, viewRef.BtnRemoveFlower.SceneObject);
        if (tip != Tip.Count)
            return;
        viewRef.ATxtTip.text = LanguageManager.Instance.StringFormat("mine_kzone_flowers_planter_unlocked",
            $"{Info?.GetCurRoomFlowerCount() ?? 0}", $"{Room.PersonalRoomData?.GetUnlockFlowerCount() ?? 0}");
        viewRef.ATxtTip.SceneObject.GetOrAdd<CustomButton>().onClick = OpenLevels;
    }
}
