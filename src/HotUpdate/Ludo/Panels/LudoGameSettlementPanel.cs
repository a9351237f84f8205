/*
 * Shows the result of a game as one card for each player and handles likes, follows, titles,
 * another round and the pictures of the best moments. SetData builds the cards from the node and
 * then hands the node its callbacks, which find a card by the player's index. For likes and
 * follows the card changes its own flag first; the panel sends the request and, on the answer,
 * keeps or reverts the flag and redraws. ShowAll switches between the result and the loading view
 * used while pictures are taken.
 */
using System.Collections.Generic;
using System.Linq;
using App.KivoroFramework.Extension;
using KivoroGame;

namespace KivoroFramework;

/// <summary>Who was where at the end, what they are called for it, and what one thinks of them.</summary>
public class LudoGameSettlementPanel : LudoBasePanel<APP.LudoGameSettlementPanelRef, LudoGameSettlementNode>
{
    const int Interval = 600;
    /// <summary>
    /// Length of the cards' rise and the delay before it, how far below they start, and how long
    /// the bubble grows.
    /// </summary>
    const float Coming = .67f, Between = .1f, Below = 360, Growing = .3f;

    /// <summary>Seconds until one may ask the others once more.</summary>
    const float Patience = 8;

    /// <summary>In the order in which the node counts the players.</summary>
    readonly List<LudoGameSettlementCard> _ludoGameSettlementCards = [];

    /// <summary>
    /// The card whose bubble is open, or null. Explain sets it.
    /// </summary>
    LudoGameSettlementCard explained;

