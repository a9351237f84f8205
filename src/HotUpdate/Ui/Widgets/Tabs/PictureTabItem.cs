/*
 * Connects the toggle of a typed view with a PictureTab, which does the showing and calls back
 * when the tab is chosen. SetData unpacks the loose values for it and picks the image domain by
 * the menu's type. The derived classes name the four parts of their view.
 */
using System;
using App.Data.Models;

namespace KivoroFramework;

/// <summary>A tab with a picture for each state. Its panel fills it with a menu, a callback and a place in the row.</summary>
public abstract class PictureTabItem<T> : UIItemViewRef<T> where T : IPrefabRef
{
    [Runtime] public MenuBaseItem item;

    PictureTab tab;

    protected abstract (Toggle Toggle, Label Label, Image IsOn, Image IsOff) Parts { get; }

    public override void Awake()
    {
        base.Awake();
        Parts.Toggle.OnValueChanged.Add(OnValueChanged);
    }

    /// <summary>
    /// Made at the first use, so SetData and a toggle event may come in either order. Parts reads
    /// viewRef, which must be there by then.
    /// </summary>
    PictureTab Tab => tab ??= new(Parts);

    public void SetData(params object[] args)
    {
        // The third value must be a boxed int; another number type fails at the cast.
        item = (MenuBaseItem)args[0];
        Tab.Show(SceneObject, item, (Action<MenuBaseItem, int>)args[1], (int)args[2], item is ShopListItem ? ImageDomains.Shop : ImageDomains.Room);
    }

    public void SetLabelByNameKey() => Tab.ShowName();

    public void OnValueChanged(bool isOn) => Tab.Turn(isOn);

    /// <summary>
    /// Asks the field and not Tab, so that destroying an unused tab doesn't create one.
    /// </summary>
    void OnDestroy() => tab?.Dispose();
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
