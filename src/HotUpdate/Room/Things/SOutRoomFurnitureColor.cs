/*
 * Passes a new background colour on to the current room's component and to the colour component of
 * each outside piece. It paints nothing itself: SOutRoomFurnitureView reads TargetColor on its
 * updates and puts it on the models.
 */
using System.Collections.Generic;
using KivoroFramework.RoomECS;

/// <summary>Hears of other surroundings, for what stands outside the room.</summary>
public class SOutRoomFurnitureColor(WorldBase world) : RoomSystemBase(world)
{
    readonly List<(string, COutRoomFurnitureColor)> coloured = [];

    public override void InitComponnentTypes() => _componenttypes = [nameof(COutRoomFurnitureColor), nameof(CDownFloorView)];

    public override void RegisterEvent() => Life.Hear<Color>(MsgType.BackGroundChangeColor, OnColor);

    void OnColor(Color color)
    {
        if (World.GetCRoom(DataManager.Instance.CurRoomSpaceId) is { } room)
            room.Surroundings = color;
        ECSUtil.All(_worldBase, coloured, nameof(COutRoomFurnitureColor));
        foreach (var (_, part) in coloured)
            part.TargetColor = color;
    }
}
