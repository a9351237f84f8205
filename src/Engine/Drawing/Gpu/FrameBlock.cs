using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>What all draws of one pass share; the same order as in common.glsl.</summary>
[StructLayout(LayoutKind.Sequential)]
struct FrameBlock
{
    public Matrix4x4 ViewProjection, View, Projection, Shadow;
    public Vector4 CameraPosition, CameraForward, Time, Target;
    public Vector4 SunDirection, SunColor, ShadowParameters, Rim, FogColor, Fog;
    public Nine Probe;
    public Vector4 LightCount;
    public Ten LightPosition, LightColor, LightDirection;
    public Ten LightMask;

    /// <summary>What shaders read as uTime: seconds, which begin anew each hour, those of this frame, and its number.</summary>
    public static Vector4 Clock => new((float)(Engine.Time.Now % 3600), Engine.Time.Delta, Engine.Time.Frame, 0);

    [InlineArray(9)]
    public struct Nine
    {
        Vector4 first;
    }

    [InlineArray(10)]
    public struct Ten
    {
        Vector4 first;
    }
}

/// <summary>What belongs to one draw.</summary>
[StructLayout(LayoutKind.Sequential)]
struct ObjectBlock
{
    public Matrix4x4 Object;

    /// <summary>First bone, sRGB vertex colours or not, the layer's bit, the rendering layers.</summary>
    public int FirstBone, SrgbColors, LayerBit, RenderingLayers;

    /// <summary>Of particles.</summary>
    public int FirstInstance;
    public ParticleFacing Facing;
    readonly long unused;
}
