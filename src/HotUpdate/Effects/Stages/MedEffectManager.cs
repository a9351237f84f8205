/*
 * Lends out effect objects by key and takes them back into a queue for each key.
 * PlayEffectSetScale shows an effect at once if its template is loaded, waits in the pool's list
 * if it is loading, and otherwise starts the load. RecycleEffect, called by hand or by a timer,
 * hides the object and queues it again. All objects hang below one root, which is made on demand
 * and made anew if it has been destroyed with its stage.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

/// <summary>Effects that come and go, kept for their next time. Each is known by a key and loaded when it is first asked for.</summary>
public class MedEffectManager : Singleton<MedEffectManager>
{
    sealed class EffectPool
    {
        public SceneObject prefab;
        public Transform objectRoot;
        public readonly Queue<SceneObject> pool = [];

        /// <summary>Asked for while it loads.</summary>
        public readonly List<Action<EffectPool>> waiting = [];
    }

    /// <summary>
    /// A key is entered as soon as its load begins; a pool whose prefab is still null is one that
    /// is loading.
    /// </summary>
    readonly Dictionary<string, EffectPool> effectPools = [];
    /// <summary>
    /// The running timer of each effect that is to return by itself.
    /// </summary>
    readonly Dictionary<SceneObject, int> timers = [];
    AssetHandleWrapperPool ahwPool = new();
    Transform root, activeRoot, poolRoot;

    /// <summary>Where a game wants its effects; they go with it. Without one they hang at the top of the scene.</summary>
    public Transform Stage { get; set; }

    void MakeRoots()
    {
        // The two other roots are children of this one and go with it, so checking it is enough.
        // Stage is read only here: a new one has no effect while the old root lives.
        if (root != null)
            return;
        root = new SceneObject("vfxRoot", Stage != null ? Stage : null).Transform;
        activeRoot = new SceneObject("activeRoot", root).Transform;
        poolRoot = new SceneObject("pool", root).Transform;
    }

    /// <param name="loaded">Gets the template.</param>
    public void PreloadEffect(string effectKey, string assetPath, int count, Action<SceneObject> loaded = null)
    {
        // A key already known is left as it is: no copies are added and loaded is not called.
        if (!effectPools.ContainsKey(effectKey))
            Load(effectKey, assetPath, pool =>
            {
                while (pool.pool.Count < count)
                    Put(pool, EngineObject.Instantiate(pool.prefab));
                loaded?.Invoke(pool.prefab);
            });
    }

    public void PlayEffect(
        string effectKey, string assetPath, Vector3 position, Vector3 rotation, Transform parent = null, float autoRecycleTime = -1, Action<SceneObject> loaded = null) =>
        PlayEffectSetScale(effectKey, assetPath, position, rotation, Vector3.One, parent, autoRecycleTime, loaded);

    /// <param name="rotation">Degrees; place and turn are the parent's.</param>
    /// <param name="autoRecycleTime">Seconds; without any it stays until it is handed back.</param>
    /// <param name="loaded">Gets what is shown.</param>
    public void PlayEffectSetScale(
        string effectKey, string assetPath, Vector3 position, Vector3 rotation, Vector3 scale, Transform parent = null, float autoRecycleTime = -1,
        Action<SceneObject> loaded = null)
    {
        // Tests the reference alone, so a parent destroyed during the load still counts as given.
        // Show can then tell it from no parent at all and drop the effect.
        bool hasParent = parent is not null;
        void Show(EffectPool pool)
        {
            // Whoever should have worn it has gone meanwhile.
            if (hasParent && parent == null)
                return;
            var effect = Take(pool);
            effect.Transform.SetParent(hasParent ? parent : activeRoot, false);
            effect.Transform.LocalPosition = position;
            effect.Transform.LocalEuler = rotation;
            effect.Transform.LocalScale = scale;
            // Activated only after it has been placed, so that nothing starts at the old spot.
            effect.SetActive(true);
            // The timer is kept so that an earlier return by hand can cancel it; otherwise it
            // could take back the effect during its next use.
            if (autoRecycleTime > 0)
                timers[effect] = Timers.After(autoRecycleTime, () => RecycleEffect(effectKey, effect));
            loaded?.Invoke(effect);
        }

        if (!effectPools.TryGetValue(effectKey, out var known))
            Load(effectKey, assetPath, Show);
        else if (known.prefab == null)
            known.waiting.Add(Show);
        else
            Show(known);
    }

    void Load(string effectKey, string assetPath, Action<EffectPool> then)
    {
        // Entered before the load starts, so that further requests for the key wait here and don't
        // load again.
        var pool = effectPools[effectKey] = new();
        pool.waiting.Add(then);
        ahwPool.LoadAssetAsync<SceneObject>(assetPath, prefab =>
        {
            if (prefab == null)
            {
                // Forgetting the key lets the next request try again. Those who waited are not
                // called.
                effectPools.Remove(effectKey);
                Log.Error("无法加载特效 prefab：" + assetPath);
                return;
            }
            // Set before the waiting calls, which instantiate it. A callback that asks for the
            // same key then gets its effect directly and doesn't add to the list being walked.
            pool.prefab = prefab;
            foreach (var wanted in pool.waiting)
                wanted(pool);
            pool.waiting.Clear();
        });
    }

    SceneObject Take(EffectPool pool)
    {
        MakeRoots();
        // Kept effects may have been destroyed along with their root; these are skipped, and a new
        // copy is made when the queue runs out.
        while (pool.pool.TryDequeue(out var kept))
            if (kept != null)
                return kept;
        return EngineObject.Instantiate(pool.prefab);
    }

    void Put(EffectPool pool, SceneObject effect)
    {
        MakeRoots();
        // The holder for a key is lost with the old root, while the pool lives on, so it is made
        // again when missing.
        if (pool.objectRoot == null)
            pool.objectRoot = new SceneObject(pool.prefab.Name + "_Root", poolRoot).Transform;
        effect.SetActive(false);
        effect.Transform.SetParent(pool.objectRoot, false);
        pool.pool.Enqueue(effect);
    }

    public void RecycleEffect(string effectKey, SceneObject effect)
    {
        // Tests the reference and not whether the object lives: a destroyed effect must still lose
        // its entry and its timer.
        if (effect is not null && timers.Remove(effect, out int timer))
            Timers.Cancel(timer);
        if (effect == null)
            return;
        // Without a loaded pool, as after ClearAll, there is nowhere to keep the effect and it is
        // destroyed. The Contains check ignores a second return, which would queue one object
        // twice and lend it to two users.
        if (!effectPools.TryGetValue(effectKey, out var pool) || pool.prefab == null)
            EngineObject.Destroy(effect);
        else if (!pool.pool.Contains(effect))
            Put(pool, effect);
    }

    /// <summary>Forgets all that rests. What plays goes on to its end.</summary>
    public void ClearAll()
    {
        // Only the queues are emptied; effects on show are not in them. Their timers stay, and
        // RecycleEffect destroys them later unless their key has been loaded anew.
        foreach (var pool in effectPools.Values)
            foreach (var effect in pool.pool)
                if (effect != null)
                    EngineObject.Destroy(effect);
        effectPools.Clear();
        ahwPool.Destroy();
        // Later loads need a fresh handle pool, as the old one has been destroyed.
        ahwPool = new();
    }
}
