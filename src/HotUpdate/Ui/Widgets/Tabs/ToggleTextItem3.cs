/*
 * Colours one label by the state of its toggle and reports the choice of the tab through a
 * callback. Awake must have run before SetData, which writes to the view that is taken there.
 * Toggle events pass through OnValueChanged, which drops repeated values.
 */
using System;
using App.Common.Localization;
using App.Data.Models;

namespace KivoroFramework;

/// <summary>A coloured word, with a line below it while it is chosen.</summary>
public class ToggleTextItem3 : BaseBarItem
{
    public Color OnColor = Color.Black, OffColor = new(0.5f, 0.5f, 0.5f);
    public SceneObject LineGo;

    APP.ToggleTextItem3Ref viewRefs;
    Action<MenuBaseItem, int> selectedCallBack;
    int _index;
    bool preIsOn, _showLine = true;

    protected override void Awake()
    {
        base.Awake();
        viewRefs = (APP.ToggleTextItem3Ref)viewRef;
        viewRefs.Toggle.OnValueChanged.Add(OnValueChanged);
    }

    /// <param name="args">Menu, callback, place in the row, size of the letters and, if it changes, whether there is a line.</param>
    public override void SetData(params object[] args)
    {
        item = (MenuBaseItem)args[0];
        SceneObject.Name = item.nameKey;
        selectedCallBack = (Action<MenuBaseItem, int>)args[1];
        _index = (int)args[2];
        viewRefs.OnLable.FontSize = (int)args[3];
        // With four values the line setting of an earlier call stays, or true at first. It takes
        // effect at the next SwitchOnOff.
        if (args.Length > 4)
            _showLine = (bool)args[4];
        SetLabelByNameKey();
    }

    public void SetLabelByNameKey() => viewRefs.OnLable.Text = LanguageManager.Instance.GetStringForKey(item.nameKey);

    public void OnValueChanged(bool isOn)
    {
        // A first event with false is dropped as well, since preIsOn starts as false.
        if (isOn == preIsOn)
            return;
        preIsOn = isOn;
        SwitchOnOff(isOn);
        if (isOn)
            selectedCallBack?.Invoke(item, _index);
    }

    /// <summary>The look alone.</summary>
    public void SwitchOnOff(bool isOn)
    {
        // preIsOn is left alone, so a look set from outside doesn't swallow the next real event.
        viewRefs.OnLable.Color = isOn ? OnColor : OffColor;
        if (LineGo != null)
            LineGo.SetActive(isOn && _showLine);
    }

    public void SelectToggle() => viewRefs.Toggle.IsOn = true;

    /// <summary>
    /// Passes through off, so the callback runs again for a tab that is already on; SelectToggle
    /// doesn't do that.
    /// </summary>
    public override void SelectItem() => SwitchOnAgain(viewRefs.Toggle);

    public override void OnUpdate() { }
    public override void Dispose() { }

    void OnDestroy() => selectedCallBack = null;
}
