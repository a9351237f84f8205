/*
 * Checks the canvas without looking at pixels: sizes and corners, the number of draws, the cost of
 * idle frames, materials under a mask and the order of raycast hits. The tests build a small tree
 * on the canvas, let Frames bring it up to date and then read Geometry, rects or hits. Geometry
 * and rendering materials are read after Frames, because a change reaches them there.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Xunit;

namespace Engine.Tests;

public class CanvasTests : UiTest
{
    [Fact]
    public void A_panel_made_outside_of_any_canvas_fits_in_when_it_gets_a_parent()
    {
        Screen.Resize(540, 1170);
        var panel = new SceneObject("panel", null, ui: true);
        var card = new SceneObject("card", panel.Transform, ui: true);
        // The margins are left, bottom, right and top, as the corners below show: the left edge is
        // at 10 and the upper one 40 below the top.
        card.Rect.Stretch(10, 20, 30, 40);
        card.Add<Image>();
        Assert.Null(card.Rect.Canvas);
        // Without a canvas the panel has its initial 100 by 100, which leaves 100 - 10 - 30 by 100
        // - 20 - 40.
        Assert.Equal(new Vector2(60, 40), card.Rect.Size);
        Frames();

        panel.Transform.SetParent(canvas.Transform, keepWorld: false);
        panel.Rect.Stretch();
        Frames();
        Assert.Same(canvas, card.Rect.Canvas);
        // The canvas keeps a height of 1624 units, and its width follows the proportion of the
        // screen: about 749.5 here.
        Assert.Equal(1624 * 540 / 1170f, canvas.Rect.Size.X, 0.01);
        Assert.Equal(canvas.Rect.Size - new Vector2(40, 60), card.Rect.Size);
        var corners = new Vector3[4];
        card.Rect.GetWorldCorners(corners);
        Assert.Equal(10 * canvas.ScaleFactor, corners[0].X, 0.01);
        Assert.Equal(1170 - 40 * canvas.ScaleFactor, corners[2].Y, 0.01);
        Assert.Single(canvas.Geometry.Draws);
    }

    [Fact]
    public void Neighbours_share_a_draw_unless_something_lies_between()
    {
        var a = new Texture2D(2, 2);
        var b = new Texture2D(2, 2);
        // Three cells with a picture and a label each, then a label under a picture.
        for (int i = 0; i < 3; i++)
        {
            Make<RawImage>("picture", canvas.Transform, 0, i * 100, 90, 90).Texture = a;
            Make<RawImage>("label", canvas.Transform, 100, i * 100, 90, 90).Texture = b;
        }
        Frames();
        // The labels lie beside the pictures, so the three pictures can be drawn together and the
        // three labels after them, although they alternate in the tree.
        Assert.Equal(2, canvas.Geometry.Draws.Count);
        // Spans 150 to 240 and so lies over the first label, which ends at 190. Drawn with the
        // other pictures it would end up under that label, so it needs a third draw.
        Make<RawImage>("cover", canvas.Transform, 150, 0, 90, 90).Texture = a;
        Frames();
        Assert.Equal(3, canvas.Geometry.Draws.Count);
    }

    [Fact]
    public void What_is_only_there_to_be_touched_costs_no_picture()
    {
        var area = Make<Image>("area", canvas.Transform, 0, 0, 300, 300);
        area.Color = Color.Clear;
        Frames();
        Assert.Empty(canvas.Geometry.Draws);
        var hits = new List<PointerHit>();
        var corners = new Vector3[4];
        area.Rect.GetWorldCorners(corners);
        // The mean of two opposite corners is the middle of the area in screen space.
        canvas.Raycast(new Vector2(corners[0].X + corners[2].X, corners[0].Y + corners[2].Y) / 2, hits);
        Assert.Same(area, Assert.Single(hits).Graphic);

        area.Color = Color.White.WithAlpha(.1f);
        Frames();
        Assert.Single(canvas.Geometry.Draws);
        // A mask cuts to its shape, seen or not.
        area.Color = Color.Clear;
        area.SceneObject.Add<Mask>();
        Frames();
        Assert.Equal(2, canvas.Geometry.Draws.Count);
    }

    [Fact]
    public void Nothing_is_rebuilt_or_allocated_when_nothing_changes()
    {
        for (int i = 0; i < 200; i++)
            Make<Image>("i", canvas.Transform, i, i, 50, 50).Radius = 8;
        // Lets the work of building the images settle before anything is measured.
        Frames(3);
        int revision = canvas.Geometry.Revision;
        // The runtime itself may allocate once or twice.
        long least = long.MaxValue;
        for (int i = 0; i < 4; i++)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            Frames(20);
            // Takes the best of four rounds: one round without any allocation is enough, while
            // code that allocates in each frame would show in all of them.
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }
        Assert.Equal(0, least);
        Assert.Equal(revision, canvas.Geometry.Revision);
    }

    [Fact]
    public void A_mask_gives_its_content_copies_of_their_materials()
    {
        var own = new Material(Shader.Find("Test/Own"));
        own.SetFloat("_Amount", 1);
        var picture = Make<Image>("picture", canvas.Transform, 0, 0, 50, 50);
        picture.Material = own;
        Frames();
        Assert.Same(own, picture.MaterialForRendering);
        // The mask goes on the canvas object itself, which makes the existing picture its content.
        canvas.SceneObject.Add<Image>();
        canvas.SceneObject.Add<Mask>();
        Frames();
        var copy = picture.MaterialForRendering;
        Assert.NotSame(own, copy);
        own.SetFloat("_Amount", 2);
        Frames();
        // A change of the own material must be carried into the same copy. A new copy would fail
        // here, and a stale one at the next assert.
        Assert.Same(copy, picture.MaterialForRendering);
        Assert.Equal(2, copy.GetFloat("_Amount"));
        Assert.Equal(1, copy.GetInt("_Stencil"));
    }

    [Fact]
    public void Raycasts_find_the_topmost_first_and_respect_groups_and_masks()
    {
        var window = Make<RectMask>("window", canvas.Transform, 0, 0, 100, 100);
        // Reaches to 300, but its window ends at 100, so it is hit at 50 and not at 150.
        Make<Image>("cut", window.Transform, 0, 0, 300, 300);
        var low = Make<Image>("low", canvas.Transform, 0, 0, 300, 300);
        var group = Make<CanvasGroup>("group", canvas.Transform, 0, 0, 300, 300);
        Make<Image>("high", group.Transform, 0, 0, 300, 300);
        // Turned away, a card has no width left: not even its middle catches anything.
        Make<Image>("turned", canvas.Transform, 0, 0, 100, 100).Transform.LocalScale = new(0, 1, 1);
        var second = new SceneObject("second", null, ui: true).Add<Canvas>();
        // Sorting order goes before tree order: this canvas comes last at -1 and first once it is
        // set to 1.
        second.SortingOrder = -1;
        Make<Image>("below", second.Transform, 0, 0, 300, 300);

        var hits = new List<PointerHit>();
        string Names(float x)
        {
            // The list is used again for each call, and the exact names expected below rely on
            // RaycastAll dropping the earlier hits.
            EventSystem.RaycastAll(new(x, 50), hits);
            return string.Join(" ", hits.Select(h => h.SceneObject.Name));
        }
        Assert.Equal("high low cut below", Names(50));
        Assert.Equal("high low below", Names(150));
        // Shuts out high through its group, and the next line shuts out low by itself, so the hits
        // pass through to what lies beneath.
        group.BlocksRaycasts = false;
        low.RaycastTarget = false;
        second.SortingOrder = 1;
        Assert.Equal("below cut", Names(50));
    }
}
