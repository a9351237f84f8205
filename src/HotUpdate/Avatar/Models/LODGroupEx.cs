/*
 * Picks a level of detail from the share of the picture's height that an object's box takes up.
 * Update measures this at intervals through CalculateLodLevel and compares it with the thresholds
 * in lods. SetLODs and SetBounds have to supply both before anything is chosen. A forced level
 * overrides the measured one for readers of currentLevel.
 */
using System;
using System.Numerics;

[Serializable]
public class LodRecord
{
    /// <summary>Parts of the screen's height.</summary>
    public float screenRelativeTransitionHeight, fadeTransitionWidth;
    public Renderer[] renderers = [];
}

/// <summary>Chooses a level of detail by how tall its box stands in the picture; can be forced to one.</summary>
public class LODGroupEx : Behaviour
{
    /// <summary>
    /// Multiplies the measured height: 2 makes things count as twice as tall, so they keep finer
    /// levels from further away.
    /// </summary>
    public static float LodBias = 1;

    [Runtime] public LodRecord[] lods;
    [Runtime] public float updateInterval = 0.25f, curUpdateTime;
    public Action onLevelChanged;
    [Runtime] public int forceLevel = -1;
    [Runtime] public Bounds bounds;
    int _currentLevel = 1;

    public int currentLevel
    {
        // Measuring goes on behind a forced level, so setting forceLevel to -1 brings back the
        // latest choice.
        get => forceLevel != -1 ? forceLevel : _currentLevel;
        set
        {
            if (value == _currentLevel)
                return;
            onLevelChanged?.Invoke();
            _currentLevel = value;
        }
    }

    public void SetBounds(Bounds box) => bounds = box;

    public LodRecord[] GetLODs() => lods;

    public void SetLODs(LodRecord[] records)
    {
        lods = records;
        // Begins at the last level until the first measurement, without calling onLevelChanged.
        _currentLevel = records.Length - 1;
    }

    public void ForceLod(int level) => forceLevel = level;

    void Update()
    {
        // A box with both centre and extents near zero counts as not set yet.
        if (lods is not { Length: > 0 } || bounds.Center.LengthSquared() < 1e-10f && bounds.Extents.LengthSquared() < 1e-10f || Camera.Main is not { } camera)
            return;
        curUpdateTime += Time.Delta;
        if (curUpdateTime < updateInterval)
            return;
        curUpdateTime = 0;
        var box = bounds;
        // The box is kept relative to the object, so its position is added before measuring.
        box.Center += Transform.Position;
        var (height, _) = CalculateLodLevel(camera.Orthographic, camera.OrthographicSize, camera.FieldOfView, LodBias, box, camera.Transform.Position);
        for (int level = 0; level < lods.Length; level++)
            if (lods[level].screenRelativeTransitionHeight < height)
            {
                currentLevel = level;
                break;
            }
    }

    public static (float, float) CalculateLodLevel(bool orthographic, float size, float fieldOfView, float bias, Bounds box, Vector3 camera)
    {
        float half = orthographic ? size : MathF.Tan(fieldOfView * MathF.PI / 180 * 0.5f), distance = GetDistance(camera, box.Center);
        // With a field of view of 90 degrees half is 1, so a box of size 2 at distance 10 with
        // bias 1 gives 0.5 / 1 * 1 * 2 / 10 = 0.1.
        return (0.5f / half * bias * GetMaxSize(box) / distance, distance);
    }

    public static float GetDistance(Vector3 a, Vector3 b) => Vector3.Distance(a, b);

    public static float GetMaxSize(Bounds box) => 2 * MathF.Max(box.Extents.X, MathF.Max(box.Extents.Y, box.Extents.Z));
}
