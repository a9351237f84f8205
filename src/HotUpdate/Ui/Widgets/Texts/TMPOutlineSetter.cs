/*
 * Shows the rim while the component is enabled and gives the label its former material back when
 * it is disabled. OnEnable schedules a Refresh for the next frame, and OnDisable and OnDestroy
 * cancel one that still waits.
 */
using System;
using System.Threading;

/// <summary>Gives the text beside it a rim, in a material of its own while this is switched on.</summary>
public class TMPOutlineSetter : OutlineSetter
{
    CancellationTokenSource _refreshCts;

    public override void Refresh()
    {
        CacheTmp();
        if (_tmp == null || _tmp.SharedMaterial == null)
            return;
        // A colour or width set while this is off is only stored; the next enabling applies it.
        if (!Enabled)
        {
            ApplyOriginMaterial();
            return;
        }
        var present = _tmp.SharedMaterial;
        // A material that someone else has put on the label becomes the one to return to; the
        // rim's own copy must not, or it could never be taken off again.
        if (!ReferenceEquals(present, _outlineMaterial))
            _originMaterial = present;
        ApplyOutline();
        _outlineMaterial.SetFloat("_UnderlayOffsetX", 0);
        _outlineMaterial.SetFloat("_UnderlayOffsetY", 0);
        _outlineMaterial.SetFloat("_UnderlaySoftness", 0);
    }

    public async void ScheduleRefresh()
    {
        // Replaces a waiting refresh, so two calls within one frame lead to one Refresh.
        CancelScheduledRefresh();
        var token = (_refreshCts = new()).Token;
        try
        {
            await Loop.NextFrame();
            // The wait itself does not know the token, so cancelling and destruction are checked
            // once it is over.
            if (!token.IsCancellationRequested && this != null && IsLive)
                Refresh();
        }
        catch (Exception e)
        {
            YLog.Error(e, nameof(TMPOutlineSetter));
        }
    }

    public void CancelScheduledRefresh()
    {
        _refreshCts?.Cancel();
        _refreshCts = null;
    }

    void OnEnable() => ScheduleRefresh();

    void OnDisable()
    {
        CancelScheduledRefresh();
        ApplyOriginMaterial();
    }

    void OnDestroy()
    {
        CancelScheduledRefresh();
        DestroyNow(_outlineMaterial);
    }
}
