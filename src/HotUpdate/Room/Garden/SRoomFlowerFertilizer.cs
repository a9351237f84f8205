/*
 * Plays a fertilizer model once on the UI canvas, then destroys its entity. An asset id on the
 * component starts it: Play takes the id and asks for the model, whose callback fills in
 * flowerFertilizer. From then on Play takes its second branch and waits for the end.
 */
using System;
using System.Numerics;
using KivoroFramework.RoomECS;

/// <summary>Shows fertilizer above the room, once through.</summary>
public class SRoomFlowerFertilizer : RoomSystemBase
{
    /// <summary>Of a model without an animation.</summary>
    const float UsualSeconds = 3;

    readonly Action<string, CFlowerFertilizer> play;

    public SRoomFlowerFertilizer(WorldBase world) : base(world) => play = Play;

    public override void InitComponnentTypes() => _componenttypes = [nameof(CFlowerFertilizer)];

    public override void OnUpdate(ComponentGroup group) => ECSUtil.ForEach(group.MetaGroupIndex, Componenttypes, _worldBase, play);

    void Play(string uid, CFlowerFertilizer fertilizer)
    {
        if (!string.IsNullOrEmpty(fertilizer.FlowerFertilizerAssetID))
        {
            // Copied before it is cleared; the empty id keeps the next update from loading a
            // second model.
            string assetId = fertilizer.FlowerFertilizerAssetID;
            (fertilizer.FlowerFertilizerAssetID, fertilizer.IsInit) = ("", true);
            if (RoomNewDataUtil.GetConf(assetId)?.furnitureType == nameof(FURNITURETYPE.flowerFertilizer))
                PlayFlowerFertilizerAnim(uid, assetId, fertilizer);
            else
                World.DestroyEntity(uid);
        }
        else if (fertilizer.flowerFertilizer != null)
        {
            fertilizer.duration += Time.Delta;
            // Above 1 the animation has run through once. Without an animator the summed time
            // decides: in steps of 0.5 seconds, 3.0 isn't enough and the seventh step, 3.5, ends
            // it.
            if (fertilizer.animator != null ? fertilizer.animator.GetState().NormalizedTime > 1 : fertilizer.duration > UsualSeconds)
                World.DestroyEntity(uid);
        }
    }

    void PlayFlowerFertilizerAnim(string uid, string assetId, CFlowerFertilizer fertilizer) => AssetUtility.InstanceByAssetId(assetId, model =>
    {
        // The component may have been destroyed during loading, and then no later update would
        // take the model away.
        if (model == null || fertilizer.IsDestroyed)
        {
            EngineObject.Destroy(model);
            World.DestroyEntity(uid);
            return;
        }
        // Only shops show the thing itself.
        model.Transform.Find("Statics").Alive()?.SceneObject.SetActive(false);
        model.Transform.SetParent(UIManager.Instance.UICanvas.Transform, false);
        model.Transform.LocalPosition = DataManager.Instance.RoomDataModule.RoomUpperPos;
        (fertilizer.flowerFertilizer, fertilizer.animator) = (model, model.GetInChildren<Animator>());
    });
}
