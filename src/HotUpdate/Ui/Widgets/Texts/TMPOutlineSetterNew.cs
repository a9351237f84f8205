using System.Collections;

/// <summary>Gives the text beside it a rim for as long as it exists.</summary>
public class TMPOutlineSetterNew : OutlineSetter
{
    public override void Refresh()
    {
        CacheTmp();
        if (_tmp == null || _tmp.SharedMaterial == null)
            return;
        if (_originMaterial == null)
            _originMaterial = _tmp.SharedMaterial;
        ApplyOutline();
    }

    void OnEnable() => StartRoutine(DelayedRefresh());

    IEnumerator DelayedRefresh()
    {
        yield return null;
        Refresh();
    }

    void OnDestroy()
    {
        ApplyOriginMaterial();
        DestroyNow(_outlineMaterial);
    }
}
