/*
 * Holds a template's asset handle for as long as the instance lives. ResourcesMgr adds it right
 * after instantiation and sets assetHandle; destruction releases the handle and, if it was asked
 * for, tries to unload the bundle.
 */
using System;
using Engine;

namespace framework.resourcemgr;

/// <summary>Ties a template's load to an instance of it.</summary>
[AlwaysNotifyDestroy]
public class GameObjectAssetReference : Behaviour
{
    [Runtime] public AssetHandle assetHandle;
    [Runtime] public bool NeedUnloadBundle;
    [Runtime] public AssetPackage Package;
    [Runtime] public string AssetPath;

    public void SetTryUnloadBundleWhenDestroyed(AssetPackage package, string path)
    {
        NeedUnloadBundle = true;
        Package = package;
        AssetPath = path;
    }

    void OnDestroy()
    {
        if (assetHandle == null)
            return;
        // Has to come before TryUnload, which would otherwise find the asset still held.
        assetHandle.Release();
        assetHandle = null;
        if (NeedUnloadBundle && AssetSystem.IsInitialized && Package != null)
        {
            try
            {
                Package.TryUnload(AssetPath);
            }
            catch (Exception e)
            {
                Log.Error(e.ToString());
            }
        }
        Package = null;
        AssetPath = null;
    }
}
