/*
 * Checks how a label answers to changes of its text, font, material and rectangle, and what of
 * that reaches the canvas. A test changes a label and then either calls Frames and looks at the
 * drawn geometry, or reads Layout, Mesh or a preferred size straight away. Letters that the
 * label's font lacks are drawn by child parts with their own texture, so several tests count
 * children and look into Parts. The constructor makes the further fonts known before a test body
 * runs.
 */
using System.Linq;
using System.Numerics;
using Xunit;

namespace Engine.Tests;

public sealed class LabelTests : UiTest
{
    /// <summary>
    /// xUnit makes a new instance for each test, so this runs many times; the flag in Fonts lets
    /// the folder be added only once.
    /// </summary>
    public LabelTests() => Fonts.Use();

    [Fact]
    public void Sizes_are_known_at_once_without_a_canvas_and_every_change_is_told()
    {
        var o = new SceneObject("alone", ui: true);
        var label = o.Add<Label>();
        int told = 0;
        label.LayoutDirtied += () => told++;
        label.Text = "Hello";
        float hello = label.PreferredWidth;
        label.Text = "Hello, hello";
        Assert.True(label.PreferredWidth > hello * 2 && label.PreferredHeight > label.FontSize);
        label.Text = "Hello, hello";
        label.Margin = new(-0.4f, -4, -0.4f, -4);
        // Two new texts and the margin make three; setting the same text a second time must not
        // raise the event.
        Assert.Equal(3, told);
        o.Rect.Size = new(20, 20);
        // The rectangle is now far too narrow for the text, yet the preferred width must not
        // shrink with it.
        Assert.True(label.PreferredWidth > hello * 2);
    }

    [Fact]
    public void Letters_of_other_fonts_are_drawn_by_children_that_come_back_and_are_not_doubled_by_copies()
    {
        var label = Make<Label>("name", canvas.Transform, 0, 0, 700, 100);
        label.Font = new FontAsset(FontFamily.Find("Noto Sans"));
        label.Text = "Mia";
        Frames();
        Assert.Equal(0, label.Rect.ChildCount);
        label.Text = "Mia 美亚 😀";
        Frames();
        // One child draws the two Chinese letters and one the emoji, as Noto Sans has neither.
        Assert.Equal(2, label.Rect.ChildCount);
        Assert.All(label.Parts, p => Assert.Contains(canvas.Geometry.Draws, d => d.Texture == p.MainTexture));

        var copy = EngineObject.Instantiate(label, canvas.Transform);
        Frames();
        // Instantiate copies the children as well. The copy has to take these over; if it made its
        // own parts on top, there would be four.
        Assert.Equal(2, copy.Rect.ChildCount);
        Assert.All(copy.Parts, p => Assert.True(p.Mesh.VertexCount > 0));

        EngineObject.DestroyNow(label.Parts[0].SceneObject);
        // The text is still the same, so the label is asked by hand to lay out again and replace
        // the lost part.
        label.Rearrange();
        Frames();
        Assert.Equal(2, label.Rect.ChildCount);
        label.Text = "Mia";
        Frames();
        Assert.All(label.Parts, p => Assert.Equal(0, p.Mesh.VertexCount));
    }

    [Fact]
    public void A_label_that_is_switched_off_hides_its_parts_too()
    {
        var label = Make<Label>("name", canvas.Transform, 0, 0, 700, 100);
        label.Text = "Mia 😀";
        Frames();
        Assert.Equal(2, canvas.Geometry.Draws.Count);
        label.Enabled = false;
        Frames();
        Assert.Empty(canvas.Geometry.Draws);

        var sign = new SceneObject("sign", null, ui: true).Add<WorldLabel>();
        sign.Text = "Mia 😀";
        Frames();
        sign.Enabled = false;
        // No frame runs between switching off and this check, so the renderers have to stop at
        // once.
        Assert.True(!sign.Renderer.IsLive && !sign.Parts[0].IsLive);
        // The material is exchanged while the sign is off; the part must have taken over the new
        // queue once it is on again.
        sign.SharedMaterial = new Material(sign.SharedMaterial) { RenderQueue = 3010 };
        sign.Enabled = true;
        Frames();
        Assert.Equal(3010, sign.Parts[0].Geometry.Draws[0].Material.RenderQueue);
    }

