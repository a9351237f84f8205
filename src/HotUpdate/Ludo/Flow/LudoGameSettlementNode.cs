using System;
using System.Collections.Generic;
using System.Linq;
using App.Common.Localization;
using Google.Protobuf;
using Kivoro.Base.Protobuf;
using Kivoro.Ludogame.Protobuf.Common;
using KivoroFramework;
using CardData = LudoGameSettlementCard.CardData;
using Like = Kivoro.Ludogame.Protobuf.IMGameResultPlayerLike;
using Ludo = Kivoro.Ludogame.Protobuf;
using Node = KivoroGame.LudoBusinessNodeType;

namespace KivoroGame;

/// <summary>How it went, and on to the next one.</summary>
public class LudoGameSettlementNode : LudoBaseBusinessNode
{
    /// <summary>Seconds until one may try something else.</summary>
    const float Patience = 15;

    readonly HashSet<string> _meLikeList = [], _likeMeList = [];

    LudoSettlementStage stage;
    List<string> epicMomentPathList = [];
    Lifetime taking;

    /// <summary>Into the next round or home: the first of the two counts.</summary>
    bool isLeaving;

    public override Node NodeType => Node.LudoGameSettlementNode;

    public Ludo.IMGameRoundResult.Message Result => Told as Ludo.IMGameRoundResult.Message;

    /// <summary>Somebody else likes somebody, or doesn't any more.</summary>
    public Action<string, string, bool> Liked { get; set; }

    public Action OnSnapShotEpicMomentFinish { get; set; }

    public bool IsOpenEpicReady { get; private set; }

    LudoLiveRoomInfo Room => LudoMdu.Model.LudoLiveRoomInfo;

    GameRoomMgr Rooms => LudoMdu.GameRoomMgr;

    public override void OnCreate()
    {
        base.OnCreate();
        // One has seen how it ended.
        LudoMdu.CtrlGroup.LudoRecoveryCtrl.GetCachedGameInfo();
    }

    protected override void Show()
    {
        LudoMdu.CtrlGroup.SoundCtrl.PlayLudoBgmEndScene();
        var scene = Game.LudoWorld;
        HideHome();
        if (Result is not { GameRoundResultInfo: { } result } told)
        {
            Front.AfterFrames(1, () => Go(Node.LudoHomeNode));
            return;
        }
        string me = DataManager.GetMyUid();
        _likeMeList.UnionWith(GetLikeSomeOneList(me));
        _meLikeList.UnionWith(result.PlayerLikeMap.TryGetValue(me, out var mine) ? mine.Uid : []);
        stage = new(Front, scene.Place("SettlementRoot").Transform, scene, result, told.UserInfo, LudoMdu.Model.LudoEnvironmentInfo)
        {
            Entering = () => UIManager.Instance.GetUI<LudoGameSettlementPanel>(UIType.LudoGameSettlementPanel).Alive()?.DoInvokeAnim(),
        };
        Panel(UIType.LudoGameSettlementPanel);
        LudoBusinessTrackHelper.ShowGameSettlementPanel(told.RoomTurnInfo?.RoomId, told.RoomTurnInfo?.RoundId, Owner);
        HearRoom();
    }

    void HearRoom()
    {
        Front.Hear(Rooms.OnRoomOver, Room.Dispose);
        Front.Hear(Rooms.OnUserFollow, who => UIManager.Instance.ShowMessage(Text("ludo_resultpage_toast_followed").Replace("%s", TextLooks.Plain(who.Name))));
        var sync = LudoMdu.CtrlGroup.GameDataSyncCtrl;
        Front.Hear(sync.OnReceivedLikeEventAction, OnReceivedLikeEventAction);
        Front.Hear(sync.OnGameStartAction, PlayNext);
        // Back after a while without a network, and they have begun the next one.
        Front.Hear(sync.OnReceivedGameRoomInfoAction, running =>
        {
            if (running is { GameRoundResultInfo: null, PanoramicInfo: not null } && Room.RoomInfo?.Status == LudoLiveRoomInfo.Playing)
                PlayNext(running);
        });
        Front.Hear(Rooms.OnRoomKickedOutSelf, _ =>
        {
            Room.Dispose();
            UIManager.Instance.ShowMessageWithKey("ludo_roompage_kickout_popup_title");
        });
        // The owner wants another round.
        Front.Hear(Rooms.OnRoomUrgePrepare, _ => UIManager.Instance.ShowMessageWithKey("ludo_roompage_ready_popup_title"));
        // Back in a room that one had left.
        Front.Hear(Rooms.OnSelfJoinRoom, _ => Rooms.StartGroupConversation());
    }

    void PlayNext(IMessage round)
    {
        if (isLeaving)
            return;
        isLeaving = true;
        LudoMdu.CtrlGroup.LudoTransitionCtrl.PlayCloseAnim(Front, () => Go(Node.LudoGamePlayingNode, round));
    }

    static string Text(string key) => LanguageManager.Instance.GetStringForKey(key);

    string Owner => Room.HomeOwnerMember?.Uid;

    void Track(string action, string friend = null) => LudoBusinessTrackHelper.ClickGameSettlementBtn(Result.RoomTurnInfo?.RoomId, Result.RoomTurnInfo?.RoundId, Owner, action, friend);

    UserInfo UserOf(string uid) => Result.UserInfo.FirstOrDefault(user => user.Uid == uid);

    string GetUserNameByUid(string uid) => UserOf(uid)?.NickName ?? "";

    public bool IsPrivacy(string uid) => UserOf(uid) is { IsPrivate: true };

