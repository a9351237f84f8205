/*
 * Fills one cell with its name and pictures and turns the pointer into press callbacks. The row
 * calls AfterScrollUpdateItem on its cells while it is not dragged; the cell whose index equals
 * the row's curUIIndex goes on to Hold or LetGo, the others are reset and leave taps to their
 * button. Those two methods share pressState and the two timers. SetParam and
 * SetScrollRectCenterScale have to come first: without a row neither presses nor taps do anything.
 */
using System;
using System.Collections.Generic;
using App.Common.Localization;
using Extension;

/// <summary>A cell of the echo bar. Only the one in the middle tells of presses: short ones, long ones, and the pause after the last.</summary>
public class ScrollContentItem : Behaviour
{
    /// <summary>
    /// A short press runs Nothing, ShortPress, LongShortPress, Nothing; a long one passes through
    /// LongPress as well. LongShortPress is the pause after either kind of release.
    /// </summary>
    public enum PressState { Nothing, ShortPress, LongPress, LongShortPress }

    /// <summary>
    /// Both in seconds.
    /// </summary>
    const float LongPressDurationTime = 0.3f, ShortPressIntervalTime = 0.5f;
    /// <summary>
    /// Shared by all cells, so its content means something only directly after the raycast that
    /// filled it.
    /// </summary>
    static readonly List<PointerHit> hits = [];

    /// <summary>Shown beside the middle.</summary>
    public SceneObject UnSelectRoot;
    public Image UnSelectImg, SelectImage, UnSelectImgBg, SelectImageBg;
    [Authored] Label nameLabel;

    /// <summary>
    /// pressDownTime grows while the cell is held, pressUpTime while it is not, even when nothing
    /// was pressed before.
    /// </summary>
    [Runtime] public float pressDownTime, pressUpTime;
    [Runtime] public bool isPressDown, isPressLong;
    [Runtime] public PressState pressState;

    SceneObject m_activeNode;
    Button btn;
    Image btnEnableImg;
    Action<int> m_clickCallback;
    Action<int, bool> m_pressCallback, m_pressLongCallback;
    Action<int, int> mStopTheWorld;
    ScrollRectCenterScale scrollRectCenterScale;
    int _SelfIndex;
    AssetUIItem _netAssetItem = new();
    /// <summary>
    /// Set once this cell has cleared the row's input for being beside the middle, so that it does
    /// not do so again in each frame. Being in the middle rearms it.
    /// </summary>
    bool isNotifyChangeIndex;

    public int SelfIndex => _SelfIndex;
    public AssetUIItem AssetUIItem => _netAssetItem;
    public bool IsPressDown => isPressDown;
    public bool IsPressLong => isPressLong;
    public bool IsDragging => scrollRectCenterScale != null && scrollRectCenterScale.IsDragging;

    void Awake()
    {
        UnSelectRoot.Alive()?.SetActive(true);
        // Takes the touches that its button leaves alone while it is in the middle.
        if (Get<Image>() == null)
            SceneObject.Add<Image>().Color = Color.Clear;
        btn = SceneObject.GetInChildren<Button>(true);
        btn.OnClick.Add(OnBtnClick);
        btnEnableImg = btn.Get<Image>();
        m_activeNode = Transform.FindDeep("activeNode")?.SceneObject;
    }

    /// <summary>
    /// Changes the number alone; the asset, name and pictures stay.
    /// </summary>
    public void SetAssetUIItem(int selfIndex) => _SelfIndex = selfIndex;

    public void SetAssetUIItem(int selfIndex, AssetUIItem assetUIItem, string cdnDomain)
    {
        (_SelfIndex, _netAssetItem) = (selfIndex, assetUIItem);
        FillUITextCircle();
        FillUIImage(assetUIItem, cdnDomain);
    }

    void FillUITextCircle()
    {
        if (nameLabel != null && !string.IsNullOrEmpty(_netAssetItem?.showNameKey))
            nameLabel.Text = LanguageManager.Instance.GetStringForKey(_netAssetItem.showNameKey);
    }

    void FillUIImage(AssetUIItem itemData, string cdnDomain)
    {
        // The pictures keep what they showed before.
        if (itemData == null || string.IsNullOrEmpty(cdnDomain))
        {
            YLog.Error("itemData||cdnDomain is null or empty in FillUIImage in ScrollContentItem");
            return;
        }
        Fill(itemData.thumbPath, UnSelectImg, SelectImage);
        Fill(itemData.BasemapPath, UnSelectImgBg, SelectImageBg);

        // An empty path hides the images instead of leaving the former picture. The path is
        // appended to the domain as it is, so one of the two has to bring the slash.
        void Fill(string path, params Image[] images)
        {
            foreach (var image in images)
            {
                if (image == null)
                    continue;
                image.SceneObject.SetActive(!string.IsNullOrEmpty(path));
                if (!string.IsNullOrEmpty(path))
                    image.ShowFromUrl(cdnDomain + path);
            }
        }
    }

