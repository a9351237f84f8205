/*
 * Shows the choice between friends and everybody and runs the action that belongs to the toggle
 * switched on. It neither stores nor sends the choice: the opener supplies both actions and closes
 * the panel when the change has worked.
 */
using System;
using App.Common.Localization;
using App.Data.Models;

namespace KivoroFramework;

/// <summary>Who may see something: friends or everybody. Opened with the present choice and what either does.</summary>
public class BuzzPrivilegePanel : UIPanelViewRef<APP.BuzzPrivilegePanelRef>
{
    PrivilegeType m_PrivilegeType;
    ActionParam m_PrivateAction, m_PublicAction;

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        // Convert takes any boxed number and turns null into 0, where a plain cast would demand
        // the exact type.
        m_PrivilegeType = (PrivilegeType)Convert.ToInt32(args[0]);
        (m_PrivateAction, m_PublicAction) = (args[1] as ActionParam, args[2] as ActionParam);
        // Set without notice and before the actions are bound, so that showing the present choice
        // doesn't request it again.
        viewRef.PublicToggle.SetWithoutNotice(m_PrivilegeType == PrivilegeType.Public);
        viewRef.PrivateToggle.SetWithoutNotice(m_PrivilegeType == PrivilegeType.Private);
        Bind(viewRef.PrivateToggle, viewRef.PrivateText, m_PrivateAction);
        Bind(viewRef.PublicToggle, viewRef.PublicText, m_PublicAction);
        viewRef.CancelBtn.OnClick.RemoveAll();
        viewRef.CancelBtn.OnClick.Add(() => Close());
        viewRef.CancelBtn.GetInChildren<Label>().Text = Text("global_popupbutton_general_center_cancel");
    }

    static string Text(string key) => LanguageManager.Instance.GetStringForKey(key);

    static void Bind(Toggle toggle, Label text, ActionParam choice)
    {
        text.Text = Text(choice?.Key);
        toggle.OnValueChanged.RemoveAll();
        // A switch from one toggle to the other changes both; only the one going on acts, so one
        // request is made.
        toggle.OnValueChanged.Add(isOn =>
        {
            if (isOn)
                choice?.Action?.Invoke();
        });
    }

    public override void OnClose()
    {
        viewRef.PrivateToggle.OnValueChanged.RemoveAll();
        viewRef.PublicToggle.OnValueChanged.RemoveAll();
        viewRef.CancelBtn.OnClick.RemoveAll();
        base.OnClose();
    }
}
