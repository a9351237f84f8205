using System.Numerics;

/// <summary>The light in a room: from the window, and softer from the side on faces.</summary>
public sealed record BenchLight(Color Main, float MainIntensity, Vector3 MainRotation, Color Face, float FaceIntensity, Vector3 FaceRotation, float Sky = 0.75f)
{
    /// <summary>Usual, in the morning, at night.</summary>
    public static readonly BenchLight[] All =
    [
        new(new(1, 1, 1), 0.65f, new(59.103f, 154.206f, 20.079f), new(0.596f, 0.596f, 0.596f), 0.15f, new(-10, -261.49f, -202.046f)),
        new(new(1, 242 / 255f, 221 / 255f), 0.65f, new(58.64f, 148, 24.526f), new(169 / 255f, 162 / 255f, 151 / 255f), 0.35f, new(-10, -261.49f, -202.046f)),
        new(new(182 / 255f, 167 / 255f, 157 / 255f), 0.5f, new(58.64f, 128, 24.526f), new(130 / 255f, 149 / 255f, 176 / 255f), 0.15f, new(-10, -188, -202.046f)),
    ];

    /// <summary>Both lights below a parent, and the sky's part of the light.</summary>
    public SceneObject Put(Transform parent)
    {
        var lights = new SceneObject("BenchLight", parent);
        Add("Main", Main, MainIntensity, MainRotation, true);
        Add("Face", Face, FaceIntensity, FaceRotation, false);
        ref var around = ref RenderEnvironment.Current;
        (around.AmbientMode, around.AmbientSky, around.AmbientIntensity) = (AmbientMode.Flat, new(Sky, Sky, Sky), 1);
        return lights;

        void Add(string name, Color color, float intensity, Vector3 rotation, bool shadow)
        {
            var light = new SceneObject(name, lights.Transform).Add<Light>();
            (light.Color, light.Intensity, light.CastsShadow, light.Transform.LocalEuler) = (color, intensity, shadow, rotation);
        }
    }
}
