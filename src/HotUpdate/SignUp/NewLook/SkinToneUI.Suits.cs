/*
 * Fills the suit cells and dresses the person in the one that is tapped. FillSuits rebuilds the
 * row around _SelectedItemData, which OnClickSelectedSuit sets; OnClickChange requests another
 * list, which comes back to FillSuits. SetBody, called by the sheet for a new tone, also keeps
 * that tone for cells made later.
 */
using System.Collections.Generic;
using System.Linq;

namespace KivoroFramework;

// A row of suits above the tones. The server chooses one by the answers, and nobody asks it for others yet.
public partial class SkinToneUI
{
    const int MostSuits = 6;

    readonly List<SuitItem> _allSuitItems = [];
    [Runtime] DT_SelectedItem _SelectedItemData;
    [Runtime] Color tone = Color.White;

    void SetBody(Color chosen)
    {
        tone = chosen;
        foreach (var suit in _allSuitItems)
            suit.SetBodyImg(tone);
    }

    public void FillNetData(List<(string ThumbPath, Color_info Color)> colours, List<DressUpUIItemInfo> suits)
    {
        if (suits is { Count: > 0 })
            FillSuits(suits);
        // Colours that AskColours has already brought are not filled in twice.
        if (!isColorReady)
            TakeColours(colours);
    }

    /// <summary>The chosen one stays, in front.</summary>
    void FillSuits(List<DressUpUIItemInfo> suits)
    {
        // The first child must be the template; each cell is a copy of it.
        var template = viewRef.DressupItemRoot.GetChild(0).SceneObject;
        SceneObject Cell()
        {
            var cell = Instantiate(template, viewRef.DressupItemRoot);
            cell.SetActive(true);
            return cell;
        }
        viewRef.SuitScrollRect.SceneObject.SetActive(true);
        viewRef.TglDressupGroup.AllowSwitchOff = true;
        foreach (var other in _allSuitItems)
            if (other != _SelectedItemData?.suitItem)
                other.OnDispose();
        _allSuitItems.RemoveAll(other => other != _SelectedItemData?.suitItem);
        // With one suit kept and eight offered, the kept one among them, seven pass the filter,
        // six get cells, and a new ChangeItem at the end makes eight in the row.
        foreach (var suit in FilterDressUpList(suits).Take(MostSuits))
            _allSuitItems.Add(new(Cell(), suit, OnClickSelectedSuit, viewRef.TglDressupGroup));
        _allSuitItems.Add(new ChangeItem(Cell(), OnClickChange, viewRef.TglDressupGroup));
        SetBody(tone);
    }

    IEnumerable<DressUpUIItemInfo> FilterDressUpList(List<DressUpUIItemInfo> suits) => suits.Where(suit => suit.cardId != _SelectedItemData?.dressUpUIItemInfo.cardId);

    void OnClickSelectedSuit(DT_SelectedItem suit)
    {
        if (suit == _SelectedItemData)
            return;
        _SelectedItemData = suit;
        foreach (var other in _allSuitItems)
            other.SetSuitLoading(other == suit.suitItem, false);
        person.ChangeSuit([.. suit.dressUpUIItemInfo.GetAssetIds()], isWhole =>
        {
            if (!isWhole)
                UIManager.Instance.ShowMessageWithKey("global_toast_server_popup_error");
            // A late answer for a suit no longer chosen touches no cell; its own may be disposed
            // of by then.
            if (suit == _SelectedItemData)
                suit.suitItem.SetSuitLoading(false, true);
        });
    }

    void OnClickChange() => _myImagePanel.Net.RequestColorOrSuitList(FillSuits);
}
