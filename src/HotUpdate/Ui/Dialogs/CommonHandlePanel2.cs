/*
 * Builds a sheet with one button per ActionParam in the arguments by copying the template
 * viewRef.Btn into HandleList. SetData drops the buttons of the former call, lets Add make the new
 * ones and then hides the template. A press closes the sheet and runs the entry's action, and
 * OnClose runs the dismiss action.
 */
using System;
using System.Collections.Generic;

namespace KivoroFramework;

/// <summary>An action sheet with a button for each record that it gets.</summary>
public class CommonHandlePanel2 : UIPanelViewRef<APP.CommonHandlePanel2Ref>
{
    const string SelectedMark = "select_icon", Line = "Line";

    readonly List<Button> _btnList = [];
    Action OnDismissAction;

    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.CancelBtn.OnClick.Add(CloseUI);
        viewRef.CancelText.Text = DialogText.Of("global_popupbutton_general_center_cancel");
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        DropButtons();
        // Null or empty arguments leave just the cancel button, with list and template hidden.
        bool hasEntries = args is { Length: > 0 };
        viewRef.HandleList.SetActive(hasEntries);
        viewRef.Btn.SceneObject.SetActive(hasEntries);
        if (!hasEntries)
            return;
        foreach (var entry in args)
            if (entry is ActionParam action)
                Add(action);
        // The template is only a source for copies and must not show as a button itself.
        viewRef.Btn.SceneObject.SetActive(false);
        Layout.Rebuild(Get<RectTransform>());
    }

    void Add(ActionParam action)
    {
        // The sheet has one dismiss action, and each entry overwrites it, so the last entry's
        // counts. It runs on closing, whether by cancel or by an entry.
        OnDismissAction = action.OnDismissAction;
        var made = Instantiate(viewRef.Btn.SceneObject, viewRef.HandleList.Transform);
        made.SetActive(true);
        var button = made.Get<Button>();
        // Closed first, so that an entry can open the next sheet.
        button.OnClick.Add(CloseUI);
        button.OnClick.Add(action.Action);
        var text = made.GetInChildren<Label>();
        text.Text = DialogText.Of(action.Key);
        text.Color = action.TextColor;
        var mark = made.Transform.Find(SelectedMark);
        // The mark is optional in the template, but the Line child below must exist.
        if (mark != null)
            mark.SceneObject.SetActive(action.IsSelected);
        // The line separates a button from the one before, so the first has none. This relies on
        // DropButtons having emptied the list.
        if (_btnList.Count == 0)
            made.Transform.Find(Line).SceneObject.SetActive(false);
        _btnList.Add(button);
    }

    void CloseUI() => Close();

    void DropButtons()
    {
        foreach (var button in _btnList)
            if (button != null)
                Destroy(button.SceneObject);
        _btnList.Clear();
    }

    public override void OnClose()
    {
        foreach (var button in _btnList)
            button.OnClick.RemoveAll();
        viewRef.CancelBtn.OnClick.Remove(CloseUI);
        base.OnClose();
        OnDismissAction?.Invoke();
    }
}
