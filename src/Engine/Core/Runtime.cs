using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;

namespace Engine;

/// <summary>The running program: its folders, rates and notices.</summary>
public static class Runtime
{
    /// <summary>Updates a second; the display's own rate never changes it.</summary>
    public static int TargetFrameRate { get; set; } = 30;

    /// <summary>Developers' tools can be reached. Decided once, before anything else begins.</summary>
    public static bool HasWorkshop { get; set; }

    /// <summary>Nothing changes the picture's quality by itself: what is compared must be drawn alike.</summary>
    public static bool KeepsQuality { get; set; }

    public static bool RunInBackground { get; set; } = true;

    public static bool IsPlaying { get; private set; }

    public static bool IsQuitting { get; private set; }

    /// <summary>Version of the program's package.</summary>
    public static string Version { get; set; } = "1.0.0";

    /// <summary>Files that came with the program; read only.</summary>
    public static string PackagedFolder { get; private set; } = "";

    public static string PersistentFolder { get; private set; } = "";

    public static string TemporaryFolder { get; private set; } = "";

    /// <summary>0 (low) to 4 (high): how much of a frame loading may take.</summary>
    public static int LoadingPriority { get; set; } = 2;

    /// <summary>Minutes until the screen may sleep; -1 keeps it on.</summary>
    public static int SleepTimeout { get; set; } = -2;

    /// <summary>Raised before anything is destroyed.</summary>
    public static event Action Quitting;

    public static event Action<bool> Paused;

    public static event Action<bool> Focused;

    public static event Action LowMemory;

    /// <summary>Set by <see cref="Quit"/>: the program ends its loop after this frame.</summary>
    public static bool QuitAsked { get; private set; }

    public static void Quit() => QuitAsked = true;

    const string Forgotten = "forget";

    /// <summary>The next start begins with an empty <see cref="PersistentFolder"/>: its files are in use until then.</summary>
    public static void ForgetNextTime() => File.WriteAllText(Path.Combine(PersistentFolder, Forgotten), "");

    public static void Begin(string packaged, string persistent, string temporary)
    {
        if (File.Exists(Path.Combine(persistent, Forgotten)))
            Directory.Delete(persistent, true);
        MainThread.Adopt();
        PackagedFolder = Path.GetFullPath(packaged);
        PersistentFolder = Directory.CreateDirectory(persistent).FullName;
        TemporaryFolder = Directory.CreateDirectory(temporary).FullName;
        IsPlaying = true;
        IsQuitting = QuitAsked = false;
    }

    static readonly Dictionary<Assembly, (MethodInfo Method, StartPhase Phase)[]> hooks = [];

    /// <summary>Runs the hooks of these assemblies for one phase of the start.</summary>
    public static void RunHooks(StartPhase phase, IEnumerable<Assembly> assemblies)
    {
        foreach (var assembly in assemblies)
        {
            if (!hooks.TryGetValue(assembly, out var found))
                hooks.Add(assembly, found = FindHooks(assembly));
            foreach (var (method, _) in found.Where(h => h.Phase == phase))
            {
                try
                {
                    method.Invoke(null, null);
                }
                catch (TargetInvocationException e)
                {
                    Log.Exception(e.InnerException, $"{method.DeclaringType.Name}.{method.Name}");
                }
            }
        }
    }

    static (MethodInfo, StartPhase)[] FindHooks(Assembly assembly)
    {
        // Only classes that have one get loaded: a large assembly has thousands.
        var names = TypeNames.Names(assembly);
        return
        [
            .. from handle in names.CustomAttributes
               let attribute = names.GetCustomAttribute(handle)
               where attribute.Parent.Kind == HandleKind.MethodDefinition && IsHook(attribute.Constructor)
               let method = (MethodInfo)assembly.ManifestModule.ResolveMethod(MetadataTokens.GetToken(attribute.Parent))
               select (method, method.GetCustomAttribute<StartHookAttribute>().Phase),
        ];

        bool IsHook(EntityHandle constructor)
        {
            var type = constructor.Kind == HandleKind.MemberReference
                ? names.GetMemberReference((MemberReferenceHandle)constructor).Parent
                : names.GetMethodDefinition((MethodDefinitionHandle)constructor).GetDeclaringType();
            return type.Kind switch
            {
                HandleKind.TypeReference => names.StringComparer.Equals(names.GetTypeReference((TypeReferenceHandle)type).Name, nameof(StartHookAttribute)),
                HandleKind.TypeDefinition => names.StringComparer.Equals(names.GetTypeDefinition((TypeDefinitionHandle)type).Name, nameof(StartHookAttribute)),
                _ => false,
            };
        }
    }

    /// <summary>The window was minimised (true) or came back.</summary>
    public static void TellPause(bool paused)
    {
        Paused?.Invoke(paused);
        Loop.Tell(static c => c.OnPause, paused, "OnPause");
    }

    public static void TellFocus(bool focused)
    {
        Focused?.Invoke(focused);
        Loop.Tell(static c => c.OnFocus, focused, "OnFocus");
    }

    public static void TellLowMemory() => LowMemory?.Invoke();

    /// <summary>Ends the run: notices first, then every object.</summary>
    public static void End()
    {
        if (IsQuitting)
            return;
        IsQuitting = true;
        try
        {
            Quitting?.Invoke();
        }
        catch (Exception e)
        {
            Log.Exception(e, "quitting");
        }
        Loop.TellQuit();
        for (int i = Scene.Loaded.Count - 1; i >= 0; i--)
        {
            var roots = Scene.Loaded[i].Roots;
            while (roots.Count > 0)
                EngineObject.DestroyNow(roots[^1]);
        }
        if (Preferences.IsBehind)
            Preferences.Save();
        IsPlaying = false;
    }
}
