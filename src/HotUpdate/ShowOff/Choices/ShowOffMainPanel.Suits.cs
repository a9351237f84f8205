/*
 * Puts suits or the clothes of an activity on the avatars of a post, working on copies of the
 * everyday outfit. Suits arrive in pages and fill three cells. A tap builds or reuses an outfit,
 * marks the card as loading and calls Dress, whose result either makes it the selected one or puts
 * the former suit back. Activity clothes go through the same Dress, but onto the idle and loading
 * players, and while there are any the suit panel doesn't open.
 */
using System.Collections.Generic;
using System.Linq;
using App.Data.Models;

namespace KivoroFramework;

// Other clothes for a post: whole suits, and those of an activity. The wardrobe stays as it is.
public partial class ShowOffMainPanel
{
    const string Failed = "global_toast_server_popup_error";

    /// <summary>
    /// Outfits by card id. Each is built from the everyday outfit at the first tap and reused for
    /// later taps and for going back.
    /// </summary>
    readonly Dictionary<string, DT_DressUp> _suitDtDressUps = [];
    bool _isSuitRequesting;
    ShowOffSuitListMsg _curSuitItemListMsg;
    string _curSelectSuitCardid = "", _curLoadingSuitCardid = "";

    ShowOffDressupItem[] SuitCells => [viewRef.ShowOffDressupItem0, viewRef.ShowOffDressupItem1, viewRef.ShowOffDressupItem2];

    bool HasActivityClothes => _curSelectActivityInfo?.GetCurrentProp().Length > 0;

    /// <summary>Also one that is still being put on.</summary>
    string ChosenSuit => _curLoadingSuitCardid != "" ? _curLoadingSuitCardid : _curSelectSuitCardid;

    /// <summary>A suit, or the clothes of an activity.</summary>
    bool WearsOtherClothes => HasActivityClothes || ChosenSuit != "";

    public void OnClickOpenChangeSuit()
    {
        if (HasActivityClothes)
        {
            UIManager.Instance.ShowMessageWithKey("map_showoff_change_clothes_nonsupport_toast");
            return;
        }
        // The state comes first, because a reply fills the cells only while the suit panel is
        // open. A page fetched earlier is shown at once, without a new request.
        SetPanelState(PanelState.Suit);
        FillSuits();
        if (_curSuitItemListMsg == null)
            RequestSuits();
    }

    void RequestSuits()
    {
        if (_isSuitRequesting)
            return;
        _isSuitRequesting = true;
        // Sends the lastId of the page at hand, or 0 before the first, so a refresh goes on from
        // there instead of starting over.
        Net.RequestSuitList(_curSuitItemListMsg?.lastId ?? 0);
    }

    public void OnReviceShowOffSuitMsg(bool success, ShowOffSuitListMsg page)
    {
        // Lowered before the checks, so that a failed request can be repeated. A failure leaves
        // the former page in place, and a page that comes while the panel is closed is drawn when
        // it opens.
        _isSuitRequesting = false;
        if (!success || page == null)
            return;
        _curSuitItemListMsg = page;
        if (_curPanelState == PanelState.Suit)
            FillSuits();
    }

    void FillSuits()
    {
        var cards = _curSuitItemListMsg?.GetList() ?? [];
        var cells = SuitCells;
        for (int i = 0; i < cells.Length; i++)
        {
            // With 2 cards the third cell is hidden; with 5 only the first three are shown.
            cells[i].SceneObject.SetActive(i < cards.Count);
            if (i >= cards.Count)
                continue;
            cells[i].SetData(_curSuitItemListMsg.cdnDomain, this, cards[i], OnClickSuitItem, cards[i].cardId == _curSelectSuitCardid, false);
            ExposeSuitsListBusinessTrack(cards[i].cardId);
        }
        // SetData was told that nothing is loading; this puts the mark back on a suit that still
        // is.
        UpdateItemsState();
    }

    public void OnBtnSuitRefreshClick()
    {
        // Leaves before the tracking call, so a tap during a request isn't counted.
        if (_isSuitRequesting)
            return;
        ClickChangeSuitRefreshBusinessTrack();
        RequestSuits();
    }

    public void OnBtnSuitClearClick() => ClearSuit();

    public void ClearSuit() => WearAgain("");

    /// <summary>
    /// A suit without a stored outfit, or none at all, leads to the everyday outfit. Setting the
    /// ids first also takes the loading mark off a suit under way.
    /// </summary>
    void WearAgain(string suit)
    {
        UpdateSelectOrLoadingId(suit, "");
        Dress(_etAvatar, _suitDtDressUps.TryGetValue(suit, out var outfit) ? outfit : Everyday(), null);
    }

