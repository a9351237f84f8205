/*
 * Runs the row of series and keeps the list, the model and the map on the same selection.
 * InitCollectionUI builds the row and must come before CollectionUIStart, which makes the first
 * choice. Taps and drags meet in ProcessSelectSuit; isDraging and isClickSelect decide how much it
 * does and whether passing cells count.
 */
using System.Collections.Generic;
using System.Linq;
using Kivoro.Blindbox.Protobuf.GameResourcesConfig;

// The row of series, of which one is always in the middle.
public partial class BlindBoxGotchaCtrl
{
    /// <summary>
    /// Passed on to BlindBoxSuitItem.PlayAnim, whose cases must match.
    /// </summary>
    const int DragBegins = 0, Dragging = 1, DragEnds = 2, Settled = 3;

    BlindBoxCarousel loopListView;
    List<BlindBoxSeries> listSeries = [];

    /// <summary>Chosen by a tap or by the program, not by a drag.</summary>
    bool isClickSelect;
    /// <summary>
    /// While true, a selection changes the highlight but neither the map nor the list's position.
    /// </summary>
    bool isDraging;

    public int curSelIndex { get; private set; }

    public void InitCollectionUI(LoopScrollList list)
    {
        listSeries = model.GetListSeries();
        loopListView = BlindBoxCarousel.Of(list);
        (loopListView.DragBegan, loopListView.DragEnded, loopListView.NearestChanged) = (OnBeginDrag, OnEndDrag, OnSnapNearestChanged);
        // Set before Show, because cells read it as they are filled.
        curSelIndex = 0;
        loopListView.Show("BlindBoxSuitItem", listSeries.Count, OnGetListViewItemByIndex);
    }

    public void CollectionUIStart()
    {
        // The second series is the default: three series give 1, a single one gives 0, and none
        // gives -1, which ends the method below.
        int index = System.Math.Min(1, listSeries.Count - 1);
        // A requested series is used once, then reset to -1. It must be below listSeries.Count.
        if (model.enterSeriesIndex >= 0)
            (index, model.enterSeriesIndex) = (model.enterSeriesIndex, -1);
        if (index < 0)
            return;
        loopListView.JumpTo(index);
        OnSelectSuit(index);
    }

    void OnGetListViewItemByIndex(SceneObject cell, int index)
    {
        var item = cell.GetOrAdd<BlindBoxSuitItem>();
        item.InitData(index, listSeries[index], OnSelectSuit, BlindBoxMdu);
        item.SetSelect(curSelIndex);
        // A cell that scrolls in during a drag takes on the look of its neighbours.
        item.PlayAnim(isDraging ? Dragging : Settled);
    }

    public void OnSelectSuit(int index)
    {
        // Set first, because snapping moves the list past other cells, and OnSnapNearestChanged
        // would select them. Stays set until the next drag.
        isClickSelect = true;
        ProcessSelectSuit(index);
        PlayAnim(Settled);
    }

    void ProcessSelectSuit(int index)
    {
        var series = listSeries[index];
        // Stored before the broadcast below, so listeners find the new series in the model.
        model.curSeriesId = series.SeriesId;
        if (!isDraging)
        {
            ctrlGroup.MapCtrl.SwitchModel(index);
            loopListView.SnapTo(index);
        }
        curSelIndex = index;
        foreach (var item in Items)
            item.SetSelect(index);
        Messenger.Broadcast(MsgType.UpdateSelectBlindBoxSeries, series);
    }

    IEnumerable<BlindBoxSuitItem> Items => loopListView.Cells.Select(c => c.Get<BlindBoxSuitItem>()).Where(i => i != null);

    void PlayAnim(int state)
    {
        foreach (var item in Items)
            item.PlayAnim(state);
    }

    void OnBeginDrag()
    {
        Messenger.Broadcast(MsgType.UpdateScrollState, false);
        PlayAnim(DragBegins);
        (isDraging, isClickSelect) = (true, false);
    }

    void OnSnapNearestChanged(int index)
    {
        // During a drag the selection follows the nearest cell, once per change.
        if (!isClickSelect && index != curSelIndex)
            ProcessSelectSuit(index);
    }

    /// <param name="index">Where the list comes to rest.</param>
    void OnEndDrag(int index)
    {
        // Reset before ProcessSelectSuit, or the map wouldn't switch and the list wouldn't snap.
        // That call is made even for an unchanged index, as the map was left alone during the
        // drag.
        isDraging = false;
        PlayAnim(DragEnds);
        ProcessSelectSuit(index);
        Messenger.Broadcast(MsgType.UpdateScrollState, true);
    }

    /// <summary>Says once which outfits of others this series may hold, too.</summary>
    public void ShowDuplicateSeriesTip(BlindBoxSeries series)
    {
        var lent = model.GetDuplicateBlindBoxesBySeriesIdFromAll(series.SeriesId);
        string flag = $"bbox{DataManager.GetMyUid()}tip{series.SeriesId}";
        // The flag is kept per player and series. An empty list doesn't set it, so the tip can
        // still appear once there is something to name.
        if (lent.Count == 0 || CacheStorageUtil.Load(flag, false))
            return;
        UIManager.Instance.CreateCommonDialog()
            .SetContent(BlindBoxConst._(BlindBoxConst.KEY_TIP_BLINDBOX_SERIES_DULICATE, BlindBoxConst._(series.NameKey), string.Join(", ", lent.Select(g => BlindBoxConst._(g.NameKey)))))
            .SetPositiveTextKey(BlindBoxConst.KEY_GENERAL_CONFIRM).SetShowCancel(false).Show();
        CacheStorageUtil.Save(flag, true);
    }
}
