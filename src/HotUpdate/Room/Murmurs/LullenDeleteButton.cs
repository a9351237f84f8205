/*
 * Hides its button and opens a panel to confirm. Only agreeing removes the murmur, but both
 * answers end in Forget.
 */
using System;
using App.Common.Localization;

/// <summary>Asks before it takes a murmur away.</summary>
public class LullenDeleteButton : LullenButton
{
    protected override void Act()
    {
        // Only the button goes: the hold must last until the answer, as Confirm reads the murmur
        // from it.
        BtnAction.SceneObject.SetActive(false);
        UIManager.Instance.ShowUI(UIType.CommonConfirmPanel, LanguageManager.Instance.GetStringForKey("mine_personalspace_myspace_popup_deletemurmur"),
            (Action)Confirm, (Action)Manager.Forget, "mine_personalspace_notes_delete_popup_discard", "global_popupbutton_general_center_think");
    }

    static void Confirm()
    {
        if (Manager.HittedMutterData is { } murmur)
            Manager.RemoveFromOwner(murmur.ObjectId);
        Manager.Forget();
    }
}
