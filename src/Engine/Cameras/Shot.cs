/*
 * Holds a view as plain values, so that CameraBrain can blend without touching either camera. It
 * takes the picture at the start with Of, keeps it relative to the new camera's parent with
 * SeenFrom, and each step brings it back with OutOf, mixes it by Between and writes it with Show.
 * In Between, a lens size or angle that the first shot's kind doesn't use comes from the second at
 * once.
 */
using System.Numerics;

namespace Engine;

/// <summary>Where a camera stands, and its lens.</summary>
readonly record struct Shot(
    Vector3 Position, Quaternion Rotation, bool Orthographic, float OrthographicSize, float FieldOfView, float Near, float Far)
{
    public static Shot Of(Camera camera) => new(
        camera.Transform.Position, camera.Transform.Rotation,
        camera.Orthographic, camera.OrthographicSize, camera.FieldOfView, camera.Near, camera.Far);

    public static Shot Of(VirtualCamera camera) => new(
        camera.Transform.Position, camera.Transform.Rotation,
        camera.Orthographic, camera.OrthographicSize, camera.FieldOfView, camera.Near, camera.Far);

    /// <summary>The kind of lens is the second one's all the way.</summary>
    public static Shot Between(in Shot a, in Shot b, float t) => b with
    {
        Position = Vector3.Lerp(a.Position, b.Position, t),
        Rotation = Quaternion.Slerp(a.Rotation, b.Rotation, t),
        OrthographicSize = float.Lerp(a.OrthographicSize, b.OrthographicSize, a.Orthographic ? t : 1),
        FieldOfView = float.Lerp(a.FieldOfView, b.FieldOfView, a.Orthographic ? 1 : t),
        Near = a.Orthographic == b.Orthographic ? float.Lerp(a.Near, b.Near, t) : b.Near,
        Far = float.Lerp(a.Far, b.Far, t),
    };

    /// <summary>
    /// A null space means the world. The conjugate undoes the parent's turn: parent and camera both
    /// at 90 degrees about y leave no turn between them.
    /// </summary>
    public Shot SeenFrom(Transform space) => space == null ? this : this with
    {
        Position = space.ToLocalPoint(Position),
        Rotation = Quaternion.Conjugate(space.Rotation) * Rotation,
    };

    /// <summary>
    /// Undoes SeenFrom with the space as it stands now, so a parent that moved since takes the view
    /// along. Normalizing keeps rounding errors out of the rotation.
    /// </summary>
    public Shot OutOf(Transform space) => space == null ? this : this with
    {
        Position = space.ToWorldPoint(Position),
        Rotation = Quaternion.Normalize(space.Rotation * Rotation),
    };

    /// <summary>
    /// Of reads these same values back, so a blend that is interrupted goes on from the picture
    /// half-way.
    /// </summary>
    public void Show(Camera camera)
    {
        camera.Transform.Place(Position, Rotation);
        camera.Orthographic = Orthographic;
        camera.OrthographicSize = OrthographicSize;
        camera.FieldOfView = FieldOfView;
        camera.Near = Near;
        camera.Far = Far;
    }
}
