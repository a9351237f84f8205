namespace KivoroFramework;

/// <summary>The marker over what is chosen in the room, and what one can do with it.</summary>
public partial class RoomFurniturePanel : UIPanelViewRef<APP.RoomFurniturePanelRef>
{
    [Runtime] string _selectEntityId;
    [Runtime] ArrowType _arrowType = ArrowType.NONE;

    public enum ArrowType { Furniture, Player, Space, Plimmo, Flower, NONE }

    public bool IsPlayer => _arrowType == ArrowType.Player;
    public string GetEntityId() => _selectEntityId;
    public bool IsCurSelectObjectId(string objectId) => !string.IsNullOrEmpty(objectId) && objectId == _selectEntityId;

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        _selectEntityId = args is [{ } id, ..] ? id.ToString() : "";
        _arrowType = (ArrowType)RoomTool.GetArrowTypeByEntityId(_selectEntityId);
    }
}
