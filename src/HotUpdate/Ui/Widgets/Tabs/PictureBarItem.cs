/*
 * Connects a toggle with a PictureTab, which does the showing and reports the choice. Awake builds
 * that PictureTab from Parts, so it must have run before SetData. The derived classes name the
 * four parts of their own view.
 */
namespace KivoroFramework;

/// <summary>A tab with a picture for each state, for menus that are made by the name of their tabs' class.</summary>
public abstract class PictureBarItem : BaseBarItem
{
    PictureTab tab;

    protected abstract (Toggle Toggle, Label Label, Image IsOn, Image IsOff) Parts { get; }

    protected override void Awake()
    {
        base.Awake();
        tab = new(Parts);
        Parts.Toggle.OnValueChanged.Add(OnValueChanged);
    }

    public override void SetData(params object[] args)
    {
        // One record instead of loose values; a different type fails at the cast.
        var param = (CommonAnimTextItemParam)args[0];
        item = param.item;
        tab.Show(SceneObject, item, param.action, param.index, param.imageDomain);
    }

    public void SetLabelByNameKey() => tab.ShowName();

    public void OnValueChanged(bool isOn) => tab.Turn(isOn);

    /// <summary>
    /// Going off and on again gets past the check in PictureTab.Turn, so the callback runs even for
    /// a tab that is already chosen.
    /// </summary>
    public override void SelectItem() => SwitchOnAgain(Parts.Toggle);

    public override void OnUpdate() { }
    public override void Dispose() { }

    void OnDestroy() => tab?.Dispose();
}

public class ToggleTextItem2 : PictureBarItem
{
    protected override (Toggle, Label, Image, Image) Parts => viewRef is APP.ToggleTextItem2Ref v ? (v.Toggle, v.Label, v.IsOn, v.IsOff) : default;
}

public class MidToggleTextItem2 : PictureBarItem
{
    protected override (Toggle, Label, Image, Image) Parts => viewRef is APP.MidToggleTextItem2Ref v ? (v.Toggle, v.Label, v.IsOn, v.IsOff) : default;
}
