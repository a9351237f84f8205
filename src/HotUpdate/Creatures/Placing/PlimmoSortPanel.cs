/*
 * Offers four orders as toggles and runs the action that the caller gave for the chosen one.
 * OnAwake wires labels and listeners once, while SetData replaces the actions and marks the
 * current order at each opening. Position links it all: names, _onSort and Toggles must keep the
 * same sequence and length.
 */
using System;
using App.Common.Localization;

namespace KivoroFramework;

/// <summary>In which order creatures are listed.</summary>
public class PlimmoSortPanel : UIPanelViewRef<APP.PlimmoSortPanelRef>
{
    static readonly string[] names =
        ["room_creatures_sort_new", "room_creatures_sort_old", "room_creatures_sort_name", "room_creatures_sort_waiting"];

    readonly Action[] _onSort = new Action[names.Length];
    bool isNeedSort;

    Toggle[] Toggles => [viewRef.Toggle1, viewRef.Toggle2, viewRef.Toggle3, viewRef.Toggle4];

    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.BgMask.OnClick.Add(() => Close());
        UIDraggablePanel.Watch(SceneObject, () => Close());
        var toggles = Toggles;
        for (int i = 0; i < toggles.Length; i++)
        {
            // The listener needs its own copy: the loop shares one i, which would be 4 by the time
            // a toggle is touched.
            int order = i;
            toggles[i].Transform.Find("Name").Get<Label>().Text = LanguageManager.Instance.GetStringForKey(names[i]);
            toggles[i].OnValueChanged.Add(isOn =>
            {
                if (isOn && isNeedSort)
                    _onSort[order]?.Invoke();
            });
        }
    }

    /// <param name="args">What each of the four does, and which one counts now, from 1.</param>
    public override void SetData(params object[] args)
    {
        base.SetData(args);
        // A missing argument, or one that isn't an Action, clears its slot, so no action of an
        // earlier opening stays behind.
        for (int i = 0; i < _onSort.Length; i++)
            _onSort[i] = args.Length > i ? args[i] as Action : null;
        // Switched off while the current order is marked, or setting IsOn would count as a choice
        // and sort at once.
        isNeedSort = false;
        // The fifth argument counts from 1, so 3 marks Toggles[2]. Anything outside 1 to 4 leaves
        // the toggles as they are.
        if (args is [_, _, _, _, int and >= 1 and <= 4 and var current, ..])
            Toggles[current - 1].IsOn = true;
        isNeedSort = true;
    }
}
