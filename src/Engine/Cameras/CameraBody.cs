namespace Engine;

/// <summary>Decides where the <see cref="VirtualCamera"/> beside it stands.</summary>
public abstract class CameraBody : Behaviour
{
    /// <param name="atOnce">It has just been switched on: nobody has seen where it stood.</param>
    protected internal abstract void Move(VirtualCamera camera, float seconds, bool atOnce);
}
