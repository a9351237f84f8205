using System;
using Google.Protobuf.Collections;
using Kivoro.Base.Protobuf;
using Kivoro.Liveroom.Protobuf;
using Kivoro.Ludogame.Protobuf.GamePanoramic;

/// <summary>Somebody in a game's room.</summary>
public interface IMember
{
    Player Player { get; }
    UserInfo UserInfo { get; }
    RepeatedField<string> MsgBlockedUid { get; }
    string Uid { get; }
    int Role { get; }
    bool IsBan { get; }
}

/// <summary>A member's record in the room, and the one on the board once the game runs.</summary>
public class MemberProxy(Member member, PlayerInfo playerInfo) : IMember, IDisposable
{
    public MemberProxy() : this(null, null) { }

    public Member Member { get; set; } = member;

    /// <summary>Null until the board has told of the member.</summary>
    public PlayerInfo PlayerInfo { get; set; } = playerInfo;

    public string Uid => Member.Uid;

    /// <summary>1 is the room's owner.</summary>
    public int Role { get => Member.Role; set => Member.Role = value; }

    public Player Player => Member.Player;
    public UserInfo UserInfo => Member.UserInfo;
    public RepeatedField<string> MsgBlockedUid => Member.MsgBlockedUid;
    public bool IsBan { get => Member.IsBan; set => Member.IsBan = value; }
    public bool IsPrepare { get => Player.IsPrepare; set => Player.IsPrepare = value; }
    public bool IsMe => Uid == DataManager.GetMyUid();
    public int? ControlMode => PlayerInfo?.ControlMode;
    public int? Online => PlayerInfo?.Online;
    public int? PlayerSpaceId => PlayerInfo?.PlayerSpaceId;
    public int? FlyingState => PlayerInfo?.FlyingState;
    public RepeatedField<PlayerPropInfo> PlayerPropInfos => PlayerInfo?.PlayerPropInfos;

    public static implicit operator MemberProxy(Member member) => new(member, null);

    public void Dispose()
    {
        Member = null;
        PlayerInfo = null;
    }
}
