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
    [Authored] Color[] gradient;

    [Authored] TextCircle circle = new();

    readonly TextLayout layout = new();
    readonly List<LabelPart> parts = [];
    Material own, seen;
    int seenRevision;
    Rect arrangedIn;
    Color painted;
    FontAsset readWith;
    bool readDirty = true, arrangeDirty = true, watched;

    public event Action<TextLayout> Arranged;

    /// <summary>Raised whenever the wanted size may have changed.</summary>
    public event Action LayoutDirtied;

    public string Text { get => settings.Text; set => Change(ref settings.Text, value ?? "", reads: true); }

    /// <summary>Off: tags are plain text. Use that for what people write.</summary>
    public bool Markup { get => settings.Markup; set => Change(ref settings.Markup, value, reads: true); }

    /// <summary>Null for the default font.</summary>
    public FontAsset Font
    {
        get => settings.Font == null ? FontAsset.Default : settings.Font;
        set
        {
            if (ReferenceEquals(settings.Font, value))
                return;
            Change(ref settings.Font, value, reads: true);
            SetMaterialDirty();
        }
    }

    /// <summary>Null for the default pictures.</summary>
    public SpriteAsset Sprites { get => settings.Sprites; set => Change(ref settings.Sprites, value, reads: true); }

    public TextStyle Style { get => settings.Style; set => Change(ref settings.Style, value, reads: true); }

    /// <summary>100 to 900; 0 for the font's own.</summary>
    public int Weight { get => settings.Weight; set => Change(ref settings.Weight, value, reads: true); }

    public float FontSize { get => settings.AutoSize ? Layout.Size : settings.Size; set => Change(ref settings.Size, value, reads: settings.Markup); }
    public TextAlign Align { get => settings.Align; set => Change(ref settings.Align, value); }
    public TextAnchor Anchor { get => settings.Anchor; set => Change(ref settings.Anchor, value); }
    public bool Wrap { get => settings.Wrap; set => Change(ref settings.Wrap, value); }
    public TextOverflow Overflow { get => settings.Overflow; set => Change(ref settings.Overflow, value); }
    public float CharacterSpacing { get => settings.CharacterSpacing; set => Change(ref settings.CharacterSpacing, value); }
    public float WordSpacing { get => settings.WordSpacing; set => Change(ref settings.WordSpacing, value); }
    public float LineSpacing { get => settings.LineSpacing; set => Change(ref settings.LineSpacing, value); }
    public float ParagraphSpacing { get => settings.ParagraphSpacing; set => Change(ref settings.ParagraphSpacing, value); }

    /// <summary>Left, top, right, bottom; may be negative.</summary>
    public Vector4 Margin { get => settings.Margin; set => Change(ref settings.Margin, value); }

    public bool AutoSize { get => settings.AutoSize; set => Change(ref settings.AutoSize, value); }
    public float SmallestSize { get => settings.SmallestSize; set => Change(ref settings.SmallestSize, value); }
    public float LargestSize { get => settings.LargestSize; set => Change(ref settings.LargestSize, value); }

    public int MaxVisibleCharacters
    {
        get => settings.MaxVisibleCharacters;
        set
        {
            if (settings.MaxVisibleCharacters == value)
                return;
            settings.MaxVisibleCharacters = value;
            Rearrange();
        }
    }

    public int MaxVisibleLines { get => settings.MaxVisibleLines; set => Change(ref settings.MaxVisibleLines, value); }

    /// <summary>Multiplies the letters' colours: top and bottom, or top left, top right, bottom left, bottom right. Null for none.</summary>
    public Color[] Gradient
    {
        get => gradient;
        set
        {
            gradient = value;
            Rearrange();
        }
    }

    public TextCircle Circle => circle;

    public TextLayout Layout
    {
        get
        {
            Read();
            var rect = Transform is RectTransform r ? r.Rect : default;
            bool same = rect.X == arrangedIn.X && rect.Y == arrangedIn.Y && rect.Width == arrangedIn.Width && rect.Height == arrangedIn.Height;
            if (!arrangeDirty && same && (Arranged == null && !circle.On || painted == Color))
            {
                if (painted != Color)
                    layout.Paint(painted = Color, gradient);
                return layout;
            }
            arrangeDirty = false;
            arrangedIn = rect;
            layout.Arrange(rect);
            layout.Paint(painted = Color, gradient);
            if (circle.On)
                circle.Bend(layout, inScene: false);
            Arranged?.Invoke(layout);
            return layout;
        }
    }

    void Read()
    {
        var font = Font;
        if (!readDirty && ReferenceEquals(readWith, font))
            return;
        readDirty = false;
        readWith = font;
        arrangeDirty = true;
        layout.Read(settings);
    }

    /// <summary>Independent of the present width.</summary>
    public float PreferredWidth
    {
        get
        {
            Read();
            return Math.Max(layout.PreferredWidth + settings.Margin.X + settings.Margin.Z, 0);
        }
    }

    public float PreferredHeight => HeightFor(Transform is RectTransform rect ? rect.Size.X : float.PositiveInfinity);

    public float HeightFor(float width)
    {
        Read();
        return Math.Max(layout.PreferredHeight(Math.Max(width - settings.Margin.X - settings.Margin.Z, 0)) + settings.Margin.Y + settings.Margin.W, 0);
    }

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
            SetVerticesDirty();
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
        arrangeDirty = true;
        SetVerticesDirty();
    }

    public override void OnRectChanged()
    {
        SetVerticesDirty();
        for (int i = 0; i < parts.Count; i++)
            if (parts[i] != null)
                parts[i].SetVerticesDirty();
    }

    public override void SetLayoutDirty()
    {
        base.SetLayoutDirty();
        LayoutDirtied?.Invoke();
    }

    void Change<T>(ref T field, T value, bool reads = false)
    {
        if (System.Collections.Generic.EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        readDirty |= reads;
        arrangeDirty = true;
        SetVerticesDirty();
        SetLayoutDirty();
    }

    protected internal override void Fill(MeshBuilder mesh)
    {
        var placed = Layout;
        var material = Material;
        seen = material;
        seenRevision = material.Revision;
        placed.Write(0, TextMaterial.Padding(material), new UiTextSink(mesh));
        FitParts(placed.Slots.Count - 1);
        if (!watched)
        {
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
            for (int i = 0; i < Transform.ChildCount; i++)
                if (Transform.GetChild(i).SceneObject.Get<LabelPart>() is { } found && found != null)
                    parts.Add(found);
        for (int i = parts.Count; i < needed; i++)
        {
            var o = new SceneObject("Text part", Transform, ui: true) { Layer = SceneObject.Layer, Flags = ObjectFlags.DontSave };
            parts.Add(o.Add<LabelPart>());
        }
        for (int i = 0; i < parts.Count; i++)
            parts[i].Show(this, i + 1);
    }

    /// <summary>The material was changed in place: the room that the letters' effects need may be another.</summary>
    internal void CheckMaterial()
    {
        if (ReferenceEquals(seen, null) || seen.Revision == seenRevision && ReferenceEquals(seen, Material))
            return;
        SetVerticesDirty();
        foreach (var part in parts)
            if (part != null)
                part.SetVerticesDirty();
        seenRevision = seen.Revision;
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        if (own != null)
            Destroy(own);
    }
}

readonly struct UiTextSink(MeshBuilder mesh) : ITextSink
{
    public void Quad(in TextCorner bottomLeft, in TextCorner topLeft, in TextCorner topRight, in TextCorner bottomRight)
    {
        int at = mesh.VertexCount;
        Add(bottomLeft);
        Add(topLeft);
        Add(topRight);
        Add(bottomRight);
        mesh.Triangle(at, at + 1, at + 2);
        mesh.Triangle(at, at + 2, at + 3);
    }

    void Add(in TextCorner c) =>
        mesh.Add(new UiVertex { Position = c.Position, Color = c.Color, Uv0 = new(c.Uv, 0, 0), Uv1 = new(c.Cell, 0, 0), Normal = -Vector3.UnitZ });
}
