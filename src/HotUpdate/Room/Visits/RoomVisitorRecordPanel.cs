/*
 * Shows a room's visitor records in two tabs: who came, and where the user has been, the latter
 * only in the user's own room. SetData asks for the records and counts; the
 * RoomVisitorRecordRefresh message then has Refresh redraw everything from Room.CurrentRoomRecord,
 * which is shared with the data module. Dragging to the end of a list asks for more of it. OnClose
 * empties the shared lists, so the next opening starts from the beginning.
 */
using System.Collections.Generic;

namespace KivoroFramework;

/// <summary>Who came by, how many, and where the user has been.</summary>
public class RoomVisitorRecordPanel : UIPanelViewRef<APP.RoomVisitorRecordPanelRef>
{
    const int MostNew = 99, ChosenSize = 36, OtherSize = 28;
    const float OtherAlpha = 0.6f, Long = 4;
    static readonly Color dark = Color.Parse("#0B0B0B");

    [Runtime] VisitRecordData data;
    /// <summary>
    /// One for each list, so that asking for one doesn't take the place of a request for the other.
    /// </summary>
    [Runtime] Lifetime visitorsAsked, visitsAsked;
    /// <summary>
    /// Set once the Long delay has passed; until then a list without an answer isn't reported as
    /// missing.
    /// </summary>
    [Runtime] bool isLate;

