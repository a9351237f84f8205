/*
 * Spawns objects at random intervals and reuses them through a pool. The spawner's Update calls
 * SpawnObject, which takes a parked ghost or instantiates one and gives it a new GhostObject with
 * a lifetime. That component moves the ghost, triggers its ending and at last hands it back
 * through DestroyObject, which strips the component and parks the ghost.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

/// <summary>Lets small ghosts appear around it, drift a little and fade.</summary>
public class GhostRandomSpawner : Behaviour
{
    public SceneObject objectToSpawn;

    /// <summary>Seconds between two, and how long one lives.</summary>
    public Vector2 minMaxSpawnInterval = new(2, 4), minMaxLifeTime = new(6, 12);
    public Vector3 minPosition, maxPosition = new(8);
    public bool pathMode;

    [Runtime] double nextSpawnTime;
    /// <summary>
    /// A ghost is in one of these at a time: out and living, or parked.
    /// </summary>
    [Runtime] List<SceneObject> spawnedObjects = [], objectPool = [];
    [Runtime] SceneObject pool;

    void Start() => pool = new SceneObject("Pool", Transform);

    void Update()
    {
        if (Time.Now < nextSpawnTime)
            return;
        nextSpawnTime = Time.Now + Draw(minMaxSpawnInterval.X, minMaxSpawnInterval.Y);
        SpawnObject();
    }

    static float Draw(float from, float to) => float.Lerp(from, to, Random.Shared.NextSingle());

    public void SpawnObject()
    {
        if (objectToSpawn == null)
            return;
        // A point in the box between the two corners, used by Init as a world position.
        Vector3 place = new(Draw(minPosition.X, maxPosition.X), Draw(minPosition.Y, maxPosition.Y), Draw(minPosition.Z, maxPosition.Z));
        var ghost = objectPool.Count > 0 ? objectPool[0] : SceneObject.Instantiate(objectToSpawn);
        objectPool.Remove(ghost);
        ghost.Transform.SetParent(Transform);
        spawnedObjects.Add(ghost);
        ghost.SetActive(true);
        // A new component for each life, so its clock starts at 0 even on a reused ghost.
        ghost.Add<GhostObject>().Init(Draw(minMaxLifeTime.X, minMaxLifeTime.Y), this, place, pathMode);
    }

    /// <summary>Parks it for the next time.</summary>
    public void DestroyObject(SceneObject ghost)
    {
        // A ghost that isn't out is ignored, so none can be parked twice.
        if (!spawnedObjects.Remove(ghost))
            return;
        DestroyNow(ghost.Get<GhostObject>());
        ghost.SetActive(false);
        ghost.Transform.SetParent(pool.Transform);
        objectPool.Add(ghost);
    }
}

public class GhostObject : Behaviour
{
    const float EndLasts = 1.5f;

    // Which of two parts show.
    static readonly int[][] randomPreset = [[0, 1], [1, 0], [1, 1]];

    [Runtime] GhostRandomSpawner spawner;
    [Runtime] Vector3 startPosition, targetPosition;
    [Runtime] float lifeTime, t;
    [Runtime] bool move;

    public void Init(float lifeTime, GhostRandomSpawner spawner, Vector3 startPosition, bool move)
    {
        (this.lifeTime, this.spawner, this.startPosition, this.move) = (lifeTime, spawner, startPosition, move);
        Transform.Position = startPosition;
        // X and Z each run from -.5 to 1, so the ghosts look more often towards the positive side.
        var look = new Vector3(Random.Shared.NextSingle() * 1.5f - .5f, 0, Random.Shared.NextSingle() * 1.5f - .5f);
        look = look.Length() > 1e-5f ? Vector3.Normalize(look) : default;
        var across = new Vector3(.70710677f, 0, -.70710677f);
        // Drifts less than one unit along a fixed diagonal, to the side that the look leans to: a
        // look of (1, 0, 0) gives a positive product and so goes along across itself.
        targetPosition = startPosition + across * Random.Shared.NextSingle() * (Vector3.Dot(look, across) > 0 ? 1 : -1);
        if (look != default)
            Transform.LookAt(startPosition + look);
        ShowSomeParts();
    }

    void ShowSomeParts()
    {
        var parts = new List<SceneObject>();
        for (int i = 0; i < Transform.ChildCount; i++)
            if (Transform.GetChild(i) is { } model && model.Name.Contains("_mod"))
                for (int j = 0; j < model.ChildCount; j++)
                    if (model.GetChild(j).Name.Contains("_LOD0"))
                        parts.Add(model.GetChild(j).SceneObject);
        // The presets speak of the first two parts only. A model with fewer is left as it is, and
        // parts after the second are not touched.
        if (parts.Count < 2)
            return;
        int[] chosen = randomPreset[Random.Shared.Next(randomPreset.Length)];
        for (int i = 0; i < chosen.Length; i++)
            parts[i].SetActive(chosen[i] == 1);
    }

    void Update()
    {
        t += Time.Delta;
        if (move)
            Transform.Position = Vector3.Lerp(startPosition, targetPosition, Math.Clamp(t / lifeTime, 0, 1));
        // A life of 6 seconds starts its ending at 4.5; the trigger is then set again each frame.
        if (t > lifeTime - EndLasts && Get<Animator>() is { } animator && animator != null)
            animator.SetTrigger("End");
        // Stays last, because the call destroys this very component.
        if (t > lifeTime)
            spawner.DestroyObject(SceneObject);
    }
}
