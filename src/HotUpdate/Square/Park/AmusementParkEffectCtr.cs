/*
 * Loads three ripple effects and removes them one at a time. CreateRippleEffect starts the loads,
 * each callback places its ripple below the item root, and the three messages heard from Init to
 * OnDispose remove one each. One index ties a place to its handle and its ripple.
 */
using System.Numerics;

/// <summary>Rings on the ground of the park, where somebody will stand.</summary>
public class AmusementParkEffectCtr(SquareMdu mdu) : SquareBaseCtrl(mdu)
{
    const string _rippleEffectPath = "Assets/IncludeRes/ExportBundle/ab_effect/ab_effect_echo/Prefab/vfx_Echo_Feedback_01_Loop.prefab";

    static readonly Vector3[] places = [new(-0.02f, 0, 1.3f), new(-2.48f, 0, 0.84f), new(2.34f, 0, 0.89f)];

    readonly GameObjectHandle[] handles = new GameObjectHandle[places.Length];
    readonly SceneObject[] ripples = new SceneObject[places.Length];

    public override void Init()
    {
        // Named methods let OnDispose remove the same listeners; a fresh lambda there would not
        // equal the one added.
        Messenger.AddListener(MsgType.AmuParkDestroyTheFirstEffect, DestroyTheFirstEffect);
        Messenger.AddListener(MsgType.AmuParkDestroyTheSecondEffect, DestroyTheSecondEffect);
        Messenger.AddListener(MsgType.AmuParkDestroyTheThirdEffect, DestroyTheThirdEffect);
    }

    public override void OnDispose()
    {
        Messenger.RemoveListener(MsgType.AmuParkDestroyTheFirstEffect, DestroyTheFirstEffect);
        Messenger.RemoveListener(MsgType.AmuParkDestroyTheSecondEffect, DestroyTheSecondEffect);
        Messenger.RemoveListener(MsgType.AmuParkDestroyTheThirdEffect, DestroyTheThirdEffect);
        foreach (var handle in handles)
            handle?.Cancel();
    }

    public void CreateRippleEffect()
    {
        for (int i = 0; i < places.Length; i++)
            Create(i);
    }

    void Create(int index)
    {
        handles[index] = ResourcesMgr.InstantiateHandle(_rippleEffectPath, null, E_ResLoadType.Async, default, 0);
        handles[index].callback = ripple =>
        {
            // A load may end without an object; nothing is stored then, and there is nothing to
            // place.
            if (ripple == null)
                return;
            ripples[index] = ripple;
            // Put below the root first, since the position and scale that follow are relative to
            // it.
            ripple.Transform.PutBelow(SquareMdu.ItemRootRootTrans);
            (ripple.Transform.LocalPosition, ripple.Transform.LocalScale) = (places[index], Vector3.One);
        };
    }

    public void DestroyTheFirstEffect() => Remove(0);
    public void DestroyTheSecondEffect() => Remove(1);
    public void DestroyTheThirdEffect() => Remove(2);

    void Remove(int index)
    {
        // Destroys a ripple that has arrived; the Cancel further down also covers one still
        // loading. With neither ripple nor handle, nothing happens.
        if (ripples[index] != null)
            EngineObject.Destroy(ripples[index]);
        ripples[index] = null;
        handles[index]?.Cancel();
    }
}
