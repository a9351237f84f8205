/// <summary>How the picture of one sticker is taken: a row of its tab's table.</summary>
public class DollStickerJsonEntity
{
    public int ConfigId { get; set; }
    public string AnimationName { get; set; }

    /// <summary>Degrees.</summary>
    public int CameraRotationX { get; set; }
    public float CameraPositionX { get; set; }
    public float CameraPositionY { get; set; }
    public int CameraPositionZ { get; set; }
    public float CameraSize { get; set; }
    public float AvatarRotationY { get; set; }
    public int Width { get; set; }
    public int Height { get; set; }

    /// <summary>Which clothes are left out; see <see cref="SlotBites"/>.</summary>
    public string SlotId { get; set; }
}
