using Kivoro.Liveroom.Protobuf;

namespace KivoroGame;

/// <summary>Writing in the middle of a round.</summary>
public class LudoGamePlayingCtrl(LudoMdu mdu) : LudoBaseCtrl(mdu)
{
    const int Unlimited = -1;

    public void OpenKeyBoard(RoomInfo roomInfo) => LudoMdu.CtrlGroup.MessageCtrl.OpenKeyBoard(roomInfo, Unlimited);
}

/// <summary>Has its place in the group, and nothing to do yet.</summary>
public class LudoChatPerformCtrl(LudoMdu mdu) : LudoBaseCtrl(mdu);
