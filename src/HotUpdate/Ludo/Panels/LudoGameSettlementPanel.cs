using System.Collections.Generic;
using System.Linq;
using App.Common.Localization;
using App.KivoroFramework.Extension;
using Google.Protobuf;
using Kivoro.Ludogame.Protobuf.Common;
using Kivoro.Ludogame.Protobuf.GameRoundResult;
using KivoroGame;
using Like = Kivoro.Ludogame.Protobuf.IMGameResultPlayerLike;

namespace KivoroFramework;

/// <summary>Who was where at the end, what they are called for it, and what one thinks of them.</summary>
public class LudoGameSettlementPanel : LudoBasePanel<APP.LudoGameSettlementPanelRef, LudoGameSettlementNode>
{
    const int Interval = 600;
    /// <summary>Seconds until one may ask the others once more.</summary>
    const float Patience = 8;

    readonly List<LudoGameSettlementCard> _ludoGameSettlementCards = [];
    Lifetime shown;

    static string Text(string key) => LanguageManager.Instance.GetStringForKey(key);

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
        viewRef.EpicMoment.OnClick.Add(() =>
        {
            ShowLoadingView(true);
            CurrentNode.OpenEpicMoment(this.Life.Guard(() => ShowLoadingView(false)));
        });
        viewRef.CardSample.SetActive(false);
    }

    void ShowLoadingView(bool isLoading)
    {
        viewRef.EpicMoment.Interactable = !isLoading;
        viewRef.LoadingView.SetActive(isLoading);
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        foreach (var old in _ludoGameSettlementCards)
            EngineObject.DestroyNow(old.SceneObject);
        _ludoGameSettlementCards.Clear();
        if (CurrentNode?.Result is not { GameRoundResultInfo: { } result } told)
            return;
        foreach (var player in result.PlayerRoundResults.Where(p => p.Rank is >= 1 and <= LdCore.Seats).OrderBy(p => LudoSettlementStage.ColumnOf(p.Rank)))
            if (told.UserInfo.FirstOrDefault(u => u.Uid == player.PlayerUid) is { } user)
                Add(player, user, result);
        ShowLoadingView(false);
        viewRef.EpicMoment.SceneObject.SetActive(result.EpicMoments.Count > 0);
        this.Life.Instead(ref shown).Hear(CurrentNode.LudoMdu.CtrlGroup.GameDataSyncCtrl.OnReceivedLikeEventAction, Heard);
        shown.Hear(CurrentNode.LudoMdu.GameRoomMgr.OnUserFollow, who => UIManager.Instance.ShowMessage(Text("ludo_resultpage_toast_followed").Replace("%s", TextLooks.Plain(who.Name))));
    }

    void Add(PlayerRoundResult player, Kivoro.Base.Protobuf.UserInfo user, GameRoundResultInfo result)
    {
        var title = result.PlayerGameStatsTitles.FirstOrDefault(t => t.Uid == player.PlayerUid) ?? new();
        var card = EngineObject.Instantiate(viewRef.CardSample).Get<LudoGameSettlementCard>();
        card.Transform.SetParent(viewRef.CardBg, false);
        card.SceneObject.SetActive(true);
        card.Show(player, user, title.StatsTitleKey.Length == 0 ? "" : Text(title.StatsTitleKey), result.PlayerLikeMap.Where(one => one.Value.Uid.Contains(user.Uid)).Select(one => one.Key), !user.IsBot && player.FollowStatus != 1);
        card.LikeBtn.OnClick.AddThrottleListener(() => LikeOther(card), Interval);
        card.FollowBtn.OnClick.AddThrottleListener(() => CurrentNode.SendFollowOtherState(card.Uid, this.Life.Guard<bool>(isDone =>
        {
            if (isDone)
                card.ShowFollowed();
        })), Interval);
        card.Tips.OnClick.Add(() => Explain(title));
        _ludoGameSettlementCards.Add(card);
    }

    /// <summary>Why somebody is called that.</summary>
    void Explain(PlayerGameStatsTitle title)
    {
        if (title.StatsTitleDescKey.Length == 0)
            return;
        string link = CurrentNode.Result.UserInfo.FirstOrDefault(u => u.Uid == title.StatsTitleLinkUid)?.NickName ?? "";
        UIManager.Instance.ShowMessage(Text(title.StatsTitleDescKey).Replace("%d", title.TitleScore.ToString()).Replace("%s", TextLooks.Plain(link)));
    }

    /// <summary>Shown at once, and taken back when it doesn't arrive.</summary>
    void LikeOther(LudoGameSettlementCard card)
    {
        bool isLike = !card.IsLike;
        Change(isLike);
        CurrentNode.SendLikeOtherState(card.Uid, isLike, this.Life.Guard<bool>(isDone =>
        {
            if (!isDone)
                Change(!isLike);
        }));

        void Change(bool likes)
        {
            card.ChangeLikeNum(DataManager.GetMyUid(), likes);
            if (likes)
                card.PlayLikeVfx();
        }
    }

    void Heard(Like.Message like)
    {
        if (DataManager.IsMe(like.Uid) || _ludoGameSettlementCards.Find(c => c.Uid == like.BeLikeUid) is not { } card)
            return;
        bool isLike = like.LikeMode == (int)LikeMode.Like;
        card.ChangeLikeNum(like.Uid, isLike);
        if (!isLike)
            return;
        card.PlayLikeVfx();
        if (DataManager.IsMe(like.BeLikeUid))
            UIManager.Instance.ShowMessage(Text("ludo_resultpage_toast_like").Replace("%s", TextLooks.Plain(CurrentNode.Result.UserInfo.FirstOrDefault(u => u.Uid == like.Uid)?.NickName ?? "")));
    }

    public override void OnClose()
    {
        base.OnClose();
        shown?.End();
    }

    /// <summary>The back key leads to where the game began, not out of it.</summary>
    public override bool OnEscape()
    {
        CurrentNode.BackHomePage();
        return true;
    }
}
