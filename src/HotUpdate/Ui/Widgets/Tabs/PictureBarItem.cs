using System;
using App.Common.Localization;
using App.Data.Models;

namespace KivoroFramework;

/// <summary>A tab with a picture for each state, for menus that are made by the name of their tabs' class.</summary>
public abstract class PictureBarItem : BaseBarItem
{
    Action<MenuBaseItem, int> selectedCallBack;
    int _index;
    TabPictures pictures;

    protected abstract (Toggle Toggle, Label Label, Image IsOn, Image IsOff) Parts { get; }

    protected override void Awake()
    {
        base.Awake();
        pictures = new(Parts.IsOn, Parts.IsOff);
        Parts.Toggle.OnValueChanged.Add(OnValueChanged);
    }

    public override void SetData(params object[] args)
    {
        var param = (CommonAnimTextItemParam)args[0];
        (item, selectedCallBack, _index) = (param.item, param.action, param.index);
        Parts.Label.SceneObject.SetActive(false);
        SceneObject.Name = item.nameKey;
        pictures.Show(item);
    }

    /// <summary>The menu's name beside the picture.</summary>
    public void SetLabelByNameKey()
    {
        Parts.Label.Text = LanguageManager.Instance.GetStringForKey(item.nameKey);
        Parts.Label.SceneObject.SetActive(true);
    }

    public void OnValueChanged(bool isOn)
    {
        if (pictures.Turn(isOn))
            selectedCallBack?.Invoke(item, _index);
    }

    public override void SelectItem() => SwitchOnAgain(Parts.Toggle);

    public override void OnUpdate() { }
    public override void Dispose() { }

    void OnDestroy()
    {
        selectedCallBack = null;
        pictures?.Dispose();
    }
}

public class ToggleTextItem2 : PictureBarItem
{
    protected override (Toggle, Label, Image, Image) Parts => viewRef is APP.ToggleTextItem2Ref v ? (v.Toggle, v.Label, v.IsOn, v.IsOff) : default;
}

public class MidToggleTextItem2 : PictureBarItem
{
    protected override (Toggle, Label, Image, Image) Parts => viewRef is APP.MidToggleTextItem2Ref v ? (v.Toggle, v.Label, v.IsOn, v.IsOff) : default;
}
