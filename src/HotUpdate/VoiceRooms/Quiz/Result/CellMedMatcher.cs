/*
 * Fills and turns one result card, made of a view and a matching card on the stage. SetData comes
 * first: it stores the player, finds the stage card and draws everything in style 0, and SetStyle
 * may change that later. The tag arrives on its own time, by message, and is shown only after
 * ShowAITag. Likes and follows change the picture once the server has agreed.
 */
using System.Linq;
using App.Common.Localization;
using Kivoro.Kivshow.Protobuf.GamePanoramic;
using Kivoro.Kivshow.Protobuf.GameRoundResult;

namespace VoiceRooms;

/// <summary>The card of somebody who has played. Its other side tells why they are called what they are called.</summary>
public class CellMedMatcher : UIItemViewRef<APP.CellMedMatcherRef>
{
    const string Page = "PageKivShowSettle", Sprites = "Assets/IncludeRes/ExportBundle/ui/ui_sprites/aba_med_sprites/";
    /// <summary>
    /// SlotWidth is the full X scale of the stage card, which it regains when the front returns;
    /// the two sides of the view go to 1.
    /// </summary>
    const float flipDuration = 0.5f, SlotWidth = 2.1f;

    MedCore core;
    RoomRoundInfo roomRoundInfo;
    Transform rootCard;
    Transform[] listMatch = [];
    string playerUid = "";
    int styleIndex;
    bool isFollow, isLike, canShowAITag;

    [Runtime] public int Seat = -1;

    public override void Awake()
    {
        base.Awake();
        viewRef.ButtonFollow.OnClick.Add(OnBtnFollow);
        viewRef.ButtonLike.OnClick.Add(OnBtnLike);
        viewRef.ButtonCardMain.OnClick.Add(OnBtnCardMain);
        viewRef.ButtonCardBack.OnClick.Add(OnBtnCardBack);
        this.Life.Hear(MsgType.MedEndAIResult, UpdateEndAIResult);
    }

    public void SetData(MedCore core, PlayerResultInfo playerResult, RoomRoundInfo roomRound, bool isLike, int index, string strName)
    {
        this.core = core;
        // The stage counts from 1, so index 0 belongs to root1. Without a map this stays null and
        // only the view is used.
        rootCard = MedCore.CurMap?.MapObj.Transform.Find("MedSettlementPrefab")?.Find($"root{index + 1}");
        // Without a result the view is left as it was.
        if (playerResult == null)
            return;
        (playerUid, Seat, roomRoundInfo) = (playerResult.PlayerUid, playerResult.PlayerSeat, roomRound);
        viewRef.ImageBingo.SetActive(playerResult.Winner);
        viewRef.PanelOut.SetActive(playerResult.QuitMidway);
        viewRef.Name.Text = TextLooks.Plain(strName ?? "");
        viewRef.Group.SetActive(true);
        viewRef.BgTag.SetActive(false);
        listMatch = [.. Enumerable.Range(0, MedMap.Seats).Select(viewRef.Group.Transform.GetChild)];
        // Slots stay hidden until UpdateMatcher puts a name in them.
        foreach (var slot in listMatch)
            slot.SceneObject.SetActive(false);
        SetBtnGroupVisible(false);
        // Only a value of 1 under my own uid counts as followed; a missing entry does not.
        isFollow = playerResult.FollowedStatusMap.TryGetValue(DataManager.GetMyUid(), out int followed) && followed == 1;
        this.isLike = isLike;
        // Comes after isFollow and isLike, because it draws both buttons from them.
        SetStyle(0);
        UpdateEndAIResult();
    }

    /// <summary>1 is for those who think most alike.</summary>
    public void SetStyle(int style)
    {
        styleIndex = style;
        Show(viewRef.PanelSecond, style == 0 ? "frameMatch1f" : "frameMatchf");
        Show(viewRef.BgAITag, style == 0 ? "iconMatchBg2" : "iconMatchBg1");
        // The pictures of pressed buttons depend on the style, so both are chosen again.
        SetFollow();
        SetLike();
        SetCardBg(style);
    }

    void SetFollow() => Show(viewRef.ButtonFollow.Get<Image>(), !isFollow ? "iconFollow" : styleIndex == 0 ? "iconFollow2" : "iconFollow1");

    void SetLike() => Show(viewRef.ButtonLike.Get<Image>(), !isLike ? "iconGood" : styleIndex == 0 ? "iconGood2" : "iconGood1");

    void Show(Image image, string picture)
    {
        var handle = ResourcesMgr.LoadAssetSyncByHandle<Sprite>(Sprites + picture + ".png");
        // Released only with the card, as the image goes on using the sprite.
        this.Life.OnEnd(handle.Release);
        image.Sprite = handle.GetAssetObject<Sprite>();
    }

