/*
 * Shows the album as three tabs, each with its own list for one category of series. SetData gives
 * every list its module and category, and OnStart selects the first tab. After that the toggles
 * drive OnTabChangedEvent, which shows or hides a list, and a list fetches its series once it is
 * first shown. Closing disposes of the lists and ends the album in the model.
 */
namespace KivoroFramework;

/// <summary>
/// The number is both the category id given to the lists and, less one, the place in Tabs. None is
/// the state before a tab has been chosen.
/// </summary>
public enum EBlindBoxCategoryType : ulong { None, Classic, Timed, EasterEgg }

/// <summary>All outfits that there are, with outlines of those that are missing.</summary>
public class BlindBoxAlbumPanel : BlindBoxBasePanel<APP.BlindBoxAlbumPanelRef, BlindBoxCollectionGalleryNode>
{
    EBlindBoxCategoryType curShowCategoryType;

    (Toggle Tab, CanvasGroup Look, BlindBoxAlbumSubPanel List, Image Border)[] Tabs =>
    [
        (viewRef.TogTab1, viewRef.SelectTab1, viewRef.PanelClassic, viewRef.ImgBorder1),
        (viewRef.TogTab2, viewRef.SelectTab2, viewRef.PanelTimed, viewRef.ImgBorder2),
        (viewRef.TogTab3, viewRef.SelectTab3, viewRef.PanelEasterEgg, viewRef.ImgBorder3),
    ];

    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.BtnClose.OnClick.Add(() => CurrentNode?.Pop());
        for (int i = 0; i < Tabs.Length; i++)
        {
            // The category is a fresh variable in each round, so every handler keeps its own: the
            // first tab gets Classic, the third EasterEgg.
            var category = (EBlindBoxCategoryType)(i + 1);
            Tabs[i].Tab.OnValueChanged.Add(isOn => OnTabChangedEvent(isOn, category));
        }
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        var model = BlindBoxMdu.Model;
        // The tab for timed series is only offered if the model knows that category.
        viewRef.TogTab2.SceneObject.SetActive(model.GetCategoryById(BlindBoxConst.CATEGORY_LIMIT) != null);
        for (int i = 0; i < Tabs.Length; i++)
            Tabs[i].List.SetData(BlindBoxMdu, (ulong)i + 1);
        viewRef.TmpCollectProgress.Text = $"{model.APIPlayerHomeInfoData.CollectedGoods.Count}/{model.APIPlayerHomeInfoData.TotalBoxGoodsConfigCount}";
    }

    public override void OnStart()
    {
        base.OnStart();
        // The lists need their SetData before this, since showing one makes it read the model.
        OnTabChangedEvent(true, EBlindBoxCategoryType.Classic);
    }

    /// <summary>
    /// Changing tabs brings one call for the tab that goes off and one for that which comes on.
    /// Only the latter is remembered, and a repeat of it is ignored. Timed is 2 and so finds
    /// Tabs[1].
    /// </summary>
    void OnTabChangedEvent(bool isOn, EBlindBoxCategoryType category)
    {
        if (isOn && category == curShowCategoryType)
            return;
        if (isOn)
            curShowCategoryType = category;
        var (_, look, list, border) = Tabs[(int)category - 1];
        look.Alpha = isOn ? 1 : 0;
        list.SetVisible(isOn);
        border.Color = border.Color with { A = isOn ? 1 : 0 };
    }

    public override void OnClose()
    {
        foreach (var tab in Tabs)
            tab.List.Dispose();
        BlindBoxMdu?.Model.EndAlbum();
        base.OnClose();
    }
}
