/*
 * Shows a sheet of buttons whose actions come from the caller, and closes itself before it runs
 * the chosen one. SetData clears what an earlier showing left behind, then goes one of two ways by
 * the type in args[0]: NewMod fills the button slots from a list of entries, and other types
 * switch on the fixed buttons by their bits. Fixed buttons and cancel run the callback fields
 * through CloseAndRun, while entries get delegates of their own, kept in slotActions. OnAwake must
 * have run before SetData, as it fills the slot lists.
 */
using System;
using System.Collections.Generic;

namespace KivoroFramework;

/// <summary>An action sheet: report, delete and change, or up to three entries of the caller.</summary>
public class CommonHandlePanel : UIPanelViewRef<APP.CommonHandlePanelRef>
{
    /// <summary>
    /// Report, Delete and Change are single bits; All is 1 + 2 and Space is 2 + 4, so ShowFixed can
    /// test them with HasFlag. NewMod, 999, has those three bits set too, so SetData must branch on
    /// it before a flag is tested.
    /// </summary>
    public enum HandleType { Report = 1, Delete = 2, All = 3, Change = 4, Space = 6, NewMod = 999 }

    public class ActionItem
    {
        public Action Action;
        public string BtnKey;

        /// <summary>Else it stands out.</summary>
        public bool isNormalColor = true;
    }

    public class CancelActionItem
    {
        public Action CancelAction;
    }

    static readonly Color normalColor = new(11 / 255f, 11 / 255f, 11 / 255f), warningColor = new(238 / 255f, 111 / 255f, 67 / 255f);

    string DeleteTextKey, ReportTextKey, ChangeTextKey;
    string CancelTextKey = "global_popupbutton_general_center_cancel";

    /// <summary>
    /// The slots for entries, matched index for index with allBtnListText and slotActions. Slots 0
    /// and 1 are the fixed report and change buttons, used again; DeleteBtn is not a slot, so
    /// SetData hides it separately.
    /// </summary>
    List<Button> allBtnList;
    List<Label> allBtnListText;
    HandleType curType;
    Action reportCallback, deleteCallback, changeCallback, cancelCallback;
    /// <summary>
    /// Keeps the delegate put on each slot, so that ForgetActions can remove just that one and
    /// leave the handlers from OnAwake in place.
    /// </summary>
    readonly Action[] slotActions = new Action[3];

    public override void OnAwake()
    {
        base.OnAwake();
        allBtnList = [viewRef.ReportBtn, viewRef.ChangeBtn, viewRef.Item4];
        allBtnListText = [viewRef.ReportText, viewRef.ChangeText, viewRef.Item4Txt];
        viewRef.BgMask.OnClick.Add(CancelBtnClick);
        viewRef.CancelBtn.OnClick.Add(CancelBtnClick);
        viewRef.DeleteBtn.OnClick.Add(DeleteBtnClick);
        viewRef.ReportBtn.OnClick.Add(ReportBtnClick);
        viewRef.ChangeBtn.OnClick.Add(ChangeBtnClick);
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        // Undoes a HideBgMask from an earlier showing.
        viewRef.BgMask.SceneObject.SetActive(true);
        ShowLines(false, false, false);
        viewRef.DeleteBtn.SceneObject.SetActive(false);
        viewRef.CancelText.Text = DialogText.Of(CancelTextKey);
        viewRef.CancelBtn.SceneObject.SetActive(true);
        foreach (var slot in allBtnList)
            slot.SceneObject.SetActive(false);
        // Has to come before the new callbacks are stored, since it sets all of them to null.
        ForgetActions();
        curType = (HandleType)args[0];
        if (curType == HandleType.NewMod)
            ShowEntries((List<ActionItem>)args[1], args.Length > 2 ? args[2] as CancelActionItem : null);
        else
            ShowFixed(args);
    }