    public void SetParam(int index, Action<int> click, Action<int, bool> press, Action<int, bool> longPress, Action<int, int> stopTheWorld) =>
        (_SelfIndex, m_clickCallback, m_pressCallback, m_pressLongCallback, mStopTheWorld) = (index, click, press, longPress, stopTheWorld);

    public void SetScrollRectCenterScale(ScrollRectCenterScale row) => scrollRectCenterScale = row;

    public void OnCenter(bool isCenter)
    {
        m_activeNode.Alive()?.SetActive(isCenter);
        UnSelectRoot.Alive()?.SetActive(!isCenter);
        FillUITextCircle();
    }

    /// <summary>
    /// Drops a press without telling anyone: a listener that heard its start hears no end from
    /// here. Callers therefore also use the row's ClearInput.
    /// </summary>
    public void Reset()
    {
        pressState = PressState.Nothing;
        pressDownTime = pressUpTime = 0;
        isPressDown = isPressLong = false;
        if (Transform.LocalScale != System.Numerics.Vector3.One)
            Transform.LocalScale = System.Numerics.Vector3.One;
    }

    public void AfterScrollUpdateItem()
    {
        if (scrollRectCenterScale == null)
            return;
        if (_SelfIndex != scrollRectCenterScale.curUIIndex)
        {
            Reset();
            if (!isNotifyChangeIndex)
            {
                isNotifyChangeIndex = true;
                scrollRectCenterScale.ClearInput();
            }
            // Beside the middle the button takes the tap for OnBtnClick; in the middle it is
            // switched off so that the press is read from the pointer below.
            btnEnableImg.Enabled = true;
            return;
        }
        btnEnableImg.Enabled = isNotifyChangeIndex = false;
        if (Input.IsPointerPressed)
        {
            // Any new press restarts the pause, so a second one within it continues the series and
            // holds back the click.
            pressUpTime = 0;
            if (!IsPointerOver())
                return;
            isPressDown = true;
        }
        if (Input.IsPointerReleased)
        {
            pressDownTime = 0;
            isPressDown = false;
        }
        if (isPressDown)
            Hold();
        else
            LetGo();
    }

    bool IsPointerOver()
    {
        EventSystem.RaycastAll(Input.PointerPosition, hits);
        // Only the first hit counts; a cell that comes later in the list is not pressed.
        return hits.Count > 0 && hits[0].SceneObject.Transform.IsBelow(Transform);
    }

    void Hold()
    {
        // The time is compared before it grows, so the first frame is always a short press. With
        // frames of 0.125 s the tests see 0, 0.125, 0.25 and 0.375, and the fourth one turns it
        // into a long press.
        if (pressDownTime > LongPressDurationTime)
        {
            isPressLong = true;
            Tell(PressState.LongPress, m_pressLongCallback);
        }
        else
            Tell(PressState.ShortPress, m_pressCallback);
        pressDownTime += Time.Delta;

        void Tell(PressState state, Action<int, bool> callback)
        {
            // Each state is told once, with false for its start. A long press thus starts as a
            // short one too, but only the long callback hears its end.
            bool isNew = pressState != state;
            pressState = state;
            if (isNew)
                callback?.Invoke(_SelfIndex, false);
        }
    }

    void LetGo()
    {
        // The click comes once for a whole series of presses, more than 0.5 s after the last
        // release. Without a press before, this only restarts the timer.
        if (pressUpTime > ShortPressIntervalTime)
        {
            bool wasPressed = pressState != PressState.Nothing;
            (isPressDown, pressUpTime, pressState) = (false, 0, PressState.Nothing);
            if (wasPressed)
                m_clickCallback?.Invoke(_SelfIndex);
        }
        else if (pressState is PressState.ShortPress or PressState.LongPress)
        {
            // Leaving the pressed states first keeps the next frame from telling the end again.
            // isPressLong is read before it is cleared because it chooses the callback; while it
            // is set, the row refuses to be dragged.
            pressState = PressState.LongShortPress;
            var released = isPressLong ? m_pressLongCallback : m_pressCallback;
            isPressLong = false;
            released?.Invoke(_SelfIndex, true);
        }
        pressUpTime += Time.Delta;
    }

    /// <summary>Beside the middle a tap brings it there.</summary>
    void OnBtnClick()
    {
        if (scrollRectCenterScale == null || isPressLong || Input.TouchCount > 1 || _SelfIndex == scrollRectCenterScale.curUIIndex)
            return;
        // Has to precede CenterToTarget, which overwrites curUIIndex, the first of the two values
        // told here.
        mStopTheWorld?.Invoke(scrollRectCenterScale.curUIIndex, _SelfIndex);
        scrollRectCenterScale.CenterToTarget(_SelfIndex);
    }

    void OnDestroy() => (m_clickCallback, m_pressCallback, m_pressLongCallback) = (null, null, null);
}
