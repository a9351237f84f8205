/*
 * Follows records as FollowSystem does, hiding a cloth's box on a host and showing it when placed
 * alone; models without a parent are hosted too.
 */
using System.Numerics;
using KivoroFramework.RoomECS;

public class SClothView(WorldBase world) : FollowSystem<CClothView>(world)
{
    protected override bool NeedsParent => false;

    protected override void OnHosted(CClothView view) => view.HideBox();

    protected override void OnSynced(CClothView view) => view.ShowBox();
}