    void ShowEntries(List<ActionItem> entries, CancelActionItem cancel)
    {
        cancelCallback = cancel?.CancelAction;
        // One entry needs no line, two need Line1, three need Line1 and Line3. There are three
        // slots, so a fourth entry would be out of range.
        ShowLines(entries.Count > 1, false, entries.Count > 2);
        for (int i = 0; i < entries.Count; i++)
        {
            allBtnList[i].SceneObject.SetActive(true);
            allBtnListText[i].Color = entries[i].isNormalColor ? normalColor : warningColor;
            allBtnListText[i].Text = DialogText.Of(entries[i].BtnKey);
            // Closed first, so that an entry can open the next sheet.
            slotActions[i] = CloseSelf;
            // Adding a null action changes nothing, so such an entry only closes the sheet.
            slotActions[i] += entries[i].Action;
            allBtnList[i].OnClick.Add(slotActions[i]);
        }
    }

    void ShowFixed(object[] args)
    {
        DeleteTextKey = "global_share_popup_operation_delete";
        ReportTextKey = "global_sheetbutton_general_bottom_report";
        ChangeTextKey = "mine_personalspace_decorate_operatecollocation_popup_use";
        viewRef.ReportText.Text = DialogText.Of(ReportTextKey);
        viewRef.DeleteText.Text = DialogText.Of(DeleteTextKey);
        viewRef.ChangeText.Text = DialogText.Of(ChangeTextKey);

        bool reports = curType.HasFlag(HandleType.Report), deletes = curType.HasFlag(HandleType.Delete), changes = curType.HasFlag(HandleType.Change);
        viewRef.ReportBtn.SceneObject.SetActive(reports);
        viewRef.DeleteBtn.SceneObject.SetActive(deletes);
        viewRef.ChangeBtn.SceneObject.SetActive(changes);
        // A line stands only between two visible buttons: All shows just Line2, Space just Line1,
        // and a single button none.
        ShowLines(changes && (deletes || reports), deletes && reports, false);

        var first = args.Length > 1 ? (Action)args[1] : null;
        // With two callbacks, delete takes the first, and the second goes to report for All or to
        // change for Space. With only one given, these types fall to the next branch, where delete
        // gets it.
        if (args.Length > 2 && curType is HandleType.All or HandleType.Space)
        {
            deleteCallback = first;
            var second = args.Length > 2 ? (Action)args[2] : null;
            if (curType == HandleType.All)
                reportCallback = second;
            else
                changeCallback = second;
        }
        else if (deletes)
            deleteCallback = first;
        else if (changes)
            changeCallback = first;
        else
            reportCallback = first;
    }

    void ShowLines(bool line1, bool line2, bool line3)
    {
        viewRef.Line1.SetActive(line1);
        viewRef.Line2.SetActive(line2);
        viewRef.Line3.SetActive(line3);
    }

    /// <summary>For a panel over this one, which catches the taps beside it then.</summary>
    public void HideBgMask() => viewRef.BgMask.SceneObject.SetActive(false);

    void DeleteBtnClick() => CloseAndRun(deleteCallback);

    void ReportBtnClick() => CloseAndRun(reportCallback);

    void ChangeBtnClick() => CloseAndRun(changeCallback);

    void CancelBtnClick() => CloseAndRun(cancelCallback);

    /// <summary>
    /// The callers read the callback from its field before this runs, so it is still at hand when
    /// OnClose has set the fields to null. A null callback only closes the sheet.
    /// </summary>
    void CloseAndRun(Action callback)
    {
        CloseSelf();
        callback?.Invoke();
    }

    void CloseSelf() => Close();

    public override void OnClose()
    {
        viewRef.BgMask.OnClick.Remove(CancelBtnClick);
        viewRef.CancelBtn.OnClick.Remove(CancelBtnClick);
        viewRef.DeleteBtn.OnClick.Remove(DeleteBtnClick);
        viewRef.ReportBtn.OnClick.Remove(ReportBtnClick);
        viewRef.ChangeBtn.OnClick.Remove(ChangeBtnClick);
        ForgetActions();
        base.OnClose();
    }

    void ForgetActions()
    {
        reportCallback = deleteCallback = changeCallback = cancelCallback = null;
        for (int i = 0; i < slotActions.Length; i++)
        {
            allBtnList[i].OnClick.Remove(slotActions[i]);
            slotActions[i] = null;
        }
    }
}