    int playerCount => CurrentNode.GetPlayerNum();

    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.PlayAgainBtn.OnClick.Add(() =>
        {
            // Locked at once, so one tap asks once. It opens again 8 seconds after a request that
            // went through, or straight after one that failed.
            viewRef.PlayAgainBtn.Interactable = false;
            CurrentNode.PlayAgain(this.Life.Guard<bool>(isComing => this.Life.After(isComing ? Patience : 0, () => viewRef.PlayAgainBtn.Interactable = true)));
        });
        viewRef.BackRoomBtn.OnClick.Add(OnClickBackRoomBtn);
        viewRef.BackHomePageBtn.OnClick.Add(OnClickBackHomePageBtn);
        viewRef.VoiceBtn.OnClick.AddThrottleListener(() => LudoVolumeCtr.ShowVolumeSettingPage("PageRumbaloEnd", true), Interval);
        viewRef.EpicMoment.OnClick.Add(OnClickEpicMomentBtn);
        viewRef.BackSettlementBtn.OnClick.Add(OnClickBackSettlementBtn);
        viewRef.CardSample.SetActive(false);
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        // SetData can run again on the same panel, so the earlier cards go first.
        foreach (var old in _ludoGameSettlementCards)
            EngineObject.DestroyNow(old.SceneObject);
        _ludoGameSettlementCards.Clear();
        // Players count from 1 and the list from 0: player 3 has card [2]. The handlers below rely
        // on cards being added in this order, and the sorting after it moves only the objects, not
        // the list.
        for (int index = 1; index <= playerCount; index++)
            AddCard(index);
        // Below the columns on which they stand.
        foreach (var card in Enumerable.Range(1, playerCount).OrderBy(index => LudoSettlementStage.ColumnOf(CurrentNode.GetPlayerRank(index))).Select(index => _ludoGameSettlementCards[index - 1]))
            card.Transform.SetLast();
        Explain(null);
        ShowAll(true);
        // Whoever only hears later how it ended plays with nobody yet.
        viewRef.PlayAgainBtn.SceneObject.SetActive(LudoMdu.Model.LudoLiveRoomInfo.RoomInfo != null);
        viewRef.BackRoomTips.SetActive(CurrentNode.IsMatchEnter());
        // Must come after ShowAll(true), which shows the button whether or not there are moments.
        viewRef.EpicMoment.SceneObject.SetActive(CurrentNode.GameRoundResultInfo.EpicMoments.Count > 0);
        // Set once the cards exist, because the handlers index into the list.
        CurrentNode.OnReceivedLikeEvent = OnReceivedLikeEvent;
        CurrentNode.OnLikeEachOther = OnLikeEachOther;
        CurrentNode.DoInvokeUIAnim = DoInvokeAnim;
        CurrentNode.OnSnapShotEpicMomentFinish = OnSnapShotEpicMomentFinish;
    }

    void AddCard(int index)
    {
        var (node, title) = (CurrentNode, CurrentNode.GetPlayerGameStatsTitle(index));
        var card = EngineObject.Instantiate(viewRef.CardSample).Get<LudoGameSettlementCard>();
        card.Name = "Card" + node.GetPlayerRank(index);
        card.Transform.SetParent(viewRef.CardBg, false);
        card.SceneObject.SetActive(true);
        card.SetData(new()
        {
            title = title.StatsTitleKey, isMe = node.IsMyUid(index), isBot = node.IsBot(index), tipsContent = title.StatsTitleDescKey, name = node.GetUserName(index), specialUserName = node.GetSpecialName(index),
            isFirstGet = title.NewTitle, index = index, rank = node.GetPlayerRank(index), slotInex = node.GetPlayerSlot(index), likeMeUidList = node.GetLikeSomeOneList(index),
            isLikeEachOther = node.IsLikeEachOther(index), followRelation = node.GetFollowStatus(index), isLike = node.IsMeLikeSomeOne(index), contentNum = title.TitleScore,
        }, OnClickLikeBtn, OnClickFollowBtn, OnClickTipsBtn);
        _ludoGameSettlementCards.Add(card);
    }

    /// <summary>With the avatars, from below.</summary>
    public void DoInvokeAnim()
    {
        var cards = viewRef.CardBg;
        float place = cards.AnchoredPosition.Y;
        cards.KillTweens(true);
        // Starts 360 below its place and rises back to it: with a place of 40, from -320.
        cards.AnchoredPosition = cards.AnchoredPosition with { Y = place - Below };
        cards.TweenAnchoredY(place, Coming).SetDelay(Between).SetEase(Ease.OutBack);
    }

    void OnClickTipsBtn(LudoGameSettlementCard card)
    {
        CurrentNode.TrackClickTipBtn();
        // A second tap on the same card closes its bubble, a tap on another moves it there.
        Explain(card == explained ? null : card);
    }

    /// <summary>Why somebody is called what they are called, above their card; null for nobody.</summary>
    void Explain(LudoGameSettlementCard card)
    {
        explained = card;
        var bubble = viewRef.TipsContentBg;
        // An empty explanation keeps the bubble hidden, even with a card.
        bubble.SceneObject.SetActive(card != null && card.Explanation.Length > 0);
        if (card == null)
            return;
        viewRef.TipsContent.Text = card.Explanation;
        var triangle = bubble.Find("LowerTriangle");
        // Only X is taken from the card, so the triangle points at it and keeps its height on the
        // bubble.
        triangle.Position = triangle.Position with { X = card.Transform.Position.X };
        // Ends a growth still under way, which would otherwise pull against the new one from half
        // size.
        bubble.KillTweens();
        bubble.LocalScale = new(.5f);
        bubble.TweenScale(1, Growing).SetEase(Ease.OutBack);
    }

    public void ShowLoadingView(bool show) => viewRef.LoadingView.SetActive(show);

    public void ShowGameSettlementCard(bool show) => viewRef.CardBg.SceneObject.SetActive(show);

    public void ShowBottomView(bool show) => viewRef.BottomView.SetActive(show);

    /// <summary>While the pictures are taken nobody else stands in the way.</summary>
    void ShowAll(bool show)
    {
        // The opposite of everything else here. OnEscape reads this view to know whether pictures
        // are being taken.
        ShowLoadingView(!show);
        ShowGameSettlementCard(show);
        ShowBottomView(show);
        viewRef.EpicMoment.SceneObject.SetActive(show);
        CurrentNode.ShowCardRoot(show);
        if (!show)
            Explain(null);
    }

    void OnClickEpicMomentBtn()
    {
        // Pictures that are ready open at once. Otherwise the result is hidden while they are
        // taken, and it comes back through OnSnapShotEpicMomentFinish or the back button.
        if (CurrentNode.IsOpenEpicReady)
        {
            CurrentNode.OpenEpicMoment();
            return;
        }
        ShowAll(false);
        CurrentNode.StartSnapShotEpicMoment();
    }

    void OnClickBackSettlementBtn()
    {
        ShowAll(true);
        CurrentNode.StopSnapShotEpicMoment();
    }

    void OnSnapShotEpicMomentFinish()
    {
        ShowAll(true);
        CurrentNode.OpenEpicMoment();
    }

    void OnClickBackRoomBtn() => CurrentNode.BackToLudoHome();

    void OnClickBackHomePageBtn() => CurrentNode.BackHomePage();

    void OnClickLikeBtn(int index, bool isLike)
    {
        // Held for the answer, as CurrentNode logs an error and gives null once another node is on
        // top.
        var (node, card, uid) = (CurrentNode, _ludoGameSettlementCards[index - 1], CurrentNode.GetUserUid(index));
        node.SendLikeOtherState(uid, isLike, this.Life.Guard<bool>(isDone =>
        {
            if (isDone)
            {
                // Node and card each keep who likes whom, so both are told, and only after
                // success.
                node.ChangeMeLikeList(uid, isLike);
                card.ChangeLikeNum(DataManager.GetMyUid(), isLike);
            }
            else
            {
                // The card turned its flag at the tap; turning it again restores the state before
                // it.
                card.ChangeLikeState();
            }
            // Comes after either branch, because the icon is drawn from the card's flag and the
            // node's answer. Until then the tap changes nothing one can see.
            card.RefreshLikeIcon(node.IsLikeEachOther(index));
            // No jump for a failure or for taking a like back.
            if (!isDone || !isLike)
                return;
            if (node.IsLikeEachOther(index))
                card.PlayLikeEachOtherVfx();
            else
                card.PlayLikeVfx();
        }));
    }

    void OnClickFollowBtn(int index, bool isFollow)
    {
        var (node, card) = (CurrentNode, _ludoGameSettlementCards[index - 1]);
        // The card already counts as followed, which blocks further taps while the request runs.
        node.SendFollowOtherState(node.GetUserUid(index), this.Life.Guard<bool>(isDone =>
        {
            // Whoever wants to be asked decides later.
            if (!isDone || node.IsPrivacy(index))
                card.ChangeFollowState();
            else
                UIManager.Instance.ShowMessageWithKey("global_relationship_follow_toast_success");
            // Redrawn in each case: followed after success, otherwise back to plain, so that one
            // can tap again.
            card.RefreshFollowIcon();
        }));
    }

    /// <summary>By somebody else.</summary>
    void OnReceivedLikeEvent(string uid, int index, bool isLike)
    {
        var card = _ludoGameSettlementCards[index - 1];
        // The uid is removed before it is added, so the same like reported twice counts once.
        card.ChangeLikeNum(uid, isLike);
        if (isLike)
            card.PlayLikeVfx();
    }

    void OnLikeEachOther(int index, bool isLikeEachOther) => _ludoGameSettlementCards[index - 1].RefreshLikeIcon(isLikeEachOther);

    /// <summary>The back key leads to where the game began, not out of it.</summary>
    public override bool OnEscape()
    {
        // While pictures are taken the key stops them and brings the result back; otherwise it
        // leaves as the home button does.
        if (viewRef.LoadingView.ActiveSelf)
            OnClickBackSettlementBtn();
        else
            CurrentNode.BackHomePage();
        return true;
    }
}
