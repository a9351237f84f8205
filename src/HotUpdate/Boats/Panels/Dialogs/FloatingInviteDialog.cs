/*
 * Puts the other one's wish to the user as a yes or no, with the time left in the text. SetData
 * fills the dialog and then either closes it, if the time is already over, or counts every second.
 * Both buttons end in Answer, which tracks the answer, closes and runs the action that belongs to
 * it. The back key and the end of the time press BtnCancel, so they take the same way as a no.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using App.Common.Localization;
using static Boot.Module.Floating.MVC.Model.FloatingMsg;

namespace KivoroFramework;

/// <summary>The other one would like to know whom they talk to. It declines by itself when the time for it is over.</summary>
public class FloatingInviteDialog : UIPanelViewRef<APP.FloatingInviteDialogRef>
{
    public class DialogFloatingInviteDialogParam : ActionParam
    {
        /// <summary>Texts; where one is missing, the template's own stays. The second one gets the time that is left.</summary>
        public string TitleKey, DescKey, PositiveKey, NegativeKey;

        /// <summary>What the other one likes.</summary>
        public List<string> Tags = [];

        public FloatingStateInfo FloatingStateInfo;
    }

    const int MostTags = 3;

    DialogFloatingInviteDialogParam _dialogFloatingInviteDialogParam;

    FloatingStateInfo Meeting => _dialogFloatingInviteDialogParam.FloatingStateInfo;

    /// <summary>
    /// In seconds, while StartTime is in milliseconds. A start at 100,000 with 60 seconds for it
    /// ends at 160, so at server time 130 there are 30 left. It falls below zero afterwards.
    /// </summary>
    long Left => Meeting.DisclosureLeftTime + Meeting.StartTime / 1000 - ServerTimeTool.GetServerTime();

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        _dialogFloatingInviteDialogParam = (DialogFloatingInviteDialogParam)args[0];
        InitUI();
        FloatingMdu.GetInstance().FloatingCtrlGroup?.FloatingNpcCtrl.HideMessage();
        long left = Left;
        // Too late to ask: it closes without going through Answer, so neither action runs and
        // nothing is tracked.
        if (left < 1)
        {
            Close();
            return;
        }
        // Puts the time into the text before the first tick.
        Count();
        Life.Every(1, Count);
        FloatingBusinessTrackHelper.ViewDialogFloatingInviteOpenDialog(Meeting.FloatingId, left);
    }

    void InitUI()
    {
        viewRef.BtnSure.AddListenerGracefully(() => Answer("ensure", _dialogFloatingInviteDialogParam.Action));
        viewRef.BtnCancel.AddListenerGracefully(() => Answer("cancel", _dialogFloatingInviteDialogParam.OnDismissAction));
        var tags = _dialogFloatingInviteDialogParam.Tags ?? [];
        viewRef.PanelTags.SetActive(tags.Count > 0);
        viewRef.TransTagItem.SceneObject.SetActive(false);
        // Of five tags only the first three are shown.
        foreach (string tag in tags.Take(MostTags))
        {
            var made = EngineObject.Instantiate(viewRef.TransTagItem.SceneObject, viewRef.TransTagItem.Transform.Parent);
            // The copy is inactive like the hidden item it was made from.
            made.SetActive(true);
            made.Get<AutoResizeTextBox>().text = LanguageManager.Instance.GetX7FStringForKey(tag);
        }
        Fill(viewRef.TxtMsgTitle, _dialogFloatingInviteDialogParam.TitleKey);
        Fill(viewRef.TxtSure, _dialogFloatingInviteDialogParam.PositiveKey);
        Fill(viewRef.TxtCancel, _dialogFloatingInviteDialogParam.NegativeKey);

        static void Fill(Label label, string key)
        {
            if (!string.IsNullOrEmpty(key))
                label.Text = LanguageManager.Instance.GetStringForKey(key);
        }
    }

    void Count()
    {
        long left = Math.Max(Left, 0);
        // 125 seconds read 02:05; whole hours are left out.
        viewRef.TxtMsgDes.Text = LanguageManager.Instance.GetStringForKey(_dialogFloatingInviteDialogParam.DescKey).Replace("%s", $"{left / 60 % 60:00}:{left % 60:00}");
        if (left == 0)
            viewRef.BtnCancel.OnClick.Invoke();
    }

    /// <summary>No answer is a no.</summary>
    public override bool OnEscape()
    {
        viewRef.BtnCancel.OnClick.Invoke();
        return true;
    }

    void Answer(string action, Action then)
    {
        // The count may press BtnCancel again while the dialog closes, or a tap may come with the
        // last second. Only the first answer runs its action.
        if (IsCloseing)
            return;
        FloatingBusinessTrackHelper.ClickDialogFloatingInviteOpenDialog(action, Meeting.FloatingId);
        Close();
        then?.Invoke();
    }
}
