/*
 * Plants sway through two shader values, a running _lifeTime and a _BendAmount, which Swaying
 * derives from noise and gusts. PlantDynamics works them out for each of its materials.
 * PlantDynamicsGoldfishRoot works out one pair for a whole stem and publishes it, and
 * PlantDynamicsGoldfish copies that pair and adds where the stem has carried it. Draw comes first,
 * in Start; then each frame calls Pass once before Sway. A hanging part waits until its root is
 * initialized.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

/// <summary>How a plant sways: at a pace that changes by itself, with a gust now and then. No two sway alike.</summary>
public abstract class Swaying : Behaviour
{
    const int Seeds = 99;
    /// <summary>
    /// Gust times are in this slowed time too: a period of 8 to 10 lasts 16 to 20 seconds at a Pace
    /// of 1.
    /// </summary>
    const float Slow = .5f;

    public Vector4 bendspeedRandomRange = new(.5f, .8f, .8f, 1.5f), bendAmountRandomRange = new(.05f, .08f, .08f, .1f);
    public string[] shaderNameList = ["Dot/LitFlower", "Dot/LitFlowerSeajelly", "Dot_Low/ConciseLitFlower"];

    /// <summary>Pace of the noise and of a gust; bend when it is calm and at most.</summary>
    [Runtime] protected Vector2 speedRange = new(.5f, 1.5f), bendAmountRange = new(.05f, .12f);
    [Runtime] protected float pulsePeriod = 6, pulseRiseTime = .5f, pulseFallTime = .5f;
    [Runtime] protected List<Material> plantMaterials = [];
    [Runtime] double now;

    /// <summary>How fast its time goes.</summary>
    [Runtime] public float Pace = 1;

    protected static float NewSeed() => Between(0, Seeds);

    protected static float Between(float from, float to) => float.Lerp(from, to, Random.Shared.NextSingle());

    /// <summary>
    /// In both ranges X and Y bound the lower value, Z and W the upper one. The clock starts at a
    /// random point as well, so that plants which start together don't get their gusts together.
    /// </summary>
    protected void Draw()
    {
        speedRange = new(Between(bendspeedRandomRange.X, bendspeedRandomRange.Y), Between(bendspeedRandomRange.Z, bendspeedRandomRange.W));
        bendAmountRange = new(Between(bendAmountRandomRange.X, bendAmountRandomRange.Y), Between(bendAmountRandomRange.Z, bendAmountRandomRange.W));
        (pulsePeriod, pulseRiseTime, pulseFallTime) = (Between(8, 10), Between(.3f, 1), Between(.3f, 1));
        now = NewSeed();
    }

    /// <summary>Once a frame.</summary>
    protected void Pass() => now += Time.Delta * Pace;

    /// <summary>
    /// Compares the shader's whole name, so a variant has to be listed by itself to sway.
    /// </summary>
    protected IEnumerable<Material> Flowers(Renderer renderer) => renderer.Materials.Where(m => m != null && shaderNameList.Contains(m.Shader.Name));

    /// <returns>How far the sway goes on in this frame, and how deep it is.</returns>
    protected (float Step, float Bend) Sway(float seed)
    {
        float time = (float)now * Slow, noise = PlaneNoise.At(seed + time, seed) * 2 - 1;
        return (Time.Delta * Pace * float.Lerp(noise * speedRange.X, speedRange.Y, Gust(time, pulsePeriod, pulseRiseTime, pulseFallTime)),
            float.Lerp(bendAmountRange.X, bendAmountRange.Y, Math.Clamp(noise, 0, 1)));
    }

    /// <summary>Rises and falls once in a period; 0 between.</summary>
    public static float Gust(float time, float period, float rise, float fall)
    {
        float at = time % period;
        // With rise and fall both .5, it gives .5 at .25, 1 at .5, .5 again at .75, and 0 from 1
        // until the period ends.
        return at < rise ? Smooth(at / rise) : at < rise + fall ? 1 - Smooth((at - rise) / fall) : 0;
    }

    static float Smooth(float x) => x * x * (3 - 2 * x);
}

/// <summary>Bends a plant's own materials.</summary>
public class PlantDynamics : Swaying
{
    /// <summary>All materials of the plant go together.</summary>
    public bool isSync;

    /// <summary>
    /// Parallel to plantMaterials: the same index means the same material, so both must be filled
    /// and cleared together.
    /// </summary>
    [Runtime] readonly List<float> lifeTimeOffsets = [];

    void Start()
    {
        plantMaterials.Clear();
        lifeTimeOffsets.Clear();
        float seed = NewSeed();
        foreach (var renderer in GetAllInChildren<Renderer>())
        {
            // One plant in another looks after itself.
            if (renderer.Get<PlantDynamics>() is { } own && own != null && own != this)
                continue;
            foreach (var material in Flowers(renderer))
            {
                // With isSync the one seed drawn above serves all, which gives them equal noise
                // and equal steps.
                if (!isSync)
                    seed = NewSeed();
                plantMaterials.Add(material);
                lifeTimeOffsets.Add(seed);
                material.SetFloat("_lifeTime", seed);
            }
        }
        Draw();
    }

    void Update()
    {
        Pass();
        for (int i = 0; i < plantMaterials.Count; i++)
        {
            var (step, bend) = Sway(lifeTimeOffsets[i]);
            // The running value lives in the material itself. It is added up rather than computed
            // from the clock, because the pace changes from frame to frame; the stored seed only
            // picks the noise.
            plantMaterials[i].SetFloat("_lifeTime", plantMaterials[i].GetFloat("_lifeTime") + step);
            plantMaterials[i].SetFloat("_BendAmount", bend);
        }
    }
}

/// <summary>A stem that other parts hang on.</summary>
public class PlantDynamicsGoldfishRoot : Swaying
{
    public Vector3 localAxis = new(1, 0, 1);

    [Runtime] float randomSeed;

    public float bendAmount { get; private set; }
    public float lifeTime { get; private set; }
    public Vector3 worldAxis { get; private set; } = new(1, 0, 1);

    /// <summary>Null for a stem without any: nothing can hang on it.</summary>
    public Mesh rootMesh { get; private set; }
    public bool initialized { get; private set; }

    void Start()
    {
        lifeTime = randomSeed = NewSeed();
        foreach (var renderer in GetAllInChildren<Renderer>())
        {
            // The first mesh found stands for the stem; hanging parts look for their nearest
            // vertex in it.
            if (rootMesh == null && renderer is MeshRenderer { Mesh: { } mesh })
                rootMesh = mesh;
            plantMaterials.AddRange(Flowers(renderer));
        }
        Draw();
        // Comes last, since hanging parts take rootMesh as final once they see it.
        initialized = true;
    }

    void Update()
    {
        Pass();
        (float step, bendAmount) = Sway(randomSeed);
        lifeTime += step;
        // Worked out anew each frame, so that the bend follows a stem that is turned.
        worldAxis = Vector3.Transform(localAxis, Transform.Rotation);
        foreach (var material in plantMaterials)
        {
            material.SetFloat("_lifeTime", lifeTime);
            material.SetFloat("_BendAmount", bendAmount);
            material.SetVector("_BendAxis", new(worldAxis, 0));
        }
    }
}

/// <summary>Hangs on a stem and goes with it: the higher up, the farther.</summary>
public class PlantDynamicsGoldfish : Swaying
{
    const float Nothing = .00001f;

    public PlantDynamicsGoldfishRoot rootDynamics;
    public float bendOffset;
    public Vector3 rootOffset = new(.01f, .19f, -.02f);

    /// <summary>Red: how far the stem swings where this hangs.</summary>
    [Runtime] Color closestVertexColor;
    [Runtime] bool initialized;

    void Start()
    {
        if (rootDynamics == null)
            Log.Warning("Root dynamics reference is missing.");
    }

    void Update()
    {
        // The root's Start may run later than this one's, so Begin waits for it here rather than
        // running in Start. Without a root or a mesh this returns every frame.
        if (rootDynamics == null || !rootDynamics.initialized || rootDynamics.rootMesh == null)
            return;
        if (!initialized)
            Begin();
        var place = new Vector4(Hang(), 0);
        foreach (var material in plantMaterials)
        {
            material.SetFloat("_lifeTime", rootDynamics.lifeTime);
            material.SetFloat("_BendAmount", rootDynamics.bendAmount);
            material.SetFloat("_HaveRoot", 1);
            material.SetVector("_RootPos", place);
            material.SetVector("_BendAxis", new(rootDynamics.worldAxis, 0));
            material.SetVector("_RootOffset", new(rootOffset, 0));
        }
    }

    /// <summary>
    /// Runs once. It compares the stem's vertices with this object in world space and takes the red
    /// of the nearest, which is the lowest byte of the packed colour: 51 gives .2. A mesh without
    /// colours leaves the default.
    /// </summary>
    void Begin()
    {
        initialized = true;
        plantMaterials = [.. GetAllInChildren<Renderer>().Where(r => r is not ParticleRenderer).SelectMany(Flowers)];
        var (stem, mesh) = (rootDynamics.Transform.LocalToWorld, rootDynamics.rootMesh.Data);
        int nearest = 0;
        for (int i = 1; i < mesh.Positions.Length; i++)
            if (Away(i) < Away(nearest))
                nearest = i;
        if (nearest < mesh.Colors.Length)
            closestVertexColor = new((mesh.Colors[nearest] & 255) / 255f, 0, 0, 1);

        float Away(int i) => Vector3.DistanceSquared(Vector3.Transform(mesh.Positions[i], stem), Transform.Position);
    }

    /// <summary>Where the stem has carried it.</summary>
    Vector3 Hang()
    {
        // Only the fraction of lifeTime counts, one full wave per unit: 2.25 gives sin of a
        // quarter turn, which is 1.
        float wave = MathF.Sin(MathF.Tau * (rootDynamics.lifeTime - MathF.Floor(rootDynamics.lifeTime)));
        float angle = closestVertexColor.R * rootDynamics.bendAmount * (bendOffset + wave);
        var stem = rootDynamics.Transform.Position;
        var axis = rootDynamics.worldAxis;
        // Turns this object's position about the stem's, for the shader only; the Transform stays
        // put. An axis of no length can't be normalized, so the position is then returned as it
        // is.
        return axis.Length() < Nothing ? Transform.Position : stem + Vector3.Transform(Transform.Position - stem, Quaternion.CreateFromAxisAngle(Vector3.Normalize(axis), angle));
    }
}

/// <summary>Soft chance over a plane: 0 to 1, and .5 at whole numbers.</summary>
static class PlaneNoise
{
    /// <summary>
    /// Blends the slopes of the four corners around the point, each taken from its own corner: at x
    /// = 2.25 the left one gets .25 and the right one -.75. On a corner its own slope is 0 and the
    /// others have no weight, which leaves .5.
    /// </summary>
    public static float At(float x, float y)
    {
        int left = (int)MathF.Floor(x), low = (int)MathF.Floor(y);
        float u = x - left, v = y - low, across = Ease(u), up = Ease(v);
        float below = float.Lerp(Slope(left, low, u, v), Slope(left + 1, low, u - 1, v), across);
        float above = float.Lerp(Slope(left, low + 1, u, v - 1), Slope(left + 1, low + 1, u - 1, v - 1), across);
        return Math.Clamp(float.Lerp(below, above, up) * .707f + .5f, 0, 1);
    }

    /// <summary>
    /// Flat at 0 and 1, so that neighbouring cells join without a kink.
    /// </summary>
    static float Ease(float t) => t * t * t * (t * (t * 6 - 15) + 10);

    static float Slope(int x, int y, float u, float v)
    {
        // Hashes the corner to one of 64 directions; overflow simply wraps. The same corner must
        // give the same direction from whichever cell asks, or the noise would jump at the
        // borders.
        uint h = unchecked((uint)x * 374761393u + (uint)y * 668265263u);
        h = (h ^ h >> 13) * 1274126177u;
        float angle = (h ^ h >> 16) % 64 * (MathF.Tau / 64);
        return (MathF.Cos(angle) * u + MathF.Sin(angle) * v) * 1.414f;
    }
}
