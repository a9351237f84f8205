/*
 * Holds the bubble's state and runs its life. Awake connects the taps to callbacks that the
 * setters can replace at any time, Update counts time and follows the voice, and LateUpdate fits
 * changed text at most once a frame. A tap on play only reports whether the voice is running; the
 * state changes when Play or Stop is called. Destroying the object leads to OnDestroy, which frees
 * the pictures and frames.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using ImageRCResource = WebImagePool.ImageRCResource;

/// <summary>
/// The bubble of a post: its words in a frame in the colour of the voice's mood, a picture, an activity. The text runs along with the voice,
/// which others start and stop.
/// </summary>
public partial class ShowoffBubble3Mono : FacingBubble<APP.ShowOffBubble3Ref>
{
    const float TapPause = 0.2f;

    /// <summary>Where the text lies: how far up, and how high.</summary>
    public Vector2 defaultTextAreaSize = new(200, 100), noPicTextAreaSize = new(200, 100), tipTextAreaSize = new(200, 100);

    public Color _defaultColor = new(0.35f, 1, 0.66f);

    readonly ImageLoader _imageLoader = new();
    /// <summary>
    /// Frame sprites by path, filled by LoadFrame and owned here until OnDestroy.
    /// </summary>
    readonly Dictionary<string, AssetHandleWrapper> _loadedSprites = [];
    Action _clickTextAreaCallBack, _clickActivityTextCallBack, _clickPicAreaCallBack, _clickEditPicCallBack;
    Action<bool> _clickPlayCallBack;
    ImageRCResource _iconImageResource, _icon2ImageResource;
    Texture2D localPicture;
    Sprite _bgDefaultSprite;
    int _version, themes, activities;
    ShowOffBubble.BubbleMode _mod = ShowOffBubble.BubbleMode.Normal;
    bool _isTextRefresh;
    /// <summary>
    /// Time since the last accepted tap on play. It starts at 0, so taps in the first 0.2 seconds
    /// are ignored too.
    /// </summary>
    float _clickCd;

    bool IsEdited => _mod == ShowOffBubble.BubbleMode.Edit;
    protected override Transform Body => viewRef.BubbleObj.Transform;

    public override void Awake()
    {
        base.Awake();
        // The lambdas read the fields when tapped, so callbacks set after Awake work, and a null
        // one does nothing.
        viewRef.ScrollRectEvent.Init(viewRef.ScrollText, () => _clickTextAreaCallBack?.Invoke());
        viewRef.PicScrollRectEvent.Init(viewRef.PicScrollText, () => _clickTextAreaCallBack?.Invoke());
        viewRef.BtnPic.OnClick.Add(() => _clickPicAreaCallBack?.Invoke());
        viewRef.BtnEditPic.OnClick.Add(() => _clickEditPicCallBack?.Invoke());
        viewRef.BtnEventTitleTextBg.OnClick.Add(() => _clickActivityTextCallBack?.Invoke());
        viewRef.BtnPlay.OnClick.Add(OnPlayTap);
        // This label and the names below show typed tags as plain characters. RecScrollText is
        // left out, because its keywords need size tags.
        viewRef.RecScrollTextPic.Markup = false;
        foreach (var name in new[] { viewRef.BtnEventTitleText, viewRef.BtnEventTitleTextOutlineNoto, viewRef.BtnEventTitleTextOutlineKanit })
            name.Markup = false;
        SetArrow(false);
        // Taken before any theme replaces it, as it is the frame for an unknown mood or a missing
        // asset.
        _bgDefaultSprite = viewRef.Bg.Sprite;
        viewRef.PicLoading.SetActive(true);
        RefreshStataIcon();
    }

    /// <summary>Pictures still on their way belong to an older post from now on.</summary>
    public void UpdateVersion()
    {
        // Raised nowhere else, whereas the other two also rise with each new theme or activity.
        // Call this before SetImg for a new post.
        _version++;
        themes++;
        activities++;
    }

    public void SetTextAreaClick(Action action) => _clickTextAreaCallBack = action;
    public void SetActivityTextClick(Action action) => _clickActivityTextCallBack = action;
    public void SetPicClick(Action action) => _clickPicAreaCallBack = action;
    public void SetEditPicClick(Action action) => _clickEditPicCallBack = action;
    public void SetPlayClick(Action<bool> action) => _clickPlayCallBack = action;

    public void SetArrow(bool isActive) => viewRef.ImgArrow.SetActive(isActive);
    public void SetBtnPlayActive(bool isActive) => viewRef.BtnPlay.SceneObject.SetActive(isActive);
    public void PlayIdleAnim(bool isPlay) => viewRef.IdleAnim.Enabled = isPlay;
    public void SetBubblesAlpha(float alpha) => viewRef.CanvasGroup.Alpha = alpha;
    public void SetEditTip(bool isShow) { }

    void OnPlayTap()
    {
        // An ignored tap doesn't restart the pause: after one accepted at 0, a tap at 0.15 is
        // dropped and one at 0.25 counts.
        if (_clickCd <= TapPause)
            return;
        _clickCd = 0;
        _clickPlayCallBack?.Invoke(_isPlaying);
    }

    public void ChangeBubbleType(ShowOffBubbleType bubbleType)
    {
        bool hasPicture = bubbleType == ShowOffBubbleType.TextAndPic;
        viewRef.Pic.SetActive(hasPicture);
        viewRef.BtnEditPic.SceneObject.SetActive(bubbleType is ShowOffBubbleType.TipAddPic or ShowOffBubbleType.TipEditText);
        viewRef.BtnEditText.SceneObject.SetActive(bubbleType == ShowOffBubbleType.TipEditText);
        viewRef.ScrollText.SceneObject.SetActive(!hasPicture);
        // The plain text window is hidden here, so it needs no area or fitting; the loading sign
        // waits for SetBubbleImage.
        if (hasPicture)
        {
            viewRef.Img.SceneObject.SetActive(true);
            viewRef.PicLoading.SetActive(true);
            return;
        }
        var area = bubbleType switch
        {
            ShowOffBubbleType.TipAddPic => defaultTextAreaSize,
            ShowOffBubbleType.TipEditText => tipTextAreaSize,
            _ => noPicTextAreaSize,
        };
        // X is the height at which the window lies and Y how high it is, so the vector is not a
        // width and a height.
        viewRef.ScrollTextRect.LocalPosition = new(0, area.X, 0);
        viewRef.ScrollTextRect.SetSize(1, area.Y);
        // The full height has just been set again, so a long text must be cut to whole lines once
        // more.
        _isTextRefresh = true;
    }

    void Update()
    {
        _clickCd += Time.Delta;
        if (_isPlaying)
            FollowVoice();
        UpdateBubbleScale();
        Face();
    }

    void LateUpdate()
    {
        // Runs after Update, so several changes in one frame cost one fitting.
        if (_isTextRefresh)
            FitText();
    }

    public void Dispose()
    {
        UpdateVersion();
        EngineObject.DestroyNow(SceneObject);
    }

    void OnDestroy()
    {
        // Repeated here because the object can also be destroyed without Dispose, for example
        // along with its parent.
        UpdateVersion();
        _imageLoader.Dispose();
        DropPicture();
        _icon2ImageResource?.Dispose();
        // Released only now, since the frame could show one of these sprites until the end.
        foreach (var handle in _loadedSprites.Values)
            handle.Release();
        _loadedSprites.Clear();
    }
}
