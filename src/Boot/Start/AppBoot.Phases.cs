/*
 * Writes a debug line at each of five start phases, so the log shows how far the start has come;
 * the StartHook attribute ties each method to its phase.
 */
using Engine;

namespace AppBoot;

public partial class AppBoot
{
    [StartHook(StartPhase.Registration)]
    static void Test1() => Log.Debug("AppBoot SubsystemRegistration");

    [StartHook(StartPhase.ModulesLoaded)]
    static void Test2() => Log.Debug("AppBoot AfterAssembliesLoaded");

    [StartHook(StartPhase.BeforeSplash)]
    static void Test3() => Log.Debug("AppBoot BeforeSplashScreen");

    [StartHook(StartPhase.BeforeScene)]
    static void Test4() => Log.Debug("AppBoot BeforeSceneLoad");

    [StartHook(StartPhase.AfterScene)]
    static void Test5() => Log.Debug("AppBoot AfterSceneLoad");
}
