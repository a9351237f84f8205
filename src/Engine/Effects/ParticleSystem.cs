using System;
using System.Linq;
using System.Numerics;

namespace Engine;

public enum ParticleShape { Dot, Heart, Star, Ring, Petal, Note }

/// <summary>
/// Small shapes that fly about the object. Where each one is follows from the time alone, so any moment can be shown, and always looks the same.
/// </summary>
public sealed class ParticleSystem : Behaviour, IEffect
{
    /// <summary>Seconds in which <see cref="Count"/> of them begin.</summary>
    public float Duration = 2;
    public int Count = 16;

    /// <summary>Repeats itself without a seam, as if it had always been running.</summary>
    public bool Loop = true;

    /// <summary>All begin together.</summary>
    public bool Burst;

    /// <summary>Seconds, from and to.</summary>
    public Vector2 Life = new(1, 1.6f);
    public Vector2 Size = new(.05f, .09f);

    /// <summary>The size at the end, as a part of that in the middle.</summary>
    public float Grow = .6f;

    /// <summary>The box in which they begin.</summary>
    public Vector3 Area = new(.5f, .1f, .5f);
    public Vector3 Velocity = new(0, .5f, 0);

    /// <summary>How much they differ from the velocity, to all sides.</summary>
    public float Spread = .15f;
    public Vector3 Gravity;

    /// <summary>How far they sway sideways.</summary>
    public float Sway = .04f;

    /// <summary>Turns a second.</summary>
    public float Spin = .1f;
    public ParticleShape Shape;

    /// <summary>Up to four.</summary>
    public Color[] Colors = [Color.White];
    public bool PlayOnAwake = true;

    [Runtime] MeshRenderer shown;
    [Runtime] Material look;
    [Runtime] float time;
    [Runtime] bool paused;

    public bool IsPaused => paused;

    public float Time
    {
        get => time;
        set
        {
            time = MathF.Max(value, 0);
            if (look != null)
                look.SetFloat("_At", time);
        }
    }

    void Awake()
    {
        shown = SceneObject.GetOrAdd<MeshRenderer>();
        shown.CastsShadow = false;
        shown.SharedMaterial = look = new(Shader.Find("Effects/Particles"));
        Build();
        paused |= !PlayOnAwake;
        Time = time;
    }

    /// <summary>After fields have changed.</summary>
    public void Build()
    {
        // Those of the last turn may still fly.
        int turns = Loop ? (int)MathF.Ceiling(1 + Life.Y / Duration) : 1, slots = Count * turns;
        float t = Life.Y;
        var reach = Area / 2 + Vector3.Abs(Velocity) * t + new Vector3(Spread * t + Sway + Size.Y) + Vector3.Abs(Gravity) * (t * t / 2);
        var mesh = new MeshData { Positions = new Vector3[slots * 4], Normals = new Vector3[slots * 4], Uv = new Vector2[slots * 4], Uv2 = new Vector2[slots * 4] };
        var corners = new int[slots * 6];
        for (int i = 0; i < slots; i++)
        {
            for (int k = 0; k < 4; k++)
            {
                int v = i * 4 + k;
                // The shader puts them in their places; these say how far they may get.
                mesh.Positions[v] = k % 2 == 0 ? -reach : reach;
                mesh.Normals[v] = Vector3.UnitZ;
                mesh.Uv[v] = new(k is 1 or 2 ? 1 : -1, k > 1 ? 1 : -1);
                mesh.Uv2[v] = new(i, 0);
            }
            new[] { 0, 1, 2, 0, 2, 3 }.Select(k => i * 4 + k).ToArray().CopyTo(corners, i * 6);
        }
        mesh.Submeshes.Add(corners);
        shown.Mesh = new(mesh);
        look.SetVector("_Timing", new(Duration, turns * Duration, Loop ? 1 : 0, Burst ? 1 : 0));
        look.SetVector("_Life", new(Life.X, Life.Y, Grow, Spin));
        look.SetVector("_Area", new(Area, Count));
        look.SetVector("_Velocity", new(Velocity, Spread));
        look.SetVector("_Gravity", new(Gravity, Sway));
        look.SetVector("_Size", new(Size.X, Size.Y, (int)Shape, 0));
        for (int i = 0; i < 4; i++)
            look.SetColor("_Color" + i, Colors.Length == 0 ? Color.White : Colors[i % Colors.Length]);
    }

    void Update()
    {
        if (!paused)
            Time = time + Engine.Time.Delta;
    }

    public void Restart()
    {
        paused = false;
        Time = 0;
    }

    public void Pause() => paused = true;

    /// <summary>Goes on by so many seconds, or stands so many after its start; then it pauses.</summary>
    public void Simulate(float seconds, bool restart)
    {
        Time = restart ? seconds : time + seconds;
        paused = true;
    }
}
