namespace Engine;

/// <summary>When a depth or stencil test passes; materials hold these as numbers.</summary>
public enum CompareFunction : byte { Disabled, Never, Less, Equal, LessEqual, Greater, NotEqual, GreaterEqual, Always }

public enum StencilOperation : byte { Keep, Zero, Replace, IncrementSaturate, DecrementSaturate, Invert, IncrementWrap, DecrementWrap }

public enum BlendFactor : byte
{
    Zero, One, DestinationColor, SourceColor, OneMinusDestinationColor, SourceAlpha,
    OneMinusSourceColor, DestinationAlpha, OneMinusDestinationAlpha, SourceAlphaSaturate, OneMinusSourceAlpha,
}

public enum CullMode : byte { Off, Front, Back }

/// <summary>The fixed-function side of a draw.</summary>
record struct DrawState
{
    public CullMode Cull;
    public CompareFunction DepthTest;
    public bool DepthWrite;
    public BlendFactor Source, Destination;
    public byte ColorMask;
    public CompareFunction StencilTest;
    public byte StencilReference, StencilReadMask, StencilWriteMask;
    public StencilOperation StencilPass, StencilFail, StencilDepthFail;
    public float OffsetFactor, OffsetUnits;

    /// <summary>The object is mirrored: its triangles turn the other way.</summary>
    public bool Mirrored;

    /// <summary>Leaves the picture transparent where it covers: edges are as they should be there.</summary>
    public bool IsSmooth;

    public readonly bool Blends => Source != BlendFactor.One || Destination != BlendFactor.Zero;

    public static readonly DrawState Opaque = new()
    {
        Cull = CullMode.Back,
        DepthTest = CompareFunction.LessEqual,
        DepthWrite = true,
        Source = BlendFactor.One,
        ColorMask = 15,
        StencilTest = CompareFunction.Always,
        StencilReadMask = 255,
        StencilWriteMask = 255,
    };
}
