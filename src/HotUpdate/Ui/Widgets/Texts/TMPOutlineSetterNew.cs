using System.Collections;

/// <summary>Gives the text beside it a rim for as long as it exists.</summary>
public class TMPOutlineSetterNew : Behaviour
{
    [Authored] Color outlineColor = Color.White;
    [Authored] float outlineWidth = 0.6f;
    Material _originMaterial, _outlineMaterial;
    Label _tmp;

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
        if (_tmp == null)
            _tmp = Get<Label>();
        if (_tmp == null || _tmp.SharedMaterial == null)
            return;
        if (_originMaterial == null)
            _originMaterial = _tmp.SharedMaterial;
        if (_outlineMaterial == null)
            _outlineMaterial = OutlineMaterial.CopyOf(_originMaterial);
        _tmp.SharedMaterial = _outlineMaterial;
        OutlineMaterial.Write(_outlineMaterial, outlineColor, outlineWidth);
    }

    void OnEnable() => StartRoutine(DelayedRefresh());

    IEnumerator DelayedRefresh()
    {
        yield return null;
        Refresh();
    }

    void OnDestroy()
    {
        if (_tmp != null && _originMaterial != null)
            _tmp.SharedMaterial = _originMaterial;
        DestroyNow(_outlineMaterial);
    }
}
