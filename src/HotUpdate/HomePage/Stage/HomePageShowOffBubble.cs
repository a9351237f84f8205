/*
 * Makes the speech bubble of a post, fills it and fits it into the space between the page's title
 * and the end set for its words. Creat comes first and leaves the bubble hidden; Refresh then
 * fills it, and SetPosOffsetOnScreenChange places, scales and shows it. Later changes between half
 * and full screen repeat only the placing, with the parameters kept from the last Refresh. Destroy
 * drops the bubble and those parameters, after which the placing does nothing.
 */
using System;
using System.Numerics;
using App.Data.Models;
using EntryStyle = PersonalHomePageDataModule.EntryStyleEnum;

public class CreatShowOffBubbleParams
{
    public Transform Parent;
    public Camera Camera;

    /// <summary>Whose post it shows.</summary>
    public string OwnerId;
    public HomePageShowOffBubble.FromType From;
    public AudioSession AudioSession;
    public int SortingOrder;

    /// <summary>Gets whether the voice is heard now.</summary>
    public Action<bool> PlayClick;
}

/// <summary>
/// Kept by reference until the next Refresh or Destroy. Height and SetScrollTextActive read
/// ShowData from it later, so changes made to it meanwhile take effect there.
/// </summary>
public class RefreshShowOffBubbleParams
{
    public ShowData ShowData;
    public Action OnComplete;
    /// <summary>
    /// SetStatusTheme turns off the last flag of SetShowData and leaves the background of the
    /// activity's text alone.
    /// </summary>
    public bool IsFullScreen, IsMe, IsShowPlayBtn = true, SetStatusTheme;
}

/// <summary>The bubble of a post on a panel, by the head of the avatar behind it.</summary>
public class HomePageShowOffBubble
{
    /// <summary>
    /// In degrees. Height reckons with the same angle that SetRotate gets, so both must go on using
    /// this one value.
    /// </summary>
    const float Tilt = 4;

    /// <summary>How far down the page's title reaches. A tall bubble gets smaller rather than cover it.</summary>
    const float Title = 262;

    /// <summary>The words are what matters on their own page.</summary>
    const float Largest = 2, Widest = 640;
    const int MostLines = 7;

    /// <summary>Of an activity's name above the words.</summary>
    const float ActivityHeight = 62;

    /// <summary>
    /// Pairs of a width and a number of lines for FitWidth. The last one uses MostLines, the limit
    /// that LayOnPanel sets on the bubble, so the two can't drift apart.
    /// </summary>
    static readonly (float, int)[] widths = [(180, 1), (304, 3), (440, MostLines)];

    /// <summary>Whose layout it follows.</summary>
    public enum FromType { RecommendDetail, Plimmo }

    ShowOffBubble _showOffBubble;
    RefreshShowOffBubbleParams _showOffBubbleParams;
    CreatShowOffBubbleParams _creatShowOffBubbleParams;

    /// <summary>
    /// Null before Creat, after a Creat that got no bubble, and after Destroy. The other methods
    /// test this to find out whether there is something to work on.
    /// </summary>
    public SceneObject BubbleGo => _showOffBubble?.bubbleObject;

    public void Creat(CreatShowOffBubbleParams p)
    {
        // Stored before anything else because LayOnPanel reads From out of it.
        _creatShowOffBubbleParams = p;
        _showOffBubble = ShowOffBubble.CreateBubble(p.AudioSession, p.OwnerId, p.Parent, null);
        if (_showOffBubble == null)
            return;
        _showOffBubble.SetPlayClick(p.PlayClick);
        LayOnPanel(BubbleGo);
        SetActiveBubble(false);
    }

    /// <summary>Its template stands in scenes and keeps to a head there.</summary>
    void LayOnPanel(SceneObject bubble)
    {
        // The stand would go on moving the bubble to a head, against the place given here. The
        // canvas goes too; SetSortingOrder adds a new one when an order is wanted.
        EngineObject.DestroyNow(bubble.Get<BubbleStand>());
        EngineObject.DestroyNow(bubble.Get<Canvas>());
        // The middle of the lower edge. Height and the offset in SetPosOffsetOnScreenChange both
        // measure from this point.
        Detail.Pivot = new(0.5f, 0);
        if (_creatShowOffBubbleParams.From != FromType.Plimmo)
            _showOffBubble._showOffBubbleMono.MostLines = MostLines;
    }

    RectTransform Detail => (RectTransform)_showOffBubble._showOffBubbleMono.viewRef.RootDetail.Transform;

    /// <summary>Tilted as it is.</summary>
    float Height()
    {
        if (_creatShowOffBubbleParams.From != FromType.Plimmo)
            _showOffBubble._showOffBubbleMono.FitWidth(widths);
        // The width has just changed and the size is read below, so the layout has to be worked
        // out now; otherwise the size would be that of the former words.
        Layout.Rebuild(Detail);
        var (sin, cos) = MathF.SinCos(Tilt * MathF.PI / 180);
        bool hasActivity = !string.IsNullOrEmpty(_showOffBubbleParams.ShowData?.activity_info?.activityId);
        // Turned about the middle of its lower edge, the box has its highest corner half a width
        // to the side, which adds that half times the sine. A box 440 wide and 300 high with an
        // activity gives 362 * 0.998 + 220 * 0.070, about 376.
        return (Detail.Size.Y + (hasActivity ? ActivityHeight : 0)) * cos + Detail.Size.X / 2 * sin;
    }

