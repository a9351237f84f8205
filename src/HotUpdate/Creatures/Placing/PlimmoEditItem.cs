/*
 * Draws one kind of creature in the edit list with the number still free, and invites one of them
 * into the room. SetData fills the cell and can be called again with another kind. A tap and the
 * AutoSelectRecentListFirstItem message both end in Invite, which checks the account, looks for a
 * free object id and passes it to the overload that adds the creature to the room. That overload
 * marks the id as used in _plimmoData, OnReturned frees it, and Show redraws the count after
 * either.
 */
using System.Linq;
using App.Common.Localization;
using App.Data.Models;

namespace KivoroFramework;

/// <summary>A kind of creature: a tap invites one into the room.</summary>
public class PlimmoEditItem : UIItemViewRef<APP.PlimmoEditItemRef>
{
    const float AllAway = 0.6f;

    Collect _plimmoData;
    /// <summary>
    /// Set by SelectByItself just before Invite, which reads and clears it. It matters only when no
    /// creature of this kind is free.
    /// </summary>
    bool m_autoSelect;
    string menuKey;
    WebPicture icon;

    static RoomDataModule Room => DataManager.Instance.RoomDataModule;
    static void Toast(string key) => UIManager.Instance.ShowMessageWithKey(key);

    public override void Awake()
    {
        base.Awake();
        viewRef.ItemClickBtn.OnClick.Add(Invite);
    }

    void OnEnable()
    {
        // Each listener added here needs its match in OnDisable, or a disabled cell would go on
        // answering messages.
        Messenger.AddListener<string, string>(MsgType.OnClickReturnPlimmo, OnReturned);
        Messenger.AddListener<string>(MsgType.AutoSelectRecentListFirstItem, SelectByItself);
    }

    void OnDisable()
    {
        Messenger.RemoveListener<string, string>(MsgType.OnClickReturnPlimmo, OnReturned);
        Messenger.RemoveListener<string>(MsgType.AutoSelectRecentListFirstItem, SelectByItself);
    }

    /// <param name="menu">The tab under which it is listed.</param>
    public void SetData(Collect creature, string menu)
    {
        // Has to be worked out before the next line replaces _plimmoData. With the same image only
        // the name and count are redrawn and the picture isn't loaded again.
        bool isOther = _plimmoData?.image != creature.image;
        (_plimmoData, menuKey, SceneObject.Name) = (creature, menu, creature.asset_id);
        Show();
        if (!isOther)
            return;
        viewRef.Loading.SetActive(true);
        // Hidden until the new picture is there, so that the old one doesn't stand beside the new
        // name.
        viewRef.Icon.SceneObject.SetActive(false);
        icon ??= new(viewRef.Icon);
        icon.Show(creature.image, () =>
        {
            viewRef.Icon.SceneObject.SetActive(true);
            viewRef.Loading.SetActive(false);
        });
    }

    void Show()
    {
        int count = _plimmoData.GetCanuseCollectPlimmoCount();
        viewRef.PlimmoName.Text = LanguageManager.Instance.GetStringForKey(_plimmoData.name);
        viewRef.TxtCount.Text = $"{count}";
        viewRef.TxtCountRoot.SetActive(count > 0);
        // With none left the icon fades to 0.6 and the count is hidden; with 2 left it is opaque
        // and shows 2.
        viewRef.Icon.Color = Color.White.WithAlpha(count > 0 ? 1 : AllAway);
    }

    void OnReturned(string objectId, string assetId)
    {
        // The message reaches each enabled cell: the asset id picks the kind, the object id the
        // single creature that is free again.
        if (_plimmoData?.asset_id != assetId)
            return;
        _plimmoData.SetCollectPlimmoUsed(objectId, false);
        Show();
    }

    void SelectByItself(string assetId)
    {
        if (_plimmoData?.asset_id != assetId)
            return;
        m_autoSelect = true;
        Invite();
    }

    void Invite()
    {
        if (_plimmoData == null || !MayInvite())
            return;
        string id = _plimmoData.FindCanUseCollectPlimmo();
        bool isChosen = m_autoSelect;
        m_autoSelect = false;
        // A free creature is invited. If none is free but the choice came by itself, the first of
        // the kind is chosen instead, without being added again. A plain tap gets the message that
        // there aren't enough.
        if (id != null)
            Invite(id);
        else if (isChosen && _plimmoData.object_id_list?.FirstOrDefault() is { } first)
            Choose(first.object_id);
        else
            Toast("plimmo_invitation_panel_toast_notsufficient");
    }

    static bool MayInvite()
    {
        // Without account data nobody is invited; this is only logged, not shown.
        if (DataManager.GetMyAvatarInfo() is not { } me)
        {
            YLog.Error("DataManager.GetMyAvatarInfo() is null!!!!");
            return false;
        }
        string refusal = me.accountState switch
        {
            AccountState.Suspended => "global_security_toast_mineaccout_frozen",
            AccountState.Muzzled => "global_security_toast_mineaccout_muted",
            _ => null,
        };
        if (refusal != null)
            Toast(refusal);
        return refusal == null;
    }

    void Invite(string id)
    {
        // Checked before anything is marked or added, so a full room leaves the data untouched.
        if (Room.GetPlimmoInfoCount() >= Room.GetPlimmoMaxCount())
        {
            Toast("plimmo_invitation_panel_toast_limit");
            return;
        }
        var world = RoomMgr.Instance.ECSRoomWorld;
        if (world.GetCPlimmo(id, Room.SpaceId) != null)
            return;
        var creature = new PlimmoInfo { asset_id = _plimmoData.asset_id, object_id = id, OwnerId = DataManager.GetMyUid() };
        // Marked before Choose, whose redraw of the count has to leave this one out.
        _plimmoData.SetCollectPlimmoUsed(id, true);
        Room.AddPlimmoInfo(creature);
        RoomUtil.NewRandomPlacePlimmo(creature, Room.SpaceId, true);
        Choose(id);
        // Can be looked up only after the creature has been placed above.
        if (world.GetCPlimmoData(id, Room.SpaceId) is { } data)
            data.isPlayAudio = true;
        BusinessTrackHelper.ClickWidget(new BusinessTrackHelper.Builder().SetPage("PageMySpace").SetCard("plimmo_card")
            .SetActionID("invite_to_K-zone").SetParam("plimmo_id", _plimmoData.asset_id).SetParam("plimmo_tab", menuKey));
    }

    void Choose(string id)
    {
        Show();
        Messenger.Broadcast(MsgType.OnClickPlimmo, id);
        // The recent list remembers kinds by asset id, not single creatures.
        DataManager.Instance.PlimmoDataModule.AddIdToRecentPlimmoIds(_plimmoData.asset_id);
    }

    void OnDestroy() => icon?.Dispose();
}