    [Fact]
    public void Changing_the_material_in_place_makes_room_for_its_effects_and_leaves_other_texts_alone()
    {
        var label = Make<Label>("a", canvas.Transform, 0, 0, 300, 100);
        var other = Make<Label>("b", canvas.Transform, 0, 100, 300, 100);
        label.Text = other.Text = "l";
        Frames();
        // Measures the outer vertices of the mesh, which include the room left around a letter for
        // its effects, and not the ink.
        float Width(Label l) => l.Mesh.Vertices.ToArray().Max(v => v.Position.X) - l.Mesh.Vertices.ToArray().Min(v => v.Position.X);
        float plain = Width(label);
        label.OwnMaterial.SetFloat(TextMaterial.OutlineWidth, 0.4f);
        Frames();
        Assert.True(Width(label) > plain + 4);
        Assert.Equal(plain, Width(other));
        Assert.NotEqual(other.Material.Name, label.Material.Name);
    }

    [Fact]
    public void Copied_fonts_have_their_own_fallbacks_and_a_destroyed_one_gives_way_to_the_default()
    {
        var font = new FontAsset(FontFamily.Find("Noto Sans"));
        var copy = EngineObject.Instantiate(font);
        copy.Fallbacks.Add(new FontAsset(FontFamily.Find("Noto Sans CJK JP")));
        Assert.Empty(font.Fallbacks);
        Assert.Same(copy.Fallbacks[0], copy.For('あ'));

        var label = Make<Label>("a", canvas.Transform, 0, 0, 300, 100);
        label.Font = copy;
        label.Text = "あ";
        Assert.Same(copy.Fallbacks[0], label.Layout.Slots[1]);
        // Nothing is called on the label after this, so reading Layout has to notice by itself
        // that the font is gone.
        EngineObject.DestroyNow(copy);
        Assert.Same(FontAsset.Default, label.Layout.Slots[0]);
    }

    [Fact]
    public void Bent_text_keeps_its_middle_on_top_and_doubles_its_arc_with_the_spacing()
    {
        var label = Make<Label>("a", canvas.Transform, 0, 0, 300, 100);
        label.Text = "ปี่ gAy";
        label.Wrap = false;
        var circle = label.Circle;
        (circle.On, circle.Middle, circle.Radius, circle.Spacing) = (true, true, 200, 0.1f);
        label.Rearrange();
        var all = label.Layout.Characters.ToArray();
        float arc = circle.Arc;
        // The circle's middle is the origin of the layout, so the angle of a letter follows from
        // its center alone; half of pi is the top.
        float Angle(TextCharacter c) => System.MathF.Atan2(c.Center.Y, c.Center.X);
        Assert.Equal(System.MathF.PI / 2, (Angle(all[0]) + Angle(all[^1])) / 2, 0.02f);
        // A capital's middle lies on the circle.
        Assert.Equal(200, all.Single(c => c.Code == 'A').Center.Length(), 0.5f);

        circle.Radius = 300;
        label.Rearrange();
        // Arc is read only after Layout, so that the new radius or spacing has been worked in.
        _ = label.Layout;
        Assert.Equal(arc, circle.Arc, 5);
        circle.Spacing = 0.2f;
        label.Rearrange();
        _ = label.Layout;
        Assert.Equal(2 * arc, circle.Arc, 4);
    }

    [Fact]
    public void Nothing_is_allocated_while_nothing_changes()
    {
        var label = Make<Label>("a", canvas.Transform, 0, 0, 300, 100);
        label.Text = "Still <b>text</b> 你好";
        // The first frames may allocate for glyphs and meshes, so counting starts after them.
        Frames(3);
        long before = System.GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 100; i++)
            _ = label.PreferredWidth + label.PreferredHeight + label.Layout.Characters.Length + label.Mesh.VertexCount;
        Assert.Equal(before, System.GC.GetAllocatedBytesForCurrentThread());
    }
}
