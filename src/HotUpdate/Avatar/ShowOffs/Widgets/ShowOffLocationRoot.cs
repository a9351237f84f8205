/// <summary>The tag with a post's place. A new name slides in while the old one leaves.</summary>
public class ShowOffLocationRoot : Behaviour
{
    const float Widest = 496, Way = 60;
    const int LayoutSteps = 10;

    public ShowOffLocationItem ShowOffLocationItem, ShowOffLocationItem2;
    public RectTransform Mask;

    readonly ImageLoader _imageLoader = new();
    /// <summary>
    /// Shared by the slides and the mask, so that both move at the same pace.
    /// </summary>
    readonly AnimationCurve _curve = new(
        new CurveKey(0, 0) { Weighted = WeightedMode.Out, OutWeight = 0.25f },
        new CurveKey(1, 1) { Weighted = WeightedMode.In, InWeight = 0.75f });

    int _curIndex = -1;
    float _duration = 0.2f;
    LayoutElement _ensureComponent;
    Tween leaving, coming, widening;

    /// <summary>
    /// Set it before the name, the icons or the edit state: it decides which of the two items those
    /// setters change, and which one leaves.
    /// </summary>
    public int CurIndex { get => _curIndex; set => _curIndex = value; }

    /// <summary>
    /// Odd indexes use the second item; even ones and the initial -1 use the first. Going from 4 to
    /// 5 therefore swaps the two items.
    /// </summary>
    bool IsSecond => _curIndex >= 0 && (_curIndex & 1) == 1;
    public ShowOffLocationItem CurShowOffLocationItem => IsSecond ? ShowOffLocationItem2 : ShowOffLocationItem;
    ShowOffLocationItem Other => IsSecond ? ShowOffLocationItem : ShowOffLocationItem2;

    public void SetActiveLocationIcon(bool active) => CurShowOffLocationItem.LocationIcon.SceneObject.SetActive(active);
    public void SetRemoveEditBtn(bool isRemove) => CurShowOffLocationItem.RemoveBtn.SceneObject.SetActive(isRemove);
    public void SetActiveEditState(bool active) => CurShowOffLocationItem.canvasGroup.Alpha = active ? 1 : 0.2f;
    public void SetActiveEventIcon(bool active) => CurShowOffLocationItem.EventIcon.SceneObject.SetActive(active);
    public void SetEventIcon(string url) => _imageLoader.SetImage(CurShowOffLocationItem.EventIcon, url);

    public void SetOsmName(string str, bool isTween, bool isUp)
    {
        var item = CurShowOffLocationItem;
        var button = item.LocationBtn;
        var limit = _ensureComponent = MonoUtility.EnsureComponent<LayoutElement>(button);
        // Lifts the cap left by an earlier name, so that the button can take the natural width of
        // the new text before it is measured.
        limit.Enabled = false;
        item.osm_name.Markup = false;
        item.osm_name.SceneObject.SetActive(!string.IsNullOrEmpty(str));
        item.osm_name.Text = str;
        FrameSchedule.Inst.RegisterDelayAction(eFrameActionPriority.Other, () =>
        {
            // By the time this runs, the object may be destroyed or the index moved on to the
            // other item, and then the width of an outdated name must not reach the mask.
            if (this == null || item != CurShowOffLocationItem)
                return;
            // A name that needs 600 is held at 496; the rebuild below applies the cap before
            // FitMask reads the size.
            if (button.Size.X >= Widest)
            {
                limit.Enabled = true;
                limit.PreferredWidth = Widest;
            }
            Layout.Rebuild(button);
            FitMask(button.Size.X, isTween);
        }, LayoutSteps, 0, true);
        // Starts the slide without waiting for the measuring above, and sets the _duration that
        // FitMask uses later.
        PlayTweenText(isTween, isUp);
    }

    void FitMask(float width, bool isTween)
    {
        // An unfinished widening would go on writing its own width into the mask.
        widening?.Kill();
        if (isTween)
            widening = Tween.Between(Mask.Size.X, width, _duration, w => Mask.SetSize(0, w)).SetEase(_curve).SetTarget(this);
        else
            Mask.SetSize(0, width);
    }

    public void PlayTweenText(bool isTween, bool isUp)
    {
        _duration = isTween ? 0.2f : 0;
        float way = isUp ? Way : -Way;
        // With isUp the old name goes from 0 to 60 while the new one comes from -60 to 0;
        // otherwise the signs are reversed.
        Slide(ref leaving, Other.LocationBtn, 0, way);
        Slide(ref coming, CurShowOffLocationItem.LocationBtn, -way, 0);
    }

    void Slide(ref Tween running, RectTransform button, float from, float to)
    {
        // The items swap roles with the index, so the stopped tween may belong to the other
        // button. Both fields are renewed within one PlayTweenText, which leaves no old slide
        // running.
        running?.Kill();
        button.AnchoredPosition = new(0, from);
        if (_duration == 0)
            button.AnchoredPosition = new(0, to);
        else
            running = button.TweenAnchoredY(to, _duration).SetEase(_curve);
    }

    void OnDestroy() => _imageLoader.Dispose();
}
