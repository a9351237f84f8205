using KivoroFramework.RoomECS;

public class SWindowView(WorldBase world) : FollowSystem<CWindowView>(world)
{
    protected override void OnSynced(CWindowView view) => view.Glow(World.GetCWindowMgr(view.SpaceId)?.Mood);

    protected override void SetOnHost(Transform model, FurnitureConf conf, float scale) => model.LocalPosition = new(0, conf.ySize / 2 * .25f, 0);
}
