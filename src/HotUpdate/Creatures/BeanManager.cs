/*
 * Loads and hands out what creatures have in common. IsReady starts Init on first use and is true
 * once each clip and sound asked for has been answered; effects are loaded later, when first
 * played. Creatures pick an id with GetRandomIDByState and turn it into state and clip with
 * SearchData. Init replaces the dictionaries and the pool together, and Destroy sets them to null,
 * after which lookups answer 0 or null.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Globalization;
using System.Numerics;
using Cfg;
using Vector3 = System.Numerics.Vector3;

/// <summary>What all creatures share: their movements, sounds and effects.</summary>
public class BeanManager : Singleton<BeanManager>
{
    /// <summary>
    /// The numbers are compared with AniType in the configuration, so a name put in between would
    /// shift those after it. They start at 1 because 0 means not found.
    /// </summary>
    public enum AniState
    {
        Idle = 1, Move, Poke, Tumble, Crash, Appear, Disappear, ChargeStart, ChargeLoop, ChargeEnd, PropJump, PropFollow, PropAround, PropBalance,
        PropLight, PropSelfRotaion, PropWater, PropDance, PropInlay, Together,
    }

    public struct AnimData
    {
        public int AniType;
        public AnimationClip AnimationClip;
    }

    public const long BaseIdle = 101001;
    const float EffectSeconds = 2;
    const int Kinds = 30;

    public readonly string headPath = "Assets/GameRes/Creatures/Beans/", beanName = "Bean_";

    /// <summary>
    /// Null before Init and after Destroy, like the two below; the methods that read them allow for
    /// that.
    /// </summary>
    public Dictionary<long, AnimData> ConfDic;
    public Dictionary<string, SceneObject> vfxDic;
    public Dictionary<string, AudioClip> sfxDic;
    public AssetHandleWrapperPool ahwPool;

    /// <summary>
    /// Loads asked for and not yet answered.
    /// </summary>
    int coming;

    /// <summary>Asked for the first time, it begins to load them. A creature that began before would never move.</summary>
    public bool IsReady
    {
        get
        {
            if (ConfDic == null)
                Init();
            return coming == 0;
        }
    }

    public void Init()
    {
        // Letting go of the old pool also makes its late answers worthless; Load recognises them.
        ahwPool?.Destroy();
        (ConfDic, vfxDic, sfxDic, ahwPool, coming) = ([], [], [], new(), 0);
        // A row without a path is skipped, and its id is then unknown to SearchData.
        foreach (var row in Conf.Get<BeanAnimListConf>().Dic.Values)
            if (row.Path != "")
                Load<AnimationClip>(row.Path, clip => ConfDic.TryAdd(row.Id, new() { AniType = row.AniType, AnimationClip = clip }));
        foreach (string path in (ReadOnlySpan<string>)[BeanFXHelper.audio_Appear, BeanFXHelper.audio_Disappear, BeanFXHelper.audio_Poke, BeanFXHelper.audio_Charge])
            Load<AudioClip>(path, clip => sfxDic[path] = clip);
    }

    void Load<T>(string path, Action<T> take) where T : EngineObject
    {
        // Counted before asking, so that even an immediate answer would find itself counted.
        coming++;
        var pool = ahwPool;
        pool.LoadAssetAsync<T>(path, asset =>
        {
            // An answer for a pool since replaced must not lower the new count or write into the
            // new dictionaries, which may also be null by now.
            if (pool != ahwPool)
                return;
            // A failed load counts as answered too; otherwise IsReady would stay false.
            coming--;
            if (asset != null)
                take(asset);
        });
    }

    public void Destroy()
    {
        ahwPool?.Destroy();
        (ConfDic, vfxDic, sfxDic, ahwPool, coming) = (null, null, null, null, 0);
    }

    /// <summary>0 when there is none.</summary>
    public long GetRandomIDByState(AniState state)
    {
        int count = 0;
        long chosen = 0;
        // Picks evenly in one pass: the nth match replaces the choice with a chance of 1 in n. Of
        // three, the first stays with 1 × 1/2 × 2/3 = 1/3.
        foreach (var (id, animation) in ConfDic ?? [])
            if (animation.AniType == (int)state && Random.Shared.Next(++count) == 0)
                chosen = id;
        return chosen;
    }

    public AnimationClip GetAnimById(long id) => ConfDic?.GetValueOrDefault(id).AnimationClip;

    public AniState SearchData(long id, out AnimationClip clip)
    {
        // An unknown id gives an empty AnimData, so state 0 and a null clip.
        var found = ConfDic?.GetValueOrDefault(id) ?? default;
        clip = found.AnimationClip;
        return (AniState)found.AniType;
    }

    public AudioClip GetAudioClipRes(string path) => sfxDic?.GetValueOrDefault(path);

    public void PlayVFX_Appear(Transform parent, bool sound) => PlayVFX(parent, BeanFXHelper.vfx_Appear, sound ? BeanFXHelper.audio_Appear : null);
    public void PlayVFX_Disappear(Transform parent, bool sound) => PlayVFX(parent, BeanFXHelper.vfx_Disappear, sound ? BeanFXHelper.audio_Disappear : null);
    public void PlayVFX_Poke(Transform parent) => PlayVFX_Base(parent, BeanFXHelper.vfx_Poke);

    void PlayVFX(Transform parent, string effect, string sound)
    {
        PlayVFX_Base(parent, effect);
        if (sound != null)
            SoundPlay.PlaySFX(GetAudioClipRes(sound));
    }

    public void PlayVFX_Base(Transform parent, string path)
    {
        if (vfxDic == null)
            return;
        if (vfxDic.GetValueOrDefault(path) is { } known && known != null)
            CreateAndDestoryVFX(known, parent);
        else
            ahwPool.LoadAssetAsync<SceneObject>(path, effect =>
            {
                // Destroy may have been called while the effect was loading.
                if (effect == null || vfxDic == null)
                    return;
                // Two calls may load the same path at once; the first answer is kept and both show
                // that one.
                vfxDic.TryAdd(path, effect);
                CreateAndDestoryVFX(vfxDic[path], parent);
            });
    }

    public void CreateAndDestoryVFX(SceneObject effect, Transform parent)
    {
        // The parent may have been destroyed while the effect was loading.
        if (effect == null || parent == null)
            return;
        var shown = EngineObject.Instantiate(effect, parent);
        shown.Transform.LocalPosition = default;
        Timers.After(EffectSeconds, () => EngineObject.Destroy(shown));
    }

    /// <summary>One of any kind.</summary>
    public SceneObject CreateBean()
    {
        // 0.5 gives 15. A random number of exactly 0 would give 0, which the clamp raises to 1.
        // Kind 7 is written as "07".
        int kind = Math.Clamp((int)MathF.Ceiling(Kinds * Random.Shared.NextSingle()), 1, Kinds);
        return ResourcesMgr.InstantiateSync(headPath + beanName + kind.ToString("00", CultureInfo.InvariantCulture) + ".prefab");
    }

    /// <summary>Jumps out of a hollow, in an arc.</summary>
    public IEnumerator InlayAppear(SceneObject parent, SceneObject body, SceneObject prop, Vector3 start, Vector3 end, Action done)
    {
        const float speed = 1.5f, arcHeight = 2, propHeight = .5f, rise = .05f, fall = .1f;
        if (body == null || prop == null)
        {
            YLog.Error("null object");
            // The caller still gets its callback, so whatever waits for the jump goes on.
            done?.Invoke();
            yield break;
        }
        // The middle point of a quadratic curve, which pulls the path without lying on it. With
        // start and end at height 0 it is at 2, and the path reaches 1.
        var control = new Vector3((start.X + end.X) / 2, MathF.Max(start.Y, end.Y) + arcHeight, (start.Z + end.Z) / 2);
        float time = 0;
        while (time < 1)
        {
            // time passes 1 after two thirds of a unit of Time.Delta, seconds if Delta is in
            // seconds.
            time += Time.Delta * speed;
            float t = Progress(time, rise, fall);
            parent.Transform.Position = (1 - t) * (1 - t) * start + 2 * t * (1 - t) * control + t * t * end;
            // Two squashes that take up to 5% off the height: one from 0.1 to 0.6 for the jump,
            // one from 0.5 to 0.8 after landing, since t reaches 1 at time 0.5.
            float squash = MathF.Max(MathF.Min(Smooth(.1f, .2f, time), Smooth(.6f, .5f, time)), MathF.Min(Smooth(.5f, .6f, time), Smooth(.8f, .7f, time)));
            body.Transform.LocalScale = new(1, 1 - .05f * squash, 1);
            // The prop hops only for t between 0.4 and 0.6: 0.375 high at 0.45 and 0.5 at the top.
            prop.Transform.LocalPosition = new(0, MathF.Max(0, 1 - 100 * (t - .5f) * (t - .5f)) * propHeight, 0);
            // Until t is 0.24 the prop has size 0, and from 0.25 its full size.
            prop.Transform.LocalScale = new(MathF.Min(1, Smooth(.24f, .25f, t)));
            yield return new WaitEndOfFrame();
            // One of them may have been destroyed during the wait; then it stops without calling
            // done.
            if (parent == null || body == null || prop == null)
                yield break;
        }
        done?.Invoke();
    }

    /// <summary>It hesitates on the way up, and at the top.</summary>
    public static float Progress(float time, float rise = .05f, float fall = .1f)
    {
        // b runs evenly, from 0 at time 0.1 to 1 at time 0.5. The first hold draws it towards 0.3
        // while b is between 0.3 and 0.4, the second towards 0.45 between 0.45 and 0.8. At time
        // 0.3, b is 0.5 and the result 0.45.
        float b = 2.5f * time - .25f;
        float first = MathF.Min(Smooth(.3f, .3f + rise, b), Smooth(.3f + fall, .3f, b)), eased = b + (.3f - b) * first;
        float second = MathF.Min(Smooth(.45f, .45f + rise, b), Smooth(.7f + fall, .7f, b));
        return Math.Clamp(eased + (.45f - eased) * second, 0, 1);
    }

    /// <summary>
    /// A soft step from 0 to 1. With from above to it falls instead: Smooth(.6, .5, x) is 1 up to
    /// 0.5, one half at 0.55 and 0 from 0.6. The two must differ, or it divides by zero.
    /// </summary>
    static float Smooth(float from, float to, float x)
    {
        x = Math.Clamp((x - from) / (to - from), 0, 1);
        return x * x * (3 - 2 * x);
    }
}
