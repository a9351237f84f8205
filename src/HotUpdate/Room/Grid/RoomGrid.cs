/// <summary>Which cells of a room are taken, and what may stand where.</summary>
public partial class RoomGrid
{
    public record struct CshResult(bool Succeed, FaceDirection Direction);
}
