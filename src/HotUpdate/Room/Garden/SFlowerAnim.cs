/*
 * Runs two scale animations on flowers, a shake and a growth, which exclude each other because
 * both change the same LocalScale. A shake is requested by a flag on the component, which Update
 * picks up on a later pass; a growth starts straight from its message. The flags on CFlowerAnim
 * carry the state between them: a growing flower ignores shakes, and a growth ends a running shake
 * first.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using KivoroFramework.RoomECS;

/// <summary>Flowers shake when somebody pokes them, and grow in when they have changed.</summary>
public class SFlowerAnim : RoomSystemBase
{
    const float Step = .1f, Wide = 1.05f, GrowSeconds = .3f, EffectSeconds = 1.7f;

    readonly Action<string, CFlowerAnim, CFlowerView> update;

    public SFlowerAnim(WorldBase world) : base(world) => update = Update;

    public override void InitComponnentTypes() => _componenttypes = [nameof(CFlowerAnim), nameof(CFlowerView)];

    public override void RegisterEvent()
    {
        Life.Hear(MsgType.FlowerPlayShakeAnim, OnFlowerPlayShakeAnim);
        Life.Hear<string>(MsgType.FlowerPlayGrowthAnim, OnFlowerPlayGrowthAnim);
    }

    public override void OnUpdate(ComponentGroup group) => ECSUtil.ForEach(group.MetaGroupIndex, Componenttypes, _worldBase, update);

    void Update(string uid, CFlowerAnim anim, CFlowerView view)
    {
        if (anim.NeedPlayShakeAnim && !anim.IsPlayingShakeAnim)
            PlayFlowerShakeAnimation(anim, view);
    }

    /// <summary>All of them: they are company for each other.</summary>
    void OnFlowerPlayShakeAnim()
    {
        List<(string, CFlowerAnim)> all = [];
        ECSUtil.All(_worldBase, all, nameof(CFlowerAnim));
        foreach (var (_, anim) in all)
            anim.NeedPlayShakeAnim = true;
    }

    /// <summary>
    /// Takes four steps of .1 s, to 1.05 times the size and back, twice. The flag is cleared before
    /// the checks, so a request that meets a growing flower or a missing model is dropped, not
    /// saved up.
    /// </summary>
    public void PlayFlowerShakeAnimation(CFlowerAnim cFlowerAnim, CFlowerView cFlowerView)
    {
        var (anim, shown) = (cFlowerAnim, cFlowerView.Go);
        anim.NeedPlayShakeAnim = false;
        if (anim.IsPlayingGrowthAnim || shown == null)
            return;
        // Steps are worked out from this size and not from the current scale, so they don't add
        // up.
        var size = shown.Transform.LocalScale;
        anim.IsPlayingShakeAnim = true;
        var shake = new Sequence();
        foreach (float to in (ReadOnlySpan<float>)[Wide, 1, Wide, 1])
            shake.Append(shown.Transform.TweenScale(size * to, Step));
        anim.Shake = shake;
        shake.OnKill(Ended);
        shake.OnComplete(Ended);

        // However it ends: what grows in next takes the size it finds.
        void Ended()
        {
            if (shown != null)
                shown.Transform.LocalScale = size;
            anim.IsPlayingShakeAnim = false;
        }
    }

    void OnFlowerPlayGrowthAnim(string objectId)
    {
        string spaceId = DataManager.Instance.RoomDataModule.SpaceId;
        // A flower that is still growing is turned away: its scale is on the way up from zero, and
        // a second growth would take that for the full size.
        if (string.IsNullOrEmpty(objectId) || World.GetCFlowerView(objectId, spaceId) is not { } view
            || World.GetFurnitureComponent<CFlowerAnim>(objectId, spaceId, nameof(CFlowerAnim)) is not { IsPlayingGrowthAnim: false } anim)
            YLog.Warning("[SFlowerAnim] can't grow: " + objectId);
        else
            PlayFlowerGrowthAnimation(anim, view);
    }

    /// <summary>
    /// The flower must not be growing already; this method doesn't check. It reads the present
    /// scale as the goal, drops to zero and grows back in .3 s.
    /// </summary>
    public static void PlayFlowerGrowthAnimation(CFlowerAnim cFlowerAnim, CFlowerView cFlowerView)
    {
        var (anim, view, shown) = (cFlowerAnim, cFlowerView, cFlowerView.Go);
        if (shown == null)
        {
            YLog.Warning("[SFlowerAnim] nothing to grow: " + anim.UID);
            return;
        }
        // Has to come before the size is read, otherwise a flower caught in mid-shake would stay
        // up to 5 percent too big.
        if (anim.IsPlayingShakeAnim)
            anim.Shake.Kill();
        var size = shown.Transform.LocalScale;
        shown.Transform.LocalScale = Vector3.Zero;
        anim.IsPlayingGrowthAnim = true;
        // The pause keeps the sequence alive for 1.7 s after the growth, about 2 s in all. Until
        // then the flower counts as growing and its effect stays.
        var growth = new Sequence().Append(shown.Transform.TweenScale(size, GrowSeconds).SetEase(Ease.OutCubic))
            .AppendInterval(EffectSeconds);
        growth.OnComplete(() =>
        {
            if (shown != null)
                shown.Transform.LocalScale = size;
            Ended();
        });
        // A killed sequence must clear the flag too, or the flower could neither shake nor grow
        // again.
        growth.OnKill(Ended);

        void Ended()
        {
            anim.IsPlayingGrowthAnim = false;
            CFlowerView.End(ref view.FlowerEffectEntity);
        }
    }
}
