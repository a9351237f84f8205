/*
 * Hands each completed window the mood of its room's window manager at every update, after the
 * base system's own work; CWindowView.Glow returns at once for a mood that it already has.
 */
using System;
using KivoroFramework.RoomECS;

public class SWindowView : FollowSystem<CWindowView>
{
    readonly Action<string, CWindowView, CFurnitureData> glow;

    public SWindowView(WorldBase world) : base(world) => glow = Glow;

    public override void OnUpdate(ComponentGroup group)
    {
        base.OnUpdate(group);
        ECSUtil.ForEach(group.MetaGroupIndex, Componenttypes, _worldBase, glow);
    }

    /// <summary>Whichever comes first, the room's light or the window.</summary>
    void Glow(string uid, CWindowView view, CFurnitureData data)
    {
        if (view.IsComplete() && World.GetCWindowMgr(view.SpaceId) is { } windows)
            view.Glow(windows.Mood);
    }

    /// <summary>
    /// Raises the model by half its height, in cells of .25: a ySize of 8 gives 1.
    /// </summary>
    protected override void SetOnHost(Transform model, FurnitureConf conf, float scale) => model.LocalPosition = new(0, conf.ySize / 2 * .25f, 0);
}
