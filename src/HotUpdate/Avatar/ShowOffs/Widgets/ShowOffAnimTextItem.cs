/*
 * Shows one tab as a text or as a pair of pictures for on and off, and reports when it becomes
 * chosen. SetData has to come first: until it has stored the param, OnValueChanged neither
 * restyles nor reports. A change of the toggle restyles the tab, calls the param's action and then
 * measures the label in FitWidth. If the text is too wide, Update moves two copies of it to the
 * left in turn, and LateUpdate rebuilds the parent's layout once after a fit.
 */
using System.Numerics;
using App.Common.Localization;
using App.Data.Models;

/// <summary>A tab of the animations' menu. A text too wide for it runs past.</summary>
public class ShowOffAnimTextItem : BaseBarItem
{
    const int Icon = 1, IconWithName = 3;
    /// <summary>
    /// Where the second copy of the text is parked while the first one fits.
    /// </summary>
    const float Away = 999;

    static readonly Color showAppTextColor = new(0.0431f, 0.0431f, 0.0431f, 0.965f);

    public float _maxWidth = 999, spacing = 40, scrollSpeed = 40;

    APP.ShowOffAnimTextItemRef view;
    CommonAnimTextItemParam param;
    WebPicture onPicture, offPicture;
    bool isIcon, preIsOn, _isScrollText, _isRefreshWidth = true;
    float _labelWidth;

    protected override void Awake()
    {
        base.Awake();
        view = (APP.ShowOffAnimTextItemRef)viewRef;
        view.Toggle.OnValueChanged.Add(OnValueChanged);
        onPicture = new(view.IsOn);
        offPicture = new(view.IsOff);
    }

    bool HasName => item.showApp == IconWithName;

    public override void SetData(params object[] args)
    {
        param = (CommonAnimTextItemParam)args[0];
        item = param.item;
        isIcon = item.showApp is Icon or IconWithName;
        // A tab with picture and name starts with the name masked as well; ShowIcon uncovers it
        // when the tab is chosen.
        view.Mask.SetActive(!isIcon);
        view.IsOn.SceneObject.SetActive(false);
        view.IsOff.SceneObject.SetActive(isIcon);
        if (!isIcon)
        {
            Write(param.UnSelectColor, param.UnSelectFontStyle, param.UnSelectFontSize);
            SceneObject.Name = item.nameKey;
            return;
        }
        view.IsOn.Rect.SizeDelta = view.IsOff.Rect.SizeDelta = new Vector2(param.iconSize);
        if (item.iconList == null)
            return;
        onPicture.Show(param.imageDomain, item.iconList.checkedIcon);
        offPicture.Show(param.imageDomain, item.iconList.unCheckedIcon);
    }

    void Write(Color color, TextStyle style, float size)
    {
        // Both copies get the same text and style, because the width measured on the first serves
        // for both.
        foreach (var label in new[] { view.Label, view.Label2 })
            (label.Text, label.Color, label.Style, label.FontSize) = (LanguageManager.Instance.GetStringForKey(item.nameKey), color, style, size);
    }

    public override void SelectItem() => SwitchOnAgain(view.Toggle);
    public override void OnUpdate() { }
    public override void Dispose() { }

    public void OnValueChanged(bool isOn)
    {
        // A repeated value doesn't call the action again, though the width is still fitted below.
        if (isOn != preIsOn && param != null)
        {
            if (isIcon)
                ShowIcon(isOn);
            else if (isOn)
                Write(param.selectColor, param.selectFontStyle, param.selectFontSize);
            else
                Write(param.UnSelectColor, param.UnSelectFontStyle, param.UnSelectFontSize);
            if (isOn)
                param.action?.Invoke(item, param.index);
        }
        preIsOn = isOn;
        FitWidth();
    }

    void ShowIcon(bool isOn)
    {
        view.IsOn.SceneObject.SetActive(isOn);
        view.IsOff.SceneObject.SetActive(!isOn);
        if (!HasName)
            return;
        var back = Get<Image>();
        if (back != null)
            back.Enabled = isOn;
        var line = Get<HorizontalLayout>();
        if (line != null)
        {
            // A chosen tab makes room for the name beside its picture; an unchosen one closes up
            // to the picture alone.
            line.Padding = isOn ? line.Padding with { Left = 8, Right = 20 } : line.Padding with { Left = 0, Right = 0 };
            line.Spacing = isOn ? 4 : 0;
        }
        view.Mask.SetActive(isOn);
        if (isOn)
            Write(showAppTextColor, TextStyle.Normal, view.Label.FontSize);
    }

    void FitWidth()
    {
        // Measured after the restyling, since font size and style change the width. With _maxWidth
        // 200, spacing 40 and a label of 260, the tab becomes 200 wide and the second copy starts
        // at 300.
        _labelWidth = view.Label.PreferredWidth;
        _isScrollText = _labelWidth > _maxWidth;
        view.LayoutElement.PreferredWidth = _isScrollText ? _maxWidth : _labelWidth;
        Place(view.Label, 0);
        Place(view.Label2, _isScrollText ? _labelWidth + spacing : Away);
        _isRefreshWidth = true;
    }

    static void Place(Label label, float x) => label.Rect.AnchoredPosition = label.Rect.AnchoredPosition with { X = x };

    void Update()
    {
        if (!_isScrollText)
            return;
        float step = Time.Delta * scrollSpeed;
        Place(view.Label, view.Label.Rect.AnchoredPosition.X - step);
        Place(view.Label2, view.Label2.Rect.AnchoredPosition.X - step);
        RepositionText(view.Label, view.Label2);
        RepositionText(view.Label2, view.Label);
    }

    /// <summary>
    /// Moves a copy that has left on the left side behind the other one. With a width of 260 and
    /// spacing 40, a copy at -261 has its partner at 39 and jumps to 339, which keeps them 300
    /// apart.
    /// </summary>
    void RepositionText(Label label, Label other)
    {
        if (label.Rect.AnchoredPosition.X + _labelWidth < 0)
            Place(label, other.Rect.AnchoredPosition.X + _labelWidth + spacing);
    }

    void LateUpdate()
    {
        // Waits for the end of the frame, so several fits in one frame cost a single rebuild. The
        // flag starts as true, which gives a first rebuild without a fit.
        if (!_isRefreshWidth)
            return;
        _isRefreshWidth = false;
        if (Transform.Parent is RectTransform bar)
            Layout.Rebuild(bar);
    }

    void OnDestroy()
    {
        onPicture?.Dispose();
        offPicture?.Dispose();
    }
}