    static RoomDataModule Room => DataManager.Instance.RoomDataModule;
    static RoomNet Net => NetManager.Instance.RoomNet;

    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.BackBtn.OnClick.Add(() => Close());
        viewRef.VisitMeToggleBtn.OnValueChanged.Add(isOn => Choose(isOn, true));
        viewRef.IVisitedToggleBtn.OnValueChanged.Add(isOn => Choose(isOn, false));
        viewRef.VisitMeScrollView.provideData = VisitMeProvideData;
        viewRef.IVisitedScrollView.provideData = IVisitProvideData;
        viewRef.VisitMeScrollView.onScrollEndDrag = _ => VisitMe_OnScrollEndDrag();
        viewRef.IVisitedScrollView.onScrollEndDrag = _ => IVisit_OnScrollEndDrag();
        viewRef.TotalVisitsNumTxt.Text = viewRef.TodayVisisNumTxt.Text = viewRef.NewAddTxt.Text = "";
        viewRef.NewAdd.SceneObject.SetActive(false);
    }

    protected override void AddMessageHandlers()
    {
        base.AddMessageHandlers();
        Life.Hear(MsgType.RoomVisitorRecordRefresh, Refresh);
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        data = Room.CurrentRoomRecord;
        // OnClose needs it to tell whose record this was.
        data.userId = Room.Uid;
        if (DataManager.IsMe(Room.Uid))
            AskForVisits(Room.SpaceId);
        AskForVisitors(Room.SpaceId);
        Net.SpaceFieldRoomStats(Room.SpaceId);
        viewRef.VisitMeToggleBtn.IsOn = true;
        // Called directly, so the tabs are right whether or not setting IsOn reported a change.
        ShowTab();
        isLate = false;
        Life.After(Long, () =>
        {
            isLate = true;
            Refresh();
        });
    }

    bool ShowsVisitors => viewRef.VisitMeToggleBtn.IsOn;

    void Choose(bool isOn, bool visitors)
    {
        BusinessTrackHelper.ClickWidget(new BusinessTrackHelper.Builder().SetPage("PageVisitors").SetCard(visitors ? "visitor_tab_card" : "viewer_tab_card"));
        // Both tabs report a switch, but only the one turned on redraws. There is no data before
        // SetData.
        if (isOn && data != null)
            Refresh();
    }

    void ShowTab()
    {
        viewRef.VisitMeScrollView.SceneObject.SetActive(ShowsVisitors);
        viewRef.IVisitedScrollView.SceneObject.SetActive(!ShowsVisitors);
        Style(viewRef.VisitMeToggleBtn, ShowsVisitors);
        Style(viewRef.IVisitedToggleBtn, !ShowsVisitors);
        // The font sizes have just changed, and with them the room the tabs take.
        Layout.Rebuild(viewRef.Visitview);
        Layout.Rebuild(viewRef.SelfTabGroup.Rect);
    }

    static void Style(Toggle tab, bool isChosen)
    {
        var text = tab.GetInChildren<Label>(true);
        text.Color = dark.WithAlpha(isChosen ? 1 : OtherAlpha);
        text.Weight = isChosen ? 600 : 400;
        text.FontSize = isChosen ? ChosenSize : OtherSize;
    }

    void Refresh()
    {
        // Read anew each time, as the current record may be another object by now.
        data = Room.CurrentRoomRecord;
        // Blank until the counts are known, so that unknown doesn't look like 0.
        viewRef.TotalVisitsNumTxt.Text = data.knowsCounts ? data.GetTotalVisitCount() : "";
        viewRef.TodayVisisNumTxt.Text = data.knowsCounts ? data.GetTodayVisitCount() : "";
        // 99 shows as "99", 100 as "99+".
        viewRef.NewAddTxt.Text = data.new_visit_count > MostNew ? $"{MostNew}+" : data.new_visit_count.ToString();
        viewRef.NewAdd.SceneObject.SetActive(false);
        viewRef.SelfTabGroup.SetActive(DataManager.IsMe(Room.Uid));
        Tell(viewRef.VisitMeEmptyFlagImage, ShowsVisitors, data.knowsVisitors, data.visitMe_records);
        Tell(viewRef.IVisitedEmptyFlagImage, !ShowsVisitors, data.knowsVisits, data.i_visit_records);
        // Both lists are switched on while they get their size; ShowTab at the end hides the one
        // that isn't chosen, so it has to stay last.
        viewRef.VisitMeScrollView.SceneObject.SetActive(true);
        viewRef.IVisitedScrollView.SceneObject.SetActive(true);
        viewRef.VisitMeScrollView.EnsureSize<RoomVisitorRecordItem>(data.visitMe_records.Count, true);
        viewRef.IVisitedScrollView.EnsureSize<RoomVisitorRecordItem>(data.i_visit_records.Count, true);
        ShowTab();
    }

    /// <summary>
    /// A known list with no records counts as empty; an unknown one is reported only when it is
    /// late. For the hidden tab both are false.
    /// </summary>
    void Tell(SceneObject place, bool isShown, bool isKnown, List<VisitRecord> records) =>
        place.Tell(isShown && isKnown && records.Count == 0, isShown && !isKnown && isLate);

    void VisitMeProvideData(Transform cell, int index) => Provide(cell, index, data.visitMe_records);
    void IVisitProvideData(Transform cell, int index) => Provide(cell, index, data.i_visit_records);
    void VisitMe_OnScrollEndDrag() => AskForMore(viewRef.VisitMeScrollView, data.visitMe_records, AskForVisitors);
    void IVisit_OnScrollEndDrag() => AskForMore(viewRef.IVisitedScrollView, data.i_visit_records, AskForVisits);
    void AskForVisitors(string space) => Net.SpaceWhoSeeMeRecord(Life.Instead(ref visitorsAsked), space);
    void AskForVisits(string space) => Net.SpaceWhoISeeRecord(Life.Instead(ref visitsAsked), space);

    static void Provide(Transform cell, int index, List<VisitRecord> records) =>
        cell.SceneObject.GetOrAdd<RoomVisitorRecordItem>().SetData(index, records);

    static void AskForMore(CustomLoopVerticalScrollRect list, List<VisitRecord> records, System.Action<string> ask)
    {
        // With 20 records it asks when the last visible item is 19, not at 18. An empty list never
        // asks, since its first request comes from SetData.
        if (records.Count > 0 && list.LastVisibleItem + 1 >= records.Count)
            ask(Room.SpaceId);
    }

    public override void OnClose()
    {
        base.OnClose();
        data = Room.CurrentRoomRecord;
        data.visitMe_records_last_id = data.i_visit_records_last_id = 0;
        // Without this the cleared lists would pass for known and empty at the next opening.
        data.knowsVisitors = data.knowsVisits = false;
        data.visitMe_records.Clear();
        data.i_visit_records.Clear();
        // Only the user's own count is kept, and a total of 0 is not written.
        if (!DataManager.IsMe(data.userId) || data.total_visit_count == 0)
            return;
        RoomNet.KeepVisitorCount(data.userId, data.total_visit_count);
        data.new_visit_count = 0;
    }
}
