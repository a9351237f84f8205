using System;
using System.Collections.Generic;
using System.Linq;
using App.Common.Localization;
using Extension;

namespace KivoroFramework;

/// <summary>One of the round pictures of creatures on a card.</summary>
public class CircleCell : Behaviour
{
    public Image headImage;

    /// <summary>Hidden without a picture; done when it is there.</summary>
    public System.Threading.Tasks.Task SetData(string url)
    {
        SceneObject.SetActive(!string.IsNullOrEmpty(url));
        return string.IsNullOrEmpty(url) ? System.Threading.Tasks.Task.CompletedTask : headImage.LoadImageFromUrlAsync(url, isShowDefaultImage: false);
    }
}

/// <summary>All creatures that came from one place or land.</summary>
public class PlimmoCardCell : Behaviour
{
    public Button CoreBtn;
    public Label TitleTxt, TxtCount;
    public SceneObject TxtCountRoot;
    public Image BGImage, ImageIcon;
    public List<CircleCell> CircleCells;

    [Runtime] public Action ClickAction;

    void Awake() => CoreBtn.OnClick.Add(() => ClickAction?.Invoke());

    public void SetData(TabRightURLMsg.Summary from)
    {
        SceneObject.Name = from.poi_key is { Length: > 0 } place ? place : from.country_code;
        TitleTxt.Text = LanguageManager.Instance.GetStringForKey(from.name_key);
        TxtCount.Text = FormatUtil.Instance.GetNumberFormat(from.own_count);
        TxtCountRoot.SetActive(from.own_count > 0);
        _ = BGImage.LoadImageFromUrlAsync(from.background_image, isShowDefaultImage: false);
        _ = ImageIcon.LoadImageFromUrlAsync(from.icon_fill, isShowDefaultImage: false);
        foreach (var (i, circle) in CircleCells.Index())
            _ = circle.SetData(from.plimmo_image_list?.ElementAtOrDefault(i));
    }
}

/// <summary>A card for each place from which called creatures came, and below them one for each land.</summary>
public class PlimmoCardListCellCore : Behaviour
{
    public SceneObject PlimmoCardCell, GameObjectPoi, GameObjectRegion;
    public RectTransform PoiRoot, RegionRoot;

    /// <summary>Opens the book of a card.</summary>
    [Runtime] public Action<PlimmoBookPanelParams> Chosen;

    public void SetData(List<TabRightURLMsg.Summary> places, List<TabRightURLMsg.Summary> lands)
    {
        Fill(GameObjectPoi, PoiRoot, places ?? [], 1);
        Fill(GameObjectRegion, RegionRoot, lands ?? [], 2);
    }

    void Fill(SceneObject section, RectTransform row, List<TabRightURLMsg.Summary> cards, int type)
    {
        section.SetActive(cards.Count > 0);
        while (row.ChildCount > 0)
            DestroyNow(row.GetChild(0).SceneObject);
        foreach (var from in cards)
        {
            var card = Instantiate(PlimmoCardCell, row);
            card.SetActive(true);
            var cell = card.Get<PlimmoCardCell>();
            cell.SetData(from);
            cell.ClickAction = () => Chosen?.Invoke(new()
            {
                TitleKey = from.name_key, PlimmoCollectListCellParams = new() { region = from.country_code, poi_key = from.poi_key, plimmo_type = type },
            });
        }
    }
}
