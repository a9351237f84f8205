/*
 * Shows text in the scene and rebuilds its meshes at most once per change and frame phase. Setters
 * store into the settings, tell the arranger what to forget and put the label into a static queue,
 * which RefreshAll empties in the layout phase. Refresh then takes the layout and hands slot 0 to
 * the label's own renderer and each further slot to a child renderer. Changes to a material need
 * no refresh, because TextRenderer notices them itself.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>
/// Text in the scene: a font size of 10 is one unit high. Its renderer holds its material; characters that its font lacks
/// are drawn by child objects with renderers of their own.
/// </summary>
[Requires(typeof(RectTransform)), Requires(typeof(TextRenderer))]
public class WorldLabel : Behaviour, IText, IRectListener
{
    static readonly List<WorldLabel> dirty = [];

    [Authored] TextSettings settings = new();
    [Authored] Color color = Color.White;

    readonly TextArranger arranger = new(inScene: true);
    readonly List<TextRenderer> parts = [];
    Material own;
    /// <summary>
    /// True while a change waits for Refresh; it keeps SetDirty from adding the label again.
    /// </summary>
    bool queued;

    public event Action<TextLayout> Arranged;
    public event Action LayoutDirtied;

    static WorldLabel() => Loop.Add(FramePhase.Layout, RefreshAll);

    public WorldLabel()
    {
        // Settings wrap by default, but a label in the scene starts without wrapping.
        settings.Wrap = false;
        SetDirty();
    }

    public RectTransform Rect => (RectTransform)Transform;

    public TextRenderer Renderer => Get<TextRenderer>();

    public string Text { get => settings.Text; set => Change(ref settings.Text, value ?? "", reads: true); }
    public bool Markup { get => settings.Markup; set => Change(ref settings.Markup, value, reads: true); }
    /// <summary>
    /// Reading gives the default font while none is set, yet the setting stays null, so the label
    /// follows the default.
    /// </summary>
    public FontAsset Font { get => settings.Font == null ? FontAsset.Default : settings.Font; set => Change(ref settings.Font, value, reads: true); }
    public SpriteAsset Sprites { get => settings.Sprites; set => Change(ref settings.Sprites, value, reads: true); }
    public TextStyle Style { get => settings.Style; set => Change(ref settings.Style, value, reads: true); }
    public int Weight { get => settings.Weight; set => Change(ref settings.Weight, value, reads: true); }
    /// <summary>
    /// With AutoSize, reading lays the text out and converts the size found from scene units: 3.6
    /// units are 36. Setting still stores the fixed size. The text needs to be read again only with
    /// markup on.
    /// </summary>
    public float FontSize { get => settings.AutoSize ? Layout.Size * 10 : settings.Size; set => Change(ref settings.Size, value, reads: settings.Markup); }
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
    public int MaxVisibleCharacters { get => settings.MaxVisibleCharacters; set => Change(ref settings.MaxVisibleCharacters, value); }
    /// <summary>
    /// Arrays are compared by reference, so changing an element in place goes unnoticed; assign
    /// another array.
    /// </summary>
    public Color[] Gradient { get => settings.Gradient; set => Change(ref settings.Gradient, value); }
    public TextCircle Circle { get => settings.Circle; set => Change(ref settings.Circle, value ?? new()); }

    public Color Color
    {
        get => color;
        set
        {
            if (color == value)
                return;
            // Bypasses Change: the colour is passed to the arranger with each request, so nothing
            // is forgotten and LayoutDirtied isn't raised.
            color = value;
            SetDirty();
        }
    }

    /// <summary>
    /// Asks the arranger with the present settings, rectangle and colour, so a caller needn't wait
    /// for the queued refresh.
    /// </summary>
    public TextLayout Layout => arranger.Arrange(settings, Rect.Rect, color, Arranged);

    public float PreferredWidth => arranger.PreferredWidth(settings);
    public float PreferredHeight => arranger.PreferredHeight(settings, Rect.Size.X);

    /// <summary>The renderer's, and its font's while it has none.</summary>
    public Material SharedMaterial
    {
        get => Renderer.SharedMaterial == null ? Font.SceneMaterial : Renderer.SharedMaterial;
        set
        {
            // Null returns the label to its font's scene material.
            Renderer.SharedMaterial = value;
            SetDirty();
        }
    }

    public Material OwnMaterial
    {
        get
        {
            var present = SharedMaterial;
            // The copy is reused while it is the material in use. Once another has been set, the
            // next read copies that one.
            if (own != null && ReferenceEquals(present, own))
                return own;
            own = new Material(present) { Name = present.Name + " (Instance)" };
            SharedMaterial = own;
            return own;
        }
        set => SharedMaterial = value;
    }

    public Color OutlineColor
    {
        get => SharedMaterial.GetColor(TextMaterial.OutlineColor);
        // Writes to the label's own copy, so that others using the same material keep their
        // outline. Reading goes through SharedMaterial and makes no copy.
        set => OwnMaterial.SetColor(TextMaterial.OutlineColor, value);
    }

    public float OutlineWidth
    {
        get => SharedMaterial.GetFloat(TextMaterial.OutlineWidth);
        set => OwnMaterial.SetFloat(TextMaterial.OutlineWidth, value);
    }

    /// <summary>The renderers of the children that draw what this label's font lacks.</summary>
    public IReadOnlyList<TextRenderer> Parts => parts;

    public void Rearrange()
    {
        // Treated like a changed setting that doesn't affect how the text is read, but without
        // raising LayoutDirtied.
        arranger.Forget(text: false);
        SetDirty();
    }

    public void OnRectChanged() => SetDirty();

    void OnEnable() => Show(true);

    void OnDisable() => Show(false);

    void Show(bool shown)
    {
        if (Renderer is { } own)
            own.Enabled = shown;
        // Part children can be destroyed from outside, which leaves entries that equal null until
        // the next Refresh drops them.
        foreach (var part in parts)
            if (part != null)
                part.Enabled = shown;
    }

    /// <summary>
    /// With reads, the arranger also forgets the text it has read, as for a new text or font;
    /// without it, just the arrangement. An equal value does nothing. The event comes last, so its
    /// handlers see the new value.
    /// </summary>
    void Change<T>(ref T field, T value, bool reads = false)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        arranger.Forget(reads);
        SetDirty();
        LayoutDirtied?.Invoke();
    }

    void SetDirty()
    {
        if (queued)
            return;
        queued = true;
        dirty.Add(this);
    }

    static void RefreshAll()
    {
        // Counts by index because a Refresh may queue further labels; they are appended and
        // handled in this same pass, where a foreach would throw.
        for (int i = 0; i < dirty.Count; i++)
            if (!dirty[i].IsDestroyed && dirty[i].Owner is { IsTemplate: false })
                dirty[i].Refresh();
            else
                dirty[i].queued = false;
        // Skipped labels had their flag reset above. Otherwise they would count as queued while
        // missing from the list, and no later change could refresh them.
        dirty.Clear();
    }

    /// <summary>Makes the meshes now; otherwise that happens before the frame is drawn.</summary>
    public void Refresh()
    {
        // Reset before the layout is asked for, so that a change made by a handler of Arranged
        // queues the label again.
        queued = false;
        var placed = Layout;
        parts.RemoveAll(static p => p == null);
        // With no parts known, those already among the children are adopted before new ones are
        // made.
        if (parts.Count == 0)
            for (int i = 0; i < Rect.ChildCount; i++)
                if (Rect.GetChild(i).SceneObject.Get<TextRenderer>() is { IsPart: true } found)
                    parts.Add(found);
        // Slot 0 belongs to the label's own renderer, so three slots need two parts. Surplus parts
        // are kept and shown empty.
        for (int i = parts.Count; i < placed.Slots.Count - 1; i++)
        {
            var o = new SceneObject("Text part", Rect, ui: true) { Layer = SceneObject.Layer, Flags = ObjectFlags.DontSave };
            var part = o.Add<TextRenderer>();
            part.IsPart = true;
            part.Enabled = Enabled;
            parts.Add(part);
        }
        // Has to come before the parts, since they include this renderer's bounds in their own.
        Renderer.Show(this, placed, 0);
        for (int i = 0; i < parts.Count; i++)
        {
            var rect = (RectTransform)parts[i].Transform;
            // The same pivot and a stretched rectangle give the part the label's coordinates, in
            // which the layout's positions are expressed.
            rect.Pivot = Rect.Pivot;
            rect.Stretch();
            parts[i].Show(this, placed, i + 1);
        }
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        // Destroys the copy made by OwnMaterial, not a material that was merely assigned.
        Destroy(own);
    }
}
