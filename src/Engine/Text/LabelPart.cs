using System.Collections.Generic;

namespace Engine;

/// <summary>Draws the characters of a label that come from another font or from pictures.</summary>
public sealed class LabelPart : Graphic, ILayoutIgnorer
{
    Label label;
    int slot;

    public LabelPart() => RaycastTarget = false;

    public bool IgnoreLayout => true;

    /// <summary>The font or sprite asset; null while there is nothing to draw.</summary>
    public EngineObject Source => label != null && slot < label.Layout.Slots.Count ? label.Layout.Slots[slot] : null;

    /// <summary>Its own where one was set; else the label's for letters, the sprite asset's for pictures.</summary>
    public override Material Material
    {
        get
        {
            if (base.Material != null)
                return base.Material;
            return Source switch
            {
                SpriteAsset sprites => TextMaterial.ForPictures(sprites, label.Material),
                _ => label == null ? FontAsset.Default.Material : label.Material,
            };
        }
        set => base.Material = value;
    }

    public override Texture MainTexture => Source switch
    {
        SpriteAsset sprites => sprites.Texture,
        FontAsset font => font.Atlas.Texture,
        _ => Texture2D.White,
    };

    internal void Show(Label of, int number)
    {
        var rect = (RectTransform)Transform;
        rect.Pivot = ((RectTransform)of.Transform).Pivot;
        rect.Stretch();
        label = of;
        slot = number;
        IgnoresMasks = of.IgnoresMasks;
        SetVerticesDirty();
        SetMaterialDirty();
    }

    protected internal override void Fill(MeshBuilder mesh)
    {
        if (Source is not null && label.Enabled)
            label.Layout.Write(slot, Material, new UiTextSink(mesh));
    }
}

/// <summary>Looks at all drawn labels once a frame.</summary>
static class LabelWatch
{
    static readonly List<Label> labels = [];

    static LabelWatch() => Loop.Add(FramePhase.Late, Check);

    public static void Add(Label label) => labels.Add(label);

    static void Check()
    {
        for (int i = labels.Count - 1; i >= 0; i--)
        {
            if (labels[i].IsDestroyed)
            {
                labels[i] = labels[^1];
                labels.RemoveAt(labels.Count - 1);
            }
            else
            {
                labels[i].Check();
            }
        }
    }
}
