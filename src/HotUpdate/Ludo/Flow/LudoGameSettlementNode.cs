using System;
using System.Collections.Generic;
using System.Linq;
using Google.Protobuf;
using Ludo = Kivoro.Ludogame.Protobuf;
using Node = KivoroGame.LudoBusinessNodeType;

namespace KivoroGame;

/// <summary>How it went, and on to the next one.</summary>
public class LudoGameSettlementNode : LudoBaseBusinessNode
{
    public override Node NodeType => Node.LudoGameSettlementNode;

    public Ludo.IMGameRoundResult.Message Result => Told as Ludo.IMGameRoundResult.Message;

    LudoLiveRoomInfo Room => LudoMdu.Model.LudoLiveRoomInfo;

    protected override void Show()
    {
        LudoMdu.CtrlGroup.SoundCtrl.PlayLudoBgmEndScene();
        var scene = Game.LudoWorld;
        HideHome();
        if (Result is { GameRoundResultInfo: { } result } told && scene.Place("SettlementRoot") is { } root)
            _ = new LudoSettlementStage(Front, root.Transform, scene, result, told.UserInfo, LudoMdu.Model.LudoEnvironmentInfo);
        Panel(UIType.LudoGameSettlementPanel);
        Front.Hear(LudoMdu.GameRoomMgr.OnRoomOver, Room.Dispose);
        var sync = LudoMdu.CtrlGroup.GameDataSyncCtrl;
        Front.Hear(sync.OnGameStartAction, PlayNext);
        // Back after a while without a network, and they have begun the next one.
        Front.Hear(sync.OnReceivedGameRoomInfoAction, running =>
        {
            if (running is { GameRoundResultInfo: null, PanoramicInfo: not null } && Room.RoomInfo?.Status == LudoLiveRoomInfo.Playing)
                PlayNext(running);
        });
        Front.Hear(LudoMdu.GameRoomMgr.OnRoomKickedOutSelf, _ =>
        {
            Room.Dispose();
            UIManager.Instance.ShowMessageWithKey("ludo_roompage_kickout_popup_title");
        });
    }

    void PlayNext(IMessage round) => LudoMdu.CtrlGroup.LudoTransitionCtrl.PlayCloseAnim(Front, () => Go(Node.LudoGamePlayingNode, round));

    /// <summary>With the same people, by one tap: whoever isn't ready is asked to be.</summary>
    /// <param name="then">Whether it will begin.</param>
    public void PlayAgain(Action<bool> then)
    {
        if (Room.RoomInfo == null)
            BackHomePage();
        else
            LudoMdu.GameRoomMgr.GameRoomStart(then);
    }

    /// <summary>Where the others are.</summary>
    public void BackToLudoHome()
    {
        if (Room.RoomInfo != null)
            Go(Node.LudoRoomPrepareNode);
        else
            BackHomePage();
    }

    public void BackHomePage()
    {
        if (Room.RoomInfo == null)
            Go(Node.LudoHomeNode);
        else
            LudoMdu.GameRoomMgr.QuitGameRoom(_ =>
            {
                if (IsNodeActive())
                    Go(Node.LudoHomeNode);
            });
    }

    public void SendLikeOtherState(string uid, bool isLike, Action<bool> then) => LudoMdu.Net.Like(Result.RoomTurnInfo, uid, isLike, then);

    public void SendFollowOtherState(string uid, Action<bool> then) => LudoMdu.GameRoomMgr.FollowUser(uid, then);

    List<string> epicMomentPathList;

    /// <summary>Taken when somebody first wants to see them.</summary>
    public void OpenEpicMoment(Action then) => Front.Play(async () =>
    {
        epicMomentPathList ??= await LudoSnapshotMgr.Take(Front, Result, LudoMdu.Model.LudoEnvironmentInfo);
        then();
        if (epicMomentPathList.Count == 0)
        {
            epicMomentPathList = null;
            UIManager.Instance.ShowMessageWithKey("ludo_resultpage_toast_nomoments");
            return;
        }
        NativeUtil.OpenWonderfulMomentsPage(epicMomentPathList, [.. Result.GameRoundResultInfo.EpicMoments.Select(m => m.Type)]);
    });
}
