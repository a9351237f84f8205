/*
 * Keeps the container in front apart from the map that finds containers by id; the map gives no
 * order, so whoever closes a page must name the one to go to. AddDefaultModulesAndContainers has
 * to run first, since until then CurrentContainer is null and the empty container is absent. Push
 * and pop calls are passed on to the current container. Entries aren't entered or left here: that
 * is up to the caller.
 */
using System.Collections.Generic;
using System.Linq;

namespace HotUpdate.Application.NAModuleManage;

/// <summary>The containers of all open host pages by id, and the one in front.</summary>
public class NAContainerStack
{
    public const string LogTag = "NAContainerStack";
    public const string AppBootContainerId = "AppBootContainer";

    /// <summary>Where the host leaves to when it names no page; it always stays.</summary>
    public const string EmptyModuleContainerId = "EmptyModuleContainer";

    readonly Dictionary<string, NAModuleContainer> _containerMap = [];
    NAModuleContainer _currentContainer;

    public NAModuleContainer CurrentContainer => _currentContainer;

    /// <summary>The ids of the host's pages, then that of what is in front.</summary>
    internal IEnumerable<string> Pages => _currentContainer == null ? []
        : [.. _containerMap.Keys.Except([AppBootContainerId, EmptyModuleContainerId, _currentContainer.ContainerId]), _currentContainer.ContainerId];

    public void OpenContainer(NAModuleContainer container)
    {
        _currentContainer = container;
        // An id already present is overwritten, so a caller that needs the old container has to
        // fetch it before.
        _containerMap[container.ContainerId] = container;
    }

    /// <summary>Null, and nothing changed, when there is no such container.</summary>
    public NAModuleContainer CloseToContainer(string toContainerId)
    {
        // From the empty container nothing is removed, and going to it again is allowed. From A to
        // B, A is dropped and B comes in front; from A to A is refused.
        bool leaves = _currentContainer != null && _currentContainer.ContainerId != EmptyModuleContainerId;
        if (!TryGetContainer(toContainerId, out var container) || leaves && container == _currentContainer)
        {
            YLog.Debug("___ module stack can not find to container:" + toContainerId);
            return null;
        }
        if (leaves)
            _containerMap.Remove(_currentContainer.ContainerId);
        return _currentContainer = container;
    }

    public bool SwitchToContainer(string containerId)
    {
        if (!TryGetContainer(containerId, out var container))
            return false;
        _currentContainer = container;
        return true;
    }

    public bool TryGetContainer(string containerId, out NAModuleContainer container)
    {
        container = null;
        // A Dictionary throws on a null key, so null is answered as not found.
        return containerId != null && _containerMap.TryGetValue(containerId, out container);
    }

    public NAModuleContainer GetEmptyModuleContainer() => _containerMap[EmptyModuleContainerId];

    public bool CanPushModule() => _currentContainer.Type == ModuleContainerType.Generic;
    public void PushModule(NABaseModuleEntry entry) => _currentContainer.Push(entry);
    public bool CanPopModule() => _currentContainer.CanPop();
    public void PopModule() => _currentContainer.Pop();

    public void AddDefaultModulesAndContainers()
    {
        var manager = NAModuleMgr.Instance;
        manager.RegisterModule("AppBootScene", typeof(AppBootModuleEntry));
        manager.RegisterModule("Empty", typeof(EmptyModuleEntry));
        OpenContainer(new(AppBootContainerId, manager.CreateModule("AppBootScene", null, null), "AppBootScene"));
        // Goes into the map only, so the boot container stays in front.
        _containerMap[EmptyModuleContainerId] = new(EmptyModuleContainerId, manager.CreateModule("Empty", null, null), "Empty");
    }
}
