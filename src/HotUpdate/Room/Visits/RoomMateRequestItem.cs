/*
 * Shows one request to move in, either with two buttons or with the answer already given. SetData
 * fills the row and binds the buttons, which hand the user id and this row to the caller. The
 * caller can then switch the row to its answered look through ClickAgreeDone or ClickRefuseDone,
 * which change the view alone.
 */
using System;
using App.Common.Localization;

namespace KivoroFramework;

/// <summary>Somebody who wants to move in, with an answer to give or the one that was given.</summary>
public class RoomMateRequestItem : Component
{
    /// <summary>
    /// Waits shows the two buttons, and the other two values show the finished label. A value
    /// outside these shows neither.
    /// </summary>
    public const int Waits = 0, Agreed = 1, Refused = 2;

    public SceneObject Root, Des;
    public Image iconImg;
    public SceneObject OnlineIcon;
    public Label nameTxt, nameTxt2;
    public Image Vip, Bff;
    public Button BtnRefuse, BtnAgree;
    public Label BtnRefuseText, BtnAgreeText;
    public SceneObject BtnDone;
    public Label TxtDone;

    [Runtime] string _userId;
    [Runtime] readonly ImageLoader pictures = new();

    static string Text(string key) => LanguageManager.Instance.GetStringForKey(key);

    public bool IsOf(string userId) => _userId == userId;

    /// <param name="isDes">The line below the last one.</param>
    public void SetData(string userId, string nick_name, string note_name, string icon, bool onlineState, bool isVip, bool isBff, int itemType, bool isDes,
        Action<string, RoomMateRequestItem> onRefuse, Action<string, RoomMateRequestItem> onAgree)
    {
        // Set before the early return, so IsOf also matches a row that shows only the line.
        _userId = userId;
        Root.SetActive(!isDes);
        Des.SetActive(isDes);
        if (isDes)
            return;
        BtnRefuse.SceneObject.SetActive(itemType == Waits);
        BtnAgree.SceneObject.SetActive(itemType == Waits);
        BtnDone.SetActive(itemType is Agreed or Refused);
        // Whatever is not Refused gets the agreed text, even Waits, but BtnDone is hidden then.
        TxtDone.Text = Text(itemType == Refused ? "kivshow_stagemanagement_result_refuse" : "kivshow_stagemanagement_result_agree");
        BtnRefuseText.Text = Text("kivshow_stagemanagement_button_refuse");
        BtnAgreeText.Text = Text("kivshow_stagemanagement_button_agree");
        bool hasNote = !string.IsNullOrEmpty(note_name);
        // With a note the note leads and the nickname goes into the second label; without one the
        // nickname leads and the second label is hidden.
        nameTxt.Text = hasNote ? note_name : nick_name;
        nameTxt2.Text = nick_name;
        nameTxt2.SceneObject.SetActive(hasNote);
        Vip.SceneObject.SetActive(isVip);
        Bff.SceneObject.SetActive(isBff);
        SetIcon(icon);
        // The icon is optional: a row without one skips the online state.
        if (OnlineIcon != null)
            OnlineIcon.SetActive(onlineState);
        Bind(BtnRefuse, onRefuse);
        Bind(BtnAgree, onAgree);
    }

    void Bind(Button button, Action<string, RoomMateRequestItem> pressed)
    {
        // SetData may run again on the same row, and a handler left over would answer twice.
        button.OnClick.RemoveAll();
        button.OnClick.Add(() => pressed?.Invoke(_userId, this));
    }

    public void ClickAgreeDone() => ShowDone("kivshow_stagemanagement_result_agree");

    public void ClickRefuseDone() => ShowDone("kivshow_stagemanagement_result_refuse");

    void ShowDone(string key)
    {
        BtnRefuse.SceneObject.SetActive(false);
        BtnAgree.SceneObject.SetActive(false);
        BtnDone.SetActive(true);
        TxtDone.Text = Text(key);
    }

    /// <summary>The row may have been somebody else's, whose face could still be on its way.</summary>
    public void SetIcon(string icon)
    {
        iconImg.Sprite = null;
        pictures.SetImage(iconImg, icon, needHide: false);
    }

    void OnDestroy() => pictures.Dispose();
}
