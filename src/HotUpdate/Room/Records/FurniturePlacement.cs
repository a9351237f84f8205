namespace App.Data.Models;

/// <summary>Where something stands on the grid.</summary>
public record struct FurniturePlacement
{
    /// <summary>The cell of its lowest corner.</summary>
    public Cells Position;
    public FaceDirection Direction;
    public ObjRotation Rotation;
    public Cells Size;

    /// <summary>How far from the surface that it faces away from.</summary>
    public int Height
    {
        readonly get => Direction switch { FaceDirection.FaceX => Position.x, FaceDirection.FaceY => Position.y, _ => Position.z };
        set
        {
            switch (Direction)
            {
                case FaceDirection.FaceX: Position.x = value; break;
                case FaceDirection.FaceY: Position.y = value; break;
                default: Position.z = value; break;
            }
        }
    }
}
