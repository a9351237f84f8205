/*
 * Runs a tab with two looks and a name that may scroll. SetData stores the menu, the callback and
 * the index and fills in pictures and name. Toggle events then go to OnValueChanged, which
 * switches the look on a real change and hands repeated events to Tell as well. Derived classes
 * supply the parts of the view, the type of the callback and the rule by which Tell passes events
 * on.
 */
using System;
using App.Common.Localization;
using App.Data.Models;

namespace KivoroFramework;

/// <summary>A tab of the creature editor: one look while it is chosen, another one otherwise. A name too long for it runs past.</summary>
public abstract class SwitchTabItem : BaseBarItem
{
    public float maxTxtWidth = 130;

    protected readonly ImageLoader _imageLoader = new();

    int _index;
    /// <summary>
    /// The value of the last event, not the look: SwitchOnOff alone doesn't change it.
    /// </summary>
    bool preIsOn;
    Tween tween;

    protected abstract Toggle Toggle { get; }
    protected abstract Label Name1 { get; }

    /// <summary>Before a long name sets off.</summary>
    protected virtual float ScrollDelay => 0;

    protected override void Awake()
    {
        base.Awake();
        Toggle.OnValueChanged.Add(OnValueChanged);
    }

    /// <param name="args">Menu, callback, place in the row, size of the letters and whether there is a line; the last two don't matter here.</param>
    public override void SetData(params object[] args)
    {
        item = (PlimmoEditMenuItem)args[0];
        ShowPictures((PlimmoEditMenuItem)item);
        SceneObject.Name = item.nameKey;
        SetCallBack(args[1]);
        _index = (int)args[2];
        SetLabelByNameKey();
    }

    protected abstract void ShowPictures(PlimmoEditMenuItem menu);
    protected abstract void SetCallBack(object callBack);
    /// <summary>
    /// isNew is false when an event repeats the last value; the derived class decides whether that
    /// counts.
    /// </summary>
    protected abstract void Tell(int index, bool isOn, bool isNew);

    public virtual void SetLabelByNameKey() => Write(Name1, LanguageManager.Instance.GetStringForKey(item.nameKey));

    protected static void Write(Label label, string text)
    {
        label.Text = text;
        // Laid out at once, so that a width read right afterwards belongs to the new text.
        Layout.Rebuild(label.Rect);
    }

    public void OnValueChanged(bool isOn)
    {
        bool isNew = isOn != preIsOn;
        if (isNew)
            SwitchOnOff(isOn);
        // Stored before Tell, so that a callback that changes the toggle again is compared with
        // the present state.
        preIsOn = isOn;
        Tell(_index, isOn, isNew);
    }

    /// <summary>The look alone.</summary>
    public void SwitchOnOff(bool isOn)
    {
        ShowLook(isOn);
        // The two looks may differ in width, so the whole row is laid out again.
        Layout.Rebuild((RectTransform)Transform.Parent);
        // A name moves only if its ContentSizeFitter is there but disabled. One that is 200 wide
        // goes to 130 - 200 = -70 in 2 seconds, at an even pace and in an endless loop.
        if (!isOn || Name1.Get<ContentSizeFitter>() is not { Enabled: false })
            return;
        // Otherwise two tweens would pull at the same label.
        tween?.Kill();
        tween = Name1.Rect.TweenAnchoredX(maxTxtWidth - Name1.Rect.Size.X, 2).SetDelay(ScrollDelay).SetEase(Ease.Linear).SetLoops(-1);
    }

    protected abstract void ShowLook(bool isOn);

    public void SelectToggle() => Toggle.IsOn = true;

    /// <summary>
    /// Goes off and on, so Tell gets a new event even if the tab was on; SelectToggle changes
    /// nothing then.
    /// </summary>
    public override void SelectItem() => SwitchOnAgain(Toggle);

    public override void OnUpdate() { }

    public override void Dispose() => _imageLoader.Dispose();

    protected virtual void OnDestroy() => Dispose();
}

public class ToggleTextItem4 : SwitchTabItem
{
    Action<MenuBaseItem, int> selectedCallBack;

    APP.ToggleTextItem4Ref View => (APP.ToggleTextItem4Ref)viewRef;
    protected override Toggle Toggle => View.Toggle;
    protected override Label Name1 => View.OnLable;
    protected override float ScrollDelay => 1;

