/*
 * Gives a text its own copies of the pattern materials and feeds them the object's position and
 * rotation every frame. Awake makes the copies; without tmp or copyMat there are none, and
 * LateUpdate does nothing. Otherwise LateUpdate lets Follow correct the tiling, places the icon,
 * and then has Set write the values to both materials. With isNormalBubble on, only texture,
 * tiling and tint are written.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

/// <summary>Fills a text of the scene, and the icon before it, with a pattern that stays put when the text turns.</summary>
public class SetTMPTexture : Behaviour
{
    public WorldLabel tmp;
    public Texture patternTexture, patternDefualtTexture;
    public Color patternTint = Color.White;

    /// <summary>For the text's own font and for those that help out.</summary>
    public Material copyMat, copyotherFontMat;

    public Vector3 offset, iconOffset, shadowOffset;
    public Vector4 tilingOffset = new(1, 1, 0, 0);
    public Transform icon, iconShadow, rootTrans;

    /// <summary>Stands still: the pattern needs no care.</summary>
    public bool isNormalBubble;

    Material mat, otherFontMat;

    void Awake()
    {
        if (tmp == null || copyMat == null)
            return;
        mat = new Material(copyMat) { Name = copyMat.Name + " clone" };
        tmp.SharedMaterial = mat;
        if (copyotherFontMat != null)
            otherFontMat = new Material(copyotherFontMat) { Name = copyotherFontMat.Name + " clone" };
    }

    void LateUpdate()
    {
        if (mat == null)
            return;
        bool useZY = false;
        if (!isNormalBubble)
        {
            // Has to run before Set, because it changes the tilingOffset that Set writes.
            useZY = Follow();
            PlaceIcon();
        }
        Set(mat, useZY);
        if (otherFontMat == null)
            return;
        Set(otherFontMat, useZY);
        // Parts are gone through every frame, so one that appears with a later text gets the
        // material too. Only those drawn from a font asset are changed.
        if (!isNormalBubble)
            foreach (var part in tmp.Parts)
                if (part != null && part.Source is FontAsset)
                    part.SharedMaterial = otherFontMat;
    }

    // Seen from the side the pattern would be squeezed: it is stretched by as much.
    bool Follow()
    {
        // The cosine is 1 at a Y angle of 180 and 0.5 at 240, where X becomes 2 / width: half as
        // wide to the eye, twice the tiling. Width is the root's scale, so a bubble twice as large
        // halves both X and Y.
        float a = MathF.Cos((Transform.Euler.Y - 180) / 360 * MathF.Tau), width = rootTrans == null ? 1 : rootTrans.LocalScale.X;
        // At 90 or 270 degrees the cosine comes out as a tiny negative number or zero, and 1 / a
        // would be useless. There a becomes 1 or -1 by the facing direction, and the material
        // hears of it through _UseZY.
        bool useZY = a is > -0.00001f and <= 0;
        if (useZY)
            a = Transform.Forward.X < 0 ? -1 : 1;
        tilingOffset = tilingOffset with { X = 1 / a / width, Y = 1 / width };
        return useZY;
    }

    void PlaceIcon()
    {
        // Without an icon the shadow is not moved either, since its place is taken from the
        // icon's.
        if (icon == null || tmp.Layout.Characters is not [var first, ..])
            return;
        icon.Position = tmp.Transform.ToWorldPoint(first.TopLeft) + iconOffset;
        if (iconShadow != null)
            iconShadow.Position = icon.Position + shadowOffset;
    }

    void Set(Material material, bool useZY)
    {
        material.SetTexture("_PatternTex", patternTexture != null ? patternTexture : patternDefualtTexture);
        material.SetTextureScaleOffset("_PatternTex", tilingOffset);
        material.SetColor("_PatternTintColor", patternTint);
        if (isNormalBubble)
            return;
        material.SetFloat("_UseZY", useZY ? 1 : 0);
        material.SetFloat("_RotateValue", MathF.Sin(Transform.Euler.Z * MathF.PI / 180));
        material.SetVector("_WorldPosition", new(Transform.Position - offset, 0));
        material.SetVector("_CenterPosition", new(Transform.Position, 0));
    }

    /// <summary>
    /// The copies belong to this component, so they go with it; copyMat and copyotherFontMat stay.
    /// </summary>
    void OnDestroy()
    {
        Destroy(mat);
        Destroy(otherFontMat);
    }
}
