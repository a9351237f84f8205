/*
 * Opens a matching card after a post and leads the user on from it. A publish message stores the
 * post; the next OnResume on the map square starts a short timer, which has
 * EchoMatchingStateHelper open the card with the task of the match. A tap on the card comes back
 * to OnClickBtn, which opens a chat for a quick post and otherwise focuses the user's own post.
 * OnPause on the map square and a notification bar close the cards again.
 */
using System;
using System.Threading.Tasks;
using Match = SquareModel.EchoMatchingModel;

/// <summary>Once a new post is out and its writer back on the square, shows who feels the same.</summary>
public class SquareEchoMatchingCtrl(SquareMdu mdu) : SquareBaseCtrl(mdu)
{
    const float DelayTime = 1;

    readonly Lifetime life = new();
    /// <summary>
    /// Cleared in OnPause: what is published while the square runs is forgotten at the next pause,
    /// what is published during a pause waits for OnResume.
    /// </summary>
    SingleShowOffData _publishedShowOff;
    /// <summary>
    /// Null when no timer has been started yet or the last one was cancelled.
    /// </summary>
    int? _handle;

    public override void Init()
    {
        life.Hear<SingleShowOffData>(MsgType.ShowOffPublishCompleted, ShowOffPublishSuccess);
        life.Hear<EchoBar.EEchoBarNotificationBar>(MsgType.EchoBarNotificationBar, OnEchoBarNotificationBar);
    }

    public override void OnDispose()
    {
        Cancel();
        life.End();
    }

    public void ShowOffPublishSuccess(SingleShowOffData post) => _publishedShowOff = post;

    public override void OnResume()
    {
        base.OnResume();
        if (_publishedShowOff is not { } post || SquareMdu.MduType != SquareMduType.MapSquare)
            return;
        // A second resume without a pause between would otherwise leave two timers running.
        Cancel();
        _handle = Timers.After(DelayTime, () => EchoMatchingStateHelper.TryShowEchoStateUI(post.IsQuicklyShowOff, post.ToSquare(), match => OnClickBtn(post, match)));
    }

    public override void OnPause()
    {
        base.OnPause();
        _publishedShowOff = null;
        // On another kind of square the cards are left alone, as OnResume opens none there.
        if (SquareMdu.MduType == SquareMduType.MapSquare)
            Close();
    }

    /// <summary>Two notices at once would lie over each other.</summary>
    public void OnEchoBarNotificationBar(EchoBar.EEchoBarNotificationBar state)
    {
        if (state != EchoBar.EEchoBarNotificationBar.None)
            Close();
    }

    void Cancel()
    {
        if (_handle is { } timer)
            Timers.Cancel(timer);
        _handle = null;
    }

    void Close()
    {
        // Without this, a timer still waiting would open a card after both were closed.
        Cancel();
        EchoMatchingStateHelper.TryCloseEchoStateUI(false);
        EchoMatchingStateHelper.TryCloseEchoStateUI(true);
    }

    void OnClickBtn(SingleShowOffData published, Match match)
    {
        if (published.IsQuicklyShowOff)
        {
            MapSquareBusinessTrackHelper.QuickShowOffClickBtn(match);
            NativeUtil.OpenPrivateConversation(match.Userid, match.Nickname, match.Profile, "MapScene", echoData: match.EchoData == null ? null : Json.ToToken(match.EchoData));
            return;
        }
        MapSquareBusinessTrackHelper.ShowOffClickBtn(match);
        // Focusing wants the post's agent on the square, so a post held in the model alone isn't
        // enough.
        if (SquareMdu.Model.OwnShowOffData is not { } mine || SquareMdu.ControllerGroup.SquareAgentCtr.GetSquareAgent<SquareShowOffAgent>(mine.UniqueId) == null)
        {
            YLog.Error("The user's own post isn't on the square");
            return;
        }
        SquareFocus.Push(SquareMdu.BusinessNodeManager, mine, GestureType.click, true);
    }

    public static EnterEchoSquareParameters CreateEchoSquareEnterParams(SquareShowOffInfo post) =>
        post == null ? null : new() { ShowOffId = post.ShowOffId, UserId = post.UserId, EchoSquareShowOffInfo = new(post) };
}

public static class EchoMatchingStateHelper
{
    static UIType Panel(bool isQuick) => isQuick ? UIType.QuickShowoffEchoMatchingPanel : UIType.EchoMatchingStatePanel;

    static Task<Match> GetCurrentEchoStateTask(SquareShowOffInfo post) => EchoMatchingStatusManager.Instance.GetEchoStatusAsync(post);
    static Task<Match> GetCurrentQuickShowoffEchoStateTask(SquareShowOffInfo post) => EchoMatchingStatusManager.Instance.GetQuickShowoffEchoStatusAsync(post);

    public static bool TryShowEchoStateUI(bool isQuicklyShowOff, SquareShowOffInfo post, Action<Match> go)
    {
        try
        {
            // The order is the one the card's SetData reads: task first, callback second. The task
            // is fetched before ShowUI runs, and an exception thrown by either call lands in the
            // catch.
            UIManager.Instance.ShowUI(Panel(isQuicklyShowOff), isQuicklyShowOff ? GetCurrentQuickShowoffEchoStateTask(post) : GetCurrentEchoStateTask(post), go);
            if (!isQuicklyShowOff)
                MapSquareBusinessTrackHelper.ViewDialogEchoMatching(post.ShowOffId);
            return true;
        }
        catch (Exception e)
        {
            YLog.Error(e, nameof(TryShowEchoStateUI));
            return false;
        }
    }

    /// <summary>False when it wasn't open.</summary>
    public static bool TryCloseEchoStateUI(bool isQuicklyShowOff)
    {
        // Without a live UIManager the panel counts as closed, too.
        if (UIManager.Instance.Alive()?.GetUI(Panel(isQuicklyShowOff)) == null)
            return false;
        UIManager.Instance.CloseUI(Panel(isQuicklyShowOff));
        return true;
    }
}
