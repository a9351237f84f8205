/*
 * Hides a covered page's worlds and the open panels, and brings back just those. Step notes what
 * is on before it turns it off; Return undoes that and empties both lists for the next Step.
 */
using System.Collections.Generic;

namespace HotUpdate.Application.NAModuleManage;

/// <summary>What a page takes out of the picture while it goes on below another one: all scenes stand in one space.</summary>
public class Aside
{
    readonly List<Component> seen = [];
    readonly List<UIBasePanel> panels = [];

    public void Step(params System.ReadOnlySpan<LogicWorld> worlds)
    {
        // The enabled test applies to all four kinds, so what was already off is not noted and
        // stays off after Return.
        foreach (var world in worlds)
            foreach (var component in world.Root.GetAllInChildren<Component>(true))
                if (component is Camera or Renderer or Light or Canvas && component.Enabled)
                    seen.Add(component);
        seen.ForEach(static component => component.Enabled = false);
        foreach (var panel in UIManager.Instance.UIList)
            if (panel != null && panel.SceneObject.IsActive && !panel.IsHideInScreen())
                panels.Add(panel);
        panels.ForEach(static panel => panel.HideInScreen());
    }

    public void Return()
    {
        // Components may have been destroyed in the meantime.
        foreach (var component in seen)
            if (component != null)
                component.Enabled = true;
        foreach (var panel in panels)
            panel.Alive()?.ShowInScreen();
        seen.Clear();
        panels.Clear();
    }
}
