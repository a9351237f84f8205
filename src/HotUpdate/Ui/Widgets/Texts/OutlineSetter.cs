/*
 * Holds the colour and width of a rim and writes them into a copy of the label's material. A
 * property that really changes calls Refresh, which the subclass defines: it finds the label with
 * CacheTmp, notes the material to return to and then calls ApplyOutline. ApplyOriginMaterial puts
 * the noted material back.
 */
using System;
using System.Numerics;

/// <summary>Rims the text beside it, in a material of its own: the letters once more behind themselves, thicker.</summary>
public abstract class OutlineSetter : Behaviour
{
    [Authored] Color outlineColor = Color.White;
    [Authored] float outlineWidth = 0.6f;

    /// <summary>
    /// The subclass sets the first; ApplyOutline creates the second, which the subclass has to
    /// destroy.
    /// </summary>
    protected Material _originMaterial, _outlineMaterial;
    protected Label _tmp;

    public Color OutlineColor
    {
        get => outlineColor;
        set
        {
            // A value that is practically the same ends here and spares a Refresh.
            if (IsSame(outlineColor, value))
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
            if (IsSame(outlineWidth, value))
                return;
            outlineWidth = value;
            Refresh();
        }
    }

    public abstract void Refresh();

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

    /// <summary>
    /// Needs _tmp and _originMaterial to be set. The copy is made on the first call, and later
    /// calls only rewrite the rim's values in it.
    /// </summary>
    protected void ApplyOutline()
    {
        if (_outlineMaterial == null)
            _outlineMaterial = new(_originMaterial) { Flags = ObjectFlags.DontSave };
        _tmp.SharedMaterial = _outlineMaterial;
        _outlineMaterial.SetKeyword("UNDERLAY_ON", true);
        _outlineMaterial.SetColor("_UnderlayColor", outlineColor);
        _outlineMaterial.SetFloat("_UnderlayDilate", outlineWidth);
    }

    static bool IsSame(Color a, Color b) => Vector4.DistanceSquared(new(a.R, a.G, a.B, a.A), new(b.R, b.G, b.B, b.A)) < 1e-10f;

    /// <summary>
    /// The small floor matters at zero: two zeros differ by 0, which has to be less than the
    /// tolerance, so the tolerance may not be 0 itself.
    /// </summary>
    static bool IsSame(float a, float b) => MathF.Abs(b - a) < MathF.Max(1e-6f * MathF.Max(MathF.Abs(a), MathF.Abs(b)), float.Epsilon * 8);
}