    public void Refresh(RefreshShowOffBubbleParams p)
    {
        _showOffBubbleParams = p;
        if (_showOffBubble != null)
        {
            _showOffBubble.SetBubbleBtnPlayActive(p.IsShowPlayBtn);
            _showOffBubble.SetShowData(p.ShowData, p.IsMe, false, !p.SetStatusTheme);
            if (!p.SetStatusTheme)
                _showOffBubble.SetActivityTxtBg(p.ShowData);
            _showOffBubble.SetActivityTextClick(() =>
                PersonalHomePageUIBuryPoint.ClickWidgetActivityText(p.ShowData.activity_info?.nameText,
                    p.ShowData.activity_info?.activityId));
            _showOffBubble.SetIsCanOpenH5(true);
            SetPosOffsetOnScreenChange(p.IsFullScreen, p.IsMe);
        }
        // Runs even when there is no bubble, so that whoever waits for the refresh can go on.
        p.OnComplete?.Invoke();
    }

    public void HalfScreen(bool isMe) => SetPosOffsetOnScreenChange(false, isMe);

    public void FullScreen(bool isMe) => SetPosOffsetOnScreenChange(true, isMe);

    public void SetPosOffsetOnScreenChange(bool isFullScreen, bool isMe)
    {
        // A page without posts has none.
        if (_showOffBubbleParams == null || BubbleGo == null)
            return;
        var rect = BubbleGo.Rect;
        if (_creatShowOffBubbleParams.From == FromType.Plimmo)
        {
            PlimmoConst.SetBubbleRectTransform(rect);
        }
        else
        {
            bool isAlone = DataManager.Instance.PersonalHomePageDataModule.EntryStyle == EntryStyle.RecommendDetail;
            var place = isAlone ? PersonalHomePageConst.GetBubbleAnchoredPositionRecommendDetail() : PersonalHomePageConst.GetBubbleAnchoredPosition(isMe);
            // Comes before the scaling below, which multiplies the scale that this call leaves.
            PersonalHomePageConst.SetBubbleRectTransform(rect, place, isFullScreen);
            float end = PersonalHomePageConst.WordsEnd(isAlone, isMe), usual = PersonalHomePageConst.GetBubbleSize(true);
            // The smallest of three limits wins: Largest, the room between title and end, and
            // Widest. If end were 900 and usual 1, a bubble 800 high and 440 wide would get min(2,
            // 638 / 800, 640 / 440), about 0.8.
            float size = Math.Min(Largest, Math.Min((end - Title) / (Height() * usual), Widest / (Detail.Size.X * usual)));
            rect.LocalScale *= size;
            // Moves the lower edge from the anchored place to end. The distance is divided by the
            // scale because it is scaled along with the parent: with place.Y at -700, end at 900
            // and a scale of 0.8, -200 becomes -250.
            Detail.AnchoredPosition = new(0, (-place.Y - end) / (size * usual));
        }
        SetActiveBubble(true);
        _showOffBubble.SetRotate(Tilt);
        // Turned off first, so that turning it on is a change even when it was on already.
        _showOffBubble.PlayIdleAnim(false);
        _showOffBubble.PlayIdleAnim(true);
    }

    /// <summary>Among its neighbours on the panel.</summary>
    public void SetSortingOrder(int order)
    {
        if (BubbleGo == null)
            return;
        var canvas = BubbleGo.GetOrAdd<Canvas>();
        (canvas.OverrideSorting, canvas.SortingOrder) = (true, order);
    }

    public void SetActiveBubble(bool active)
    {
        // The pattern only rules out a null reference, while != uses the type's own operator if it
        // has one. The two tests therefore aren't interchangeable.
        if (BubbleGo is { } bubble && bubble != null)
            bubble.SetActive(active);
    }

    /// <summary>A voice leads through the words to their end; without one they are read from the beginning.</summary>
    public void SetScrollTextActive(bool needRolling) =>
        _showOffBubble?.SetScrollText(needRolling, _showOffBubbleParams?.ShowData is { } words && !string.IsNullOrEmpty(ShowOffHelper.GetVoiceUrl(words)));

    /// <summary>
    /// Playing and pausing go through the page's manager, not through this bubble, so they work
    /// without one.
    /// </summary>
    public void StartPlay() => PersonalHomePageViewMgr.Instance.ReplayShowOff(false);

    public void StopPlay() => PersonalHomePageViewMgr.Instance.PauseShowOff();

    public void OnComplete() => _showOffBubbleParams?.OnComplete?.Invoke();

    /// <summary>
    /// May be called twice. Creat can make a new bubble afterwards, but that one needs its own
    /// Refresh before it can be placed.
    /// </summary>
    public void Destroy()
    {
        _showOffBubble?.Dispose();
        _showOffBubble = null;
        _showOffBubbleParams = null;
    }
}