    /// <summary>A second tap takes the suit off again.</summary>
    public void OnClickSuitItem(DressUpUIItemInfo card, bool _)
    {
        if (card.cardId == _curSelectSuitCardid)
        {
            ClearSuit();
            return;
        }
        ClickSuitItemBusinessTrack(card.cardId);
        if (!_suitDtDressUps.TryGetValue(card.cardId, out var outfit))
            _suitDtDressUps[card.cardId] = outfit = ChangeToNewSuit(card);
        // The former suit stays selected until the new one is on, so that a failure can go back to
        // it. ChosenSuit reports the new one already.
        UpdateSelectOrLoadingId(_curSelectSuitCardid, card.cardId);
        Dress(_etAvatar, outfit, success =>
        {
            if (success)
                UpdateSelectOrLoadingId(card.cardId, "");
            else
                // The rest of it is on.
                WearAgain(_curSelectSuitCardid);
            SetCurAvatarScale(true);
        }, card.GetAssetIds());
    }

    /// <summary>
    /// Callers add and remove parts, so they get a clone; otherwise the outfit in _dtDressUps would
    /// change with them.
    /// </summary>
    DT_DressUp Everyday() => _dtDressUps.TryGetValue(GameUtility.Normal, out var outfit) ? outfit.DeepClone() : GameUtility.CreateDefaultDressUp(GameUtility.Normal);

    /// <summary>Whatever belongs to a look goes; face and hair colour stay.</summary>
    DT_DressUp ChangeToNewSuit(DressUpUIItemInfo card)
    {
        var outfit = Everyday();
        // ToArray ends the query before RemovePart changes the parts it reads. Default parts stay,
        // and Distinct removes an asset used by several parts only once.
        foreach (string id in outfit.GetAllPart().Where(p => SpaceDressup.CheckIsStyleItem(p.GetConf()) && !DressUpConst.CheckIsDefault(p.AssetId))
            .Select(p => p.AssetId).Distinct().ToArray())
            outfit.RemovePart(id);
        foreach (string id in card.GetAssetIds())
            outfit.AddDressUpPart(id);
        return outfit;
    }

    /// <param name="needed">Without all of these it has failed.</param>
    static void Dress(ET_Avatar avatar, DT_DressUp outfit, System.Action<bool> done, IEnumerable<string> needed = null)
    {
        // Without a dress component nothing is put on and done isn't called.
        if (avatar?.GetCom<CM_DressUp>() is not { } dress)
            return;
        // The handlers are cleared before done runs, since done may start another dressing on the
        // same avatar and its new handlers must survive.
        void End(bool success)
        {
            (dress.onDressUpComplete, dress.onDressUpError) = (null, null);
            if (!success)
                UIManager.Instance.ShowMessageWithKey(Failed);
            done?.Invoke(success);
        }
        // Replaces the handlers of a dressing still under way, so only the latest one reports. A
        // failed part counts only if it is among the needed ones; without such a list, failed
        // parts are ignored.
        dress.onDressUpComplete = () => End(!dress.GetAllPart().Exists(part => part.HasFailed && needed?.Contains(part.AssetId) == true));
        dress.onDressUpError = _ => End(false);
        // Called last, so that the handlers are in place even if it completes at once.
        dress.RefreshDressUp(outfit);
    }

    void UpdateSelectOrLoadingId(string selected, string loading)
    {
        (_curSelectSuitCardid, _curLoadingSuitCardid) = (selected, loading);
        UpdateItemsState();
    }

    void UpdateItemsState()
    {
        if (!viewRef.DownDressupRoot.IsActive)
            return;
        foreach (var cell in SuitCells)
            if (cell.itemData is { } card)
            {
                cell.SetSelected(card.cardId == _curSelectSuitCardid);
                cell.SetLoading(card.cardId == _curLoadingSuitCardid);
            }
    }

    /// <summary>With nothing, or with an activity without clothes: the everyday outfit again.</summary>
    public void UpdateAvatarActivityCloths(ShowOffActivityInfo activity)
    {
        // Only players that are made and still sit under their own parent are changed.
        foreach (var (player, parent) in new[] { (_etIdlePlayer, _etIdlePlayerParent), (_etLoading, _etLoadingParent) })
            // Whoever is still being made changes afterwards.
            if (player?.m_GameObjet is { } made && made != null && made.Transform.Parent == parent)
                Dress(player.etAvatar, activity);
    }

    void Dress(ET_Avatar avatar, ShowOffActivityInfo activity)
    {
        var outfit = Everyday();
        string[] clothes = activity?.GetCurrentProp() ?? [];
        foreach (string id in clothes)
            outfit.AddDressUpPart(id);
        // The fallback passes no callback and no needed parts, so a second failure doesn't start
        // it again.
        Dress(avatar, outfit, success =>
        {
            // Not in those of the activity before.
            if (!success && activity != null)
                Dress(avatar, Everyday(), null);
        }, clothes);
    }
}
