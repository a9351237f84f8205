/*
 * Leads a newcomer through four panels, each of which fills itself in SetData and hands the next
 * step to its node. Panels and nodes do not pair up by number: the second and third panel share
 * the second sub node, and the fourth belongs to the third. That is why the third panel calls
 * ToFourthStep where the second calls ToNextStep. SquareGuideMotion holds the two movements they
 * use, a bubble that pops and a hand that waves.
 */
using System.Numerics;
using App.Common.Localization;
using App.KivoroFramework.Extension;
using Extension;

namespace KivoroFramework;

// The first visit to a square, in four steps. Whoever starts the guide opens the panel of each of its nodes.

static class SquareGuideMotion
{
    /// <summary>
    /// Overshoots to 1.1, dips to 0.95 and settles at 1, in 0.633 seconds altogether.
    /// </summary>
    public static void Pop(Transform bubble) => new Sequence()
        .Append(bubble.TweenScale(1.1f, 0.167f)).Append(bubble.TweenScale(0.95f, 0.133f)).Append(bubble.TweenScale(1, 0.333f)).SetTarget(bubble);

    /// <summary>To and fro, until it goes.</summary>
    public static void Wave(Transform hand, Vector3 way)
    {
        // Each position is reckoned from this starting place, so endless loops do not drift. With
        // a way of (-20, 20, 0) the hand takes half a second there and half a second back.
        var place = hand.LocalPosition;
        Tween.To(() => 0f, part => hand.LocalPosition = place + way * part, 1, 0.5f).SetTarget(hand).SetLoops(-1, LoopKind.BackAndForth);
    }
}

/// <summary>Says hello.</summary>
public class SquareGuideFirstPanel : SquareBasePanel<APP.SquareGuideFirstPanelRef, MapSquareWaitInputGuideFirstSubNode>
{
    /// <summary>
    /// Passed to the throttled listener, so that quick taps do not start Next over and over while
    /// the bubble shrinks.
    /// </summary>
    const int Throttle = 3000;
    const float Shrink = 0.133f;

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        SquareGuideMotion.Pop(viewRef.Image);
        viewRef.NextBtn.OnClick.AddThrottleListener(Next, Throttle);
    }

    /// <summary>A guide goes on; its last step can be closed.</summary>
    public override bool OnEscape()
    {
        Next();
        return true;
    }

    /// <summary>
    /// The step is taken when the bubble has shrunk, not at the tap. The node is looked up at that
    /// moment, and nothing follows if it is no longer the current one.
    /// </summary>
    void Next() => viewRef.Image.TweenScale(0, Shrink).OnComplete(() =>
    {
        viewRef.Image.SceneObject.SetActive(false);
        CurrentNode?.ToNextStep();
    });
}

/// <summary>One post, large and alone.</summary>
public class SquareGuideSecondPanel : SquareBasePanel<APP.SquareGuideSecondPanelRef, MapSquareWaitInputGuideSecondSubNode>
{
    public override void SetData(params object[] args)
    {
        base.SetData(args);
        // The button and the avatar take the same step, as does the back key.
        foreach (var button in new[] { viewRef.NextBtn, viewRef.AvatarBtn })
            button.OnClick.Add(() => CurrentNode?.ToNextStep());
        viewRef.RawImage.Texture = CurrentNode?.GetRT();
        SquareGuideMotion.Wave(viewRef.HandIcon.Transform, new(-20, 20, 0));
    }

    public override bool OnEscape()
    {
        CurrentNode?.ToNextStep();
        return true;
    }
}

/// <summary>Who says it, where, and how many have answered.</summary>
public class SquareGuideThirdPanel : SquareBasePanel<APP.SquareGuideThirdPanelRef, MapSquareWaitInputGuideSecondSubNode>
{
    const int MostEchoes = 999, FriendsOnly = 1, Tilt = 6;
    const float BubbleAfter = 0.4f;

