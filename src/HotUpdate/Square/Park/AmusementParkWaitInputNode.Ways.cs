/*
 * Sends the user from the park to other screens of the phone app and works out which state the
 * love bell shows. The click methods hand over through NativeUtil. CheckAmoretState asks the app
 * up to two questions in turn through Ask, which turns each reply into an object or null, and
 * gives its answer through a callback.
 */
using System;

public enum AmoretAnimationState { Normal, Awaiting, Insight }

// The other ways out of the park.
public partial class AmusementParkWaitInputNode
{
    /// <summary>Without one from the phone app: five days.</summary>
    const long AmoretInterval = 432_000_000;

    class AmoretDnaStatusResult
    {
        public int status;
    }

    class AmoretTimeIntervalResult
    {
        public long time;
    }

    public void OnClickFloatingEntrBtn() => NativeUtil.OpenFloating(null);

    public void OnClickLoveBellEntrBtn()
    {
        // CheckAmoretState later asks the same helper how long the bell was left alone.
        SquareDiskCacheHelper.SetLastEnterAmoretTime();
        NativeUtil.OpenLoveBell();
    }

    public void OnClickRumbaloBtn() => NativeUtil.OpenLudoGame(null);

    public void OnClickPlimmoActivityBtn()
    {
        NativeUtil.OpenHtmlPage(SquareModel.PlimmoUrl, null);
        AmusementParkBusinessTrackHelper.ClickAmuPkPlimmoActivityBtn(SquareModel.SquarePlimmoActivityMsg?.ItemInfo?.ActivityId);
    }

    /// <summary>Whether the love bell has found something, or hasn't been visited for long.</summary>
    public void CheckAmoretState(Action<AmoretAnimationState> action) => Ask<AmoretDnaStatusResult>("queryDNAStatus", dna =>
    {
        // A null reply or status 0 goes on to the second question.
        if (dna is { status: not 0 })
            action(AmoretAnimationState.Insight);
        else
            Ask<AmoretTimeIntervalResult>("queryAmoretClickIntervalConfig", interval => action(
                SquareDiskCacheHelper.CheckAmoretInactivity(interval?.time ?? AmoretInterval) ? AmoretAnimationState.Awaiting : AmoretAnimationState.Normal));
    });

    void Ask<T>(string action, Action<T> then) where T : class
    {
        // If no call comes back, the callback isn't run at all; an invalid call does run it, with
        // null.
        if (NativeManager.SendNativeService(ServiceConstant.UnityImService, action) is { } call)
            call.completed += Life.Guard(() => then(call.IsValid ? SquarePositionCtr.Read<T>(call.Result) : null));
    }
}
