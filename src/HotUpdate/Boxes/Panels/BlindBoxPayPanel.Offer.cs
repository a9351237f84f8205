/*
 * Runs the first recharge offer on the pay sheet: a button that opens its page, and a countdown
 * beside it. An answer from the server fills the fields, Update calls OnUpdateFirstAward each
 * frame, and OnEndFirstAward clears the offer when it runs out, when a recharge succeeds, or
 * before a new answer is taken in.
 */
using System;

namespace KivoroFramework;

// What somebody gets extra who fills their purse for the first time.
public partial class BlindBoxPayPanel
{
    bool isFirstAward;
    string fa_url, awardStartTime, awardEndTime;

    void OnEndFirstAward()
    {
        isFirstAward = false;
        awardStartTime = awardEndTime = null;
        viewRef.AwardEmptySpace.SetActive(true);
        viewRef.ButtonAward.SceneObject.SetActive(false);
    }

    void OnUpdatePayFirstAwardInfo(BlindBoxNetCtrl.RequestRechargeFirstAwardMsg offer)
    {
        // Cleared first, so an answer without a page address leaves the button hidden.
        OnEndFirstAward();
        if (string.IsNullOrEmpty(offer?.h5_url))
            return;
        viewRef.AwardEmptySpace.SetActive(false);
        viewRef.ButtonAward.SceneObject.SetActive(true);
        (fa_url, awardStartTime, awardEndTime, isFirstAward) = (offer.h5_url, offer.start_time, offer.end_time, true);
    }

    void OnUpdateFirstAward()
    {
        if (!isFirstAward || !long.TryParse(awardStartTime, out long start) || !long.TryParse(awardEndTime, out long end))
        {
            viewRef.TxtAwardCountDown.Text = "";
            return;
        }
        var now = TimeUtils.Clock.GetUtcNow();
        // Before the start it counts down to the start, from then on to the end. Both times are
        // Unix milliseconds.
        var left = DateTimeOffset.FromUnixTimeMilliseconds(now.ToUnixTimeMilliseconds() < start ? start : end) - now;
        if (left <= TimeSpan.Zero)
        {
            viewRef.TxtAwardCountDown.Text = "00:00:00";
            OnEndFirstAward();
            return;
        }
        // Days are counted into the hours: 2 days and 3 hours read 51:00:00.
        viewRef.TxtAwardCountDown.Text = BlindBoxConst._(BlindBoxConst.KEY_PAY_FIRST_COUNTDOWN, $"{(int)left.TotalHours:D2}:{left.Minutes:D2}:{left.Seconds:D2}");
    }

    void OnClickFirstAward() => ctrlGroup.PayCtrl.ShowFirstAwardH5(fa_url);
}
