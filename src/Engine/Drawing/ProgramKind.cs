using System;

namespace Engine;

/// <summary>What a shader is compiled for. Only what saves work in every pixel is a variant; all else are uniforms.</summary>
[Flags]
enum ProgramKind : ushort
{
    None = 0,
    Skinned = 1,
    Shadow = 2,

    /// <summary>Writes full alpha.</summary>
    Opaque = 4,

    /// <summary>"_DitherAlpha" is below 1.</summary>
    Fading = 8,

    /// <summary>The first texture is missing and white.</summary>
    Untextured = 16,

    /// <summary>Lowest quality: less light is worked out per pixel.</summary>
    Simple = 32,

    Shadow1 = 64,
    Shadow4 = 128,
    Fog = 256,

    /// <summary>Both sides are seen.</summary>
    TwoSided = 512,

    /// <summary>The shader's "variant" is switched on.</summary>
    Varied = 1024,

    /// <summary>Its triangles are so small in the picture that corners alone are lit, where the processor pays for each pixel.</summary>
    Corners = 2048,
    Shadow16 = Shadow1 | Shadow4,
}
