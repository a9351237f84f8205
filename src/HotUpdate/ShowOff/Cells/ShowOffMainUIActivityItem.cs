/*
 * Shows one activity in the editor's short list and passes a click on to the open
 * ShowOffMainPanel. The panel fills it through the setters, which may run before OnAwake because
 * they reach the elements through a lazy binding. IsAlive is set by the panel and decides whether
 * a picture that arrives late is shown.
 */
using App.Data.Models;

namespace KivoroFramework;

/// <summary>An activity in the short list of the post editor.</summary>
public class ShowOffMainUIActivityItem : UIPanelViewRef<APP.ActivityItemRef>
{
    const int Ground = 6;

    ShowOffActivityInfo _activityInfo;
    WebPicture picture;

    /// <summary>Filled; a picture that comes later is dropped.</summary>
    [Runtime] public bool IsAlive;

    public bool Active
    {
        get => SceneObject.ActiveSelf;
        set => SceneObject.SetActive(value);
    }

    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.ActivityItemBtn.OnClick.Add(Choose);
    }

    void Choose()
    {
        // A click does nothing until an activity has been set, or when the editor isn't open.
        if (_activityInfo == null || UIManager.Instance.GetUI(UIType.ShowOffMainPanel) is not ShowOffMainPanel editor)
            return;
        editor.ClickActivityItem(_activityInfo.nameText, _activityInfo.activityID);
        editor.SetSelectItem(_activityInfo, true);
        ShowGround(false);
    }

    /// <summary>The list may come while nobody sees it, before this has ever woken.</summary>
    APP.ActivityItemRef Elements => viewRef ??= Binding.Of<APP.ActivityItemRef>(this, out _);

    public void SetTitle(string text) => Elements.Title.Text = text;
    public void SetSecondTitle(string text) => Elements.SecondTitle.Text = text;

    public void SetActivityInfo(ShowOffActivityInfo activity)
    {
        _activityInfo = activity;
        // Type 6 gets the BgActivity ground, the others Bg; choosing the cell puts it back to Bg.
        ShowGround(activity.activityType == Ground);
    }

    void ShowGround(bool isActivity)
    {
        Elements.BgActivity.SetActive(isActivity);
        Elements.Bg.SetActive(!isActivity);
    }

    public void SetIcon(string url)
    {
        // The default icon stands in until the picture arrives, and stays if there is no address
        // or the cell has been emptied meanwhile.
        Elements.DefaultIcon.SetActive(true);
        Elements.Icon.SceneObject.SetActive(false);
        if (string.IsNullOrEmpty(url))
            return;
        picture ??= new(Elements.Icon);
        picture.Show(url, () =>
        {
            Elements.DefaultIcon.SetActive(!IsAlive);
            Elements.Icon.SceneObject.SetActive(IsAlive);
        });
    }

    public override void OnClose()
    {
        picture?.Dispose();
        // Cleared so that SetIcon makes a new one if the cell is filled again after closing.
        picture = null;
        base.OnClose();
    }

    protected override void OnDestroy()
    {
        picture?.Dispose();
        base.OnDestroy();
    }
}
