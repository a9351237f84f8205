/*
 * Creates the node "PlayerRoot" in the world of boxes, facing backwards at 180 degrees, and
 * destroys it at the end together with its own avatar control.
 */
using System.Numerics;

/// <summary>Where people stand in the world of boxes.</summary>
public class BlindBoxCharacterCtrl(BlindBoxMdu mdu) : BlindBoxBaseCtrl(mdu)
{
    readonly BlindBoxAvatarCtrl avatarCtrl = new(mdu);
    SceneObject m_goPlayerRoot;

    public override void Init() => InitPlayerRoot();

    public void InitPlayerRoot()
    {
        // A repeated call keeps the first node.
        if (m_goPlayerRoot != null)
            return;
        m_goPlayerRoot = new("PlayerRoot");
        if (Game.BlindBoxWorld.Root != null)
            m_goPlayerRoot.Transform.SetParent(Game.BlindBoxWorld.Root.Transform);
        (m_goPlayerRoot.Transform.LocalPosition, m_goPlayerRoot.Transform.LocalEuler) = (Vector3.Zero, new(0, 180, 0));
    }

    public override void OnDispose()
    {
        avatarCtrl.OnDispose();
        EngineObject.Destroy(m_goPlayerRoot);
    }
}
