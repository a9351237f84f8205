/*
 * Supplies the furniture-specific answers to the shared FollowSystem: views count as ready at
 * once, a free-standing pier gets a fixed turn, and models on a host are set to the right height.
 */
using KivoroFramework.RoomECS;
using static App.Data.Models.FaceDirection;

public class SFurnitureView(WorldBase world) : FollowSystem<CFurnitureView>(world)
{
    protected override bool IsReady(CFurnitureView view) => true;

    protected override bool ClearsHost => true;

    /// <summary>The pier looks towards the viewer.</summary>
    protected override bool StandsAlone(FurnitureInfoOutRoom info)
    {
        info.Rotation = ObjRotation.Turn3;
        return true;
    }

    /// <summary>
    /// Sizes count quarter units, so ySize 8 at scale 1 lifts the model by 8 / 2 * .25 = 1, half
    /// its height. Things with the FaceY flag stay at 0.
    /// </summary>
    protected override void SetOnHost(Transform model, FurnitureConf conf, float scale) =>
        model.LocalPosition = new(0, ((FaceDirection)conf.faceDirection & FaceY) != 0 ? 0 : scale * (conf.ySize / 2) * .25f, 0);
}
