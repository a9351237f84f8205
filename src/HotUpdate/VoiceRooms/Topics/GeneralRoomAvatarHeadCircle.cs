/*
 * Builds the frame around one avatar and lets others move, turn and scale it. Awake finds the mask
 * and background in the prefab, both optional, and adds the nodes under which the figure and its
 * ornament hang. Setters that touch those nodes need Awake to have run; those for mask and
 * background do nothing if the part is missing.
 */
using System.Numerics;

namespace VoiceRooms;

/// <summary>A round window in which somebody sits. Their body ends at its rim, their hair needn't.</summary>
public class GeneralRoomAvatarHeadCircle : Behaviour
{
    const float Behind = -200, FrameBehind = -1.5f, FrameScale = 1.375f;

    SceneObject coverBodyMask, headBgCircle, rotateRoot, offsetRoot, avatarFrameRoot;

    public int SeatNum { get; set; }

    /// <summary>Its place on the screen, from the upper left on. Seats are drawn in this order, each one whole before the next.</summary>
    public int SeatOrder { get; set; }

    public SceneObject AvatarRoot => offsetRoot;
    public Transform AvatarFrameRoot => avatarFrameRoot.Transform;

    void Awake()
    {
        coverBodyMask = Transform.Find("CoverBodyMask").Alive()?.SceneObject;
        headBgCircle = Transform.Find("HeadBGCircle").Alive()?.SceneObject;
        // Only the depth changes; X and Y stay as the prefab has them.
        if (headBgCircle != null)
            headBgCircle.Transform.LocalPosition = headBgCircle.Transform.LocalPosition with { Z = Behind };
        rotateRoot = Node("RotateRoot", Transform);
        // Sits inside RotateRoot, so an offset set later is turned along with the figure.
        offsetRoot = Node("OffsetRoot", rotateRoot.Transform);
        avatarFrameRoot = Node("AvatarFrameRoot", Transform);
        var frame = avatarFrameRoot.Transform;
        // The ornament follows the size of the background: at 0.8 it gets 1.375 × 0.8 = 1.1.
        // Without a background the width is 0, which would make it vanish, so 1 is used.
        float wide = GetInitSeatScale();
        (frame.LocalEuler, frame.LocalPosition, frame.LocalScale) = (new(0, -90, 0), new(0, 0, FrameBehind), new(FrameScale * (wide == 0 ? 1 : wide)));
    }

    SceneObject Node(string name, Transform parent) => new(name, parent) { Layer = SceneObject.Layer };

    public void SetSeat(int seatNum, int seatOrder)
    {
        (SeatNum, SeatOrder) = (seatNum, seatOrder);
        // Reaches just the renderers present now. Whatever is hung below afterwards keeps its own
        // order until this is called again.
        foreach (var renderer in SceneObject.GetAllInChildren<Renderer>(true))
            renderer.SortingOrder = seatOrder;
    }

    public void SetCoverBodyMaskMaterial(Material material)
    {
        if (coverBodyMask != null && coverBodyMask.Get<Renderer>() is { } renderer)
            renderer.SharedMaterial = material;
    }

    public void SetTransform(Vector3 position, Vector3 scale) => (Transform.Position, Transform.LocalScale) = (position, scale);

    public void SetAvatarRootRotation(Quaternion rotation) => rotateRoot.Transform.LocalRotation = rotation;

    public void SetAvatarRootOffset(Vector3 offset, float scale) => (offsetRoot.Transform.LocalPosition, offsetRoot.Transform.LocalScale) = (offset, new(scale));

    /// <summary>
    /// Zero means that there is no background; callers who multiply by it must handle that, as
    /// Awake does.
    /// </summary>
    public float GetInitSeatScale() => headBgCircle == null ? 0 : headBgCircle.Transform.LocalScale.X;

    public void SetHeadBg(Texture texture)
    {
        if (headBgCircle != null && headBgCircle.Get<Renderer>() is { } renderer)
            renderer.Material.SetTexture("_MainTex", texture);
    }
}
