/*
 * Keeps one shower going for a target: SingleStart throws once, while ComboStart lets Update call
 * GoOn, which throws each time readiness has come back, until ComboEnd, a missing finger or the
 * typed limit stops it. Throw takes an idle prop or makes one and starts its flight; Hit shows the
 * burst at a screen place and starts the quiver; DestroyObject returns both to their pools.
 * EchoEnd raises the static EchoPropState.InEnding, which holds back all shooters until the end
 * object is handed to DestroyObject. Setup has to come first, since without camera and target
 * EchoShoot returns at once.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Numerics;
using TA.EchoShoot;

/// <summary>
/// Throws pictures at somebody: they fly over the screen, and where they arrive something bursts in the scene and the target quivers.
/// A long shower ends with an effect around the target, and then goes on.
/// </summary>
public class EchoPropShoot : Behaviour
{
    public enum objectTypes { prop, hit, end }

    const string Thrown = "Assets/GameRes/Echo/throw.wav";
    const float BetweenThrows = .25f, EndSeconds = 5, PulseSeconds = 0.1f, Pulse = 0.02f, InFront = 10;
    const int MostTyped = 6;

    /// <summary>Idle props stay active there: coming back costs only a move.</summary>
    static readonly Vector3 parked = new(9999);

    [Runtime] public SceneObject targetPos;
    [Runtime] public Camera camera;
    public SceneObject propObject, hitObject, endObject;
    public float spawnInterval = 0.1f, propLifeTime = 0.3f, hitLifeTime = 0.3f;
    public Vector3 targetOffset = new(0, 1.2f, 0);

    /// <summary>Seconds of a shower until its end effect.</summary>
    public float longPressTime = 3;

    /// <summary>In pixels.</summary>
    public float scatterRange = 50;
    public AnimationCurve sizeCurve;
    public bool hitShake = true, isTyping;

    /// <summary>A sound of its own, where the bar has none for the cell.</summary>
    public string hitSound;

    [Runtime] public bool isCombo;
    [Runtime] public List<SceneObject> spawnedPropObjects = [], prop_ObjectPool = [], spawnedHitObjects = [], hit_ObjectPool = [];
    [Runtime] public Action playAudio;
    [Runtime] public SceneObject echoPropPool;
    /// <summary>
    /// comboTime counts the shower's seconds and stands still during an end effect; startDeltaTime
    /// counts the seconds without a finger.
    /// </summary>
    [Runtime] public float nextSpawnTime, comboTime, startDeltaTime;
    /// <summary>
    /// Set by Update and spent by GoOn. It stays true while idle, so a new shower throws in its
    /// first frame.
    /// </summary>
    [Runtime] public bool readlyToShoot;
    [Runtime] public int typingCount;

    /// <summary>Without a finger for so long a shower ends by itself.</summary>
    public float duration = 0.1f;

    Action _showBubbleAction, _hideBubbleAction, _cancelShoot;
    int pulses;
    double nextThrowSound;

    public void Setup(Camera camera, SceneObject target, Action playAudio) => (this.camera, targetPos, this.playAudio) = (camera, target, playAudio);

    /// <summary>Each may be null. The bubble makes room while the end effect shows.</summary>
    public void SetBusinessCallBack(Action showBubbleAction, Action hideBubbleAction, Action cancelShoot) =>
        (_showBubbleAction, _hideBubbleAction, _cancelShoot) = (showBubbleAction, hideBubbleAction, cancelShoot);

    /// <summary>Where effects of the scene wait, made with the first one.</summary>
    void MakePool()
    {
        if (echoPropPool != null)
            return;
        echoPropPool = new SceneObject("EchoPropPool");
        // The pool outlives its scene, so OnDestroy has to destroy it by hand.
        echoPropPool.KeepAcrossLoads();
        if (endObject == null)
            return;
        // From here the field holds the waiting copy and no longer the template. The guard at the
        // top keeps the copy from being copied again.
        endObject = Instantiate(endObject, echoPropPool.Transform);
        endObject.SetActive(false);
        var timer = endObject.Add<EchoEndObject>();
        (timer.lifeTime, timer.spawner) = (EndSeconds, this);
    }

    /// <summary>One prop, whatever else goes on.</summary>
    public void EchoShoot()
    {
        if (camera == null || targetPos == null)
            return;
        var place = camera.WorldToScreen(targetPos.Transform.Position + targetOffset);
        var (sin, cos) = MathF.SinCos(Random.Shared.NextSingle() * MathF.Tau);
        // The square root spreads the throws evenly over the disc: with a range of 50, a random
        // .25 gives 25 pixels, so a quarter of them fall in the inner half, which is a quarter of
        // the area.
        float away = scatterRange * MathF.Sqrt(Random.Shared.NextSingle());
        Throw(place + new Vector3(cos * away, sin * away, 0));
    }

    public void SingleStart()
    {
        // Only this way in is closed during an end effect; EchoShoot itself doesn't ask.
        if (!EchoPropState.InEnding)
            EchoShoot();
    }

    public void ComboStart() => (isCombo, comboTime) = (true, 0);

    public void ComboEnd() => isCombo = false;

    void Throw(Vector3 target)
    {
        if (propObject == null)
            return;
        SceneObject prop;
        if (prop_ObjectPool.Count > 0)
        {
            prop = prop_ObjectPool[0];
            prop_ObjectPool.RemoveAt(0);
            // An idle prop lies far off at the parked place and has to start from the shooter
            // again.
            prop.Transform.LocalPosition = Vector3.Zero;
        }
        else
        {
            prop = Instantiate(propObject, Transform);
            prop.SetActive(true);
            prop.Add<EchoPropObject>();
        }
        // The sound has its own, slower beat: with throws at 0, .1, .2 and .3 seconds it plays at
        // 0 and .3.
        if (Time.Now >= nextThrowSound)
        {
            nextThrowSound = Time.Now + BetweenThrows;
            AudioPlay.Instance.PlayByPath(Thrown, false);
        }
        spawnedPropObjects.Add(prop);
        prop.Get<EchoPropObject>().Fly(this, propLifeTime, Transform.Position, target, sizeCurve, isTyping);
    }

    /// <param name="place">On the screen.</param>
    internal void Hit(Vector3 place)
    {
        // Without a burst to show there is no quiver and no playAudio either.
        if (hitObject == null || camera == null)
            return;
        MakePool();
        SceneObject hit;
        if (hit_ObjectPool.Count > 0)
        {
            hit = hit_ObjectPool[0];
            hit_ObjectPool.RemoveAt(0);
        }
        else
        {
            hit = Instantiate(hitObject, echoPropPool.Transform);
            // The lifetime is given once, when the burst is made; a later change of hitLifeTime
            // doesn't reach those in the pool.
            var timer = hit.Add<EchoHitObject>();
            (timer.lifeTime, timer.spawner) = (hitLifeTime, this);
        }
        // Whoever stands nearer than that to a camera with perspective would have it behind the lens.
        float away = camera.Orthographic ? place.Z - InFront : MathF.Max(place.Z - InFront, place.Z / 2);
        // With perspective a depth of 30 becomes 20, but 12 becomes 6 and not 2: below 20 the half
        // takes over.
        hit.Transform.Position = camera.ScreenToWorld(place with { Z = away });
        spawnedHitObjects.Add(hit);
        hit.SetActive(true);
        if (hitShake && targetPos != null)
            StartRoutine(Quiver(targetPos.Transform));
        playAudio?.Invoke();
    }

    /// <summary>
    /// Several may run at once when hits come quickly. The scale is written outright, so the target
    /// is taken to rest at a scale of one.
    /// </summary>
    IEnumerator Quiver(Transform target)
    {
        pulses++;
        for (float timer = 0; timer < PulseSeconds; timer += Time.Delta)
        {
            // The target may be destroyed between two frames; the count below must still go down.
            if (target == null)
                break;
            // One full wave, inwards first: .98 after a quarter of the time, 1.02 after three
            // quarters.
            target.LocalScale = new(1 + Pulse * MathF.Sin(-2 * 3.14f * timer / PulseSeconds));
            yield return new WaitEndOfFrame();
        }
        pulses--;
        if (target != null)
            target.LocalScale = Vector3.One;
    }

    void Update()
    {
        // Comes before readiness is renewed, so a throw spends what an earlier frame has set.
        if (isCombo)
            GoOn();
        if (Time.Now <= nextSpawnTime || readlyToShoot)
            return;
        readlyToShoot = true;
        nextSpawnTime = (float)Time.Now + spawnInterval;
    }

    void GoOn()
    {
        if (!isTyping)
        {
            // Any touch starts the count anew. Typed showers skip this, as no finger holds them.
            startDeltaTime = Input.TouchCount > 0 ? 0 : startDeltaTime + Time.Delta;
            if (startDeltaTime > duration)
            {
                isCombo = false;
                _cancelShoot?.Invoke();
            }
        }
        // isCombo stays set, so the shower goes on after the effect and may earn another one.
        // Without an end object InEnding isn't raised here and nothing pauses.
        if (comboTime > longPressTime)
        {
            EchoEnd();
            comboTime = 0;
        }
        // The finger is still watched above, so a shower can be cancelled during the pause.
        if (EchoPropState.InEnding)
            return;
        comboTime += Time.Delta;
        if (!readlyToShoot)
            return;
        readlyToShoot = false;
        EchoShoot();
        // The sixth typed throw ends the shower and clears the count for the next.
        if (isTyping && ++typingCount >= MostTyped)
            (typingCount, isCombo) = (0, false);
    }

    /// <summary>The effect around the target that ends a long shower.</summary>
    public void EchoEnd()
    {
        // Has to come first: it swaps the template for the copy, and otherwise the template itself
        // would be moved and shown.
        MakePool();
        if (endObject == null || targetPos == null)
            return;
        EchoPropState.InEnding = true;
        endObject.Transform.Position = targetPos.Transform.Position;
        endObject.SetActive(true);
        _hideBubbleAction?.Invoke();
    }

    /// <summary>Takes back what has done its part.</summary>
    public void DestroyObject(SceneObject thing, objectTypes kind)
    {
        switch (kind)
        {
            case objectTypes.prop:
                // The prop stays active and only its flight component is turned off. This jump
                // beyond 9000 is also what EchoPropRandomColor waits for to change the picture.
                thing.Transform.Position = parked;
                thing.Get<EchoPropObject>().Enabled = false;
                spawnedPropObjects.Remove(thing);
                prop_ObjectPool.Add(thing);
                break;
            case objectTypes.hit:
                thing.SetActive(false);
                spawnedHitObjects.Remove(thing);
                hit_ObjectPool.Add(thing);
                break;
            // There is one end object for each shooter, so it is only hidden and needs no pool.
            case objectTypes.end:
                thing.SetActive(false);
                EchoPropState.InEnding = false;
                _showBubbleAction?.Invoke();
                break;
        }
    }

    /// <summary>The shooter isn't used afterwards.</summary>
    public void ReleaseAllObjects()
    {
        EchoPropState.InEnding = false;
        if (echoPropPool != null)
            Destroy(echoPropPool);
    }

    void OnDestroy()
    {
        // A count above zero means that a quiver hasn't reached its last line, and the target
        // would keep a scale such as .98.
        if (pulses > 0 && targetPos != null)
            targetPos.Transform.LocalScale = Vector3.One;
        if (echoPropPool == null)
            return;
        // Only an end effect of its own lets this shooter lift the shared pause; another's may
        // still be showing.
        if (endObject != null && endObject.ActiveSelf)
            EchoPropState.InEnding = false;
        Destroy(echoPropPool);
    }
}
