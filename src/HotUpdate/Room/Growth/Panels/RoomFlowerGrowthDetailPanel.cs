/*
 * Lists growth records under two tabs, one for the owner and one for visitors, and loads them page
 * by page. SetData, the retry button and a change of tab go through Begin, which empties the list
 * and asks for the first page. The list has one cell more than there are records: filling that
 * tail cell is what asks for the next page. The tabs share one list and one cursor, so a change of
 * tab starts from nothing.
 */
using System.Collections.Generic;

namespace KivoroFramework;

/// <summary>Where a room's growth came from: what its owner did, and who came by. Older ones come when one pulls past the end.</summary>
public class RoomFlowerGrowthDetailPanel : GrowthSheet<APP.RoomFlowerGrowthDetailPanelRef>
{
    /// <summary>
    /// ShowLayout shows exactly one of these and hides the other three.
    /// </summary>
    enum LayoutStatus { LoadingSmile, List, ListEmpty, RetryLayout }

    [Runtime] readonly List<RoomFlowerGrowthDetailItem> _flowerInfos = [];
    [Runtime] readonly List<RoomFlowerGrowthToggleItemMono> _toggleItemsList = [];
    [Runtime] TemplateCells cells;
    [Runtime] string _lastId = "";
    [Runtime] bool isAsking;
    [Runtime] Lifetime asking;

    /// <summary>0 is what the owner did, 1 what visitors did.</summary>
    public int CurrentSelectedToggleIndex { get; private set; }

    /// <summary>
    /// Holds after the last page, but also before the first answer, as Begin empties the cursor.
    /// </summary>
    bool isAlreadyToBottom => _lastId == "";

    public static void OpenMySelf() => UIManager.Instance.ShowUI(UIType.RoomFlowerGrowthDetailPanel);
    public static void CloseMySelf() => UIManager.Instance.CloseUI(UIType.RoomFlowerGrowthDetailPanel);

    public override void OnAwake()
    {
        base.OnAwake();
        var list = viewRef.MLoopListView.Transform;
        SceneObject mine = list.FindDeep("RoomFlowerGrowthDetailItemMeMono").SceneObject,
        theirs = list.FindDeep("RoomFlowerGrowthDetailItemMono").SceneObject,
            end = list.FindDeep("TailTip").SceneObject;
        Show(false, mine, theirs, end, viewRef.LoadingSmileLayoutMono);
        // The template depends on the position and the tab. With 20 records, cells 0 to 19 take
        // the template of the tab and cell 20 takes the tail.
        cells = new(index => index == _flowerInfos.Count ? end : CurrentSelectedToggleIndex == 0 ? mine : theirs, FillCell);
        viewRef.BackButton.OnClick.Add(CloseMySelf);
        viewRef.RetryBtn.OnClick.Add(Begin);
        InitToggleGroup();
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        Begin();
    }

    void Begin()
    {
        _lastId = "";
        _flowerInfos.Clear();
        ShowLayout(LayoutStatus.LoadingSmile);
        Refresh(false);
    }

    void InitToggleGroup()
    {
        viewRef.ToggleGroup.AllowSwitchOff = false;
        foreach (var toggle in viewRef.ToggleGroup.GetAllInChildren<Toggle>())
        {
            // The order of the toggles among the children gives the index, which goes into the
            // request and picks the template. The owner's tab must therefore come first.
            int index = _toggleItemsList.Count;
            var tab = toggle.SceneObject.GetOrAdd<RoomFlowerGrowthToggleItemMono>();
            _toggleItemsList.Add(tab);
            toggle.Group = viewRef.ToggleGroup;
            toggle.IsOn = index == 0;
            tab.InitializeTabItem(index, "0", index == 0);
            // Added only after IsOn is set, so a toggle's own starting state loads nothing;
            // SetData does the first load.
            toggle.OnValueChanged.Add(isOn => OnToggleChanged(tab, isOn));
        }
    }

    void OnToggleChanged(RoomFlowerGrowthToggleItemMono tab, bool isOn)
    {
        tab.SetSelected(isOn);
        // A switch reports both the tab that goes off and the one that comes on. Only the latter
        // may load, and only if it is not the current one.
        if (!isOn || tab.ToggleIndex == CurrentSelectedToggleIndex)
            return;
        CurrentSelectedToggleIndex = tab.ToggleIndex;
        // Without this, Refresh would turn back while the other tab's request is still open, and
        // the new tab would get no records.
        isAsking = false;
        Begin();
    }

    void ShowLayout(LayoutStatus status)
    {
        Show(status == LayoutStatus.LoadingSmile, viewRef.LoadingSmileLayout);
        Show(status == LayoutStatus.List, viewRef.ShowListLayout);
        Show(status == LayoutStatus.ListEmpty, viewRef.ListEmptyLayout);
        Show(status == LayoutStatus.RetryLayout, viewRef.RetryLayout);
    }

    /// <summary>
    /// Asks for one page from the cursor on. A failed first page brings up the retry layout, while
    /// a failed later page leaves the records on screen.
    /// </summary>
    void Refresh(bool isLoadMore)
    {
        if (isAsking)
            return;
        isAsking = true;
        // A page that was asked for before the tabs changed comes too late.
        var wish = Life.Instead(ref asking);
        Net.RequestFlowerGrowthDetail(wish, CurrentSelectedToggleIndex, _lastId, answer =>
        {
            isAsking = answer.IsUnknown && isLoadMore;
            if (answer.IsGood)
                FillNetData(answer.Value, isLoadMore);
            else if (!isLoadMore)
                ShowLayout(LayoutStatus.RetryLayout);
        });
    }

    void FillNetData(RoomFlowerGrowthDetailModel model, bool isLoadMore)
    {
        _lastId = model.LastId ?? "";
        viewRef.CurrentGrowthValueText.Text = model.SpaceGrowthPoints.CurrentPoints;
        // The totals are set only if there are exactly two tabs.
        if (_toggleItemsList is [var own, var visitors])
        {
            own.UpdateGrowthValueNumberText(model.SpaceGrowthPoints.SelfInteractPoints);
            visitors.UpdateGrowthValueNumberText(model.SpaceGrowthPoints.InviteInteractPoints);
        }
        _flowerInfos.AddRange(model.DetailList ?? []);
        ShowLayout(_flowerInfos.Count == 0 ? LayoutStatus.ListEmpty : LayoutStatus.List);
        if (!isLoadMore)
        {
            // The one added is the tail cell, so 20 records make 21 cells.
            cells.Fill(viewRef.MLoopListView, _flowerInfos.Count + 1);
            return;
        }
        // A later page only raises the count and refreshes the cells; the list is not filled anew.
        viewRef.MLoopListView.TotalCount = _flowerInfos.Count + 1;
        viewRef.MLoopListView.RefreshCells();
    }

    void FillCell(SceneObject cell, int index)
    {
        if (index == _flowerInfos.Count)
        {
            cell.GetInChildren<Label>().Text = isAlreadyToBottom ? Text("room_energy_end") : "…";
            // Showing the tail means the reader has come to the end. The request waits a frame, so
            // that it does not start while the list is still filling its cells.
            if (!isAlreadyToBottom)
                Life.AfterFrames(1, () => Refresh(true));
            return;
        }
        var record = _flowerInfos[index];
        if (CurrentSelectedToggleIndex == 0)
            cell.GetOrAdd<RoomFlowerGrowthDetailItemMeMono>().SetData(record);
        else
            cell.GetOrAdd<RoomFlowerGrowthDetailItemMono>().SetData(record);
    }
}
