/*
 * Holds the entries of one page and turns the page's pause and resume into steps of the top entry.
 * Push and Pop alter only the list, so the caller has to move the entries they touch. LeaveAll
 * ends the entries itself but keeps them in the list.
 */
using System.Collections.Generic;

namespace HotUpdate.Application.NAModuleManage;

/// <summary>The 3D side of one host page: a stack of entries, the last current.</summary>
public class NAModuleContainer(string containerId, NABaseModuleEntry moduleEntry, string sceneName)
{
    /// <summary>
    /// Never empty: it starts with one entry and Pop keeps the last, so CurrentModule can index
    /// from the end.
    /// </summary>
    readonly List<NABaseModuleEntry> _moduleStack = [moduleEntry];

    public readonly string ContainerId = containerId;
    /// <summary>
    /// Fixed by the first entry; what is pushed later doesn't change it.
    /// </summary>
    public readonly ModuleContainerType Type = NAModuleHelper.ContainerTypeForScene(moduleEntry.SceneName());

    public string SceneName { get; } = sceneName;

    public NABaseModuleEntry CurrentModule() => _moduleStack[^1];

    public void Push(NABaseModuleEntry entry) => _moduleStack.Add(entry);

    public bool CanPop() => Type == ModuleContainerType.Generic && _moduleStack.Count > 1;

    public void Pop()
    {
        if (CanPop())
            _moduleStack.RemoveAt(_moduleStack.Count - 1);
    }

    public void OnPause()
    {
        var entry = CurrentModule();
        // Falls back one state, so an entry that is put off will be resumed but not shown when it
        // catches up.
        entry.UpdateModuleState(!GameNAMgr.RealExcuteFlag, ModuleEntryState.Resume, entry.OnInvisible);
    }

    public void OnResume()
    {
        var entry = CurrentModule();
        entry.UpdateModuleState(!GameNAMgr.RealExcuteFlag, ModuleEntryState.Visiable, entry.OnVisible);
    }

    public void OnExit() { }

    /// <summary>Its page is gone: whoever is still in leaves, the top first.</summary>
    internal void LeaveAll()
    {
        for (int i = _moduleStack.Count - 1; i >= 0; i--)
            if (!_moduleStack[i].HasExited)
                _moduleStack[i].Leave();
    }
}
