using System.IO;
using System.Numerics;
using System.Threading.Tasks;

// The small scene apart from what the user sees.
public static partial class SnapshotUtility
{
    static readonly Vector3 rigPlace = new(10, 10, 10);

    public static async Task<T> LoadEnvironment<T>(string templatePath) where T : SkinGamePrefab
    {
        // What an interrupted run left behind.
        foreach (var old in Scene.FindAll<T>(includeInactive: true))
            if (old.Name?.Contains(templatePath) == true)
                EngineObject.Destroy(old.SceneObject);
        RenderSettingRecorder.Input();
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

    /// <param name="environment">May be null, like the avatar.</param>
    public static void UnLoadEnvironment<T>(T environment, ET_Avatar avatar) where T : SkinGamePrefab
    {
        if (environment != null)
            environment.SceneObject.SetActive(false);
        RenderSettingRecorder.Output();
        avatar?.SetDestroy(true);
        if (environment == null)
            return;
        environment.SetDead(0, 0);
        EngineObject.Destroy(environment.SceneObject);
    }
}
