namespace Engine;

/// <summary>Cuts everything below to the shape of the graphic beside it, through the stencil.</summary>
public sealed class Mask : Behaviour
{
    /// <summary>The shape itself is drawn too.</summary>
    public bool ShowGraphic = true;
}
