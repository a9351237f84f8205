using System.Collections.Generic;
using System.Linq;
using App.KivoroFramework.Extension;
using KivoroGame;
using CardData = LudoGameSettlementCard.CardData;

namespace KivoroFramework;

/// <summary>Who was where at the end, what they are called for it, and what one thinks of them.</summary>
public class LudoGameSettlementPanel : LudoBasePanel<APP.LudoGameSettlementPanelRef, LudoGameSettlementNode>
{
    const int Interval = 600;
    const float Coming = .67f, Between = .1f, Below = 360, Growing = .3f;

    /// <summary>Seconds until one may ask the others once more.</summary>
    const float Patience = 8;

    readonly List<LudoGameSettlementCard> _ludoGameSettlementCards = [];
    LudoGameSettlementCard explained;

    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.PlayAgainBtn.OnClick.Add(() =>
        {
            viewRef.PlayAgainBtn.Interactable = false;
            CurrentNode.PlayAgain(this.Life.Guard<bool>(isComing => this.Life.After(isComing ? Patience : 0, () => viewRef.PlayAgainBtn.Interactable = true)));
        });
        viewRef.BackRoomBtn.OnClick.Add(() => CurrentNode.BackToLudoHome());
        viewRef.BackHomePageBtn.OnClick.Add(() => CurrentNode.BackHomePage());
        viewRef.VoiceBtn.OnClick.AddThrottleListener(LudoVolumeCtr.ShowVolumeSettingPage, Interval);
        viewRef.EpicMoment.OnClick.Add(OnClickEpicMomentBtn);
        viewRef.BackSettlementBtn.OnClick.Add(OnClickBackSettlementBtn);
        viewRef.CardSample.SetActive(false);
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        foreach (var old in _ludoGameSettlementCards)
            EngineObject.DestroyNow(old.SceneObject);
        _ludoGameSettlementCards.Clear();
        foreach (var data in CurrentNode.Cards.OrderBy(card => LudoSettlementStage.ColumnOf(card.rank)))
            Add(data);
        Explain(null);
        ShowLoadingView(false);
        // Whoever only hears later how it ended plays with nobody yet.
        viewRef.PlayAgainBtn.SceneObject.SetActive(CurrentNode.LudoMdu.Model.LudoLiveRoomInfo.RoomInfo != null);
        viewRef.EpicMoment.SceneObject.SetActive(CurrentNode.Result.GameRoundResultInfo.EpicMoments.Count > 0);
        CurrentNode.Liked = OnReceivedLikeEvent;
        CurrentNode.OnSnapShotEpicMomentFinish = () =>
        {
            ShowLoadingView(false);
            CurrentNode.OpenEpicMoment();
        };
    }

    void Add(CardData data)
    {
        var card = EngineObject.Instantiate(viewRef.CardSample).Get<LudoGameSettlementCard>();
        card.Name = "Card" + data.rank;
        card.Transform.SetParent(viewRef.CardBg, false);
        card.SceneObject.SetActive(true);
        card.SetData(data, OnClickLikeBtn, OnClickFollowBtn, one =>
        {
            CurrentNode.TrackClickTipBtn();
            Explain(one == explained ? null : one);
        });
        _ludoGameSettlementCards.Add(card);
    }

    /// <summary>With the avatars, from below.</summary>
    public void DoInvokeAnim()
    {
        var cards = viewRef.CardBg;
        float place = cards.AnchoredPosition.Y;
        cards.KillTweens(true);
        cards.AnchoredPosition = cards.AnchoredPosition with { Y = place - Below };
        cards.TweenAnchoredY(place, Coming).SetDelay(Between).SetEase(Ease.OutBack);
    }

    /// <summary>Why somebody is called what they are called, above their card; null for nobody.</summary>
    void Explain(LudoGameSettlementCard card)
    {
        explained = card;
        var bubble = viewRef.TipsContentBg;
        bubble.SceneObject.SetActive(card != null);
        if (card == null)
            return;
        viewRef.TipsContent.Text = card.Explanation;
        var triangle = bubble.Find("LowerTriangle");
        triangle.Position = triangle.Position with { X = card.Transform.Position.X };
        bubble.KillTweens();
        bubble.LocalScale = new(.5f);
        bubble.TweenScale(1, Growing).SetEase(Ease.OutBack);
    }

    /// <summary>While the pictures are taken nobody else stands in the way.</summary>
    void ShowLoadingView(bool isLoading)
    {
        viewRef.LoadingView.SetActive(isLoading);
        foreach (var part in new[] { viewRef.CardBg.SceneObject, viewRef.BottomView, viewRef.EpicMoment.SceneObject })
            part.SetActive(!isLoading);
        CurrentNode.ShowCardRoot(!isLoading);
        if (isLoading)
            Explain(null);
    }

    void OnClickEpicMomentBtn()
    {
        if (CurrentNode.IsOpenEpicReady)
        {
            CurrentNode.OpenEpicMoment();
            return;
        }
        ShowLoadingView(true);
        CurrentNode.StartSnapShotEpicMoment();
    }

    void OnClickBackSettlementBtn()
    {
        CurrentNode.StopSnapShotEpicMoment();
        ShowLoadingView(false);
    }

    /// <summary>Shown at once, and taken back when it doesn't arrive.</summary>
    void OnClickLikeBtn(LudoGameSettlementCard card)
    {
        bool isLike = !card.isLike;
        Change(isLike);
        CurrentNode.SendLikeOtherState(card.Uid, isLike, this.Life.Guard<bool>(isDone =>
        {
            if (!isDone)
                Change(!isLike);
        }));

        void Change(bool likes)
        {
            CurrentNode.ChangeMeLikeList(card.Uid, likes);
            card.ChangeLikeNum(DataManager.GetMyUid(), likes);
            card.RefreshLikeIcon(CurrentNode.IsLikeEachOther(card.Uid));
            if (likes)
                card.PlayLikeVfx();
        }
    }

    void OnClickFollowBtn(LudoGameSettlementCard card)
    {
        card.FollowBtn.Interactable = false;
        CurrentNode.SendFollowOtherState(card.Uid, this.Life.Guard<bool>(isDone =>
        {
            card.FollowBtn.Interactable = true;
            // Whoever wants to be asked decides later.
            if (!isDone || CurrentNode.IsPrivacy(card.Uid))
                return;
            UIManager.Instance.ShowMessageWithKey("global_relationship_follow_toast_success");
            card.RefreshFollowIcon();
        }));
    }

    /// <summary>By somebody else.</summary>
    void OnReceivedLikeEvent(string uid, string target, bool isLike)
    {
        if (CardOf(target) is { } card)
        {
            card.ChangeLikeNum(uid, isLike);
            card.RefreshLikeIcon(CurrentNode.IsLikeEachOther(target));
            if (isLike)
                card.PlayLikeVfx();
        }
        // What the two of you think of each other stands on their card.
        if (DataManager.IsMe(target) && CardOf(uid) is { } theirs)
            theirs.RefreshLikeIcon(CurrentNode.IsLikeEachOther(uid));
    }

    LudoGameSettlementCard CardOf(string uid) => _ludoGameSettlementCards.Find(card => card.Uid == uid);

    /// <summary>The back key leads to where the game began, not out of it.</summary>
    public override bool OnEscape()
    {
        if (viewRef.LoadingView.ActiveSelf)
            OnClickBackSettlementBtn();
        else
            CurrentNode.BackHomePage();
        return true;
    }
}
