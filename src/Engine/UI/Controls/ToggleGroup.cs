/*
 * Holds toggles in the order they joined and switches the others off when one is chosen or joins
 * while on. The on state lives in the toggles; the group only reads and sets it. AllowSwitchOff
 * decides in MayGoOff whether the last one that is on may go off.
 */
using System.Collections.Generic;

namespace Engine;

/// <summary>Keeps at most one of its toggles on.</summary>
public class ToggleGroup : Behaviour
{
    readonly List<Toggle> toggles = [];

    /// <summary>The one that is on can be switched off too.</summary>
    public bool AllowSwitchOff;

    public IReadOnlyList<Toggle> Toggles => toggles;

    /// <summary>Null when all are off.</summary>
    public Toggle Active
    {
        get
        {
            foreach (var toggle in toggles)
                if (toggle.IsOn)
                    return toggle;
            return null;
        }
    }

    internal void Add(Toggle toggle)
    {
        if (toggles.Contains(toggle))
            return;
        toggles.Add(toggle);
        if (toggle.IsOn)
            SwitchOthersOff(toggle, tell: true);
    }

    internal void Remove(Toggle toggle) => toggles.Remove(toggle);

    public void SetAllOff(bool tell = true)
    {
        // Lifted during the loop, as MayGoOff would otherwise answer false for the last toggle
        // that is on.
        bool allowed = AllowSwitchOff;
        AllowSwitchOff = true;
        foreach (var toggle in toggles.ToArray())
            if (tell)
                toggle.IsOn = false;
            else
                toggle.SetWithoutNotice(false);
        AllowSwitchOff = allowed;
    }

    internal bool MayGoOff(Toggle toggle)
    {
        if (AllowSwitchOff)
            return true;
        // With A and B on, A may go off because B stays on; with A alone it may not.
        foreach (var other in toggles)
            if (other.IsOn && !ReferenceEquals(other, toggle))
                return true;
        return false;
    }

    internal void SwitchOthersOff(Toggle chosen, bool tell)
    {
        // Walks a copy, so that a toggle can join or leave meanwhile without breaking the loop.
        foreach (var toggle in toggles.ToArray())
        {
            if (ReferenceEquals(toggle, chosen) || !toggle.IsOn)
                continue;
            if (tell)
                toggle.IsOn = false;
            else
                toggle.SetWithoutNotice(false);
        }
    }
}
