using System;
using System.Collections.Generic;

namespace Engine;

/// <summary>Places in a camera's frame where passes can be added, in their order.</summary>
public enum PassPoint { BeforeShadow, BeforeOpaque, AfterOpaque, AfterTransparent, BeforePost, AfterPost, AfterUi }

/// <summary>A step of a camera's frame that a feature adds. Lives until it is removed.</summary>
public abstract class RenderPass
{
    static readonly List<RenderPass> all = [];

    public abstract PassPoint Point { get; }

    /// <summary>Lower goes first at the same point.</summary>
    public virtual int Order => 0;

    /// <summary>Asked for every camera and frame.</summary>
    public virtual bool Wants(Camera camera) => true;

    public abstract void Record(PassContext context);

    public static void Add(RenderPass pass)
    {
        int at = all.Count;
        while (at > 0 && all[at - 1].Order > pass.Order)
            at--;
        all.Insert(at, pass);
    }

    public static void Remove(RenderPass pass) => all.Remove(pass);

    internal static void Run(PassPoint point, PassContext context)
    {
        for (int i = 0; i < all.Count; i++)
        {
            var pass = all[i];
            if (pass.Point != point || !pass.Wants(context.Camera))
                continue;
            try
            {
                pass.Record(context);
            }
            catch (Exception e)
            {
                Log.Exception(e, pass.GetType().Name);
            }
        }
    }
}

/// <summary>What a pass may do. Its camera's picture goes on where the pass leaves it.</summary>
public sealed class PassContext
{
    internal CameraFrame Frame;

    public Camera Camera { get; internal set; }

    /// <summary>What the camera draws into.</summary>
    public RenderTexture Target { get; internal set; }

    /// <summary>Draws the camera's renderers again, chosen by layer, rendering layers and queue, perhaps all with one material.</summary>
    public void Draw(int layers = -1, int renderingLayers = -1, int firstQueue = 0, int lastQueue = 5000, Material material = null) =>
        Frame.DrawAgain(layers, renderingLayers, firstQueue, lastQueue, material);

    /// <summary>Fills the picture through a material.</summary>
    public void Fill(Material material)
    {
        Drawing.Fill(Target, material, null);
        Frame.Resume();
    }

    /// <summary>The picture so far, stretched into another one.</summary>
    public void CopyTo(RenderTexture to)
    {
        Drawing.Copy(Target, to);
        Frame.Resume();
    }

    /// <summary>Goes on in the camera's picture after something else was drawn.</summary>
    internal void Resume() => Frame.Resume();

    /// <summary>Clears the depth, so that what follows stands before everything.</summary>
    public void ClearDepth() => Frame.Resume(clearDepth: true);
}
