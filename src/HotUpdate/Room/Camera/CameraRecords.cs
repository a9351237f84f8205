using System.Numerics;

public partial class RoomCameraController
{
    /// <summary>One way to look at a room.</summary>
    public struct CameraParameter
    {
        /// <summary>Of the point that is looked at, from the room's centre.</summary>
        public Vector3 Position;

        /// <summary>Pitch and yaw in degrees, from the usual view.</summary>
        public Vector2 Angle;

        /// <summary>How far the camera is moved along its own up.</summary>
        public float CameraHeight;
        public float LullenHeight, LullenSize;

        /// <summary>Half the height that is seen, in a room of one cube.</summary>
        public float Size;
    }
}

public record struct RectFloat(float x, float y, float width, float height);

/// <summary>Where the layer of murmur bubbles lies for the present view.</summary>
public struct LullenCameraParam
{
    public float Size;
    public Vector2 Scroll;
    public bool Moving;
    public float BaseScale;
}

/// <summary>How high the bubbles are piled.</summary>
public struct LullenHeightParam
{
    public bool HasLullen;
    public float Height;
}
