/*
 * Checks that AvatarViewPortAdapter moves a figure into a frame and scales it to fit.
 */
using System.Numerics;

namespace HotUpdate.Tests;

public class ViewportTests : RunningTest
{
    static SceneObject Box(Vector3 at, float size)
    {
        var o = new SceneObject("box");
        o.Transform.Position = at;
        var model = new SceneObject("model", o.Transform).Add<MeshRenderer>();
        model.Mesh = Primitives.Quad(size);
        return o;
    }

    /// <summary>
    /// A quad of size 2 is halved to 1. One of 0.5 grows only by 1.4, to 0.7, and one of 0.8 keeps
    /// its size.
    /// </summary>
    [Theory]
    [InlineData(2, 0.5f)]
    [InlineData(0.5f, 1.4f)]
    [InlineData(0.8f, 1)]
    public void A_figure_fits_its_frame(float size, float scale)
    {
        var frame = new SceneObject("frame").Add<MeshRenderer>();
        frame.Mesh = Primitives.Quad();
        frame.Transform.Position = new(3, 1, 0);
        var adapter = new SceneObject("adapter").Add<AvatarViewPortAdapter>();
        (adapter.target, adapter.viewport) = (Box(new(-5, 0, 2), size), frame.SceneObject);
        int fitted = 0;
        adapter.Refresh(() => fitted++);
        // Asked twice before a frame has run, the adapter fits once and calls back once.
        adapter.Refresh(() => fitted++);
        Frame(5);
        Assert.Equal(1, fitted);
        Assert.Equal(scale, adapter.target.Transform.LocalScale.X, 0.001f);
        // The depth is taken over too: the figure leaves z = 2 for the frame's 0.
        Assert.Equal(frame.Transform.Position, adapter.target.Transform.Position);
    }
}
