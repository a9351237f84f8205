/*
 * Fills one row for a person in the room: name, picture, online, VIP and BFF marks, and at most
 * one of three buttons, chosen by itemType. The buttons share one handler, which runs callback, so
 * whoever fills the row also sets what its button does. SetData stores uid for the click on the
 * picture. GetTruncatedText stands apart from the row and shortens a text by measuring it in the
 * label it is given.
 */
using System;
using App.Common.Localization;

namespace KivoroFramework;

/// <summary>Somebody who is in the room, and what one can do about it.</summary>
public class RoomVisitorPanel_Item : Component
{
    /// <summary>Whose row it is decides about the button.</summary>
    public const int Roommate = 0, Guest = 1, Other = 2;

    const int Yes = 1, Deleted = 500, LongestName = 300;

    public RoomMateRequestItemAutoSizeText autoSizeText;
    public Image Vip, Bff, iconImg;
    public Label nameTxt;
    public Button BtnUnlock, BtnRemove, BtnFollowed;
    public Label BtnUnlockText, BtnRemoveText, BtnFollowedText;
    public SceneObject OnlineIcon;
    [Runtime] public int dataIndex;
    [Runtime] public Action callback;
    [Runtime] public string uid;

    [Runtime] readonly ImageLoader pictures = new();

    static string Text(string key) => LanguageManager.Instance.GetStringForKey(key);

    void Start()
    {
        // Added here and not in SetData, so filling the row again doesn't add the handlers again.
        foreach (var button in new[] { BtnUnlock, BtnRemove, BtnFollowed })
            button.OnClick.Add(OnClickBtn);
        var face = iconImg.SceneObject.GetOrAdd<Button>();
        face.OnClick.Add(OnClickIconBtn);
    }

    void OnClickBtn() => callback?.Invoke();

    void OnClickIconBtn()
    {
        if (!string.IsNullOrEmpty(uid))
            NativeUtil.OpenProfilePage(uid, false, "");
    }

    public void SetData(string userId, string name, string icon, int onlineState, bool isVip, bool isBff, int itemType)
    {
        // Null when there is no room data or the user isn't in it. The follow button then still
        // shows for a stranger, as null differs from Yes, and the account counts as existing.
        var known = DataManager.Instance.RoomDataModule.PersonalRoomData?.GetRoomUserInfo(userId);
        BtnUnlock.SceneObject.SetActive(itemType == Roommate);
        BtnRemove.SceneObject.SetActive(itemType == Guest);
        BtnFollowed.SceneObject.SetActive(itemType == Other && !DataManager.IsMe(userId) && known?.follow_status != Yes);
        BtnUnlockText.Text = Text("mine_kzone_removepopup_remove_button");
        BtnRemoveText.Text = Text("mine_personalspace_spacepage_popup_seevisitorout");
        BtnFollowedText.Text = Text("global_relationship_management_button_follow");
        // Has to come before name and icon are used below.
        if (known?.user_status == Deleted)
            (icon, name) = ("", Text("mine_profile_otherprofile_center_deteledaccount"));
        uid = userId;
        autoSizeText.maxWidth = LongestName;
        nameTxt.Text = name;
        autoSizeText.UpdateText(name);
        if (!string.IsNullOrEmpty(icon))
            pictures.SetImage(iconImg, icon, needHide: false);
        OnlineIcon.SetActive(onlineState == Yes);
        Vip.SceneObject.SetActive(isVip);
        Bff.SceneObject.SetActive(isBff);
    }

    /// <summary>As much of it as fits, and dots.</summary>
    public static string GetTruncatedText(string text, Label label, float maxWidth)
    {
        if (string.IsNullOrEmpty(text) || label == null || maxWidth <= 0)
            return text;
        // Measuring overwrites the label's text, so it is kept here and put back before returning.
        string shown = label.Text;
        if (!Fits(text))
        {
            // Searches for the longest beginning that fits together with the dots. The whole text
            // has failed already, so most starts one below its length, which also keeps
            // text[least] in range. If nothing fits, only the dots remain.
            int least = 0, most = text.Length - 1;
            while (least < most)
            {
                // Rounds up, or least = 3 and most = 4 would give 3 again and never end. With 10
                // characters of which 4 fit, middle goes 5, 2, 3, 4.
                int middle = (least + most + 1) / 2;
                (least, most) = Fits(text[..middle] + "...") ? (middle, most) : (least, middle - 1);
            }
            // Never half an emoji.
            text = text[..(least > 0 && char.IsLowSurrogate(text[least]) ? least - 1 : least)] + "...";
        }
        label.Text = shown;
        return text;

        bool Fits(string tried)
        {
            label.Text = tried;
            return label.PreferredWidth <= maxWidth;
        }
    }

    void OnDestroy() => pictures.Dispose();
}
