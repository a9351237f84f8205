/*
 * Shows the decoration guide as a scrolling list of cards. SetData gives the list a provider and a
 * count, and UpdateItemData then fills each cell the list asks for with translated texts and
 * button actions. The last card's button closes the panel, while those before it would scroll on.
 */
using System.Collections.Generic;
using App.Common.Localization;

namespace KivoroFramework;

/// <summary>How decorating works, on cards that one turns over.</summary>
public class RoomEditGuidePanel : UIPanelViewRef<APP.RoomEditGuidePanelRef>
{
    /// <summary>
    /// Goes together with _keyDic, which needs an entry for each page from 0 to GuideCount - 1.
    /// </summary>
    const int GuideCount = 1;
    const float CellsASecond = 3000;

    /// <summary>
    /// Holds translation keys, not texts; SetGuideStringForKey looks them up when a card is filled.
    /// </summary>
    static readonly Dictionary<int, GuidText> _keyDic = new()
    {
        [0] = new()
        {
            GuideOneText = "mine_personalspace_myspace_teach_popup_title", GuideTwoText = "mine_personalspace_myspace_teach_popup_text",
            NextBtnText = "global_popupbutton_general_center_known",
        },
    };

    public override void OnAwake()
    {
        base.OnAwake();
        foreach (var button in (Button[])[viewRef.CloseBtn, viewRef.NextBtn1, viewRef.NextBtn2])
            button.OnClick.Add(CloseUI);
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        // The provider comes before the size, so that it is there when the list asks for its
        // cells.
        viewRef.ScrollRect.provideData = UpdateItemData;
        viewRef.ScrollRect.EnsureSize<RoomEditGuideItem>(GuideCount, false);
        BusinessTrackHelper.ViewDialog(new BusinessTrackHelper.Builder().SetPage("PageMySpace").SetCard("tutorial_card"));
    }

    void UpdateItemData(Transform cell, int page)
    {
        // The component is added only if the cell has none yet, so a cell that is filled again
        // keeps its one.
        var item = cell.SceneObject.GetOrAdd<RoomEditGuideItem>();
        item.SetIndex(page);
        var data = new GuidData { CloseBtnAction = CloseUI, NextBtnAction = CloseUI };
        // With one card, page 0 is the last and keeps CloseUI. With three, pages 0 and 1 would
        // scroll on and page 2 would close.
        if (page < GuideCount - 1)
            data.NextBtnAction = () => viewRef.ScrollRect.ScrollToCell(page + 1, CellsASecond, true);
        SetGuideStringForKey(page, data);
        item.SetData(data);
    }

    static void SetGuideStringForKey(int page, GuidData data)
    {
        // A page without an entry keeps null texts.
        if (!_keyDic.TryGetValue(page, out var keys))
            return;
        var texts = LanguageManager.Instance;
        data.GuideOneText = texts.GetStringForKey(keys.GuideOneText);
        data.GuideTwoText = texts.GetStringForKey(keys.GuideTwoText);
        data.NextBtnText = texts.GetStringForKey(keys.NextBtnText);
    }

    /// <summary>Brings a card to the middle by the id of its object.</summary>
    public void AutoCenter(int instanceId)
    {
        // The id belongs to the cell's object, not to its page, so the cards are searched for it.
        // An unknown id scrolls nowhere.
        foreach (var item in viewRef.ScrollRect.SceneObject.GetAllInChildren<RoomEditGuideItem>())
            if (item.SceneObject.Id == instanceId)
                viewRef.ScrollRect.ScrollToCellWithinTime(item.Index, 0, true);
    }

    void CloseUI() => Close();
}
