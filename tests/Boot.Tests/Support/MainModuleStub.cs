/*
 * Builds an assembly in memory with two static entry methods that call back into the delegates
 * here, so that a test can see when the program's start reaches them by reflection.
 */
using System;
using System.Reflection;
using System.Reflection.Emit;

namespace Boot.Tests;

/// <summary>Stands for the features: a module of the right name whose two entries tell that they were called.</summary>
public static class MainModuleStub
{
    public static Action Container, Run;

    /// <summary>
    /// Runs at the first use of a member, so a test has to touch Run or Container before the
    /// program looks for the types.
    /// </summary>
    static MainModuleStub()
    {
        var module = AssemblyBuilder.DefineDynamicAssembly(new AssemblyName("HotUpdate"), AssemblyBuilderAccess.Run).DefineDynamicModule("HotUpdate");
        Define(module, "GameLoader", "Run", nameof(CallRun));
        Define(module, "HotUpdate.Application.NAModuleManage.GameNAMgr", "InitByReflection", nameof(CallContainer));
    }

    /// <summary>
    /// Public because the emitted code calls it from another assembly, and GetMethod with a bare
    /// name finds public methods only.
    /// </summary>
    public static void CallRun() => Run?.Invoke();

    public static void CallContainer() => Container?.Invoke();

    static void Define(ModuleBuilder module, string type, string method, string target)
    {
        var builder = module.DefineType(type, TypeAttributes.Public | TypeAttributes.Class);
        var code = builder.DefineMethod(method, MethodAttributes.Public | MethodAttributes.Static).GetILGenerator();
        code.Emit(OpCodes.Call, typeof(MainModuleStub).GetMethod(target));
        code.Emit(OpCodes.Ret);
        builder.CreateType();
    }
}
