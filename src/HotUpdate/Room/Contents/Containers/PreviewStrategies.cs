/*
 * Holds the base for showing a thing's content, and the strategy for frames and boards in a room.
 * A Builder method fills _renderCon and an Enter method hands it to the panel, so building comes
 * first. RoomPreviewStrategy works out from the room, the owner and the viewer which actions to
 * offer. It then fetches three textures by callback, opens the panel, and keeps looking for the
 * photo if that hasn't arrived.
 */
using System.Globalization;
using KivoroFramework;

/// <summary>How a place shows what is in a thing, and what whoever looks may do with it.</summary>
public abstract class BasePreviewStrategy
{
    protected IRenderContainer _renderCon;

    public ContainerType ContentType { get; protected set; }

    public abstract BasePreviewStrategy BuilderPhotoStrategy(params object[] args);

    /// <summary>Most places have no words to show.</summary>
    public virtual BasePreviewStrategy BuilderTextStrategy(params object[] args)
    {
        (ContentType, _renderCon) = (ContainerType.Text, new RenderContainerTextPreview());
        return this;
    }

    /// <summary>
    /// Throws instead of returning null: a place that does play records has to override it.
    /// </summary>
    public virtual BasePreviewStrategy BuilderMusicStrategy(params object[] args) => throw new System.NotSupportedException("no records are played here");

    public virtual void EnterTextPreView() { }
    public virtual void EnterPhotoPreView(bool isFromAR) => UIManager.Instance.ShowUI(UIType.ContainerPhotoPreviewPanel, _renderCon, isFromAR);
    public virtual void EnterMusicPreView() { }
    public virtual void Exit() { }
}

public class RoomPreviewStrategy : BasePreviewStrategy
{
    const string NetworkError = "global_networkerrorpage_network_popup_error";
    const int Picture = 2;
    const float LookAgain = 0.5f;

    public class BuilderShowOffPhotoStrategyParams
    {
        public string ownerId, spaceId, showOffId, pushPosition, contentId;
    }

    /// <summary>
    /// Set by BuilderPhotoStrategy; the rights, the textures and the callbacks below are all read
    /// from it, so none of them work before that call.
    /// </summary>
    CPictureView view;

    static RoomDataModule Room => DataManager.Instance.RoomDataModule;
    static ContainerPhotoPreviewPanel Panel => UIManager.Instance.GetUI<ContainerPhotoPreviewPanel>(UIType.ContainerPhotoPreviewPanel);

    string Owner => view.Info?.owner_userid;
    bool IsMine => DataManager.IsMe(Owner);

    /// <summary>One that a guest brought along is theirs, also here.</summary>
    bool IsGuests => view is CPhotoBoardView && FindUserId(view.BussinessId) != null;

    /// <summary>
    /// Only in these two room types. The thing's owner may edit; so may the room's, except on a
    /// board that a guest has with them. In any other type even the owner may not.
    /// </summary>
    bool CanEdit => Room.RoomType is App.RoomType.Personale or App.RoomType.CoupleRoom && (IsMine || Room.IsMeRoom && !IsGuests);

    /// <summary>Who of those in the room has it with them; null for nobody.</summary>
    static string FindUserId(string objectId) => Room.RoomInfo?.GetUserAvatarInfos()?.Find(a => a.OwnFurnitureID?.Contains(objectId) == true)?.userid;

    /// <summary>For the photo beside a post that somebody acts out here.</summary>
    /// <param name="args">A frame or a board, and the post.</param>
    public static BasePreviewStrategy BuilderShowOffPhotoStrategy(params object[] args) =>
        new RoomShowOffPreviewStrategy((BuilderShowOffPhotoStrategyParams)args[1]).BuilderPhotoStrategy(args[0]);

    /// <param name="args">The view of a frame or a board.</param>
    public override BasePreviewStrategy BuilderPhotoStrategy(params object[] args)
    {
        view = (CPictureView)args[0];
        ContentType = ContainerType.Photo;
        // A visitor before the host's empty frame gets only the report action: CanEdit is false,
        // and reporting doesn't ask for content. The host before their own empty frame gets only
        // edit, since deleting needs content as well.
        var render = new RenderContainerPhotoPreview
        {
            ObjectId = view.BussinessId, AssetId = view.AssetId, ContainerOwnerId = Owner, RemoteImageTexture = view.GetRemoteImageTexture(),
            ContentUrl = view.GetContentMsgResult()?.Content,
            ToEditCallback = CanEdit ? OnToEditCallback : null,
            DeleteCallback = CanEdit && view.GetContentMsgResult() != null ? OnDeleteCallback : null,
            ReportCallback = string.IsNullOrEmpty(Owner) || IsMine ? null : OnReportCallback,
        };
        _renderCon = render;
        return this;
    }

