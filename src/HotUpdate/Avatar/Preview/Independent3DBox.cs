/*
 * Ties one subject to a camera of its own and to the picture that shows it, by way of a borrowed
 * render texture. Independent3DManager fills the properties once the scene is there: it calls Draw
 * if a texture is wanted, then Take, then Touch, which needs the Item that Take has set. Later
 * UpdateItem swaps the subject and UpdateRT moves the view to another picture. Release gives the
 * texture back and destroys Root with all that hangs below it.
 */
using System;
using System.Numerics;

/// <summary>One subject on one picture. Whoever asked for it releases it.</summary>
public class Independent3DBox(int id)
{
    const string Layer = "UI3D";

    public int ID { get; } = id;
    public SceneObject Scene { get; set; }
    public SceneObject SceneRoot { get; set; }

    /// <summary>Everything that goes with the box stands below it.</summary>
    public SceneObject Root { get; set; }
    public Camera Camera { get; set; }
    public RenderTexture RT { get; set; }
    public RawImage TargetImage { get; set; }
    public SceneObject Item { get; set; }
    public Action<Independent3DBox> OnUpdate { get; set; }
    public IIndependent3DSceneProvider SceneProvider { get; set; }
    public bool IsCreateFinish { get; set; }

    internal void Draw(RawImage image, int width, int height, RenderFormat format)
    {
        var size = image.SceneObject.Rect.Rect;
        // Each side that is 0 comes from the picture, cut to whole pixels: a width of 0 and a
        // height of 512 on a picture 300.7 wide borrow 300 by 512.
        RT = RenderTexture.Borrow(width == 0 ? (int)size.Width : width, height == 0 ? (int)size.Height : height, format);
        Camera.Target = RT;
        image.Texture = RT;
        TargetImage = image;
    }

    internal void Take(SceneObject item)
    {
        Item = item;
        item.SetLayer(Layers.Index(Layer));
        item.Transform.SetParent(Root.Transform, false);
        (item.Transform.LocalPosition, item.Transform.LocalRotation, item.Transform.LocalScale) = (Vector3.Zero, Quaternion.Identity, Vector3.One);
    }

    internal void Touch(Independent3DCameraComponent touch, Action<SceneObject> onClickCallback) => touch.SetCameraController(new(Item.Transform, onClickCallback), Camera);

    public void UpdateItem(IIndependent3DItemProvider newItemProvider, Action<SceneObject> onClickCallback = null)
    {
        var before = Item;
        Take(newItemProvider.GetItem());
        // The old controller holds the transform of the subject that is about to go, so a new one
        // is needed. It knows only the callback given here; the former one is dropped.
        if (TargetImage.SceneObject.Get<Independent3DCameraComponent>() is { } touch)
            Touch(touch, onClickCallback);
        // Destroys the former subject, so the provider has to hand out another object than the
        // current Item.
        EngineObject.Destroy(before);
        OnUpdate?.Invoke(this);
    }

    /// <summary>Moves to another picture.</summary>
    public void UpdateRT(RawImage newTargetImage, int width, int height)
    {
        var before = RT;
        Draw(newTargetImage, width, height, RenderFormat.Color);
        Touch(newTargetImage.SceneObject.Add<Independent3DCameraComponent>(), null);
        // Returned only now that camera and new picture use the new texture.
        if (before != null)
            before.Return();
    }

    public void Release()
    {
        Independent3DManager.Instance.RemoveBox(ID);
        // The camera must let go of the texture before it goes back, or it would go on drawing
        // into one that others may borrow.
        if (Camera != null)
            Camera.Target = null;
        if (RT != null)
            RT.Return();
        RT = null;
        EngineObject.Destroy(Root);
        Item = null;
        SceneProvider?.BoxDestory();
    }
}
