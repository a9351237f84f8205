using System;
using System.Numerics;

// Things that float. Their steps are told in frames of 30 a second, whatever the rate is.

/// <summary>Bobs up and down.</summary>
public class HangingObject : Behaviour
{
    const float Rate = 30, Step = .001f;

    public float Speed = 2, Length = 1.3f;

    void Update() => Transform.Position += Vector3.UnitY * (Length * MathF.Sin((float)(Time.Now * Speed % MathF.Tau)) * Step * Time.Delta * Rate);
}

/// <summary>Hovers beside what it belongs to, upright, and turns.</summary>
public class HangingOverUFO : Behaviour
{
    const float Rate = 30;

    public Vector3 posOffset;

    /// <summary>Degrees a frame.</summary>
    public float rotatingSpeed = 1;
    [Runtime] Vector3 euler;

    void LateUpdate()
    {
        if (Transform.Parent is not { } parent || parent == null)
            return;
        Transform.Position = parent.Position + posOffset;
        euler = new(0, (euler.Y + rotatingSpeed * Time.Delta * Rate) % 360, 0);
        Transform.Rotation = Angles.ToRotation(euler);
    }
}

/// <summary>Swims from one chance place to the next.</summary>
public class RandomMovement : Behaviour
{
    const float Near = .1f;

    public Vector3 movementRange = new(5);

    /// <summary>Units a second.</summary>
    public float speed = 2;
    [Runtime] Vector3 targetPosition;

    void Start() => SetNewTargetPosition();

    void Update()
    {
        var way = targetPosition - Transform.Position;
        float step = speed * Time.Delta, left = way.Length();
        Transform.Position = left <= step ? targetPosition : Transform.Position + way / left * step;
        if (Vector3.Distance(Transform.Position, targetPosition) < Near)
            SetNewTargetPosition();
    }

    public void SetNewTargetPosition()
    {
        float x = Within(movementRange.X), y = Within(movementRange.Y), z = Within(movementRange.Z);
        targetPosition = Transform.Position + new Vector3(x, y, z);
    }

    static float Within(float range) => (Random.Shared.NextSingle() * 2 - 1) * range;
}

/// <summary>Petals that come to a certain place drift on from there with the water.</summary>
public class SeaweedflowerTrigger : Behaviour
{
    const float SecondsLeft = 15;
    static readonly Vector3 flow = new(0, 0, -.5f);

    /// <summary>The place, by its collider.</summary>
    public SceneObject col;
    [Runtime] ParticleSystem ps;

    void Start() => ps = Get<ParticleSystem>();

    void Update()
    {
        if (ps != null && col != null && col.Get<Collider>() is { IsDestroyed: false } place)
            ps.Divert(place, flow, SecondsLeft);
    }
}
