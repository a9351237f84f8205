/*
 * Lists the gathered pollen in rows of three, loads it page by page and turns a kind into seeds on
 * request. SetData clears the list and asks for the first page; each good answer is merged into
 * _pollenInfos and redrawn, and FillRow asks for the next page when it fills the last row while
 * _lastId still holds a cursor. A tap on a place goes through Craft to the server and on to
 * ShowSeed, which updates the item in place and opens the seed panel. isAsking and isMaking hold
 * back a second request of their kind while one is under way.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Newtonsoft.Json.Linq;

namespace KivoroFramework;

/// <summary>The pollen that somebody has gathered. Enough of a kind becomes a seed.</summary>
public class RoomFlowerPollenPanel : GrowthSheet<APP.RoomFlowerPollenPanelRef>
{
    const int PerRow = 3;

    /// <summary>Hearts fly out of the pollen before the seed shows.</summary>
    const float BurstSeconds = 0.6f;

    [Runtime] readonly List<PollenInfo.PollenItem> _pollenInfos = [];
    [Runtime] string _lastId = "";
    [Runtime] bool isAsking, isMaking;
    [Runtime] Lifetime asking;
    [Runtime] TemplateCells cells;
    [Runtime] SceneObject row;

    /// <summary>
    /// Rounds up, so that a partly filled row counts: 7 kinds give (7 + 2) / 3 = 3 rows, and an
    /// empty list gives 0.
    /// </summary>
    int Rows => (_pollenInfos.Count + PerRow - 1) / PerRow;

    public override void OnAwake()
    {
        base.OnAwake();
        row = Transform.FindDeep("ItemPrefab1").SceneObject;
        row.SetActive(false);
        cells = new(_ => row, FillRow);
        viewRef.BtnHelp.onClick = () =>
            Explain(Text("mine_kzone_flowers_gainseed_popup_title"), Text("mine_kzone_flowers_gainseed_popup_content"));
        Transform.FindDeep("Close").Get<Button>().OnClick.Add(() => Close());
        Show(false, viewRef.PanelNone);
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        (_lastId, isAsking) = ("", false);
        _pollenInfos.Clear();
        // Works only after the resets above: a raised isAsking would make it return at once, and
        // an old _lastId would start it in the middle of the list.
        RefreshScrollRect();
        ShowAround(false);
    }

    /// <summary>The room's buttons rest meanwhile.</summary>
    static void ShowAround(bool isShown) => UIManager.Instance.GetUI(UIType.RoomOperateStatePanel).Alive()?.SceneObject.SetActive(isShown);

    public override void OnClose()
    {
        base.OnClose();
        ShowAround(true);
    }

    void RefreshScrollRect()
    {
        if (isAsking)
            return;
        isAsking = true;
        // Kept aside because the answer overwrites _lastId, and Redraw still has to know whether
        // this was the first page.
        string from = _lastId;
        Net.PollenCrafting(Life.Instead(ref asking), from, answer =>
        {
            // An answer marked unknown leaves the flag up, so later calls return early until
            // SetData lowers it.
            isAsking = answer.IsUnknown;
            if (!answer.IsGood)
            {
                UIManager.Instance.ShowMessageWithKey("global_networkerrorpage_network_popup_error");
                return;
            }
            _lastId = answer.Value.LastId ?? "";
            foreach (var pollen in answer.Value.PollenList ?? [])
            {
                // A kind that comes again replaces its earlier entry and moves to the end, so an
                // AssetId stands in the list just once.
                _pollenInfos.RemoveAll(p => p.AssetId == pollen.AssetId);
                _pollenInfos.Add(pollen);
            }
            Redraw(from == "");
        });
    }

    void Redraw(bool isNew)
    {
        Show(_pollenInfos.Count == 0, viewRef.PanelNone);
        if (isNew)
            cells.Fill(viewRef.SRFlowerGuide, Rows);
        else
        {
            viewRef.SRFlowerGuide.TotalCount = Rows;
            viewRef.SRFlowerGuide.RefreshCells();
        }
    }

    void FillRow(SceneObject shown, int index)
    {
        var places = shown.GetAllInChildren<FlowerPollenItem>(includeInactive: true);
        for (int i = 0; i < places.Count; i++)
        {
            // Row 2, place 1 shows item 2 * 3 + 1 = 7; past the end this is null and the place is
            // hidden.
            var pollen = _pollenInfos.ElementAtOrDefault(index * PerRow + i);
            places[i].SceneObject.SetActive(pollen != null);
            if (pollen != null)
                places[i].SetData(pollen, (Action)(() => Craft(pollen)));
        }
        if (index == Rows - 1 && _lastId != "")
            Life.AfterFrames(1, RefreshScrollRect);
    }

    void Craft(PollenInfo.PollenItem pollen)
    {
        if (isMaking)
            return;
        // Stays up through the burst as well: ShowSeed lowers it after a success, the lines below
        // after a failure.
        isMaking = true;
        Net.PollenCrafting(pollen.AssetId, pollen.HaveNum).completedResult += done =>
        {
            if (done.IsValid)
            {
                // Whoever closes the page meanwhile sees it, too.
                Timers.After(BurstSeconds, () => ShowSeed(pollen, done.Result));
                return;
            }
            isMaking = false;
            if (this != null)
                UIManager.Instance.ShowMessage(done.Error);
        };
    }

    void ShowSeed(PollenInfo.PollenItem pollen, JObject made)
    {
        isMaking = false;
        // A missing remain_num counts as 0, which takes the kind off the list. With Num at 10, a
        // remainder of 12 keeps the red point and one of 4 clears it.
        pollen.HaveNum = (int?)made["remain_num"] ?? 0;
        pollen.RedPoint = pollen.HaveNum >= pollen.Num;
        if (pollen.HaveNum < 1)
            _pollenInfos.Remove(pollen);
        // The timer can outlast the panel; only the redraw needs it alive.
        if (this != null)
            Redraw(false);
        var seed = made.ToObject<SeedItem>();
        seed.AssetId = pollen.AssetId;
        UIManager.Instance.ShowUI(UIType.RoomGetFlowerSeedPanel, new List<SeedItem> { seed },
            "mine_kzone_flowers_popup_seed_titlemergesuccessfully");
    }
}
