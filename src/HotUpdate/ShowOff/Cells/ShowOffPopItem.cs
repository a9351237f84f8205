/*
 * Shows one selectable activity and reports its id when clicked. SetData fills it, and SetImage
 * takes the icon either from the web, through a reusable WebPicture, or from the packages, through
 * a handle that this cell owns and releases.
 */
using System;

/// <summary>An activity among several, of which one is chosen. Its icon comes from the web or from the packages.</summary>
public class ShowOffPopItem : UIItemViewRef<APP.ShowOffPopItemRef>
{
    Action<string> _clickAction;
    WebPicture picture;
    AssetHandleWrapper packed;

    [Runtime] public string id;
    [Runtime] public int _index;

    public override void Awake()
    {
        base.Awake();
        viewRef.Icon.SceneObject.SetActive(false);
        viewRef.BtnItem.OnClick.Add(() =>
        {
            // A toggle that is on means the activity is already chosen, so another click isn't
            // reported.
            if (!viewRef.Toggle.IsOn)
                _clickAction?.Invoke(id);
        });
    }

    public void SetData(string id, string text, string icon, Action<string> clickAction, int index)
    {
        (this.id, _clickAction, _index) = (id, clickAction, index);
        viewRef.Title.Text = string.IsNullOrEmpty(text) ? ShowOffActivityItem.NoName : text;
        SetImage(icon);
    }

    public void SetImage(string url)
    {
        if (string.IsNullOrEmpty(url))
            return;
        // "Assets/Icons/a.png" is loaded from the packages at once; an address without that exact
        // prefix goes to the web and its icon appears when loaded.
        if (!url.StartsWith("Assets/", StringComparison.Ordinal))
        {
            picture ??= new(viewRef.Icon);
            picture.Show(url, () => viewRef.Icon.SceneObject.SetActive(true));
            return;
        }
        // The cell holds one handle at a time, so the former is released before its field is
        // overwritten.
        packed?.Release();
        packed = ResourcesMgr.LoadAssetSyncByHandle<Sprite>(url);
        viewRef.Icon.Sprite = packed.GetAssetObject<Sprite>();
        viewRef.Icon.SceneObject.SetActive(viewRef.Icon.Sprite != null);
    }

    void OnDestroy()
    {
        picture?.Dispose();
        packed?.Release();
    }
}
