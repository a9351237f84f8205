using System.Numerics;

namespace Engine;

/// <summary>
/// Small things that fly about the object. The same moment always looks the same, however it was reached, and any can be shown at once.
/// What is changed while it runs holds for those that begin afterwards; sizes and colours over life hold for all.
/// </summary>
public sealed partial class ParticleSystem : Behaviour, IEffect
{
    /// <summary>Seconds in which new ones begin; then it ends or takes another turn.</summary>
    public float Duration = 2;
    public bool Loop = true;

    /// <summary>A loop without a seam: all turns are alike, and there were some before the first.</summary>
    public bool Seamless;

    /// <summary>Begin each second, evenly.</summary>
    public float Rate = 8;

    /// <summary>By time.</summary>
    public ParticleBurst[] Bursts = [];

    /// <summary>Seconds, from and to.</summary>
    public Vector2 Life = new(1, 1.6f);

    /// <summary>From the middle to the edge, from and to.</summary>
    public Vector2 Size = new(.05f, .09f);

    /// <summary>Parts of it, evenly spread over the life.</summary>
    public float[] SizeOverLife = [0, 1, 1, 1, 1, .6f];

    /// <summary>Each takes one place of it.</summary>
    public Gradient Colors = new(Color.White);

    /// <summary>Goes over the colour while it lives.</summary>
    public Gradient ColorOverLife = new(Color.White, Color.White, Color.White, Color.ClearWhite);

    public ParticleShape Shape;

    /// <summary>Around the object's place.</summary>
    public Vector3 Area;
    public Vector3 Velocity;

    /// <summary>How much they differ from the velocity, to all sides.</summary>
    public float Spread;

    /// <summary>Speed away from the middle, from and to.</summary>
    public Vector2 Outward;

    /// <summary>What pulls at them in the world, whichever way the object is turned.</summary>
    public Vector3 Gravity;

    /// <summary>Part of the speed that air takes in a second; 0 for none.</summary>
    public float Drag;

    /// <summary>How far they sway sideways.</summary>
    public float Sway;

    /// <summary>Degrees at the beginning, and those that they turn in a second; from and to.</summary>
    public Vector2 Angle, Turn;
    public ParticleFacing Facing;

    /// <summary>They stay behind when the object moves.</summary>
    public bool InWorld;

    /// <summary>However the parent tilts, they are beside it and above it as if it stood.</summary>
    public bool Upright;

    /// <summary>How fast its time goes.</summary>
    public float Speed = 1;
    public int Seed = 1;
    public bool PlayOnAwake = true;

    [Runtime] double time;
    [Runtime] bool paused, ended = true;

    public bool IsPaused => paused;

    /// <summary>New ones may begin, or some still fly.</summary>
    public bool IsPlaying => !ended || count > 0;

    /// <summary>Seconds since its start.</summary>
    public float Time
    {
        get => (float)time;
        set
        {
            if (value < time)
                Begin();
            Advance(value - time);
        }
    }

    void Awake() => SceneObject.GetOrAdd<ParticleRenderer>().System = this;

    void OnEnable()
    {
        if (PlayOnAwake && !paused)
            Begin();
    }

    void Update()
    {
        if (!paused && IsPlaying)
            Advance(Engine.Time.Delta * Speed);
    }

    /// <summary>Goes on after a pause; begins when nothing runs.</summary>
    public void Play()
    {
        paused = false;
        if (ended)
            Begin();
    }

    /// <summary>Those that fly end their lives.</summary>
    public void Stop() => ended = true;

    public void Pause() => paused = true;

    /// <summary>Ends at once, with nothing left in the air.</summary>
    public void Clear()
    {
        ended = true;
        count = 0;
        isStale = true;
    }

    /// <summary>Has those that fly in another one, and no new ones.</summary>
    public void TakeOver(ParticleSystem from)
    {
        particles = [.. from.particles];
        (count, time) = (from.count, from.time);
        ended = isStale = true;
    }

    public void Restart()
    {
        paused = false;
        Begin();
    }

    /// <summary>Goes on by so many seconds, or stands so many after its start; then it pauses.</summary>
    public void Simulate(float seconds, bool restart)
    {
        if (restart)
            Begin();
        Advance(seconds);
        paused = true;
    }
}
