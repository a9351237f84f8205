using System.Collections;
using System.Collections.Generic;
using System.IO;
using AppBoot.AppBootStateMachine;
using Engine;
using framework.common;
using framework.resourcemgr;
using KivoroFramework.TaskControl;

/// <summary>Reads the code modules from their package. A failure ends the start, visibly.</summary>
public class PrepareDatasForHybrid(AppBootStateMachine machine) : AppBootStrapStateBase(machine)
{
    const string _dllManifestKey = "manifest.json";

    public override void Enter(params object[] args) => GlobalTask.StartCoroutine(TaskSystem.WrapFinally(CoUpdate(), exception =>
    {
        if (exception != null)
            BootFailure.Show(exception);
    }));

    public IEnumerator CoUpdate()
    {
        var boot = AppBoot.AppBoot.Instance;
        boot.Stopwatch_MarkSub("PrepareDatasForHybrid loadManifest begin");
        var bytes = Load(_dllManifestKey);
        boot.Stopwatch_MarkSub("PrepareDatasForHybrid loadManifest finish");
        var manifest = Json.Read<DllManifest>(System.Text.Encoding.UTF8.GetString(bytes));
        AppBoot.AppBoot.HotUpdateManifest = manifest;
        var modules = new Dictionary<string, byte[]>();
        var joined = new List<byte>();
        foreach (string name in manifest.HotUpdateDlls)
        {
            modules.Add(name, Load(name));
            joined.AddRange(modules[name]);
        }
        boot.Stopwatch_MarkSub("PrepareDatasForHybrid dlls load finish");
        _stateMachine.Enter(AppBootStateMachine.StateType.LoadHotAssembliesState, modules, joined);
        yield break;
    }

    internal static byte[] Load(string name)
    {
        var handle = ResourcesMgr.LoadHybridCLR(AppBoot.AppBoot.PrefixHotDllsGroup + name);
        try
        {
            return handle?.GetAssetObject<TextAsset>() is { } asset ? asset.Bytes : throw new FileNotFoundException("No code module " + name);
        }
        finally
        {
            handle?.Release();
        }
    }
}
