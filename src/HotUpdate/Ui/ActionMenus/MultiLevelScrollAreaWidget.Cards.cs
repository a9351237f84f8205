/*
 * Shows the cards of the selected menu and a tip below the last one. The widget holds no cards:
 * counts and cursors come from _mod, pages are requested through the owner's callback, and the
 * owner also fills the cells. When a page has come, the owner reports it and RefreshAssetListPanel
 * runs again.
 */
using App.Data.Models;

namespace KivoroFramework;

// The grid of cards, and the line below the last one.
public partial class MultiLevelScrollAreaWidget
{
    const int LastPageShown = -1, ShortList = 35;
    const float Aside = 9999, NearTop = 0.1f;

    void RefreshAssetListPanel(int menuId, bool mayAsk = true)
    {
        viewRef.NoneTip.SetActive(false);
        viewRef.ErrorTip.SetActive(false);
        // After a tap from menu 3 to 7 the previous id is still 3, so 7 is new. When the page for
        // 7 arrives both are 7, and the grid is only refreshed.
        bool isNew = menuId != _preSelectedMenuId;
        _preSelectedMenuId = menuId;
        _refreshAssetListPanel?.Invoke(menuId, isNew);
        int count = _mod.GetAssetListCount(menuId);
        Resize(count, !isNew);

        long cursor = _mod.GetMenuLastId(menuId);
        // After a failed request mayAsk is false, which keeps one failure from causing the next
        // request.
        if (cursor == 0 && mayAsk)
        {
            var card = _defaultSelectedCardId;
            // The wanted card goes along with the first page only, and only if its menu matches by
            // id or by type.
            bool isHere = card.CardId != null && (card.MenuId == menuId || card.MenuType == _mod.GetMenuType(menuId));
            AskForPage(0, isHere ? (card.CardId, card.Text) : ("", ""));
        }
        else if (count == 0 && cursor == LastPageShown)
            viewRef.NoneTip.SetActive(true);
        else if (count == 0 && cursor > 0 && mayAsk)
            AskForPage(cursor, ("", ""));
        _fadeInOutScrollBar.HideScrollBar();
        RefreshTailTip(true);
    }

    void AskForPage(long cursor, (string, string) card) =>
        _getCategoryAssetListFromService?.Invoke(cursor, _curSelectedMenuId, CurSelectedMenuType, CurSelectedMenuVersion, card);

    void ScrollToBottomCallBack()
    {
        long cursor = _mod.GetMenuLastId(_curSelectedMenuId);
        if (cursor > 0)
        {
            AskForPage(cursor, ("", ""));
            int columns = viewRef.ScrollRect.ContentConstraintCount, count = _mod.GetAssetListCount(_curSelectedMenuId);
            // Full rows and one more cell: 10 cards in 4 columns give 12 + 1 = 13. The owner is
            // asked to fill the cells behind the last card too.
            Resize((count + columns - 1) / columns * columns + 1, true);
        }
        _scrollToBottomCallBack?.Invoke();
    }

    void OnRetryClick()
    {
        viewRef.ErrorTip.SetActive(false);
        // Asks from the stored cursor, and only while no card is there.
        if (_mod.GetAssetListCount(_curSelectedMenuId) == 0)
            AskForPage(_mod.GetMenuLastId(_curSelectedMenuId), ("", ""));
    }

    void Resize(int count, bool isRefresh) => viewRef.ScrollRect.EnsureSize(_loopItemType, count, isRefresh);

    void ProvideData(Transform cell, int index)
    {
        var card = _mod.GetAssetItemData(_curSelectedMenuId, index);
        _provideCallBack?.Invoke(cell, index, card != null && card.cardId == _defaultSelectedCardId.CardId);
    }

    void OnScrolled(System.Numerics.Vector2 position) => RefreshTailTip(false);

    void RefreshTailTip(bool isForced)
    {
        var (tip, content, layout) = (viewRef.TailTip, viewRef.Content, viewRef.ContentLayout);
        // Needs at least 36 cards, the last page loaded and a scroll position above 0.1.
        bool isShown = _mod.GetAssetListCount(_curSelectedMenuId) > ShortList && _mod.GetMenuLastId(_curSelectedMenuId) == LastPageShown
            && viewRef.ScrollRect.VerticalNormalizedPosition > NearTop;
        tip.SceneObject.SetActive(isShown);
        layout.Padding = layout.Padding with { Bottom = isShown ? (int)tip.Size.Y : 0 };
        if (isShown && isForced)
            Layout.Rebuild(content);
        // Read after the rebuild, since the padding changes the content's height. With the content
        // at 0, 1000 high, and a tip of 40, the tip goes to 0 - 1000 + 40 = -960; a hidden tip is
        // moved out of the way.
        tip.AnchoredPosition = tip.AnchoredPosition with { Y = isShown ? content.AnchoredPosition.Y - content.Size.Y + tip.Size.Y : Aside };
    }
}
