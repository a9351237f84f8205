/*
 * Starts code of the assembly HotUpdate by reflection: AppBootStateMachine.Stop first finds the
 * assembly, then calls GameLoader.Run in it.
 */
using System;
using System.IO;
using System.Reflection;

namespace AppBoot;

/// <summary>The features, found by name among what is loaded: nothing here refers to them.</summary>
static class MainModule
{
    public static Assembly Find() =>
        Array.Find(AppDomain.CurrentDomain.GetAssemblies(), a => a.GetName().Name == "HotUpdate")
        ?? throw new FileNotFoundException("The main module HotUpdate is not loaded");

    public static void Call(Assembly module, string type, string method)
    {
        var entry = module.GetType(type, throwOnError: true).GetMethod(method, BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic, Type.EmptyTypes)
            ?? throw new MissingMethodException(type, method);
        // The method must return void. Through a delegate its own exception arrives as it is, not
        // wrapped in a TargetInvocationException.
        entry.CreateDelegate<Action>()();
    }
}
