using System.Collections.Generic;

namespace Engine;

/// <summary>
/// A view that the <see cref="CameraBrain"/> can show. It stands where its object does, and what moves the object moves it:
/// tweens, an <see cref="Animator"/>, a <see cref="CameraBody"/>, a <see cref="CameraAim"/>.
/// </summary>
public sealed class VirtualCamera : Behaviour
{
    internal static readonly List<VirtualCamera> Active = [];
    static int activations;

    /// <summary>The highest active one is live; of equals, the one switched on last.</summary>
    public int Priority;

    /// <summary>What a <see cref="CameraFraming"/> keeps in the picture.</summary>
    public Transform Follow;

    /// <summary>What a <see cref="CameraAim"/> turns to.</summary>
    public Transform LookAt;

    public bool Orthographic;
    public float OrthographicSize = 5;
    public float FieldOfView = 60;
    public float Near = 0.3f;
    public float Far = 1000;

    int activation;
    bool isNew, restsWithPicture;

    /// <summary>Stands and sees like that camera does now.</summary>
    public void TakeFrom(Camera camera)
    {
        Transform.Place(camera.Transform.Position, camera.Transform.Rotation);
        Orthographic = camera.Orthographic;
        OrthographicSize = camera.OrthographicSize;
        FieldOfView = camera.FieldOfView;
        Near = camera.Near;
        Far = camera.Far;
    }

    void OnEnable()
    {
        if (!restsWithPicture)
            activation = ++activations;
        isNew = true;
        Active.Add(this);
    }

    void OnDisable()
    {
        Active.Remove(this);
        // A page that is covered and comes back shows the same view as before.
        var off = Owner.Transform;
        while (off is not null && off.Owner.ActiveSelf)
            off = off.Parent;
        restsWithPicture = off is not null && CameraBrain.Latest is { IsDestroyed: false } brain && brain.Transform.IsBelow(off);
    }

    internal bool Outranks(VirtualCamera other) =>
        other is null || Priority > other.Priority || Priority == other.Priority && activation > other.activation;

    internal void Step(float seconds)
    {
        if (SceneObject.Get<CameraBody>() is { IsLive: true } body)
            body.Move(this, seconds, isNew);
        if (SceneObject.Get<CameraAim>() is { IsLive: true } aim)
            aim.Turn(this, seconds, isNew);
        isNew = false;
    }
}
