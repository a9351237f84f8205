/*
 * Holds the small panels around a meeting: loading, introduction, start in the boat and finish.
 * Each passes its buttons on to its node or closes itself; only the start panel has a course of
 * its own. There SetData sets timers on the panel's life for the tips, the reasons for the match
 * and the greeting, and its local functions share the meeting read at the beginning.
 */
using System;
using App.Common.Localization;

namespace KivoroFramework;

public class FloatingLoadingPanel : FloatingBasePanel<APP.FloatingLoadingPanelRef, FloatingInitNode>
{
    static readonly string[] _loadingTips = ["map_square_floating_entrance_guide_01", "map_square_floating_entrance_guide_02", "map_square_floating_entrance_guide_03"];

    public override void OnAwake()
    {
        base.OnAwake();
        // Next leaves out its upper bound, so each index is valid and one tip is picked per panel.
        viewRef.IntroduceText.Text = Text(_loadingTips[Random.Shared.Next(_loadingTips.Length)]);
        viewRef.BtnReturn.OnClick.Add(() =>
        {
            FloatingBusinessTrackHelper.ClickFloatingLoadingPageCloseBtn();
            CurrentNode?.Pop();
        });
    }
}

public class FloatingIntroducePanel : FloatingBasePanel<APP.FloatingIntroducePanelRef, FloatingHomeNode>
{
    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.ConfirmBtn.OnClick.Add(() => Close());
    }
}

public class FloatingRoomFinishPanel : FloatingBasePanel<APP.FloatingRoomFinishPanelRef, FloatingRoomFinishNode>
{
    public override void SetData(params object[] args)
    {
        base.SetData(args);
        Music(viewRef.BtnMusic, viewRef.MusicOn, viewRef.MusicOff);
        viewRef.BtnReturn.OnClick.Add(() => CurrentNode?.Quit());
    }
}

/// <summary>Three tips, and what both have in common.</summary>
public class FloatingRoomStartPanel : FloatingBasePanel<APP.FloatingRoomStartPanelRef, FloatingRoomStartSubNode>
{
    /// <summary>
    /// Seconds, except for the last, which is the height of the greeting above the seat.
    /// </summary>
    const float TipSeconds = 5, HelloAfter = 6, HelloHeight = 2.1f;

    static readonly string[]
        ofPeople = ["world_floating_searching_content_reason_explain", "world_floating_searching_content_08", "world_floating_searching_content_06"],
        ofMachines = ["world_floating_searching_content_07", "world_floating_searching_content_ai", "world_floating_searching_content_08"];

    int _tipIndex;

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        Music(viewRef.BtnMusic, viewRef.MusicOn, viewRef.MusicOff);
        viewRef.BtnReturn.OnClick.Add(() => CurrentNode?.QuitRoom());
        // Hidden until ShowReasons has filled the labels; with FiveFlag set, they stay so.
        viewRef.FloatingTagCircles.SetActive(false);
        var meeting = FloatingMdu.Model.CurrentFloatingStateInfo;
        // The same flag decides twice: it picks the tips here and leaves out the reasons below.
        string[] tips = meeting.OtherInfo.FiveFlag ? ofMachines : ofPeople;
        NextTip();
        Life.Every(TipSeconds, NextTip);
        if (!meeting.OtherInfo.FiveFlag)
            Life.After(meeting.CopywritingLatestSeconds, ShowReasons);
        Life.After(HelloAfter, () =>
        {
            SayHello(viewRef.SelfHello, true);
            SayHello(viewRef.OtherHello, false);
        });

        // Both as soon as they see each other.
        void SayHello(UIFollow3D bubble, bool isSelf)
        {
            bubble.offset = new(0, HelloHeight);
            // The pattern looks at the bare reference, while == can go through an operator of the
            // type's own, so the one does not replace the other. Without a seat the bubble stays
            // as it is.
            if (FloatingMdu.FloatingBoatMgr.GetAvatarParentGo(isSelf) is not { } seat || seat == null)
                return;
            bubble.SetFollow(seat.Transform);
            bubble.SceneObject.SetActive(true);
        }

        void NextTip()
        {
            viewRef.TipText.Text = Text(tips[_tipIndex]);
            // Stops at the last tip instead of starting over: 0, 1, 2 and then 2 again at each
            // further call.
            _tipIndex = Math.Min(_tipIndex + 1, tips.Length - 1);
        }

        void ShowReasons()
        {
            var reasons = meeting.MySelfInfo.DefaultMatchReasons ?? [];
            Label[] labels = [viewRef.TxtMatchReason1, viewRef.TxtMatchReason2, viewRef.TxtMatchReason3];
            // Goes by the labels, not the reasons. With two reasons the third label is emptied and
            // hidden; a fourth reason would not be shown, though it is still tracked.
            for (int i = 0; i < labels.Length; i++)
            {
                labels[i].Text = i < reasons.Count ? LanguageManager.Instance.GetX7FLanguage(reasons[i]) : "";
                // The parent is switched, so that whatever surrounds the text goes with it.
                labels[i].Transform.Parent.SceneObject.SetActive(i < reasons.Count);
            }
            viewRef.FloatingTagCircles.SetActive(true);
            FloatingBusinessTrackHelper.ShowMatchingReason(meeting.FloatingId, reasons);
        }
    }
}
