/// <summary>Gives the room's entity the brush of what is being dragged.</summary>
public partial class RoomBrushController;
