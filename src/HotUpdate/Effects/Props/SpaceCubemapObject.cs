/*
 * Shares one copy of a sky object among the enabled components through static fields. The first
 * OnEnable makes the copy and starts the count at 1, later ones only raise it, and the OnDisable
 * that brings it to zero destroys the copy. ShowSpaceCube hangs it below the room's root, if there
 * is one.
 */
using System.Numerics;

/// <summary>Shows the sky of a room once, however many things bring one.</summary>
public class SpaceCubemapObject : Behaviour
{
    static SceneObject SpaceCube, _roomRoot;
    static int _refrenceCount;

    public SceneObject m_cube;

    static SpaceCubemapObject() => TestReset.Register(static () => (SpaceCube, _roomRoot, _refrenceCount) = (null, null, 0));

    void OnEnable()
    {
        if (_roomRoot == null)
            _roomRoot = SceneObject.Find("RoomObj/Root");
        if (m_cube == null)
            return;
        if (SpaceCube == null)
        {
            _refrenceCount = 1;
            SpaceCube = SceneObject.Instantiate(m_cube);
            ShowSpaceCube();
        }
        else
        {
            _refrenceCount++;
        }
        m_cube.SetActive(false);
    }

    public void ShowSpaceCube()
    {
        if (SpaceCube == null)
            return;
        SpaceCube.SetActive(true);
        if (_roomRoot != null)
            SpaceCube.Transform.SetParent(_roomRoot.Transform);
        (SpaceCube.Transform.LocalPosition, SpaceCube.Transform.LocalScale) = (Vector3.Zero, Vector3.One);
        SpaceCube.Transform.Rotation = Angles.ToRotation(0, 90, 0);
    }

    void OnDisable()
    {
        // The order matters: a component without m_cube was not counted in OnEnable, so it must
        // leave before the count goes down.
        if (m_cube == null || --_refrenceCount > 0 || SpaceCube == null)
            return;
        DestroyNow(SpaceCube);
        SpaceCube = null;
    }
}
