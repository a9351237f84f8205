/*
 * Gathers small static helpers for the square: opening animations, the poke sound, vibration,
 * reporting a user and fetching a page of echoes. They keep no state and don't call one another
 * across classes. The animations set their target to the thing they move and pass onComplete to
 * the tween or sequence, so it is not called when that thing is missing. The curves all go through
 * Along, which decides between a given curve and the tween's own ease.
 */
using System;
using System.Collections.Generic;

/// <summary>How panels beside somebody open. A missing curve means the usual ease.</summary>
public static class SquareAnimHelper
{
    /// <summary>Pops up and comes to rest.</summary>
    public static void PlayHeadScaleAnimation(Transform head, AnimationCurve curve1, AnimationCurve curve2, AnimationCurve curve3, Action onComplete)
    {
        // Grows to 1.1, dips to 0.95 and settles at 1, which takes 0.167 + 0.133 + 0.333 = 0.633
        // seconds.
        if (head != null)
            new Sequence().Append(head.TweenScale(1.1f, 0.167f).Along(curve1)).Append(head.TweenScale(0.95f, 0.133f).Along(curve2))
                .Append(head.TweenScale(1, 0.333f).Along(curve3)).SetTarget(head).OnComplete(onComplete);
    }

    /// <summary>Opens to the right, a little too far at first.</summary>
    public static void PlayRightPaddingAnimation(HorizontalLayout layout, AnimationCurve curve1, AnimationCurve curve2, Action onComplete, int finalValue)
    {
        if (layout == null)
            return;
        // Reads the padding through a getter, so the second leg can go on from where the first
        // ended. The first leg goes to 40 whatever finalValue is: from 0 with a finalValue of 30
        // the padding runs 0, 40, 30 in 0.466 seconds. With a finalValue above 40 nothing
        // overshoots.
        Tween Go(int to, AnimationCurve curve) => Tween.To(() => layout.Padding.Right, SetRight, to, 0.233f).Along(curve);
        new Sequence().Append(Go(40, curve1)).Append(Go(finalValue, curve2)).SetTarget(layout).OnComplete(onComplete);

        // Replaces the whole padding with a copy that differs in Right, so the other three sides
        // keep their values.
        void SetRight(float right) => layout.Padding = layout.Padding with { Right = right };
    }

    /// <summary>Comes up out of nothing.</summary>
    public static void PlayOpacityAnimation(Transform shown, AnimationCurve curve, Action onComplete)
    {
        if (shown == null)
            return;
        var group = shown.SceneObject.GetOrAdd<CanvasGroup>();
        // Set before the tween is made, so that it starts from nothing even if the group was
        // already visible.
        group.Alpha = 0;
        Tween.To(() => group.Alpha, alpha => group.Alpha = alpha, 1, 0.137f).Along(curve).SetTarget(shown).OnComplete(onComplete);
    }

    /// <summary>
    /// Returns the tween itself when there is no curve, so the chain goes on either way.
    /// </summary>
    static Tween Along(this Tween tween, AnimationCurve curve) => curve == null ? tween : tween.SetEase(curve);
}

/// <summary>What a poke sounds like.</summary>
public static class SquareAudioPlayHelper
{
    const string PokePath = "Assets/IncludeRes/ExportBundle/ab_audio/ab_audio_ui/Poke.wav";

    public static void PlayPoke() => AudioPlay.Instance.PlayByPath(PokePath, false);
}

public static class SquareVibrateHelper
{
    public static void PlayVibrate(VibrateNativeService.VibrateStrength strength = VibrateNativeService.VibrateStrength.StrengthOneForSlight) =>
        VibrateNativeService.RequestVibrateService(strength);
}

public static class SquareReportHelper
{
    /// <summary>The person, whatever they said.</summary>
    public static void ReportUser(SquareUserInfo user) => ReportExamineMdu.Instance.MReportCtrl.Report(
        ReportProcessKey.User_Report, new BaseReportContentModel(), user.UserId, reportType: "REPORT_USER", reportedUserName: user.NickName);
}

public static class SquareNetHelper
{
    const string Path = "api/proxy/content-core-server/echo/square";

    /// <summary>A page of those who answered a post.</summary>
    public static void GetEchoListData(Lifetime life, string showOffId, string userId, string nextId, string lastReadTime, Action<NewEchoSquareMsg> answer) =>
        life.Fetch<NewEchoSquareMsg>(Path, new Dictionary<string, object>
        {
            ["show_off_id"] = showOffId, ["content_user_id"] = userId, ["next_id"] = nextId, ["last_read_time"] = lastReadTime, ["echo_id"] = "",
        }, reply =>
        {
            // A reply without a value is dropped: answer gets a message that isn't null, or isn't
            // called.
            if (reply.Value is { } message)
                answer(message);
        }, byPost: true);
}
