/*
 * Fills one activity cell: SetData stores the id and click action, then sets name and icon, while
 * Update keeps the cell as large as its grid.
 */
using System;

/// <summary>An activity's icon and name.</summary>
public class ShowOffActivityItem : UIItemViewRef<APP.ShowOffActivityItemRef>
{
    internal const string NoName = "Activity Name Miss!";

    Action<string> _clickAction;
    WebPicture picture;

    [Runtime] public string id = "0";
    [Runtime] public int _index;

    public override void Awake()
    {
        base.Awake();
        viewRef.Icon.SceneObject.SetActive(viewRef.Icon.Sprite != null);
        // Added once; it reads the action and id at the click, so SetData can fill the cell again
        // without adding handlers.
        viewRef.BtnGrid.OnClick.Add(() => _clickAction?.Invoke(id));
    }

    public void SetData(string id, string text, string icon, Action<string> clickAction, int index)
    {
        (this.id, _clickAction, _index) = (id, clickAction, index);
        SetText(text);
        SetImage(icon);
    }

    public void SetText(string text) => viewRef.AvtivityTitle.Text = string.IsNullOrEmpty(text) ? NoName : text;

    public void SetImage(string url)
    {
        if (string.IsNullOrEmpty(url))
            return;
        picture ??= new(viewRef.Icon);
        // The layout is rebuilt only when the picture has come.
        picture.Show(url, () => Layout.Rebuild(SceneObject.Rect));
    }

    void Update() => viewRef.ShowOffActivityItem.SizeDelta = viewRef.Grid.Size;

    void OnDestroy() => picture?.Dispose();
}
