/*
 * Keeps the object's recent world positions, oldest first, and turns them into a strip that faces
 * the camera in each LateUpdate. The strip is a scene object of its own, made in Awake, switched
 * on and off with this component and destroyed with it. Old places go before a new one is added,
 * so the trail of a standing object shortens until nothing is drawn.
 */
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>A ribbon along the way that the object has come.</summary>
public sealed class TrailRenderer : Behaviour, IEffect
{
    const int Most = 40;

    /// <summary>Seconds until a place is forgotten.</summary>
    public float Length = .5f;
    public float Width = .08f;
    public Color Color = Color.White;

    [Runtime] readonly List<(Vector3 Place, double Time)> points = [];
    [Runtime] SceneObject ribbon;
    [Runtime] Mesh mesh;

    void Awake()
    {
        ribbon = new(Name + " ribbon");
        var renderer = ribbon.Add<MeshRenderer>();
        renderer.CastsShadow = false;
        renderer.SharedMaterial = new(Shader.Find("UnlitTransparent"));
        renderer.Mesh = mesh = new();
    }

    void OnEnable() => ribbon.SetActive(true);

    void OnDisable()
    {
        points.Clear();
        if (ribbon != null)
            ribbon.SetActive(false);
    }

    void OnDestroy() => Destroy(ribbon);

    public void Restart() => points.Clear();

    void LateUpdate()
    {
        points.RemoveAll(p => Time.Now - p.Time > Length);
        var at = Transform.Position;
        // A place is added after a move of more than 0.01 units (1e-4 squared). An emptied list
        // takes the current place at once, so Build has at least one point.
        if (points.Count == 0 || Vector3.DistanceSquared(points[^1].Place, at) > 1e-4f)
            points.Add((at, Time.Now));
        if (points.Count > Most)
            points.RemoveAt(0);
        Build();
    }

    void Build()
    {
        int n = points.Count;
        var data = new MeshData { Positions = new Vector3[n * 2], Normals = new Vector3[n * 2], Uv = new Vector2[n * 2], Colors = new uint[n * 2] };
        var corners = new List<int>();
        var towards = Camera.Main is { } camera ? camera.Transform.Forward : Vector3.UnitZ;
        for (int i = 0; i < n; i++)
        {
            // The ends stand in for their missing neighbour. A single point gives zero here, and
            // no triangles.
            var along = points[System.Math.Min(i + 1, n - 1)].Place - points[System.Math.Max(i - 1, 0)].Place;
            var side = Vector3.Cross(along, towards);
            side = side.LengthSquared() > 1e-10f ? Vector3.Normalize(side) : Vector3.Zero;
            // 1 for a place just added, towards 0 at Length seconds: with Length 0.5, one that is
            // 0.2 seconds old gets 0.6 of the width and alpha.
            float part = 1 - (float)(Time.Now - points[i].Time) / Length;
            for (int k = 0; k < 2; k++)
            {
                data.Positions[i * 2 + k] = points[i].Place + side * (Width * part * (k - .5f));
                data.Normals[i * 2 + k] = -towards;
                data.Colors[i * 2 + k] = Color.WithAlpha(Color.A * part).Pack();
            }
            if (i > 0)
                corners.AddRange([i * 2 - 2, i * 2 - 1, i * 2, i * 2, i * 2 - 1, i * 2 + 1]);
        }
        data.Submeshes.Add([.. corners]);
        mesh.SetData(data);
    }
}
