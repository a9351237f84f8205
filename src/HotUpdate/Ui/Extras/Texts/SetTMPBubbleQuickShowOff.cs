/*
 * Fills a map bubble with text and icon and measures its size. Awake gives the icons their own
 * materials, SetBubbleText and SetIcon fill them, and CalculateCenter then places the icon at the
 * text's first character and writes widthWS and heightWS. CalculateCenter does nothing until
 * SetBubbleText has run once, and it should be called again after a change of text or icon, since
 * nothing here calls it.
 */
using System.Linq;
using System.Numerics;

/// <summary>The bubble of a quick post on the map: an icon and a text in three layers. Tells how large it is.</summary>
public class SetTMPBubbleQuickShowOff : Behaviour
{
    public const string BaseMapID = "_BaseMap", TintID = "_Tint", IconTintID = "_PatternTintColor", IconTexID = "_PatternTex";

    const float ThaiLineSpacing = -100;

    public SceneObject icon, iconShadow, playIcon;
    public WorldLabel textTMP, outlineTMP, shadowTMP;
    public Transform rootTrans;
    public Vector3 iconOffset, iconShadowOffset;
    public Texture emptyTex;
    public Renderer transparentShadow;

    /// <summary>In the world, after <see cref="CalculateCenter"/>.</summary>
    [Runtime] public float widthWS, heightWS;

    /// <summary>
    /// Bubbles that are awake and not yet destroyed; Awake counts up and OnDestroy down. The one
    /// that finds zero keeps its transparentShadow.
    /// </summary>
    static int totalNum;

    Material iconMat, iconShadowMat, playIconMat;
    Bounds iconBounds;
    bool gotTMPFinished;

    static SetTMPBubbleQuickShowOff() => TestReset.Register(static () => totalNum = 0);

    void Awake()
    {
        // One shadow over the whole map is enough.
        if (totalNum++ > 0 && transparentShadow != null)
            transparentShadow.Enabled = false;
        iconMat = Own(icon);
        iconShadowMat = Own(iconShadow);
        playIconMat = playIcon == null || playIcon.Transform.ChildCount < 2 ? null : Own(playIcon.Transform.GetChild(1).SceneObject);
        if (icon != null && icon.Get<MeshRenderer>() is { Mesh: { } mesh })
            iconBounds = mesh.Bounds;
    }

    /// <summary>
    /// Swaps the shared material for a copy, so that colours and textures set on this bubble do not
    /// show on others with the same material. Gives null if the object, its renderer or its
    /// material is missing. The copies are destroyed in OnDestroy.
    /// </summary>
    static Material Own(SceneObject o)
    {
        if (o == null || o.Get<Renderer>() is not { SharedMaterial: { } shared } renderer)
            return null;
        return renderer.SharedMaterial = new Material(shared);
    }

    /// <summary>
    /// The three labels must be assigned; the play icon may be missing.
    /// </summary>
    public void SetBubbleText(string text, Color color)
    {
        foreach (var layer in new[] { textTMP, outlineTMP, shadowTMP })
            layer.Text = text;
        outlineTMP.OutlineColor = color;
        if (playIconMat != null)
        {
            playIconMat.SetColor(IconTintID, color);
            playIconMat.SetTexture(IconTexID, emptyTex);
        }
        if (IsThaiText(text))
            outlineTMP.LineSpacing = shadowTMP.LineSpacing = ThaiLineSpacing;
        gotTMPFinished = true;
    }

    /// <summary>
    /// One character from the Thai Unicode block, U+0E00 to U+0E7F, is enough, even in a mixed
    /// text.
    /// </summary>
    static bool IsThaiText(string text) => text.Any(c => c is >= '\u0E00' and <= '\u0E7F');

    /// <summary>
    /// When isPlaying is false it only hides the icon and its shadow; the materials keep their last
    /// texture and colour. CalculateCenter reads the icon's active state from here to decide
    /// whether the icon counts towards the size.
    /// </summary>
    public void SetIcon(Texture texture, Color color, bool isPlaying)
    {
        icon.SetActive(isPlaying);
        iconShadow.SetActive(isPlaying);
        if (!isPlaying)
            return;
        iconMat.SetTexture(BaseMapID, texture);
        iconMat.SetColor(TintID, color);
        iconShadowMat.SetTexture(BaseMapID, texture);
    }

    public void SetPlayIcon(bool isPlaying) => playIcon.SetActive(isPlaying);

    public void CalculateCenter()
    {
        if (!gotTMPFinished)
            return;
        bool hasIcon = icon.ActiveSelf;
        // An empty text has no first character, so the icon stays where it was.
        if (textTMP.Layout.Characters is [var first, ..])
        {
            icon.Transform.Position = textTMP.Transform.ToWorldPoint(first.TopLeft) + iconOffset;
            iconShadow.Transform.Position = icon.Transform.Position + iconShadowOffset;
        }
        // The outline is the layer that gets measured, so it is brought up to date first.
        outlineTMP.Refresh();
        var text = Extent(outlineTMP);
        Vector3 scale = rootTrans.LocalScale, parent = Transform.Parent == null ? Vector3.One : Transform.Parent.LocalScale;
        Vector3 low = text.Min * scale * parent, high = text.Max * scale * parent;
        if (hasIcon)
        {
            var t = icon.Transform;
            Vector3 iconLow = iconBounds.Min * t.LocalScale + t.LocalPosition, iconHigh = iconBounds.Max * t.LocalScale + t.LocalPosition;
            float textLow = text.Min.Y * scale.Y, textHigh = text.Max.Y * scale.Y, root = rootTrans.LocalPosition.Y;
            // With an icon the width runs from the icon's left edge to the text's right edge. Mesh
            // bounds from -0.5, a scale of 2 and a position of -2 put the left edge at -0.5 * 2 -
            // 2 = -3; with the text ending at 5 the width is 8.
            low = new(iconLow.X, iconLow.Y < textLow ? iconLow.Y - root : textLow, 0);
            high.Y = iconHigh.Y > textHigh ? iconHigh.Y - root : textHigh;
        }
        widthWS = high.X - low.X;
        heightWS = high.Y - low.Y;
    }

    /// <summary>With the letters that another font draws, which may be all of them.</summary>
    static (Vector3 Min, Vector3 Max) Extent(WorldLabel label)
    {
        // Starts inside out, so that the first part drawn sets both corners. If nothing with a
        // width is drawn, min stays above max and the result is zero for both.
        Vector3 min = new(float.MaxValue), max = new(float.MinValue);
        foreach (var part in label.Parts.Append(label.Renderer))
            if (part != null && part.Enabled && part.LocalBounds is var drawn && drawn.Max.X > drawn.Min.X)
                (min, max) = (Vector3.Min(min, drawn.Min), Vector3.Max(max, drawn.Max));
        return min.X > max.X ? default : (min, max);
    }

    void OnDestroy()
    {
        totalNum--;
        Destroy(iconMat);
        Destroy(iconShadowMat);
        Destroy(playIconMat);
    }
}
