using System;
using System.Numerics;

/// <summary>A small stage of its own behind a picture of a panel: something stands on it, seen from the front, and turns under the finger.</summary>
public sealed class CreatureStage
{
    const float Distance = 9;

    readonly Lifetime life;
    Independent3DBox box;
    bool isSeen = true;

    /// <summary>What stands on it goes below this.</summary>
    public SceneObject Item { get; } = new("Stage");

    /// <param name="scene">Brings the light; a further stage has that of the first.</param>
    /// <param name="place">Stages stand far apart.</param>
    /// <param name="low">What its picture shows: from this height on, and so much.</param>
    public CreatureStage(Lifetime life, IIndependent3DSceneProvider scene, RawImage picture, Vector3 place, float low, float high, Action ready)
    {
        this.life = life;
        var made = Independent3DManager.Instance.Create(scene, Item, picture, 0, 0, place);
        made.completed += () =>
        {
            if (made.Result is not { } found)
                return;
            if (life.HasEnded)
            {
                found.Release();
                return;
            }
            box = found;
            life.OnEnd(box.Release);
            Look(low, high);
            var touch = picture.SceneObject.Get<Independent3DCameraComponent>();
            touch.SetEnableScale(false);
            touch.SetNoNeedCheckUI(true);
            touch.SetSize(1);
            Show(isSeen);
            life.AfterFrames(1, ready);
        };
    }

    void Look(float low, float high)
    {
        var (camera, middle) = (box.Camera, low + high / 2);
        (camera.FieldOfView, camera.CullingMask) = (2 * MathF.Atan2(high / 2, Distance) * 180 / MathF.PI, Layers.Mask("Default", "UI3D"));
        (camera.Transform.LocalPosition, camera.Transform.LocalRotation) = (new(0, middle, -Distance), Quaternion.Identity);
    }

    /// <summary>A side that nobody sees isn't drawn, and doesn't turn.</summary>
    public void Show(bool isSeen)
    {
        this.isSeen = isSeen;
        if (box == null)
            return;
        box.Camera.SceneObject.SetActive(isSeen);
        box.TargetImage.SceneObject.Get<Independent3DCameraComponent>().Enabled = isSeen;
    }

    /// <param name="angle">0 faces the viewer.</param>
    public void Turn(float angle)
    {
        if (box != null)
            box.TargetImage.SceneObject.Get<Independent3DCameraComponent>().SetRotate(angle);
    }

    public void Put(SceneObject subject)
    {
        var place = subject.Transform;
        place.SetParent(Item.Transform, keepWorld: false);
        (place.LocalPosition, place.LocalRotation, place.LocalScale) = (Vector3.Zero, Quaternion.Identity, Vector3.One);
        subject.SetActive(true);
    }
}
