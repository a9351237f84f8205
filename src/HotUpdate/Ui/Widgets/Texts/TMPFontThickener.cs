/*
 * Changes the weight of a text through the face dilation of a material copy made in Awake; Start
 * applies the authored value, SetDilate a later one.
 */
using System;

/// <summary>Makes the letters of the text beside it bolder or thinner.</summary>
public class TMPFontThickener : Behaviour
{
    /// <summary>-1 to 1.</summary>
    public float dilate;
    [Runtime] public IText tmp;
    [Runtime] public Material runtimeMaterial;

    void Awake()
    {
        tmp = Get<IText>();
        if (tmp?.SharedMaterial == null)
        {
            // runtimeMaterial stays null after this, which makes ApplyDilate do nothing.
            YLog.Warning($"{Name}: no font material to thicken");
            return;
        }
        // A copy, so that other texts with the same material keep their weight.
        runtimeMaterial = new Material(tmp.SharedMaterial);
        tmp.SharedMaterial = runtimeMaterial;
    }

    void Start() => ApplyDilate();

    public void SetDilate(float value)
    {
        // 1.5 becomes 1; a value written straight to the field is not limited.
        dilate = Math.Clamp(value, -1, 1);
        ApplyDilate();
    }

    public void ApplyDilate()
    {
        if (runtimeMaterial != null)
            runtimeMaterial.SetFloat("_FaceDilate", dilate);
    }

    void OnDestroy() => Destroy(runtimeMaterial);
}
