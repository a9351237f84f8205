/*
 * Runs the sliding menu, the about sheet it opens, and the exchange button with its red points.
 * InitPlimmoExchange hides the button and the points, wires the clicks and sends two independent
 * requests, whose answers bring back what applies. The exchange answer fills url, and the button
 * that reads it shows only while url isn't empty. Escape takes away one layer at a time: the about
 * sheet, then the menu, then whatever the base class does.
 */
namespace KivoroFramework;

// Where else one can go: around here, to the book of all, to a shop while there is one.
public partial class PlimmoMainPanel
{
    const float MenuSeconds = 0.3f, MenuBelow = -620;

    /// <summary>Of the shop in which creatures are changed for something else; null when there is none.</summary>
    string url;

    void InitPlimmoExchange()
    {
        viewRef.BtnExchange.SceneObject.SetActive(false);
        ShowRedPoint(false);
        viewRef.BtnMenu.OnClick.Add(OnBtnMenu);
        viewRef.BtnMenuClose.OnClick.Add(OnBtnMenuClose);
        viewRef.MaskMenuClose.OnClick.Add(OnBtnMenuClose);
        viewRef.BtnBook.OnClick.Add(OnBtnBook);
        viewRef.ButtonBook.OnClick.Add(() =>
        {
            viewRef.PanelMenu.SetActive(false);
            PlimmoMgr.Instance.OpenNearPanel(null);
        });
        viewRef.BtnExchange.OnClick.Add(OnBtnExchange);
        viewRef.BtnAbout.OnClick.Add(OnBtnAbout);
        viewRef.BtnCloseAbout.OnClick.Add(OnBtnCloseAbout);
        RequestRedPoint();
        Net.RequestPlimmoHasExchange(Life, answer =>
        {
            // A failed answer and one without item_info both end in null, so the button stays
            // hidden.
            url = answer.IsGood ? answer.Value.item_info?.link_url : null;
            viewRef.BtnExchange.SceneObject.SetActive(!string.IsNullOrEmpty(url));
        });
    }

    void RequestRedPoint() => Net.RequestPlimmoExchangeRed(Life, answer =>
    {
        // A failed answer leaves the points as they are; a good one lights them only for flag 1.
        if (answer.IsGood)
            ShowRedPoint(answer.Value.flag == 1);
    });

    void ShowRedPoint(bool isShown)
    {
        viewRef.ImageRedMenu.SetActive(isShown);
        viewRef.ImageRedExChange.SetActive(isShown);
    }

    void OnBtnMenu()
    {
        viewRef.PanelMenu.SetActive(true);
        viewRef.BgMenu.AnchoredPosition = new(0, MenuBelow);
        Slide(0).SetEase(Ease.OutCubic);
    }

    void OnBtnMenuClose() => Slide(MenuBelow).SetEase(Ease.InQuad).OnComplete(() => viewRef.PanelMenu.SetActive(false));

    Tween Slide(float to)
    {
        // An older slide must not go on: two would pull at the same Y, and a closing one that
        // ended later would hide a menu opened again.
        viewRef.BgMenu.KillTweens();
        return viewRef.BgMenu.TweenAnchoredY(to, MenuSeconds);
    }

    void OnBtnBook()
    {
        Track("plimmo_book");
        viewRef.PanelMenu.SetActive(false);
        NativeUtil.OpenPlimmoIllustrated();
    }

    void OnBtnExchange()
    {
        NativeUtil.OpenHtmlPage(url, "PagePlimmo");
        viewRef.PanelMenu.SetActive(false);
        // Put out at once, without asking the server; the next RequestRedPoint may light them
        // again.
        ShowRedPoint(false);
        Track("plimmo_store");
    }

    void OnBtnAbout()
    {
        viewRef.PanelMenu.SetActive(false);
        viewRef.PanelAbout.SetActive(true);
        Track("plimmo_introduce");
        BusinessTrackHelper.ExposePage(new BusinessTrackHelper.Builder().SetPage("PagePlimmoIntroduce"));
    }

    void OnBtnCloseAbout() => viewRef.PanelAbout.SetActive(false);

    public override bool OnEscape()
    {
        if (viewRef.PanelAbout.ActiveSelf)
            OnBtnCloseAbout();
        else if (viewRef.PanelMenu.ActiveSelf)
            OnBtnMenuClose();
        else
            return base.OnEscape();
        return true;
    }
}
