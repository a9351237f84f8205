/*
 * Checks a LudoAvatarStateItem seat: when a tap on it counts, which tag its member gets, and that
 * a late picture can't land on the next member. Make puts the prefab on the common layer with
 * callbacks that write into told, and Somebody builds the member to seat.
 */
using System.Collections.Generic;
using Kivoro.Liveroom.Protobuf;

namespace HotUpdate.Tests;

public class SeatTests : WidgetTest
{
    readonly List<string> told = [];

    LudoAvatarStateItem Make()
    {
        BeginCanvas();
        var seat = ResourcesMgr.InstantiateSync(UITypeConst.Folder + "parts/LudoAvatarStateItem.prefab").Get<LudoAvatarStateItem>();
        seat.Transform.SetParent(Panels.CommonLayer, keepWorld: false);
        seat.Init(() => told.Add("tap"), 500, () => told.Add("soon"));
        return seat;
    }

    static Member Somebody(int role = 0, bool ready = false, string picture = "") => new() { Uid = "mia", Role = role, Player = new() { IsPrepare = ready }, UserInfo = new() { Profile = picture } };

    [Fact]
    public void A_free_seat_is_taken_once_in_a_while()
    {
        var seat = Make();
        void TapAfter(int frames)
        {
            Frame(frames);
            Tap(seat.viewRef.BtnItem);
        }
        TapAfter(1);
        TapAfter(20);
        TapAfter(1);
        // The wait of 500 runs from Init, so a tap after one frame is too soon. Twenty frames
        // outlast it, and the tap that counts starts the wait anew.
        Assert.Equal(["soon", "tap", "soon"], told);
        told.Clear();
        // With another picture in place the seat no longer makes taps wait, so two in a row both
        // count.
        seat.viewRef.RImgAvatar.Texture = Texture2D.White;
        TapAfter(1);
        TapAfter(1);
        Assert.Equal(["tap", "tap"], told);
    }

    [Fact]
    public void A_seat_tells_the_owner_and_who_is_ready()
    {
        var seat = Make();
        string Tags()
        {
            var e = seat.viewRef;
            return $"{e.TxtTag.SceneObject.ActiveSelf} {e.ImgTagReady.SceneObject.ActiveSelf} {e.ImgTagWaiting.SceneObject.ActiveSelf} {e.TBoxTag.Get<Image>().Color.ToHex()}";
        }
        // SetData takes any object; a string is no member and leaves the seat without one.
        seat.SetData("nobody");
        Assert.Null(seat.CurrentMember);
        seat.SetData(Somebody());
        Assert.Equal("False False True #F6F6F6FF", Tags());
        Assert.Same(seat.viewRef.TextureAvatar, seat.viewRef.RImgAvatar.Texture);
        // The ready flag in the data doesn't change the tag by itself; SetPlayerTag does that.
        seat.SetData(Somebody(ready: true));
        Assert.Equal("False False True #F6F6F6FF", Tags());
        seat.SetPlayerTag(true);
        Assert.Equal("False True False #FFF9A9FF", Tags());
        // Role 1 shows the text tag in place of both ready and waiting, but keeps the colour set
        // before.
        seat.SetData((MemberProxy)Somebody(role: 1));
        Assert.Equal("True False False #FFF9A9FF", Tags());
        seat.Reset(false);
        Assert.False(seat.viewRef.TBoxTag.SceneObject.ActiveSelf);
    }

    [Fact]
    public void Whoever_has_left_is_seen_no_more_however_late_their_picture_comes()
    {
        // The widths tell the pictures apart: 8 for the slow one, 24 for the fast one.
        using var slow = new PictureServer { File = new Texture2D(8, 8).EncodePng(), DelayMilliseconds = 100 };
        using var fast = new PictureServer { File = new Texture2D(24, 8).EncodePng() };
        var seat = Make();
        seat.SetData(Somebody(picture: slow.Address + "mia.png"));
        // The first request must be on its way before the reset, or there would be no late answer
        // to ignore.
        Until(() => slow.Asked.Count == 1);
        seat.Reset(true);
        Assert.True(seat.viewRef.RImgAvatar.SceneObject.ActiveSelf);
        seat.SetData(new Member { Uid = "ben", Player = new(), UserInfo = new() { Profile = fast.Address + "ben.png" } });
        Until(() => slow.Steps == 2 && seat.viewRef.RImgAvatar.Texture.Width == 24);
        // Gives the slow picture time to be applied wrongly before the width is checked again.
        Frame(20);
        Assert.Equal(24, seat.viewRef.RImgAvatar.Texture.Width);
    }
}
