/*
 * Keeps the modules of the map's tab on a stack and tells them when to enter, resume, pause and
 * exit. Push, Pop, PopAll and PopToSquare run their steps through Change, which refuses a second
 * change while one is under way. The steps call modules through Try, so a module that throws is
 * logged and the rest goes on. The page around them reaches just the top one, through Forward. A
 * small helper at the end records the screen's size once and wakes the location manager.
 */
using System;
using System.Collections.Generic;
using System.Linq;

/// <summary>What the map's tab shows, one thing over the other. What a new one covers rests, or leaves for good.</summary>
public class ModulesMgr
{
    public enum ModuleType { CreateRole, MapSquare, ShowOffScene, SquareOfShowOffMatch, EchoSquare }

    /// <param name="Make">From the type and what it begins with.</param>
    /// <param name="CanBeFirstModule">It needs nothing below it.</param>
    /// <param name="NeedDestroyWhenBeCovered">Covered, it leaves.</param>
    public record ModuleConfig(Func<ModuleType, object, ModuleBase> Make, bool CanBeFirstModule, bool NeedDestroyWhenBeCovered);

    /// <summary>
    /// Push looks the new type up here, and the covered one's too, so a type needs an entry before
    /// it can be pushed.
    /// </summary>
    static readonly Dictionary<ModuleType, ModuleConfig> configs = new()
    {
        [ModuleType.CreateRole] = new(static (type, param) => new CreateRoleModule(type, param), true, true),
        [ModuleType.MapSquare] = new(static (type, param) => new SquareModule(type, param), true, false),
        [ModuleType.ShowOffScene] = new(static (type, param) => new ShowOffModule(type, param), false, true),
        [ModuleType.EchoSquare] = new(static (type, param) => new EchoSquareModule(type, param), false, false),
    };

    /// <summary>
    /// Enumerates from the top down, so the first element is the one that shows and element 1 is
    /// the one beneath it.
    /// </summary>
    readonly Stack<ModuleBase> _stack = new();
    /// <summary>
    /// True while Change runs its steps; this is what refuses a push or pop from inside OnEnter,
    /// OnExit and the like.
    /// </summary>
    bool isBusy;

    /// <summary>Another number after each change, for whoever waits meanwhile.</summary>
    public int Version { get; private set; }

    public ModuleBase topModule => _stack.FirstOrDefault();

    /// <summary>
    /// Null on an empty stack, not the enum's first value.
    /// </summary>
    public ModuleType? GetCurrentModuleType() => topModule?.Type;

    public ModuleType? GetPreviousModuleType() => _stack.ElementAtOrDefault(1)?.Type;

    public Camera GetCurrentCamera() => topModule?.GetCamera();

    /// <param name="preCreatedModule">Has entered already.</param>
    public void Push(ModuleType targetEnumType, object param, ModuleBase preCreatedModule = null)
    {
        // Throws for a type without an entry, before anything has changed.
        var config = configs[targetEnumType];
        if (_stack.Count == 0 && !config.CanBeFirstModule)
            HomePageLog.LogError($"Can't push {targetEnumType} as first module");
        else
            Change("push", () =>
            {
                // With ShowOffScene over MapSquare, pushing EchoSquare pauses and removes the
                // scene, and the echoes then lie straight on the map. A covered MapSquare is
                // paused and stays.
                if (topModule is { } covered)
                {
                    Try(covered.OnPause);
                    if (configs[covered.Type].NeedDestroyWhenBeCovered)
                        Remove();
                }
                if (preCreatedModule == null)
                {
                    // A second step after the one in Change: making a module takes Version from 5
                    // to 7, a ready one from 5 to 6. Compare for equality, not for a distance.
                    Version++;
                    // The parameter is reused for the new module. If Make throws it stays null,
                    // and the push ends without adding anything.
                    Try(() => preCreatedModule = config.Make(targetEnumType, param));
                    if (preCreatedModule is not { } made)
                        return;
                    // Both calls share one Try: when OnEnter throws, OnResume is skipped, yet the
                    // module is still pushed and gets its OnExit later.
                    Try(() =>
                    {
                        made.OnEnter();
                        made.OnResume(null);
                    });
                }
                // A module that came ready made gets neither OnEnter nor OnResume here; that is up
                // to the caller.
                _stack.Push(preCreatedModule);
            });
    }