    /// <summary>Who likes them.</summary>
    IEnumerable<string> GetLikeSomeOneList(string uid) => Result.GameRoundResultInfo.PlayerLikeMap.Where(one => one.Value.Uid.Contains(uid)).Select(one => one.Key);

    /// <summary>One for each who has played.</summary>
    public IEnumerable<CardData> Cards
    {
        get
        {
            var result = Result.GameRoundResultInfo;
            foreach (var player in result.PlayerRoundResults)
            {
                if (player.Rank is < 1 or > LdCore.Seats || UserOf(player.PlayerUid) is not { } user)
                    continue;
                var title = result.PlayerGameStatsTitles.FirstOrDefault(one => one.Uid == user.Uid) ?? new();
                yield return new()
                {
                    uid = user.Uid, name = user.NickName, rank = player.Rank, slotInex = player.PlayerSeat, isMe = DataManager.IsMe(user.Uid), isFollows = user.IsBot || player.FollowStatus == 1,
                    title = title.StatsTitleKey, tipsContent = title.StatsTitleDescKey, contentNum = title.TitleScore, isFirstGet = title.NewTitle, specialUserName = GetUserNameByUid(title.StatsTitleLinkUid),
                    likeMeUidList = [.. GetLikeSomeOneList(user.Uid)],
                };
            }
        }
    }

    public void ShowCardRoot(bool isShown) => stage?.ShowCardRoot(isShown);

    public void TrackClickTipBtn() => Track("game_title");

    public void SendLikeOtherState(string uid, bool isLike, Action<bool> then)
    {
        LudoMdu.Net.Like(Result.RoomTurnInfo, uid, isLike, then);
        Track("like", uid);
    }

    public void ChangeMeLikeList(string uid, bool isLike)
    {
        if (isLike)
            _meLikeList.Add(uid);
        else
            _meLikeList.Remove(uid);
    }

    public bool IsLikeEachOther(string uid) => _meLikeList.Contains(uid) && _likeMeList.Contains(uid);

    void OnReceivedLikeEventAction(Like.Message told)
    {
        // One's own has been shown already.
        if (DataManager.IsMe(told.Uid))
            return;
        bool isLike = told.LikeMode == (int)LikeMode.Like;
        if (DataManager.IsMe(told.BeLikeUid))
        {
            if (isLike)
            {
                _likeMeList.Add(told.Uid);
                UIManager.Instance.ShowMessage(Text("ludo_resultpage_toast_like").Replace("%s", TextLooks.Plain(GetUserNameByUid(told.Uid))));
            }
            else
            {
                _likeMeList.Remove(told.Uid);
            }
        }
        Liked?.Invoke(told.Uid, told.BeLikeUid, isLike);
    }

    public void SendFollowOtherState(string uid, Action<bool> then)
    {
        Rooms.FollowUser(uid, then);
        Track("follow", uid);
    }

    /// <summary>Pictures of the great moments; the next time they are there at once.</summary>
    public void StartSnapShotEpicMoment()
    {
        var mine = Front.Instead(ref taking);
        mine.Play(async () =>
        {
            epicMomentPathList = await LudoSnapshotMgr.Take(mine, Result, LudoMdu.Model.LudoEnvironmentInfo);
            if (mine.HasEnded)
                return;
            IsOpenEpicReady = epicMomentPathList.Count > 0;
            OnSnapShotEpicMomentFinish?.Invoke();
        });
    }

    public void StopSnapShotEpicMoment()
    {
        taking?.End();
        IsOpenEpicReady = false;
    }

    public void OpenEpicMoment()
    {
        Track("highlights", "null");
        if (epicMomentPathList.Count > 0)
            NativeUtil.OpenWonderfulMomentsPage(epicMomentPathList, [.. Result.GameRoundResultInfo.EpicMoments.Select(m => m.Type)]);
        else
            UIManager.Instance.ShowMessageWithKey("ludo_resultpage_toast_nomoments");
    }

    /// <summary>With the same people, by one tap: whoever isn't ready is asked to be. Only the owner begins; anybody else is ready, and waits with the others.</summary>
    /// <param name="then">Whether it will begin.</param>
    public void PlayAgain(Action<bool> then)
    {
        if (Room.RoomInfo == null)
            BackHomePage();
        else if (Room.SelfMember is { Role: 0 })
        {
            Rooms.GameRoomPrepare(true);
            BackToLudoHome();
        }
        else
        {
            Rooms.GameRoomStart(then);
        }
    }

    /// <summary>Where the others are.</summary>
    public void BackToLudoHome()
    {
        if (isLeaving)
            return;
        Track("back_RumbaloHome");
        if (Room.RoomInfo != null)
        {
            Go(Node.LudoRoomPrepareNode);
            return;
        }
        // One has only come to see how it ended.
        var (waiting, asked) = (LudoMdu.CtrlGroup.LudoCommonWaitingCtrl, Front.Part());
        asked.Pair(waiting.ShowWaiting, waiting.HideWaiting);
        asked.After(Patience, asked.End);
        asked.Hear(Rooms.OnRoomGameInfoSync, told =>
        {
            if (told.InfoData?.RoomInfo is { Status: not LudoLiveRoomInfo.Playing })
                asked.AfterFrames(1, () => Go(Node.LudoRoomPrepareNode));
        });
        Rooms.JoinGameRoom(Result.RoomTurnInfo.RoomId, isIn =>
        {
            if (!isIn)
                asked.End();
        });
    }

    public void BackHomePage()
    {
        if (isLeaving)
            return;
        isLeaving = true;
        Track("back_Rumbalo");
        if (Room.RoomInfo != null)
            Rooms.LeaveGameRoom();
        Go(Node.LudoHomeNode);
    }
}
