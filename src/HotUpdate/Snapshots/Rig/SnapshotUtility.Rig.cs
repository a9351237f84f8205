using System.IO;
using System.Numerics;
using System.Threading.Tasks;

// The small scene apart from what the user sees. Its camera has a light of its own, so that the page's stays as it is.
public static partial class SnapshotUtility
{
    const int Corners = 8;
    static readonly Vector3 rigPlace = new(10, 10, 10), nextCorner = new(10, 0, 0);
    static int invitations;

    public static async Task<T> LoadEnvironment<T>(string templatePath) where T : SkinGamePrefab
    {
        var made = await SkinGamePrefabMgr.Instance.CreateUni<T>(0, templatePath, Vector3.Zero, E_ResLoadType.Async, 0);
        if (made == null)
            throw new FileNotFoundException(templatePath);
        made.SceneObject.SetActive(true);
        return made;
    }

    public static async Task<SkinAPoseSnapshot> WaitLoadSkinAPoseSnapshot(string templatePath)
    {
        var rig = await LoadEnvironment<SkinAPoseSnapshot>(templatePath);
        rig.Transform.Position = rigPlace;
        rig.SceneObject.Name = rig.SceneObject.Name.Replace(templatePath, Path.GetFileName(templatePath));
        return rig;
    }

    /// <summary>The signed-in user, or whoever wears this, alone in the photographer's corner; both go with the run.</summary>
    internal static async Task<(SkinAPoseSnapshot Rig, ET_Avatar Avatar)> Invite(Equipments outfit, Lifetime life)
    {
        var rig = await WaitLoadSkinAPoseSnapshot(SkinAPoseSnapshot.Template);
        life.OnEnd(() => UnLoadEnvironment(rig, null));
        // Two who are photographed at once don't stand in each other's pictures.
        rig.Transform.Position += nextCorner * (invitations++ % Corners);
        var avatar = await WaitCreateAvatar(outfit, rig.avatarRoot, Vector3.Zero, Vector3.Zero, CarryingSlots, life.Token);
        life.OnEnd(() => avatar.SetDestroy(true));
        return (rig, avatar);
    }

    /// <summary>Turns the object, a scene object or a component, so that its lamp shines as the open scene's sun does.</summary>
    public static void SetObjectEulerAngleByWorldLight<T>(Light light, T target) where T : EngineObject
    {
        if (light == null)
            return;
        var place = target switch { SceneObject o => o.Transform, Component c => c.Transform, _ => null };
        foreach (var marker in Scene.FindAll<SetMainLight>())
            if (marker.Transform.Root.Name.EndsWith("World]", System.StringComparison.Ordinal))
            {
                if (place != null)
                    place.Rotation = marker.Transform.Rotation * Quaternion.Inverse(light.Transform.LocalRotation);
                return;
            }
    }

    /// <param name="environment">May be null, like the avatar.</param>
    public static void UnLoadEnvironment<T>(T environment, ET_Avatar avatar) where T : SkinGamePrefab
    {
        if (environment != null)
            environment.SceneObject.SetActive(false);
        avatar?.SetDestroy(true);
        if (environment == null)
            return;
        environment.SetDead(0, 0);
        EngineObject.Destroy(environment.SceneObject);
    }
}