    public bool IsOn => Toggle.IsOn;

    protected override void SetCallBack(object callBack) => selectedCallBack = (Action<MenuBaseItem, int>)callBack;

    protected override void Tell(int index, bool isOn, bool isNew)
    {
        // Being left and repeated events are not reported.
        if (isOn && isNew)
            selectedCallBack?.Invoke(item, index);
    }

    protected override void ShowPictures(PlimmoEditMenuItem menu)
    {
        // Without an icon the pictures stay as they are.
        if (menu.icon == null)
            return;
        _imageLoader.SetImage(View.Off, menu.icon);
        _imageLoader.SetImage(View.Icon, menu.iconFill);
    }

    public override void SetLabelByNameKey()
    {
        base.SetLabelByNameKey();
        // An enabled fitter gives the label the width of its text, and also keeps SwitchOnOff from
        // moving the name.
        if (Name1.Get<ContentSizeFitter>() is { } fitter)
            fitter.Enabled = true;
        View.MaskTxt.SetSize(0, Name1.Rect.Size.X);
    }

    protected override void ShowLook(bool isOn)
    {
        View.On.SetActive(isOn);
        if (View.Off != null)
            View.Off.SceneObject.SetActive(!isOn);
    }

    protected override void OnDestroy()
    {
        selectedCallBack = null;
        base.OnDestroy();
    }
}

/// <summary>Tells of every change, also of being left.</summary>
public class ToggleTextItem5 : SwitchTabItem
{
    const string Rest = ",  ";

    Action<MenuBaseItem, int, bool> selectedCallBack;

    APP.ToggleTextItem5Ref View => (APP.ToggleTextItem5Ref)viewRef;
    protected override Toggle Toggle => View.Toggle;
    protected override Label Name1 => View.OnLable;

    protected override void SetCallBack(object callBack) => selectedCallBack = (Action<MenuBaseItem, int, bool>)callBack;

    /// <summary>
    /// Repeated events are passed on too, so the receiver must not take each call for a change.
    /// </summary>
    protected override void Tell(int index, bool isOn, bool isNew) => selectedCallBack?.Invoke(item, index, isOn);

    protected override void ShowPictures(PlimmoEditMenuItem menu)
    {
        bool hasPictures = menu.icon != null;
        foreach (var (image, url) in new[] { (View.Icon, menu.icon_reverse), (View.IconOff, menu.iconFill) })
        {
            image.SceneObject.SetActive(hasPictures);
            if (!hasPictures)
                continue;
            // Removes the former menu's picture before the new one is asked for.
            image.Sprite = null;
            _imageLoader.SetImage(image, url, needHide: false);
        }
    }

    public override void SetLabelByNameKey() => SetLabel(item.nameKey);

    /// <summary>A text or its key. One that ends a list loses the commas.</summary>
    public void SetLabel(string strName)
    {
        // Affects the whole list, not just its end: "a,  b,  " becomes "a  b  ", while "a,  b"
        // stays as it is. The result is then used as the key.
        if (strName != null && strName.EndsWith(Rest, StringComparison.Ordinal))
            strName = strName.Replace(Rest, "  ");
        string text = LanguageManager.Instance.GetStringForKey(strName);
        Write(View.OnLable, text);
        Write(View.OnLableOff, text);
    }

    protected override void ShowLook(bool isOn)
    {
        View.On.SetActive(isOn);
        View.Off.SetActive(!isOn);
    }

    /// <summary>Only keeps its place in the row.</summary>
    public void ShowEmptyPlaceHolder()
    {
        View.On.SetActive(false);
        View.Off.SetActive(false);
        View.EmptyPlaceHolder.SetActive(true);
    }

    public void ShowArrow(bool isShow)
    {
        // The arrows of both looks are set together, since ShowLook doesn't touch them when the
        // tab changes.
        foreach (var arrow in new[] { View.OnIconR, View.OnIconRPlaceHolder, View.OffIconR2, View.OffIconRPlaceHolder })
            arrow.SetActive(isShow);
    }

    protected override void OnDestroy()
    {
        selectedCallBack = null;
        base.OnDestroy();
    }
}
