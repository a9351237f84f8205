/*
 * Renders a flower or its seed packet to a picture: the public methods only choose the target,
 * direction and angle of view, and the private Draw sets up the scene from them.
 */
using System.Numerics;
using Content.Modelling;
using Content.Modelling.Preview;

namespace Content.Garden;

/// <summary>Flowers and their seeds as cards show them.</summary>
static class FlowerPictures
{
    /// <summary>As the room's camera looks.</summary>
    public static Picture Draw(Model model, int size, bool isClear = false) =>
        Draw(model, size, isClear, new(0, .58f, 0), new(.612f, .42f, .612f), 7.6f);

    public static Picture Seed(Flower flower, int size = 256) => Draw(Packet.Build(flower), size, true, new(0, .325f, 0),
        new(.32f, .14f, 1), 3.1f);

    /// <summary>
    /// Only the direction of from counts, and it must not be zero. Seed's view of 3.1 against 7.6
    /// takes in about two fifths of the height.
    /// </summary>
    static Picture Draw(Model model, int size, bool isClear, Vector3 middle, Vector3 from, float view)
    {
        var stage = new Stage
        {
            Target = middle, Eye = middle + Vector3.Normalize(from) * 14, FieldOfView = view, Floor = false, Clear = isClear,
                Sun = Vector3.Normalize(new(.75f, .8f, .45f)),
        };
        stage.Add(model, 0, _ => Matrix4x4.Identity, Matrix4x4.Identity);
        return stage.Draw(size, size);
    }
}
