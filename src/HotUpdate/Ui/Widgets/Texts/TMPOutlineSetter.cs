using System;
using System.Threading;

/// <summary>Gives the text beside it a rim, in a material of its own while this is switched on.</summary>
public class TMPOutlineSetter : Behaviour
{
    [Authored] Color outlineColor = Color.White;
    [Authored] float outlineWidth = 0.6f;
    Material _originMaterial, _outlineMaterial;
    Label _tmp;
    CancellationTokenSource _refreshCts;

    public Color OutlineColor
    {
        get => outlineColor;
        set
        {
            if (OutlineMaterial.IsSame(outlineColor, value))
                return;
            outlineColor = value;
            Refresh();
        }
    }

    /// <summary>0 to 1.</summary>
    public float OutlineWidth
    {
        get => outlineWidth;
        set
        {
            if (OutlineMaterial.IsSame(outlineWidth, value))
                return;
            outlineWidth = value;
            Refresh();
        }
    }

    public void Refresh()
    {
        CacheTmp();
        if (_tmp == null || _tmp.SharedMaterial == null)
            return;
        if (!Enabled)
        {
            ApplyOriginMaterial();
            return;
        }
        var present = _tmp.SharedMaterial;
        if (_outlineMaterial == null)
            _outlineMaterial = OutlineMaterial.CopyOf(present);
        if (!ReferenceEquals(present, _outlineMaterial))
            _originMaterial = present;
        _tmp.SharedMaterial = _outlineMaterial;
        OutlineMaterial.Write(_outlineMaterial, outlineColor, outlineWidth);
        _outlineMaterial.SetFloat("_UnderlayOffsetX", 0);
        _outlineMaterial.SetFloat("_UnderlayOffsetY", 0);
        _outlineMaterial.SetFloat("_UnderlaySoftness", 0);
    }

    public void ApplyOriginMaterial()
    {
        if (_tmp != null && _originMaterial != null)
            _tmp.SharedMaterial = _originMaterial;
    }

    public void CacheTmp()
    {
        if (_tmp == null)
            _tmp = Get<Label>();
    }

    public async void ScheduleRefresh()
    {
        CancelScheduledRefresh();
        var token = (_refreshCts = new()).Token;
        try
        {
            await Loop.NextFrame();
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