    [Runtime] ShowOffBubble _showOffBubble;

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        // The listener and the picture are set before the post is looked up, so the guide can go
        // on even without one.
        viewRef.NextBtn.OnClick.Add(() => CurrentNode?.ToFourthStep());
        viewRef.RawImage.Texture = CurrentNode?.GetRT();
        // Hidden at first; ShowBubble brings it back after BubbleAfter.
        viewRef.ShowOffBubble3.SetActive(false);
        viewRef.EchoBar.SetActive(false);
        if (CurrentNode?.GetShowOffInfo() is not { } post)
            return;
        ShowBubble(post);
        _ = viewRef.HeadPortrait.LoadImageFromUrlAsync(post.Profile);
        viewRef.TxtName.Text = post.NickName;
        ShowPlace(post);
        bool isMe = DataManager.IsMe(post.UserId);
        // The sign for a restricted post is for its author; others do not see it even if the
        // status fits.
        viewRef.PrivateVisiableImg.SetActive(isMe && post.PrivacyStatus == FriendsOnly);
        // Without echoes both the number and its arrow are hidden, though the text is still set.
        bool hasEchoes = post.EchoNum > 0;
        viewRef.EchoNumberTxt.SceneObject.SetActive(hasEchoes);
        viewRef.EchoNextImg.SetActive(hasEchoes);
        viewRef.EchoNumberTxt.Text = LanguageManager.Instance.GetStringForKey("map_showoff_focuspage_top_amount")
            .Replace("%s", FormatUtil.Instance.GetNumberFormat(post.EchoNum, limit: MostEchoes));
    }

    void ShowBubble(SquareShowOffInfo post)
    {
        _showOffBubble = new();
        // Built on the object in the panel itself, whereas the focus page gets its bubble from
        // SquarePostBubble.Make. The object is handed over before the data and settings that are
        // shown on it.
        _showOffBubble.SetObj(AudioSession.ShowOffPost, post.UserId, null, null, viewRef.ShowOffBubbleMono.SceneObject);
        _showOffBubble.SetShowData(post.ShowData, DataManager.IsMe(post.UserId), false, true);
        _showOffBubble.SetIsCanOpenH5(true);
        _showOffBubble.PlayIdleAnim(true);
        _showOffBubble.SetRotate(Tilt);
        _showOffBubble.SetScrollText(false, false);
        _showOffBubble.SetPlayClick(isPlaying =>
        {
            if (isPlaying)
                CurrentNode?.CurrentShowOffStopVoice();
            else
                CurrentNode?.CurrentShowOffPlayOnce();
        });
        // Waits 0.4 seconds before the bubble that SetData has hidden appears.
        Life.After(BubbleAfter, () => viewRef.ShowOffBubble3.SetActive(true));
    }

    void ShowPlace(SquareShowOffInfo post)
    {
        string place = SquareLocationStringHelper.GetLocationStr(post.ShowData, post.Lat, post.Lon);
        viewRef.LocationTxt.Text = place;
        // Without a place the whole row goes, not just its text.
        viewRef.Location.SetActive(!string.IsNullOrEmpty(place));
        // Null if the post has no data, no activity or no icon; the image is then hidden and
        // nothing is loaded.
        string sign = post.ShowData?.activity_info?.iconUrl;
        viewRef.ActivityImg.SceneObject.SetActive(!string.IsNullOrEmpty(sign));
        if (!string.IsNullOrEmpty(sign))
            _ = viewRef.ActivityImg.LoadImageFromUrlAsync(sign);
    }

    public override void OnClose()
    {
        base.OnClose();
        // The texture comes from the node, so the panel lets go of it without destroying it.
        viewRef.RawImage.Texture = null;
        // Null if there was no post to show.
        _showOffBubble?.Dispose();
    }
}

/// <summary>A question to begin with.</summary>
public class SquareGuideFourthPanel : SquareBasePanel<APP.SquareGuideFourthPanelRef, MapSquareWaitInputGuideThirdSubNode>
{
    const int MostLines = 2;
    const float TwoLines = 78;

    /// <summary>
    /// An empty key gives an empty text without a lookup.
    /// </summary>
    static string Words(string key) => string.IsNullOrEmpty(key) ? "" : LanguageManager.Instance.GetStringForKey(key);

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        SquareGuideMotion.Wave(viewRef.HandIcon.Transform, new(-20, -20, 0));
        SquareGuideMotion.Pop(viewRef.GuideBubble.Transform);
        // Closing and answering are separate calls on the node. Both are set before the question
        // is looked up, so the panel can be left even without one.
        viewRef.CloseBtn.OnClick.Add(() => CurrentNode?.ClickCloseBtn());
        viewRef.ContentLayout.OnClick.Add(() => CurrentNode?.ClickBubble());
        if (SquareMdu.Model.BubbleData is not { } question)
            return;
        (viewRef.ActivityTitle.Text, viewRef.ActivityContent.Text) = (Words(question.bubble_title), Words(question.bubble_content));
        viewRef.ActivityContent.MaxVisibleLines = MostLines;
        // Has to follow the text, from which the preferred height results. A height of 117 is cut
        // to 78, while one of 39 leaves the size as it was.
        if (viewRef.ActivityContent.PreferredHeight > TwoLines)
            viewRef.ActivityContent.Rect.SetSize(1, TwoLines);
        // Without an address the icon keeps what it shows.
        if (!string.IsNullOrEmpty(question.icon_url))
            _ = viewRef.ActivityIcon.LoadImageFromUrlAsync(question.icon_url);
    }
}
