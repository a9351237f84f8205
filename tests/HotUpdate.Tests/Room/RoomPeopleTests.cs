using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace HotUpdate.Tests;

/// <summary>People in a room: how they stand and sit there, in their own clothes.</summary>
public class RoomPeopleTests : FurnishedRoomTest
{
    const string Me = "me", Mina = "mina", Theo = "theo", Outfits = "api/proxy/user/info/getusersdress";

    public RoomPeopleTests()
    {
        DataManager.SetMe(Me);
        new asset_user_info { user_info = new() { user_id = Me }, user_asset = Looks[0] }.TryGetAvatarInfo(out var me);
        DataManager.Instance.SetAvatarInfo(me);
        OnServer(Outfits, request => new { user_profile_list = new[] { new { user_info = new { user_id = request["user_id"] }, user_asset = Looks[(string)request["user_id"] == Mina ? 1 : 2] } } });
    }

    static UserAvatarInfo Person(string id, int x, int z, ObjRotation turn = ObjRotation.Zero, int posture = 2) =>
        new() { userid = id, object_id = id, Position = new(x, 0, z), Rotation = turn, Direction = FaceDirection.FaceY, AvatarAnimIndex = posture };

    void Enter(params UserAvatarInfo[] people)
    {
        foreach (var person in people)
        {
            (Info.UserAvatarInfos ??= []).Add(person);
            RoomEntityFactory.CreateAvatarEntity(person.userid, Home, person, RoomNewDataUtil.GetAvatarConf(person.userid), true);
        }
    }

    CRoomAvatarView Of(string id) => room.GetCRoomAvatarView(id, Home);

    string Plays(string id) => room.GetCRoomAvatarAnim(id, Home).Anim?.skillGraphs.Select(g => g?.GetCurPlayNode()?.name).FirstOrDefault(n => n != null);

    [Fact]
    public void People_stand_squat_and_sit_where_their_records_have_them()
    {
        Open(Thing("table_round", 6, 4), Thing("rug_round", 3, 3));
        Enter(Person(Me, 2, 9), Person(Mina, 8, 9, ObjRotation.Turn1, 1), Person(Theo, 11, 4, posture: 0));
        UntilLoaded();
        Until(() => new[] { Me, Mina, Theo }.All(id => Plays(id) != null));
        Frame(20);
        Look("room people");
        Assert.Equal(["stand", "squat", "sit"], new[] { Me, Mina, Theo }.Select(Plays));
        Assert.Equal((new(1, 0, 2.75f), 0), (Of(Me).Go.Transform.LocalPosition, MathF.Round(Of(Me).Go.Transform.LocalEuler.Y)));
        Assert.Equal(90, MathF.Round(Of(Mina).Go.Transform.LocalEuler.Y));
    }
}