    public void Pop(object paramToPrevious)
    {
        if (_stack.Count == 0)
            HomePageLog.LogError("Can't pop when stack is empty");
        else
            Change("pop", () =>
            {
                Try(topModule.OnPause);
                Remove();
                // The top is now the one that lay beneath. With nothing left nobody is resumed.
                Try(() => topModule?.OnResume(paramToPrevious));
            });
    }

    /// <summary>
    /// Just the top one is paused; then all exit from the top down. An empty stack is no error
    /// here, and Version still moves.
    /// </summary>
    public void PopAll() => Change("pop all", () =>
    {
        Try(() => topModule?.OnPause());
        while (_stack.Count > 0)
            Remove();
    });

    /// <summary>Down to the nearest one of that type.</summary>
    /// <param name="needPauseTopAndResumeTarget">The others leave without a word else.</param>
    public void PopToSquare(bool needPauseTopAndResumeTarget, ModuleType moduleType, object param)
    {
        // Already on top: nothing leaves, and it gets the parameter whatever
        // needPauseTopAndResumeTarget says. While busy, this and the next check are passed over so
        // that Change logs the refusal.
        if (!isBusy && GetCurrentModuleType() == moduleType)
            Try(() => topModule.OnResume(param));
        else if (!isBusy && _stack.All(module => module.Type != moduleType))
            HomePageLog.LogError($"Can't pop to square when square not in stack. {_stack.Count}");
        else
            Change("pop to square", () =>
            {
                if (needPauseTopAndResumeTarget)
                    Try(topModule.OnPause);
                // Ends because the check above found the type in the stack, and no module can
                // change the stack meanwhile. From map, echoes, echoes down to the map, both echo
                // squares exit.
                while (topModule.Type != moduleType)
                    Remove();
                if (needPauseTopAndResumeTarget)
                    Try(() => topModule.OnResume(param));
            });
    }

    // The page around them comes and goes.
    public void OnResumeOfModuleEntry() => Forward(static top => top.OnResume(null));
    public void OnVisibleOfModuleEntry() => Forward(static top => top.OnResume(null));
    public void OnPauseOfModuleEntry() => Forward(static top => top.OnPause());
    public void OnInvisibleOfModuleEntry() => Forward(static top => top.OnPause());

    /// <summary>
    /// Works outside Change, so a module may push or pop while it hears of the page. Without a
    /// module Version stays as it is.
    /// </summary>
    void Forward(Action<ModuleBase> step)
    {
        if (topModule is not { } top)
            return;
        Version++;
        Try(() => step(top));
    }

    /// <summary>
    /// Taken off before OnExit, so a module that fails while leaving is gone all the same, and
    /// topModule is already the next one.
    /// </summary>
    void Remove()
    {
        var leaving = _stack.Pop();
        Try(leaving.OnExit);
    }

    /// <summary>One after the other: what a module asks for during a change is refused.</summary>
    void Change(string name, Action steps)
    {
        if (isBusy)
        {
            HomePageLog.LogError($"Can't {name} when pushing or popping");
            return;
        }
        Version++;
        isBusy = true;
        // Calls into modules must stay wrapped in Try: an exception that got out here would leave
        // isBusy set, and later changes would be refused.
        steps();
        isBusy = false;
    }

    static void Try(Action step)
    {
        try
        {
            step();
        }
        catch (Exception e)
        {
            HomePageLog.LogError(e, nameof(ModulesMgr));
        }
    }
}

/// <summary>Once, when the first page with a map opens.</summary>
public static class HomePageInitialize
{
    static bool isDone;

    static HomePageInitialize() => TestReset.Register(static () => isDone = false);

    /// <summary>
    /// Zero until Initialize has run, and then the width at that moment; a later change of the
    /// screen does not show here.
    /// </summary>
    public static float ScreenWidth { get; private set; }

    public static float ScreenHeight { get; private set; }

    /// <summary>From now on somebody knows where the phone is.</summary>
    public static void Initialize()
    {
        if (isDone)
            return;
        isDone = true;
        (ScreenWidth, ScreenHeight) = (Screen.Width, Screen.Height);
        // The value is not needed; touching Instance is what counts.
        _ = LocationMgr.Instance;
    }
}
