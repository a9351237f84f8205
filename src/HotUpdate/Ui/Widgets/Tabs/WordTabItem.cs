/*
 * Connects word-like tabs to a toggle and a menu entry. Awake subscribes to the toggle, SetData
 * stores the entry and the callback and writes the label, and a later change of the toggle
 * restyles the label and, when it goes on, hands the entry to the callback. WordTabItem does this
 * for rows whose parts a subclass names, while PSChildTextItem2 repeats it on BaseBarItem and
 * passes an index as well. Both take their look from WordTab.
 */
using System;
using App.Common.Localization;
using App.Data.Models;

namespace KivoroFramework;

/// <summary>How a tab that is only a word looks.</summary>
static class WordTab
{
    const int Size = 28;

    public static readonly Color Grey = new(0.5f, 0.5f, 0.5f);

    public static void Style(Label label, bool isOn, Color off) =>
        (label.Color, label.Style, label.FontSize) = (isOn ? Color.Black : off, isOn ? TextStyle.Bold : TextStyle.Normal, Size);
}

/// <summary>A menu below another one: a word that is black and bold while it is chosen.</summary>
public abstract class WordTabItem<T> : UIItemViewRef<T> where T : IPrefabRef
{
    [Runtime] public MenuBaseItem item;

    Action<MenuBaseItem> selectedCallBack;
    /// <summary>
    /// Starts false, so a first report of "off" changes nothing and a repeated "on" does not call
    /// the callback twice.
    /// </summary>
    bool preIsOn;

    protected abstract (Toggle Toggle, Label Label) Parts { get; }
    protected virtual Color Off => WordTab.Grey;

    public override void Awake()
    {
        base.Awake();
        Parts.Toggle.OnValueChanged.Add(OnValueChanged);
    }

    /// <summary>
    /// Expects the MenuBaseItem first and an Action&lt;MenuBaseItem&gt; second; a shorter array or
    /// other types throw here.
    /// </summary>
    public void SetData(params object[] args)
    {
        item = (MenuBaseItem)args[0];
        selectedCallBack = (Action<MenuBaseItem>)args[1];
        Parts.Label.Text = LanguageManager.Instance.GetStringForKey(item.nameKey);
        SceneObject.Name = item.nameKey;
    }

    public void OnValueChanged(bool isOn)
    {
        if (isOn == preIsOn)
            return;
        preIsOn = isOn;
        WordTab.Style(Parts.Label, isOn, Off);
        if (isOn)
            selectedCallBack?.Invoke(item);
    }

    void OnDestroy() => selectedCallBack = null;
}

public class PSChildTextItem : WordTabItem<APP.PSChildTextItemRef>
{
    static readonly Color grey = Color.Parse("#9d9d9d");

    protected override (Toggle, Label) Parts => (viewRef.Toggle, viewRef.Label);
    protected override Color Off => grey;

    public override void Awake()
    {
        // Sets the unchosen look by hand, because OnValueChanged ignores "off" while preIsOn is
        // still false.
        base.Awake();
        WordTab.Style(viewRef.Label, false, grey);
    }
}

public class PSShopChildTextItem : WordTabItem<APP.PSShopChildTextItemRef>
{
    protected override (Toggle, Label) Parts => (viewRef.Toggle, viewRef.Label);
}

public class PSChildTextItem2 : BaseBarItem
{
    APP.PSChildTextItem2Ref viewRefs;
    Action<MenuBaseItem, int> selectedCallBack;
    int _index;
    bool preIsOn;

    protected override void Awake()
    {
        base.Awake();
        viewRefs = (APP.PSChildTextItem2Ref)viewRef;
        viewRefs.Toggle.OnValueChanged.Add(OnValueChanged);
        WordTab.Style(viewRefs.Label, false, WordTab.Grey);
    }

    /// <summary>
    /// Takes one CommonAnimTextItemParam, unlike WordTabItem with its two arguments, and needs
    /// viewRefs, which Awake fills.
    /// </summary>
    public override void SetData(params object[] args)
    {
        var param = (CommonAnimTextItemParam)args[0];
        (item, selectedCallBack, _index) = (param.item, param.action, param.index);
        viewRefs.Label.Text = LanguageManager.Instance.GetStringForKey(item.nameKey);
        SceneObject.Name = item.nameKey;
    }

    public void OnValueChanged(bool isOn)
    {
        if (isOn == preIsOn)
            return;
        // Stored before the callback runs, so a callback that sets the same state again ends at
        // the check above.
        preIsOn = isOn;
        WordTab.Style(viewRefs.Label, isOn, WordTab.Grey);
        if (isOn)
            selectedCallBack?.Invoke(item, _index);
    }

    public override void SelectItem() => SwitchOnAgain(viewRefs.Toggle);

    public override void OnUpdate() { }
    public override void Dispose() { }

    void OnDestroy() => selectedCallBack = null;
}
