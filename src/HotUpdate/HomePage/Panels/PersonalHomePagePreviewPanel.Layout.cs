/*
 * Moves the page between half and full screen and fills in its place, time and key words.
 * LayoutOnAwake makes the curves and faders that the rest relies on, so it must run first. Arrange
 * then drives one change of layout: buttons through Move, key words and street through their
 * faders, and the time line last. A change of post comes in through SetLocation, UpdateDataTime
 * and SetKeyWords instead. A duration of 0 stands for "at once" throughout.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using ShowOffItem = ShowOffListURLMsg.ShowOffItem;

namespace KivoroFramework;

// Two layouts of one page, and the way between them.
public partial class PersonalHomePagePreviewPanel
{
    const float Usual = 0.333f, Slow = 0.5f, Brief = 0.167f, RollTime = 1;

    /// <summary>Below one's own feet, which stand lower than others'.</summary>
    const float OwnEchoes = 222;

    /// <summary>
    /// Taken as the right end of the line when there is no place to measure.
    /// </summary>
    const float TimeEnd = -14;

    /// <summary>
    /// The first equals the half screen position in TimeLineAnim, so a lerp starts where the layout
    /// rests.
    /// </summary>
    static readonly Vector2 _originTimeLIneAnchorPos = new(22, -500), _targetTimeLIneAnchorPos = new(22, -837);

    float lerpRadio;
    bool canLerp;
    AnimationCurve easeOut, easeEven, easeSwipe;
    FadeInOut _fadeInOutKeyWord, _fadeInOutFullScreenRoad, _fadeInOutLocation;

    void LayoutOnAwake()
    {
        easeOut = PersonalHomePageHelper.GetAnimCurveControlPoint(0.4f, 0, 0.1f, 1);
        easeEven = PersonalHomePageHelper.GetAnimCurveControlPoint(0.4f, 0, 0.2f, 1);
        easeSwipe = PersonalHomePageHelper.GetAnimCurveControlPoint(0.32f, 0.72f, 0, 1);
        _fadeInOutFullScreenRoad = new(viewRef.FullScreen);
        viewRef.HalfScreen.SceneObject.SetActive(false);
        viewRef.TxtTimeHalfScreen.SceneObject.SetActive(false);
        _fadeInOutLocation = new(viewRef.TxtLocation.Transform);
        _fadeInOutKeyWord = new(viewRef.KeyWordGroup.Transform);
        viewRef.KeyWordGroup.Transform.SetFirst();
        // Signs that look like markup are shown as they were typed instead of being read as
        // formatting.
        foreach (var label in Written)
            label.Markup = false;
        SetLocation("", "");
    }

    /// <summary>Holds what people write.</summary>
    IEnumerable<Label> Written =>
        [viewRef.TxtRoadHalfScreen, viewRef.TxtRoadFullScreen, viewRef.TxtLocation, .. KeyWords.SelectMany(group => group.Words)];

    (SceneObject Layout, Label[] Words)[] KeyWords =>
    [
        (viewRef.KeyWord1Layout, [viewRef.KeyWordTxt1]),
        (viewRef.KeyWord2Layout, [viewRef.KeyWordTxt21, viewRef.KeyWordTxt22]),
        (viewRef.KeyWord3Layout, [viewRef.KeyWordTxt31, viewRef.KeyWordTxt32, viewRef.KeyWordTxt33]),
    ];

    /// <summary>
    /// Takes anchors, pivot, position and size together from where they are now to the target, so a
    /// move that is broken off continues without a jump. A null size keeps the present one.
    /// </summary>
    static void Move(RectTransform rect, Vector2 min, Vector2 max, Vector2 pivot, Vector2 position, Vector2? size, float seconds,
        AnimationCurve curve = null)
    {
        rect.KillTweens();
        var from = (rect.AnchorMin, rect.AnchorMax, rect.Pivot, rect.AnchoredPosition, rect.SizeDelta);
        var to = size ?? rect.SizeDelta;
        if (seconds == 0)
        {
            Set(1);
            return;
        }
        // The tween is bound to rect, which lets the KillTweens of the next Move find and stop it.
        var way = Tween.Between(0f, 1f, seconds, Set).SetTarget(rect);
        if (curve != null)
            way.SetEase(curve);

        void Set(float t)
        {
            (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (Vector2.Lerp(from.AnchorMin, min, t), Vector2.Lerp(from.AnchorMax, max, t),
                Vector2.Lerp(from.Pivot, pivot, t));
            (rect.AnchoredPosition, rect.SizeDelta) = (Vector2.Lerp(from.AnchoredPosition, position, t),
                Vector2.Lerp(from.SizeDelta, to, t));
        }
    }

    /// <summary>
    /// The curve matters only when seconds isn't 0.
    /// </summary>
    static void Paint(Graphic graphic, Color color, float seconds, AnimationCurve curve)
    {
        graphic.KillTweens();
        if (seconds == 0)
            graphic.Color = color;
        else
            graphic.TweenColor(color, seconds).SetEase(curve);
    }

    public void HalfScreenAnim(bool needAnim) => Arrange(false, needAnim);

    public void FullScreenAnim(bool needAnim) => Arrange(true, needAnim);

    /// <summary>
    /// KeyWordsAnim and TimeLineAnim read IsFullScreen and not isFull, so the page's state must
    /// already be the new one when this is called.
    /// </summary>
    void Arrange(bool isFull, bool needAnim)
    {
        float In(float seconds) => needAnim ? seconds : 0;
        if (!IsUnknownStatus)
        {
            var echo = viewRef.EchoEntryBtn.SceneObject.Rect;
            var badge = viewRef.FriendCanSeeBtnSelf;
            // Full screen anchors to the middle of the bottom edge; half screen stretches over the
            // width at 40% of the height.
            var (left, right) = isFull ? (new Vector2(0.5f, 0), new Vector2(0.5f, 0)) : (new(0, 0.4f), new(1, 0.4f));
            // In full screen the echo button sits at 222 for the owner and 362 for others, and the
            // badge at 222 - 100 = 122.
            Move(echo, left, right, echo.Pivot, new(0, !isFull ? -40 : IsMe ? OwnEchoes : 362), null, In(Slow));
            Move(badge, left, right, badge.Pivot, new(0, isFull ? OwnEchoes - 100 : 24), null, In(Slow));
        }
        KeyWordsAnim(needAnim);
        // The street has no room beside what lies below.
        if (isFull)
            _fadeInOutFullScreenRoad.FadeIn(In(Usual), curve: easeEven);
        else
            _fadeInOutFullScreenRoad.FadeOut(In(Usual), curve: easeOut);
        TimeLineAnim(needAnim);
    }

    /// <summary>Of the two lines that each rolling text has, one can be seen.</summary>
    void RestLines()
    {
        // Measured from the two-line texts, so they must be set before. With a preferred height of
        // 80 for both, the date rests at -20 and 20 and the time at 0 and 40: each pair is one
        // line of 40 apart.
        float date = viewRef.TxtData.text.PreferredHeight / 4, time = viewRef.TxtTimeFullScreen.text.PreferredHeight / 2;
        viewRef.TxtData.Init(-date, date);
        viewRef.TxtData.SetAnchoredPosition(-date, date);
        viewRef.TxtTimeFullScreen.Init(0, time);
        viewRef.TxtTimeFullScreen.SetAnchoredPosition(0, time);
    }

    void KeyWordsAnim(bool needAnim)
    {
        float seconds = needAnim ? Brief : 0;
        // Key words belong to half screen alone, and to a post whose status is known.
        if (IsFullScreen || IsUnknownStatus)
            _fadeInOutKeyWord.FadeOut(seconds, curve: easeEven);
        else
            _fadeInOutKeyWord.FadeIn(seconds, curve: easeEven);
    }

    void TimeLineAnim(bool needAnim)
    {
        var corner = new Vector2(0, IsFullScreen ? 0.5f : 1);
        Move(viewRef.TimeLIne, corner, corner, new(0, 1), new(22, IsFullScreen ? -25 : -500), new(12, 96), needAnim ? Slow : 0, easeEven);
    }

    void OnPersonalHomePageLerpAnim(float x) => (lerpRadio, canLerp) = (x, true);

    void LateUpdate()
    {
        if (!canLerp)
            return;
        // Values outside 0 to 1 stop at the ends. At 0.5 the line stands at -668.5, halfway
        // between -500 and -837.
        float t = Math.Clamp(lerpRadio, 0, 1);
        viewRef.TimeLIne.AnchoredPosition = Vector2.Lerp(_originTimeLIneAnchorPos, _targetTimeLIneAnchorPos, t);
    }

    void SetLocation(ShowOffItem s, bool needAnim)
    {
        float seconds = needAnim ? Usual : 0;
        if (s.IsShowLocation())
            ShowLocationAnim(seconds, s.GetRoad(), s.GetLocation());
        else
            HideLocationAnim(seconds, "", "  ");
    }

    void SetLocation(string road, string location)
    {
        viewRef.TxtRoadHalfScreen.Text = viewRef.TxtRoadFullScreen.Text = road;
        viewRef.TxtLocation.Text = location;
        // The two blanks that HideLocationAnim is given count as no place, so the icon goes as
        // well.
        bool hasPlace = !string.IsNullOrWhiteSpace(location);
        viewRef.TxtLocationIcon.SceneObject.SetActive(hasPlace);
        // Day, time and place together stand in the middle.
        var place = viewRef.TxtLocation.Rect;
        // A long name counts only up to the width of its box. If the date starts at -100 and the
        // place ends at 60, the line moves to 20, which puts the middle of that span at 0.
        float end = hasPlace ? place.AnchoredPosition.X + Math.Min(viewRef.TxtLocation.PreferredWidth, place.Size.X) : TimeEnd;
        var line = (RectTransform)place.Parent;
        line.AnchoredPosition = new(-(viewRef.TxtDataScrollContainer.AnchoredPosition.X + end) / 2, 0);
    }

    void ShowLocationAnim(float duration, string roadRes, string locationRes)
    {
        // The text changes between fading out and fading in, so the swap isn't seen.
        _fadeInOutLocation.FadeOut(duration, Life.Guard(() =>
        {
            SetLocation(roadRes, locationRes);
            _fadeInOutLocation.FadeIn(duration, curve: easeEven);
        }), easeEven);
        // Only fades; the street's new text comes from the SetLocation in the callback above,
        // which writes both road labels.
        if (IsFullScreen)
            _fadeInOutFullScreenRoad.FadeOut(duration, Life.Guard(() => _fadeInOutFullScreenRoad.FadeIn(duration, curve: easeEven)),
                easeEven);
    }

    void HideLocationAnim(float duration, string roadRes, string locationRes)
    {
        _fadeInOutLocation.FadeOut(duration, Life.Guard(() => SetLocation(roadRes, locationRes)), easeEven);
        // There is no fade back in, as the street stays away until a post with a place comes.
        _fadeInOutFullScreenRoad.FadeOut(duration, curve: easeEven);
    }

    /// <summary>Rolls the way that the viewer went.</summary>
    void UpdateDataTime(ShowOffItem s)
    {
        // -1, from before the first selection, counts as the first post.
        int index = Data.GetShowOffIndex(s.ShowOffID), previous = Math.Max(_preSelectTimeItemIndex, 0);
        var (date, time) = (Data.GetTitleData(index), Data.GetTitleTime(index));
        var (dateBefore, timeBefore) = (Data.GetTitleData(previous), Data.GetTitleTime(previous));
        // The post with the lower index is always the upper line. Going from 2 to 3 writes the old
        // date above the new one and rolls down; from 3 to 2 the new one is above, and it rolls
        // up.
        if (previous == index)
            UpdateText($"{date}\n{date}", $"{time}\n{time}", time);
        else if (previous < index)
            UpdateText($"{dateBefore}\n{date}", $"{timeBefore}\n{time}", time);
        else
            UpdateText($"{date}\n{dateBefore}", $"{time}\n{timeBefore}", time);
        // Has to follow UpdateText, whose texts it measures, and precede Roll, which starts from
        // these positions.
        RestLines();
        if (previous != index)
        {
            Roll(viewRef.TxtData, date != dateBefore, previous < index, easeSwipe);
            Roll(viewRef.TxtTimeFullScreen, time != timeBefore, previous < index, easeOut);
        }
        // When the year is shown, the time stays in the rolling text. Otherwise the year's label
        // shows the time and the rolling text is emptied, so the time isn't there twice.
        bool isOld = Data.ShowYear(index);
        viewRef.TxtYearFullScreen.Text = isOld ? Data.GetYear(index) : time;
        if (!isOld)
            viewRef.TxtTimeFullScreen.UpdateText("");
    }

    static void Roll(TextScrollController text, bool isOther, bool isDown, AnimationCurve curve)
    {
        // Two posts of the same day leave the date still while the time may roll.
        if (!isOther)
            return;
        if (isDown)
            text.Down(RollTime, curve);
        else
            text.Up(RollTime, curve);
    }

    void UpdateText(string dataRes, string timeRes, string timeTarget)
    {
        viewRef.TxtData.UpdateText(dataRes);
        viewRef.TxtTimeFullScreen.UpdateText(timeRes);
        viewRef.TxtTimeHalfScreen.Text = timeTarget;
    }

    void SetKeyWords(List<string> words)
    {
        int count = words?.Count ?? 0;
        foreach (var (layout, texts) in KeyWords)
        {
            // The layout is picked by its number of labels: two words fill KeyWord2Layout and
            // empty the others.
            for (int i = 0; i < texts.Length; i++)
                texts[i].Text = texts.Length == count ? words[i] : "";
            // With no words, or more than three, the labels are emptied but the layouts stay as
            // active as they were.
            if (count is >= 1 and <= 3)
                layout.SetActive(texts.Length == count);
        }
    }
}
