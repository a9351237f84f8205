namespace Engine;

public enum ParticleFacing
{
    /// <summary>Looks at the camera.</summary>
    Camera,

    /// <summary>Looks at the camera as far as it can, with its upper side ahead on its way.</summary>
    Way,

    /// <summary>Tumbles about an axis of its own. For meshes, and for sprites that are flat things.</summary>
    Free,
}
