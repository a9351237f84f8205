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
        return string.IsNullOrEmpty(url) ? System.Threading.Tasks.Task.CompletedTask : headImage.ShowFromUrlAsync(url);
    }
}

public class PlimmoCardCellParams
{
    public int TxtCount;

    /// <summary>Of the creatures that came last.</summary>
    public List<string> URLList;

    public string URLBgImage, RegionKey, Icon;
    public Action ClickAction;
}

/// <summary>All creatures that came from one place or land.</summary>
public class PlimmoCardCell : Behaviour
{
    public Button CoreBtn;
    public Label TitleTxt, TxtCount;
    public SceneObject TxtCountRoot;
    public Image BGImage, ImageIcon;
    public List<CircleCell> CircleCells;

    PlimmoCardCellParams _params;

    void Awake() => CoreBtn.OnClick.Add(OnCoreBtn);

    void OnCoreBtn() => _params?.ClickAction?.Invoke();

    public void SetData(PlimmoCardCellParams from)
    {
        _params = from;
        TitleTxt.Text = LanguageManager.Instance.GetStringForKey(from.RegionKey);
        TxtCount.Text = FormatUtil.Instance.GetNumberFormat(from.TxtCount);
        TxtCountRoot.SetActive(from.TxtCount > 0);
        _ = BGImage.LoadImageFromUrlAsync(from.URLBgImage, isShowDefaultImage: false);
        ImageIcon.ShowFromUrl(from.Icon);
        foreach (var (i, circle) in CircleCells.Index())
            _ = circle.SetData(from.URLList?.ElementAtOrDefault(i));
    }
}
