using System;
using System.Collections;
using System.Collections.Generic;
using System.Reflection;
using System.Runtime.InteropServices;
using AppBoot.AppBootStateMachine;
using framework.common;
using KivoroFramework.TaskControl;

/// <summary>Loads the code modules, if they are the ones that this build trusts.</summary>
public class LoadHotAssembliesState(AppBootStateMachine machine) : AppBootStrapStateBase(machine)
{
    static Assembly appAsm;

    static LoadHotAssembliesState() => TestReset.Register(static () => appAsm = null);

    public static Assembly ConsumeAppAsm()
    {
        var module = appAsm;
        appAsm = null;
        return module;
    }

    public override void Enter(params object[] args)
    {
        if (args is not [Dictionary<string, byte[]> modules, List<byte> joined, ..])
            throw new Exception("hotDllsThe data for is empty");
        var manifest = AppBoot.AppBoot.HotUpdateManifest ?? throw new Exception("DllManifestThe data for is empty");
        if (!DllManifest.IsTrusted(CollectionsMarshal.AsSpan(joined)))
            throw new BadImageFormatException("The code modules are not those of this build");
        foreach (string name in manifest.HotUpdateDlls)
            appAsm = Assembly.Load(modules[name]);
        GlobalTask.StartCoroutine(TaskSystem.WrapFinally(LoadMetadataForAOTAssembly(manifest), exception =>
        {
            if (exception != null)
                YLog.Error(exception, "");
            YLog.Debug("<color=yellow> Code security check enabled </color>");
            if (AppBoot.AppBoot.EarlyHideNaLoading)
                AppBoot.AppBoot.InitUnityContainerMgr();
            _stateMachine.Enter(AppBootStateMachine.StateType.GameBootStrapState, joined);
        }));
    }

    public IEnumerator LoadMetadataForAOTAssembly(DllManifest manifest)
    {
        foreach (string name in manifest.AOTMetaDlls ?? [])
        {
            try
            {
                var bytes = PrepareDatasForHybrid.Load(name);
                AppBoot.AppBoot.LoadMetadataForAOTAssembly(bytes);
                AppBoot.AppBoot.Instance.Stopwatch_MarkSub($"LoadHotAssembliesState LoadMetadataForAOTAssembly: {name} {bytes.Length}");
            }
            catch (Exception e)
            {
                YLog.Error(e, "Loat aot meta faile:" + name);
            }
        }
        yield break;
    }
}
