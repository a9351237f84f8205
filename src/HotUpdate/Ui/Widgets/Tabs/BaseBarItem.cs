using App.Data.Models;
using KivoroFramework;

namespace App.Common.UISystem;

/// <summary>A tab of a menu bar: one toggle of a group for one menu.</summary>
public abstract class BaseBarItem : UIItemViewRef
{
    [Runtime] public MenuBaseItem item;

    /// <param name="args">One record, by which the tab is filled.</param>
    public abstract void SetData(params object[] args);

    /// <summary>Switches the tab on and tells it, even if it is on already.</summary>
    public abstract void SelectItem();

    public abstract void OnUpdate();
    public abstract void Dispose();

    protected void SwitchOnAgain(Toggle toggle)
    {
        var group = Transform.Parent.Get<ToggleGroup>();
        group.AllowSwitchOff = true;
        toggle.IsOn = false;
        toggle.IsOn = true;
        group.AllowSwitchOff = false;
    }
}