    public override void EnterPhotoPreView(bool isFromAR)
    {
        var render = (RenderContainerPhotoPreview)_renderCon;
        // The three requests are nested, so the panel opens only when the last has answered, with
        // all textures in place.
        view.GetDefaultTexture(own => view.GetBgBaseTexture(mask => view.GetBorderTexture(border =>
        {
            (render.DefaultContentTexture, render.BgBaseTexture, render.BorderBgTexture) = (own, mask, border);
            // Another preview may have been entered while the textures loaded; a late answer
            // mustn't open the panel over it.
            if (ContainerMod.GetCurrentPreviewStrategy() != this)
                return;
            base.EnterPhotoPreView(isFromAR);
            // Repeats on the panel's own lifetime, so it needs the panel that the line before has
            // opened.
            if (render.RemoteImageTexture == null)
                Panel.Alive()?.Life.Every(LookAgain, () => Follow(render, isFromAR));
        })));
    }

    /// <summary>The photo may still have been on its way.</summary>
    void Follow(RenderContainerPhotoPreview shown, bool isFromAR)
    {
        // Also what silences the timer after a success: rebuilding puts a new container in
        // _renderCon, so shown no longer matches and later ticks return here.
        if (_renderCon != shown || ContainerMod.GetCurrentPreviewStrategy() != this || view.GetRemoteImageTexture() == null)
            return;
        // Builds anew instead of only setting the texture, because the address and the delete
        // action depend on the content that has come in meanwhile.
        BuilderPhotoStrategy(view);
        EnterPhotoPreView(isFromAR);
    }

    void OnDeleteCallback()
    {
        UIManager.Instance.showWaiting();
        NetManager.Instance.RoomNet.DeletePropContent(new()
        {
            sceneType = (int)Room.RoomType, spaceId = view.SpaceId, objectId = view.BussinessId, objectType = view.FunctionType, objectOwnerId = Owner,
        }).completedResult += reply =>
        {
            UIManager.Instance.hideWaiting();
            // Success only sends the message; blanking the picture is left to whoever hears it.
            if (reply.Error != null)
                UIManager.Instance.ShowMessageWithKey(NetworkError);
            else
                Messenger.Broadcast(MsgType.RoomPhotoBoardContentDeleteMessage, new RoomPropContentMsg { ObjectId = view.BussinessId, SpaceId = view.SpaceId });
        };
    }

    void OnReportCallback()
    {
        // Can happen, since the report action is offered for an empty frame too.
        if (view.GetContentMsgResult() is not { } content)
        {
            YLog.Error("_contentMsg is null in OnReportCallback. Can not report.");
            return;
        }
        // Three cases: a board in a POI, a board elsewhere, and anything else, which is reported
        // as a photo. The room's user is named for boards only, and the place's id for the first
        // case only.
        bool isBoard = view is CPhotoBoardView, isPlace = isBoard && Room.RoomType == App.RoomType.POI;
        RoomReportMgr.Instance.DoReport(isPlace ? ReportProcessKey.Report_Poi_Container_Brand
            : isBoard ? ReportProcessKey.User_Space_ExhibitionWall_Report_Picture : ReportProcessKey.User_Space_Photo_Report_Picture, new()
        {
            ContentId = content.ExtraContent?.TryGetValue("content_id", out object id) == true ? id as string : null, Content = content.Content,
            AuditBusinessId = content.AuditBusinessId, UserId = Owner, Type = Picture, spaceId = view.SpaceId,
            pushScene = ((int)Room.RoomType).ToString(CultureInfo.InvariantCulture), SpaceUserId = isBoard ? Room.Uid : null,
            SpaceNickname = isBoard ? DataManager.GetName(Room.Uid) : null, poiSpaceId = isPlace ? Room.SpaceId : "",
        });
    }

    /// <summary>
    /// Starts from the same view with a new strategy; this one keeps no link to the edit.
    /// </summary>
    void OnToEditCallback() => ContainerMod.EnterEdit(new RoomEditStrategy().BuilderPhotoStrategy(view));
}
