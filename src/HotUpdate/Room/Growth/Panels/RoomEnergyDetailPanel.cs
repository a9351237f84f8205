/*
 * Shows a person's energy total and limits above a list of records that grows page by page. The
 * first SetData asks for the first page, and scrolling to the bottom asks for the next. _lastId,
 * _hasMore and _isLoading together decide whether a request may go out and where it continues.
 * Each good answer stores the page, moves the cursor and adds its records as copies of a hidden
 * template.
 */
using System.Numerics;

namespace KivoroFramework;

/// <summary>How much energy somebody has, and where it came from and went.</summary>
public class RoomEnergyDetailPanel : GrowthSheet<APP.RoomEnergyDetailPanelRef>
{
    const float Bottom = 0.01f;

    RoomData.RoomEnergyDetailInfo _roomEnergyDetailData;
    /// <summary>
    /// Where the next page starts. It is empty before the first page and again after the last one,
    /// so _hasMore has to tell those two apart.
    /// </summary>
    string _lastId = "";
    bool _isLoading, _hasMore = true, isStarted;
    Lifetime asking;

    public override void OnAwake()
    {
        base.OnAwake();
        Show(true, viewRef.Loading);
        Show(false, viewRef.EnergyArea, viewRef.ScrollView, viewRef.TxtNone, viewRef.VipIcon, viewRef.NetError,
            viewRef.RoomEnergyDetailItem);
        viewRef.BtnHelp.OnClick.Add(OnClickHelpBtn);
        viewRef.Vip.OnClick.Add(OnClickVipBtn);
        viewRef.BtnRetry.OnClick.Add(OnClickRetryBtn);
        Life.Hear(MsgType.OnMembershipSubscribeChange, ShowMembership);
        viewRef.EnergyDetailScrollView.OnValueChanged.Add(OnScroll);
        Transform.FindDeep("Close").Get<Button>().OnClick.Add(() => Close());
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        // SetData may come again for an open panel; the flag keeps that from asking for another
        // page, while a leading true still opens the help.
        if (!isStarted)
        {
            isStarted = true;
            RequestRoomEnergyDetailData(true);
        }
        if (args is [true, ..])
            OnClickHelpBtn();
    }

    void OnScroll(Vector2 place)
    {
        // The height runs from 1 at the top to 0 at the end, so the last hundredth counts as the
        // bottom.
        if (place.Y <= Bottom)
            RequestRoomEnergyDetailData(false);
    }

    void RequestRoomEnergyDetailData(bool refreshUI)
    {
        if (_isLoading || !_hasMore)
            return;
        _isLoading = true;
        Net.GetRoomEnergyDetail(Life.Instead(ref asking), _lastId, answer =>
        {
            // Older ones come below those that are there.
            if (answer.IsUnknown && _lastId != "")
                return;
            Show(false, viewRef.Loading);
            _isLoading = false;
            var page = answer.Value;
            if (!answer.IsGood)
            {
                // Stops scrolling from asking again after a failure; only the retry button lifts
                // this.
                _hasMore = false;
                Show(false, viewRef.EnergyArea, viewRef.ScrollView);
                Show(true, viewRef.NetError);
                return;
            }
            Show(true, viewRef.EnergyArea, viewRef.ScrollView);
            Show(false, viewRef.NetError);
            // Has to be read before the cursor moves on below, since both the empty notice and the
            // closing row depend on it.
            bool isFirst = _lastId == "";
            Show(isFirst && page.RecordList is not { Count: > 0 }, viewRef.TxtNone);
            (_lastId, _roomEnergyDetailData, _hasMore) = (page.LastId ?? "", page, !string.IsNullOrEmpty(page.LastId));
            if (refreshUI)
                InitUI();
            foreach (var record in page.RecordList ?? [])
                Add(false, record);
            // A list that fits on one page gets no closing row. If page one brings LastId "a" and
            // page two brings none, the row is added after page two.
            if (!_hasMore && !isFirst)
                Add(true, null);
        });
    }

    void Add(bool isEnd, RoomData.EnergyRecordInfo record)
    {
        var item = Instantiate(viewRef.RoomEnergyDetailItem, viewRef.Content);
        item.SceneObject.SetActive(true);
        item.SetData(isEnd, record);
    }

    void InitUI()
    {
        viewRef.TxtEnergyNum.Text = Number(_roomEnergyDetailData.XpNum);
        viewRef.TxtEnergyDes.Text =
            Words.StringFormat("mine_kzone_popup_energy_limited", $"{_roomEnergyDetailData.ReceiveTime}",
                $"{_roomEnergyDetailData.LimitTime}");
        viewRef.TxtVip.Text = Words.StringFormat("mine_kzone_flowers_growthpage_memberlimited", $"{_roomEnergyDetailData.VipLimit}");
        ShowMembership();
    }

    void ShowMembership()
    {
        // A membership change can be heard before the first answer; InitUI calls this again once
        // there is data.
        if (_roomEnergyDetailData == null)
            return;
        bool isVip = DataManager.IsVip(), hasShop = DataManager.GetMyModel().IsEcoSystemEnable();
        Show(isVip, viewRef.VipIcon);
        Show(!isVip && hasShop, viewRef.Vip);
        Layout.Rebuild(viewRef.EnergyArea.Rect);
    }

    static void OnClickHelpBtn() => Explain(Text("mine_kzone_popup_gainenergy_title"), Text("mine_kzone_popup_gainenergy_content"));

    static void OnClickVipBtn()
    {
        if (!DataManager.IsVip())
            OpenHtml("#/payment?benefitType=flower", "PageEnergyRecord");
    }

    /// <summary>
    /// The cursor is left as it was, so the page that failed is asked for again and the records
    /// already shown stay.
    /// </summary>
    void OnClickRetryBtn()
    {
        (_isLoading, _hasMore) = (false, true);
        RequestRoomEnergyDetailData(true);
    }
}
