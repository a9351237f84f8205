using System.Numerics;

namespace KivoroFramework;

/// <summary>Between the phone app's pixels, which count down from the top, and the canvas.</summary>
public static class NativeScreenHelper
{
    static float Scale => UIManager.Instance.CanvasScaler.ReferenceSize.Y / Screen.Height;

    public static Vector3 Native2Unity(float x, float y) => new(x * Scale, -y * Scale, 0);

    public static Vector3 Unity2Native(float x, float y) => new(x / Scale, -y / Scale, 0);

    public static float Native2UnityYDistance(float y) => y * Scale;
}