    void SetCardBg(int style)
    {
        if (rootCard == null)
            return;
        rootCard.SceneObject.SetActive(true);
        rootCard.Find("cardbg_1").SceneObject.SetActive(style != 0);
        rootCard.Find("cardbg_2").SceneObject.SetActive(style == 0);
    }

    public void SetBtnGroupVisible(bool isVisible)
    {
        // Only for players, and not on one's own card: nobody likes or follows themselves here.
        bool isShown = isVisible && core.CharacterMgr.MyIsPlayers && !DataManager.IsMe(playerUid);
        viewRef.ButtonLike.SceneObject.SetActive(isShown);
        viewRef.ButtonFollow.SceneObject.SetActive(isShown);
    }

    public void UpdateEndAIResult()
    {
        // The loading text stands first and stays if no tag for this seat has come.
        viewRef.TextDesc.Text = LanguageManager.Instance.GetStringForKey("kivshow_ingame_talking_ailoading");
        // The message may come before SetData, when core is still null.
        if (core?.DataMgr.endAIResultInfo.Find(one => one.PlayerSeat == Seat) is not { } tag)
            return;
        viewRef.TextTag.Text = viewRef.TextTitle.Text = TextLooks.Plain(tag.TagContent);
        viewRef.TextDesc.Text = TextLooks.Plain(tag.TagDescription);
        // Works in either order: if the tag comes first it waits for ShowAITag, if ShowAITag comes
        // first the message brings it out.
        viewRef.BgTag.SetActive(canShowAITag);
    }

    public void ShowAITag()
    {
        canShowAITag = true;
        UpdateEndAIResult();
    }

    public void UpdateMatcher(int matchSeat, string strName) => SetMatchName(matchSeat, strName);

    void SetMatchName(int index, string name)
    {
        // Before SetData the list is empty, so any index is ignored.
        if (index < 0 || index >= listMatch.Length)
            return;
        listMatch[index].SceneObject.SetActive(true);
        listMatch[index].SceneObject.GetInChildren<Label>(true).Text = TextLooks.Plain(name);
    }

    public void HideAll()
    {
        rootCard.Alive()?.SceneObject.SetActive(false);
        SceneObject.SetActive(false);
    }

    void OnBtnLike()
    {
        core.Net.RequestPlayerLike(playerUid, MedNet.LikeType.Like, roomRoundInfo, isGood =>
        {
            // The answer may come when the card is gone, or be a refusal; then the button stays as
            // it is.
            if (!isGood || this == null)
                return;
            isLike = true;
            SetLike();
        });
        // Counted as a click whatever the server answers.
        BusinessTrackClick("like");
    }

    void OnBtnFollow()
    {
        (core.MedNode as MedianGameNode)?.FollowUser(playerUid, isGood =>
        {
            if (!isGood || this == null)
                return;
            isFollow = true;
            SetFollow();
        });
        BusinessTrackClick("follow");
    }

    void OnBtnCardMain()
    {
        Flip(viewRef.ButtonCardMain.Transform, viewRef.ButtonCardBack.Transform, true);
        BusinessTrackClick("user_card");
    }

    void OnBtnCardBack() => Flip(viewRef.ButtonCardBack.Transform, viewRef.ButtonCardMain.Transform, false);

    /// <summary>Whoever stands on the card turns with its front.</summary>
    void Flip(Transform from, Transform to, bool isAway)
    {
        const float half = flipDuration / 2;
        // Stops a turn that still runs; the new one starts from the width reached so far.
        Tween.KillAll(this);
        // To the back: for 0.25 seconds the front goes from 1 to 0 and the stage card from 2.1 to
        // 0, then the back grows to 1. To the front: the back shrinks alone, then front and stage
        // card grow together.
        Turn(isAway ? rootCard : null, 0);
        Turn(from, 0).OnComplete(() =>
        {
            Turn(to, 1);
            Turn(isAway ? null : rootCard, SlotWidth);
        });

        // A side that is null gets no tween, so a card without a stage turns all the same.
        Tween Turn(Transform side, float width) => side == null ? null : Tween.Between(side.LocalScale.X, width, half, x =>
        {
            // The side may be destroyed while it turns.
            if (side != null)
                side.LocalScale = side.LocalScale with { X = x };
        }).SetEase(Ease.Linear).SetTarget(this);
    }

    void BusinessTrackClick(string action) => BusinessTrackHelper.ClickWidget(core.GetCommonTrackParam(Page, roomRoundInfo).SetActionID(action).SetFriendId(playerUid));
}
