using System;

namespace Engine;

/// <summary>
/// Shows the live <see cref="VirtualCamera"/> through the camera beside it and blends when another becomes live.
/// It moves once a frame, after animations and before all other late updates. Without a virtual camera it leaves the camera alone.
/// </summary>
[Requires(typeof(Camera))]
[UpdateOrder(-100)]
public sealed class CameraBrain : Behaviour
{
    internal static CameraBrain Latest;

    /// <summary>Seconds to ease from one view to the next; 0 cuts.</summary>
    public float BlendTime = 0.5f;

    /// <summary>After each step: for what has its place in the picture, such as name plates.</summary>
    public event Action Updated;

    Camera camera;
    Shot from;
    Transform space;
    float blendTime, blended;
    bool hasShown;

    public VirtualCamera Live { get; private set; }

    public bool IsBlending => blended < blendTime;

    void OnEnable()
    {
        Latest = this;
        camera = Get<Camera>();
        hasShown = false;
        Live = null;
    }

    void LateUpdate() => Step(Time.Delta);

    /// <summary>Moves on by hand, beside what each frame does.</summary>
    public void Step(float seconds)
    {
        VirtualCamera next = null;
        var active = VirtualCamera.Active;
        for (int i = 0; i < active.Count; i++)
        {
            active[i].Step(seconds);
            if (active[i].Outranks(next))
                next = active[i];
        }
        if (next is not null)
            Show(next, seconds);
        else
            Live = null;
        Updated?.Invoke();
    }

    void Show(VirtualCamera next, float seconds)
    {
        if (!ReferenceEquals(next, Live))
        {
            Live = next;
            blendTime = hasShown ? BlendTime : 0;
            blended = 0;
            // A blend that begins on a moving boat goes along with it.
            space = next.Transform.Parent;
            from = Shot.Of(camera).SeenFrom(space);
        }
        hasShown = true;
        var shot = Shot.Of(next);
        blended = MathF.Min(blended + seconds, blendTime);
        if (IsBlending)
        {
            float t = blended / blendTime;
            shot = Shot.Between(from.OutOf(space), shot, t * t * (3 - 2 * t));
        }
        shot.Show(camera);
    }
}
