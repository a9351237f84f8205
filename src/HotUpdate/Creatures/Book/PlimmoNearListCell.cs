/*
 * Fills one group of the nearby list: a heading with icon and count, and below it a card for each
 * creature. PlimmoNearPanel makes a new cell for each group and calls SetData once, which matters
 * because cards are added without removing earlier ones. A tap on a card opens the detail panel.
 */
using System.Collections.Generic;
using System.Linq;
using App.Common.Localization;
using Extension;

namespace KivoroFramework;

public class PlimmoNearListCellParams
{
    public string name_key, icon;
    public List<PlimmoNet.PlimmoInfo> plimmos;
}

/// <summary>Those who live in one place, or on one land.</summary>
public class PlimmoNearListCell : Behaviour
{
    public Image Icon;
    public Label TxtCollectNum, Title;
    public RectTransform Content;
    public SceneObject PlimmoCell;

    public void SetData(PlimmoNearListCellParams group)
    {
        SceneObject.Name = group.name_key;
        Title.Text = LanguageManager.Instance.GetStringForKey(group.name_key);
        // Counts what the filter has let through, not all who live there: five wanted with two
        // called give "2/5".
        TxtCollectNum.Text = $"{group.plimmos.Count(one => one.owned == PlimmoNet.PlimmoInfo.Called)}/{group.plimmos.Count}";
        Icon.SceneObject.SetActive(!string.IsNullOrEmpty(group.icon));
        if (!string.IsNullOrEmpty(group.icon))
            Icon.ShowFromUrl(group.icon);
        foreach (var creature in group.plimmos)
        {
            var card = Instantiate(PlimmoCell, Content);
            card.Name = creature.asset_id;
            card.SetActive(true);
            card.Get<PlimmollustratedCell>().SetPanel(new() { UnlockDetail = creature, CoreClickButtonAction = Look });
        }
    }

    static void Look(PlimmoNet.PlimmoInfo creature)
    {
        BusinessTrackHelper.ClickWidget(new BusinessTrackHelper.Builder().SetPage("PagePlimmoNearby").SetActionID("plimmo"));
        // The type PlimmoNear makes the detail panel count its page. No callback is passed, so
        // nothing runs when one leaves it.
        UIManager.Instance.ShowUI(UIType.PlimmoIllustratedDetailPanel, new PlimmoIllustratedDetailPanelParams
        {
            plimmoInfo = creature, enType = PlimmoIllustratedDetailPanelParams.DetailType.PlimmoNear,
        });
    }
}
