/*
 * Switches a post's text between one short line and a scrolling window with a wave. Taps change
 * nothing themselves: they pass the wanted type to the callback, whose owner has to call
 * ChangeBubbleType. SetText and ChangeBubbleType set a flag that LateUpdate turns into one layout
 * rebuild. Play starts a countdown, which Update runs through FollowVoice until it ends or Stop is
 * called.
 */
using System;
using System.Numerics;

/// <summary>The small bubble of a post: one line, or when tapped the whole text with the voice's wave.</summary>
public class ShowOffBubbleMono : FacingBubble<APP.ShowOffBubbleRef>
{
    const float WidestLine = 180;

    /// <summary>
    /// Written to the background in every Update while it exists, so changed values show in the
    /// next frame.
    /// </summary>
    public Vector2 RecBgOffsetMin = new(-40, -53.4f), RecBgOffsetMax = new(40, 40.71f);

    Action<ShowOffBubbleType> _clickCallBack;
    ShowOffBubbleType currentType;
    bool _isRefreshLayout;
    /// <summary>
    /// The greatest height of the text window, and the height added around window and wave.
    /// ChangeBubbleSize sets both, and Update uses them.
    /// </summary>
    float h = 100, h2 = 7.3f;

    protected override Transform Body => viewRef.BubbleObj;

    public override void Awake()
    {
        base.Awake();
        viewRef.ScrollRectEvent.Init(viewRef.TxtScrollRect, () => _clickCallBack?.Invoke(ShowOffBubbleType.Detail));
        viewRef.SBtn.OnClick.Add(() => _clickCallBack?.Invoke(ShowOffBubbleType.Idle));
        // Tags typed into a post appear as plain characters instead of changing its look.
        viewRef.DetailText.Markup = false;
        viewRef.DefaultText.Markup = false;
    }

    public void SetClickCallBack(Action<ShowOffBubbleType> action) => _clickCallBack = action;
    public void SetBubblesAlpha(float alpha) => viewRef.CanvasGroup.Alpha = alpha;
    public void SetEditTip(bool isShow) => viewRef.EditTip.SetActive(isShow);
    public void UpdateWave(float value) => viewRef.VfxShowOffAudioWaveUI.OnUpdate(value);
    public int GetBubbleStyle() => 0;
    public void Dispose() => EngineObject.DestroyNow(SceneObject);

    public void SetText(string text)
    {
        if (text == null)
        {
            YLog.Error("Showoff Text is null. Setting it to an empty string.");
            text = "";
        }
        var line = viewRef.DefaultText;
        viewRef.DetailText.Text = line.Text = text;
        line.SceneObject.SetActive(text != "");
        bool isLong = text != "" && line.PreferredWidth >= WidestLine;
        // A long line must be released from the fitter, or it would overwrite the fixed width set
        // below.
        viewRef.DefaultTextSize.Horizontal = text == "" || isLong ? FitMode.Unconstrained : FitMode.Preferred;
        line.Overflow = isLong ? TextOverflow.Ellipsis : TextOverflow.Truncate;
        if (isLong)
            line.Rect.SizeDelta = new(WidestLine, 50);
        viewRef.SBg.SetSize(0, text == "" ? 170 : isLong ? 375 : line.PreferredWidth + 186);
        _isRefreshLayout = true;
    }

    public void ChangeBubbleType(ShowOffBubbleType type)
    {
        currentType = type;
        viewRef.DefaultObj.SetActive(type == ShowOffBubbleType.Idle);
        viewRef.DetailObj.SetActive(type == ShowOffBubbleType.Detail);
        // Only Idle shows the short line, so only Idle needs it laid out again; "|=" keeps a
        // request that SetText has left.
        _isRefreshLayout |= type == ShowOffBubbleType.Idle;
    }

    public void ChangeBubbleSize(ShowOffBubbleSize size)
    {
        bool isWide = size == ShowOffBubbleSize.Wide;
        (h, h2) = isWide ? (124, 27) : (100, 7.3f);
        // Axis 0 is the width. The heights on axis 1 follow in Update, from h and h2.
        viewRef.ScrollRectRoot.SetSize(0, isWide ? 352 : 216);
        viewRef.DetailText.FontSize = isWide ? 30 : 24;
        viewRef.LayoutRoot.SetSize(0, isWide ? 405 : 267);
        viewRef.Wave.SizeDelta = isWide ? new(360, 40) : new(216, 24);
        viewRef.LayoutGroup.Spacing = isWide ? 12 : 7.3f;
        viewRef.LayoutGroup.Padding = new(0, 0, 0, isWide ? 8 : 0);
    }

    void Update()
    {
        UpdateBubbleScale();
        if (viewRef.RecBg != null)
        {
            viewRef.RecBg.OffsetMin = RecBgOffsetMin;
            viewRef.RecBg.OffsetMax = RecBgOffsetMax;
            // With the narrow size and a wave 24 high, a text of 60 gives a window of 60 and a
            // root of 91.3; a text of 300 is held at 100, and the root at 131.3.
            viewRef.ScrollRectRoot.SetSize(1, Math.Min(viewRef.RecScrollText.Size.Y, h));
            viewRef.LayoutRoot.SetSize(1, h2 + viewRef.Wave.Size.Y + viewRef.ScrollRectRoot.Size.Y);
        }
        if (_isPlaying)
            FollowVoice();
        Face();
    }

    void LateUpdate()
    {
        if (!_isRefreshLayout)
            return;
        _isRefreshLayout = false;
        viewRef.DefaultTextSize.Vertical = FitMode.Preferred;
        Layout.Rebuild((RectTransform)viewRef.DefaultText.Transform.Parent);
    }

    public void Play(float duration)
    {
        _isPlaying = true;
        _audioDuration = _audioLeftTime = duration;
    }

    public void Stop(bool isResetScroll)
    {
        _audioDuration = _audioLeftTime = 0;
        // Decides whether the next Play scrolls, unless SetScrollText changes it first; the
        // position goes to 0 either way.
        _isScrollText = isResetScroll;
        _isPlaying = false;
        viewRef.TxtScrollRect.VerticalNormalizedPosition = 0;
    }

    public void SetScrollText(bool isScrollText, bool isResetScroll)
    {
        _isScrollText = isScrollText;
        if (isResetScroll)
            viewRef.TxtScrollRect.VerticalNormalizedPosition = 0;
    }

    void FollowVoice()
    {
        if (_isScrollText)
            viewRef.TxtScrollRect.VerticalNormalizedPosition = VoiceLeft;
        // Tested before the time is taken off, so a length of 0 ends in the first Update. The end
        // also turns scrolling off.
        if (_audioLeftTime <= 0)
        {
            _isPlaying = false;
            SetScrollText(false, true);
        }
        _audioLeftTime -= Time.Delta;
    }

    public void ResetCollider()
    {
        foreach (var mesh in new[] { viewRef.Default, viewRef.Line1, viewRef.Line2, viewRef.Line3 })
        {
            Utility.SetLayer(mesh, "Default", true);
            mesh.SetActive(false);
        }
    }

    public void SetBubbleMesh()
    {
        // Hides the four meshes first; done afterwards, it would hide the chosen one again.
        ResetCollider();
        viewRef.Default.SetActive(true);
        Utility.SetLayer(viewRef.Default, "UI3D", true);
    }
}
