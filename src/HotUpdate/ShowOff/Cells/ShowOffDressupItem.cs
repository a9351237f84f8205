/*
 * Shows one suit with its picture, name, chosen mark and loading mark. SetData fills the cell and
 * passes on to SetSelected and SetLoading, which can also be called alone later. SetSelected
 * measures the name and lets Run set up two scrolling copies if it is too long. Update only turns
 * the loading icon.
 */
using System;
using System.Numerics;
using App.Common.Localization;
using App.Data.Models;

/// <summary>A suit that can be worn for a post. The name of a chosen one runs when it is long.</summary>
public class ShowOffDressupItem : UIItemViewRef<APP.ShowOffDressupItemRef>
{
    const float LongName = 180, Window = 92, NameRoom = 166.57f, UsualWidth = 142.8f, Pause = 2, TurnSpeed = 360;

    Action<DressUpUIItemInfo, bool> _callBack;
    WebPicture picture;

    [Runtime] public DressUpUIItemInfo itemData;

    /// <summary>Whether the program can show it.</summary>
    public bool IsSupport { get; private set; }

    public override void Awake()
    {
        base.Awake();
        viewRef.BtnDressupItem.OnClick.Add(() => _callBack?.Invoke(itemData, false));
    }

    public void SetData(
        string imageDomain, UIBasePanel panel, DressUpUIItemInfo data, Action<DressUpUIItemInfo, bool> clickCallBack, bool isSelected, bool isLoading)
    {
        (itemData, _callBack) = (data, clickCallBack);
        IsSupport = data.GetIsSupport(panel.uiType);
        viewRef.DressupItemDesc.Text = viewRef.DressupItemDesc2.Text = LanguageManager.Instance.GetStringForKey(data.showNameKey);
        picture ??= new(viewRef.DressupIcon);
        // Without a path null is passed, since the domain alone would be no picture's address.
        picture.Show(string.IsNullOrEmpty(data.thumbPath) ? null : imageDomain + data.thumbPath, viewRef.LoadingIcon);
        SetSelected(isSelected);
        SetLoading(isLoading);
    }

    public void SetSelected(bool isSelected)
    {
        viewRef.Selected.SetActive(isSelected);
        float width = viewRef.DressupItemDesc.PreferredWidth;
        bool runs = isSelected && width > LongName;
        viewRef.DressupItemDesc2.SceneObject.SetActive(runs);
        // A cell that has scrolled before keeps its helpers, so Run must also be called to stop
        // and reset them. Short names that never ran get no helper.
        if (runs || viewRef.DressupItemDesc.Get<TextScrollHelper>() != null)
            Run(width, runs);
    }

    /// <summary>Two copies follow each other through the window.</summary>
    void Run(float width, bool runs)
    {
        // The cell's distance from the middle of the screen, scaled to a height of 1624: on a
        // screen 2436 high, 150 becomes 100. The window reaches 92 to either side of it.
        float middle = viewRef.Root.Transform.Position.X - Screen.Width / 2f;
        middle *= Screen.Height > 0 ? 1624f / Screen.Height : 1;
        // Longer names get a lower speed value: a width of 285.6 is twice the usual, so 0.125
        // instead of 0.25, and the offset is (285.6 - 166.57) / 2, about 59.5. The offset is never
        // below 0.
        float speed = 0.25f / (width / UsualWidth), offset = Math.Max(width - NameRoom, 0) / 2;
        foreach (var name in new[] { viewRef.DressupItemDesc, viewRef.DressupItemDesc2 })
        {
            bool isSecond = name == viewRef.DressupItemDesc2;
            name.Transform.LocalPosition = name.Transform.LocalPosition with { X = offset };
            var scroll = name.SceneObject.GetOrAdd<TextScrollHelper>();
            scroll.scroll = new(speed, 2 * width + 75, middle - Window, middle + Window);
            scroll.scrollStable = new(speed, 321, middle - Window, middle + Window);
            (scroll.timer, scroll.timerOffset) = isSecond ? (Pause - width / UsualWidth * Pause, Pause) : (Pause, 0);
            (scroll.needReset, scroll.stopScrolling) = (true, !runs);
        }
    }

    public void SetLoading(bool isLoading) => viewRef.DressingTip.SetActive(isLoading);

    void Update()
    {
        if (viewRef.LoadingCycle != null && viewRef.LoadingCycle.SceneObject.IsActive)
            viewRef.LoadingCycle.LocalRotation *= Angles.About(Vector3.UnitZ, -TurnSpeed * Time.Delta);
    }

    void OnDestroy() => picture?.Dispose();
}
