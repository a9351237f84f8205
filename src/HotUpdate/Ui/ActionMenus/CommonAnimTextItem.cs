/*
 * Draws one tab of a category row and tells its owner when it is switched on. Awake connects the
 * toggle, SetData chooses between text and picture, and OnValueChanged redraws the tab and calls
 * the action from its parameters. Until SetData has run, changes of the toggle are only
 * remembered.
 */
using System.Numerics;
using App.Common.Localization;
using App.Data.Models;

namespace KivoroFramework;

/// <summary>A tab with a text, or with a picture that may have its text beside it while it is on.</summary>
public class CommonAnimTextItem : BaseBarItem
{
    /// <summary>
    /// The two values of showApp that mean a picture; any other gives a text tab.
    /// </summary>
    const int Icon = 1, IconWithName = 3;

    APP.CommonAnimTextItemRef viewRefs;
    CommonAnimTextItemParam param;
    WebPicture onPicture, offPicture;
    bool isIcon, preIsOn;

    protected override void Awake()
    {
        base.Awake();
        viewRefs = (APP.CommonAnimTextItemRef)viewRef;
        viewRefs.Toggle.OnValueChanged.Add(OnValueChanged);
        onPicture = new(viewRefs.IsOn);
        offPicture = new(viewRefs.IsOff);
    }

    public override void SetData(params object[] args)
    {
        // The first argument has to be of this type; further ones are ignored.
        param = (CommonAnimTextItemParam)args[0];
        item = param.item;
        isIcon = item.showApp is Icon or IconWithName;
        viewRefs.Label.SceneObject.SetActive(!isIcon);
        viewRefs.IsOn.SceneObject.SetActive(false);
        viewRefs.IsOff.SceneObject.SetActive(isIcon);
        if (isIcon)
        {
            // A picture tab starts in its off state with the label hidden; ShowIcon brings the
            // label in if the tab has one.
            viewRefs.IsOn.Rect.SizeDelta = viewRefs.IsOff.Rect.SizeDelta = new Vector2(param.iconSize);
            SetImage();
            return;
        }
        viewRefs.Label.Text = Title;
        SceneObject.Name = item.nameKey;
        Style(false);
    }

    string Title => LanguageManager.Instance.GetStringForKey(item.nameKey);

    public void SetImage()
    {
        if (item.iconList == null)
            return;
        // Both pictures are set at once, so ShowIcon only has to switch between them.
        onPicture.Show(param.imageDomain, item.iconList.checkedIcon);
        offPicture.Show(param.imageDomain, item.iconList.unCheckedIcon);
    }

    public override void SelectItem() => SwitchOnAgain(viewRefs.Toggle);

    public void OnValueChanged(bool isOn)
    {
        // The toggle may report a state it already had. Without this check the action would run
        // again and rebuild what the tab opens.
        if (isOn != preIsOn && param != null)
        {
            if (isIcon)
                ShowIcon(isOn);
            else
                Style(isOn);
            if (isOn)
                param.action?.Invoke(item, param.index);
        }
        preIsOn = isOn;
        // Bold text or a label beside the picture changes the tab's width, so its neighbours have
        // to move.
        Layout.Rebuild((RectTransform)Transform.Parent);
    }

    void Style(bool isOn)
    {
        viewRefs.Label.Color = isOn ? param.selectColor : param.UnSelectColor;
        viewRefs.Label.Style = isOn ? param.selectFontStyle : param.UnSelectFontStyle;
        viewRefs.Label.FontSize = isOn ? param.selectFontSize : param.UnSelectFontSize;
    }

    void ShowIcon(bool isOn)
    {
        viewRefs.IsOn.SceneObject.SetActive(isOn);
        viewRefs.IsOff.SceneObject.SetActive(!isOn);
        if (item.showApp != IconWithName)
            return;
        // Switched on, the tab grows by 16 + 4 + 16 = 36 and the width of its label; switched off,
        // it shrinks back to the bare picture.
        Get<Image>().Enabled = isOn;
        var line = Get<HorizontalLayout>();
        int side = isOn ? 16 : 0;
        line.Padding = line.Padding with { Left = side, Right = side };
        line.Spacing = isOn ? 4 : 0;
        viewRefs.Label.SceneObject.SetActive(isOn);
        viewRefs.Label.Text = Title;
    }

    public override void OnUpdate() { }
    public override void Dispose() { }

    void OnDestroy()
    {
        // The pictures are null if Awake never ran.
        onPicture?.Dispose();
        offPicture?.Dispose();
    }
}
