/*
 * Shows text in the UI by keeping its settings, having a TextArranger place the characters and
 * writing them into a mesh. Setters store a value, make the arranger forget what depended on it
 * and mark the label dirty; reading Layout then arranges with the present settings. Fill writes
 * slot 0 of that layout itself and hands each further slot to a LabelPart child. From its first
 * Fill on, LabelWatch calls Check once a frame, which catches changes that pass no setter here.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>
/// Text of the UI. Characters that its font lacks are drawn by child objects, one for each further font or sprite asset.
/// </summary>
public class Label : Graphic, ILayoutElement, IText
{
    [Authored] TextSettings settings = new();

    readonly TextArranger arranger = new(inScene: false);
    readonly List<LabelPart> parts = [];
    /// <summary>
    /// own is the copy made by OwnMaterial; seen is the material of the last Fill, kept with its
    /// revision for Check to compare.
    /// </summary>
    Material own, seen;
    int seenRevision;
    bool watched, wasEnabled = true;

    public event Action<TextLayout> Arranged;

    /// <summary>Raised whenever the wanted size may have changed.</summary>
    public event Action LayoutDirtied;

    public string Text { get => settings.Text; set => Change(ref settings.Text, value ?? "", reads: true); }
    public bool Markup { get => settings.Markup; set => Change(ref settings.Markup, value, reads: true); }

    /// <summary>Null sets the default font.</summary>
    public FontAsset Font
    {
        get => settings.Font == null ? FontAsset.Default : settings.Font;
        set
        {
            Change(ref settings.Font, value, reads: true);
            // Change does not mark the material, yet without one of its own the label draws with
            // the font's.
            SetMaterialDirty();
        }
    }

    /// <summary>Null for the default pictures.</summary>
    public SpriteAsset Sprites { get => settings.Sprites; set => Change(ref settings.Sprites, value, reads: true); }

    public TextStyle Style { get => settings.Style; set => Change(ref settings.Style, value, reads: true); }
    public int Weight { get => settings.Weight; set => Change(ref settings.Weight, value, reads: true); }
    /// <summary>
    /// With AutoSize on, this returns the size the layout arrived at, not the one that was set, and
    /// reading it may arrange the text.
    /// </summary>
    public float FontSize { get => settings.AutoSize ? Layout.Size : settings.Size; set => Change(ref settings.Size, value, reads: settings.Markup); }
    public TextAlign Align { get => settings.Align; set => Change(ref settings.Align, value); }
    public TextAnchor Anchor { get => settings.Anchor; set => Change(ref settings.Anchor, value); }
    public bool Wrap { get => settings.Wrap; set => Change(ref settings.Wrap, value); }
    public TextOverflow Overflow { get => settings.Overflow; set => Change(ref settings.Overflow, value); }
    public float CharacterSpacing { get => settings.CharacterSpacing; set => Change(ref settings.CharacterSpacing, value); }
    public float WordSpacing { get => settings.WordSpacing; set => Change(ref settings.WordSpacing, value); }
    public float LineSpacing { get => settings.LineSpacing; set => Change(ref settings.LineSpacing, value); }
    public float ParagraphSpacing { get => settings.ParagraphSpacing; set => Change(ref settings.ParagraphSpacing, value); }
    public Vector4 Margin { get => settings.Margin; set => Change(ref settings.Margin, value); }
    public bool AutoSize { get => settings.AutoSize; set => Change(ref settings.AutoSize, value); }
    public float SmallestSize { get => settings.SmallestSize; set => Change(ref settings.SmallestSize, value); }
    public float LargestSize { get => settings.LargestSize; set => Change(ref settings.LargestSize, value); }
    public int MaxVisibleLines { get => settings.MaxVisibleLines; set => Change(ref settings.MaxVisibleLines, value); }

    public int MaxVisibleCharacters
    {
        get => settings.MaxVisibleCharacters;
        set
        {
            if (settings.MaxVisibleCharacters == value)
                return;
            settings.MaxVisibleCharacters = value;
            // Not through Change: that would call SetLayoutDirty and raise LayoutDirtied for each
            // character a typewriter shows.
            Rearrange();
        }
    }

    public Color[] Gradient
    {
        get => settings.Gradient;
        set
        {
            // Not compared with the old value, so an array whose colours were altered in place can
            // be set again to take effect.
            settings.Gradient = value;
            Rearrange();
        }
    }

    public TextCircle Circle { get => settings.Circle; set => Change(ref settings.Circle, value ?? new()); }

    public TextLayout Layout => arranger.Arrange(settings, Rect.Rect, Color, Arranged);

    /// <summary>On one line, whatever the present width.</summary>
    public float PreferredWidth => arranger.PreferredWidth(settings);

    /// <summary>
    /// Depends on the present width, so the width has to be settled before this is read.
    /// </summary>
    public float PreferredHeight => HeightFor(Rect.Size.X);

    public float HeightFor(float width) => arranger.PreferredHeight(settings, width);

    public virtual float MinWidth => 0;
    public virtual float MinHeight => 0;
    public virtual float FlexibleWidth => -1;
    public virtual float FlexibleHeight => -1;
    public virtual int LayoutPriority => 0;

    /// <summary>Id of the link at a place in the label's own space; null when there is none.</summary>
    public string LinkAt(Vector2 place) => Layout.LinkAt(place);

    /// <summary>The font's, unless another was set.</summary>
    public override Material Material
    {
        get => base.Material == null ? Font.Material : base.Material;
        set
        {
            base.Material = value;
            // Parts are marked too, since they take their material from the label's. Setting null
            // goes back to the font's.
            SetDirty();
        }
    }

    public Material SharedMaterial { get => Material; set => Material = value; }

    public Material OwnMaterial
    {
        get
        {
            var present = Material;
            if (own != null && ReferenceEquals(present, own))
                return own;
            // Reached on the first request, or when another material was set since the last copy;
            // the new copy then starts from that one. Even a read therefore changes Material and
            // marks the label dirty.
            own = new Material(present) { Name = present.Name + " (Instance)" };
            Material = own;
            return own;
        }
        set => Material = value;
    }

    public override Texture MainTexture => Font.Atlas.Texture;

    public Color OutlineColor
    {
        get => Material.GetColor(TextMaterial.OutlineColor);
        // Writing goes to the label's own copy, so texts that share the material keep their
        // outline. Reading makes no copy.
        set => OwnMaterial.SetColor(TextMaterial.OutlineColor, value);
    }

    /// <summary>0 to 0.5.</summary>
    public float OutlineWidth
    {
        get => Material.GetFloat(TextMaterial.OutlineWidth);
        set => OwnMaterial.SetFloat(TextMaterial.OutlineWidth, value);
    }

    /// <summary>The children that draw what this label's font lacks.</summary>
    public IReadOnlyList<LabelPart> Parts => parts;

    public void Rearrange()
    {
        arranger.Forget(text: false);
        SetDirty();
    }

    public override void SetLayoutDirty()
    {
        base.SetLayoutDirty();
        LayoutDirtied?.Invoke();
    }

    void Change<T>(ref T field, T value, bool reads = false)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        // Stored and forgotten before anything is marked, because listeners of LayoutDirtied may
        // ask for the preferred size at once and must get the new one.
        field = value;
        arranger.Forget(reads);
        SetVerticesDirty();
        SetLayoutDirty();
    }

    void SetDirty()
    {
        SetVerticesDirty();
        SetMaterialDirty();
        foreach (var part in parts)
            if (part != null)
            {
                part.SetVerticesDirty();
                part.SetMaterialDirty();
            }
    }

    protected internal override void Fill(MeshBuilder mesh)
    {
        var placed = Layout;
        var material = Material;
        seen = material;
        seenRevision = material.Revision;
        placed.Write(0, material, new UiTextSink(mesh));
        // Slot 0 is the label's own, so 3 slots need 2 parts.
        FitParts(placed.Slots.Count - 1);
        if (!watched)
        {
            // The flag keeps the label from entering the watch list again with every Fill.
            watched = true;
            LabelWatch.Add(this);
        }
    }

    void FitParts(int needed)
    {
        if (needed == 0 && parts.Count == 0)
            return;
        parts.RemoveAll(static p => p == null);
        // A copied label comes with copies of the parts.
        if (parts.Count == 0)
            for (int i = 0; i < Rect.ChildCount; i++)
                if (Rect.GetChild(i).SceneObject.Get<LabelPart>() is { } found)
                    parts.Add(found);
        for (int i = parts.Count; i < needed; i++)
        {
            var o = new SceneObject("Text part", Rect, ui: true) { Layer = SceneObject.Layer, Flags = ObjectFlags.DontSave };
            parts.Add(o.Add<LabelPart>());
        }
        // Surplus parts are kept. With 2 slots and 3 parts, the last two get slots 2 and 3, find
        // no source there and draw nothing until they are needed again.
        for (int i = 0; i < parts.Count; i++)
            parts[i].Show(this, i + 1);
    }

    /// <summary>What others change without a word: the material's values, the switch, the tint.</summary>
    internal void Check()
    {
        // The switch matters because parts draw only while the label is enabled, so they must be
        // filled anew when it changes. Both values are stored at once, so one change marks the
        // label once and not every frame.
        if (seen != null && seen.Revision != seenRevision || wasEnabled != Enabled)
        {
            seenRevision = seen == null ? 0 : seen.Revision;
            wasEnabled = Enabled;
            SetDirty();
        }
        for (int i = 0; i < parts.Count; i++)
            if (parts[i] != null)
                parts[i].Tint = Tint;
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        // Only the copy made here is destroyed; a shared material stays for its other users.
        Destroy(own);
    }
}

readonly struct UiTextSink(MeshBuilder mesh) : ITextSink
{
    public void Quad(in TextCorner bottomLeft, in TextCorner topLeft, in TextCorner topRight, in TextCorner bottomRight)
    {
        // Taken before the corners are added, so the triangles point at this quad: with 8 vertices
        // present they are 8, 9, 10 and 8, 10, 11.
        int at = mesh.VertexCount;
        mesh.Add(bottomLeft.ToVertex());
        mesh.Add(topLeft.ToVertex());
        mesh.Add(topRight.ToVertex());
        mesh.Add(bottomRight.ToVertex());
        mesh.Triangle(at, at + 1, at + 2);
        mesh.Triangle(at, at + 2, at + 3);
    }
}
