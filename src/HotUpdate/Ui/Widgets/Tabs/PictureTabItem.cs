using System;
using App.Common.Localization;
using App.Data.Models;

namespace KivoroFramework;

/// <summary>A tab with a picture for each state. Its panel fills it with a menu, a callback and a place in the row.</summary>
public abstract class PictureTabItem<T> : UIItemViewRef<T> where T : IPrefabRef
{
    [Runtime] public MenuBaseItem item;

    Action<MenuBaseItem, int> selectedCallBack;
    int _index;
    TabPictures pictures;

    protected abstract (Toggle Toggle, Label Label, Image IsOn, Image IsOff) Parts { get; }

    public override void Awake()
    {
        base.Awake();
        Parts.Toggle.OnValueChanged.Add(OnValueChanged);
    }

    TabPictures Pictures => pictures ??= new(Parts.IsOn, Parts.IsOff);

    public void SetData(params object[] args)
    {
        item = (MenuBaseItem)args[0];
        selectedCallBack = (Action<MenuBaseItem, int>)args[1];
        _index = (int)args[2];
        Parts.Label.SceneObject.SetActive(false);
        SceneObject.Name = item.nameKey;
        Pictures.Show(item);
    }

    /// <summary>The menu's name beside the picture.</summary>
    public void SetLabelByNameKey()
    {
        Parts.Label.Text = LanguageManager.Instance.GetStringForKey(item.nameKey);
        Parts.Label.SceneObject.SetActive(true);
    }

    public void OnValueChanged(bool isOn)
    {
        if (Pictures.Turn(isOn))
            selectedCallBack?.Invoke(item, _index);
    }

    void OnDestroy()
    {
        selectedCallBack = null;
        pictures?.Dispose();
    }
}

public class ToggleTextItem : PictureTabItem<APP.ToggleTextItemRef>
{
    protected override (Toggle, Label, Image, Image) Parts => (viewRef.Toggle, viewRef.Label, viewRef.IsOn, viewRef.IsOff);
}

public class MidToggleTextItem : PictureTabItem<APP.ToggleTextItemRef>
{
    protected override (Toggle, Label, Image, Image) Parts => (viewRef.Toggle, viewRef.Label, viewRef.IsOn, viewRef.IsOff);
}

public class ToggleStatusTextItem : PictureTabItem<APP.ToggleStatusTextItemRef>
{
    protected override (Toggle, Label, Image, Image) Parts => (viewRef.Toggle, viewRef.Label, viewRef.IsOn, viewRef.IsOff);
}
