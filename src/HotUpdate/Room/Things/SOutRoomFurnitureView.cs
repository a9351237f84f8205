/*
 * Paints outside furniture with the target colour that SOutRoomFurnitureColor stored, once per
 * pending refresh.
 */
using System;
using KivoroFramework.RoomECS;

/// <summary>Puts the colour of the surroundings on furniture outside.</summary>
public class SOutRoomFurnitureView : RoomSystemBase
{
    readonly Action<string, CFurnitureView, COutRoomFurnitureColor> refresh;

    public SOutRoomFurnitureView(WorldBase world) : base(world) => refresh = Refresh;

    public override void InitComponnentTypes() => _componenttypes = [nameof(CFurnitureView), nameof(COutRoomFurnitureColor)];

    public override void OnUpdate(ComponentGroup group) => ECSUtil.ForEach(group.MetaGroupIndex, Componenttypes, _worldBase, refresh);

    static void Refresh(string uid, CFurnitureView view, COutRoomFurnitureColor color)
    {
        // A colour that arrives before the model stays pending, since the state is left as it is
        // and the next update tries again. Done is set just after painting, for the same reason.
        if (!color.IsRefresh() || !view.IsComplete() || view.Go is not { } shown)
            return;
        shown.PaintAll(color.TargetColor);
        color.CurComState = COMPONENTSTATE.Done;
    }
}
