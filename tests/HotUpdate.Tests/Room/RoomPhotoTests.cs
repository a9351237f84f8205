/*
 * Drives photos into picture frames of an open test room and reads back which texture each frame's
 * material ends up with. Content is sent as broadcast messages, as the running program would
 * receive it, and PictureServer supplies the bytes. Loading spans frames, so the tests poll with
 * Until before asserting. The other two tests follow a picture through the room net's callbacks
 * and into the close-up panel.
 */
using System.Collections.Generic;
using System.IO;
using System.Linq;
using App.Data.Models;
using Xunit;

namespace HotUpdate.Tests;

/// <summary>Photos in the frames of a room.</summary>
public class RoomPhotoTests : FurnishedRoomTest
{
    readonly PictureServer pictures = new() { File = File.ReadAllBytes(Path.Combine(BuiltContent.Folder, "server", "photos", "cat.png")) };

    public override void Dispose()
    {
        pictures.Dispose();
        base.Dispose();
    }

    /// <summary>
    /// Textures are compared by reference, so a frame's own picture has to be remembered before any
    /// photo is sent. First throws when no material of the view shows pictures.
    /// </summary>
    Texture Shown(string id) => View(id).Go.GetAllInChildren<MeshRenderer>(true).SelectMany(r => r.SharedMaterials).First(ContainerViewHelper.ShowsPictures).GetTexture("_BaseMap");

    /// <summary>
    /// The appended 1 turns an asset id into the object id the furniture was opened with:
    /// frame_wood is looked up as a view, while frame_wood1 receives the message.
    /// </summary>
    static void Tell(int message, string frame, string photo) =>
        Messenger.Broadcast(message, new RoomPropContentMsg { ObjectId = frame + "1", SpaceId = Home, Content = photo });

    [Fact]
    public void A_photo_shows_in_its_frame_alone_and_whatever_else_is_sent_does_no_harm()
    {
        FurnitureInfo Hung(string id, Cells at) => new() { object_id = id + "1", asset_id = id, Position = at, Direction = FaceDirection.FaceZ };
        Open(Hung("frame_wood", new(3, 7, 0)), Hung("frame_flower", new(9, 7, 0)));
        UntilLoaded();
        var (wood, flower) = (Shown("frame_wood"), Shown("frame_flower"));
        Tell(MsgType.RoomPhotoBoardContentUpdateMessage, "frame_wood", pictures.Address + "photo.png");
        Until(() => Shown("frame_wood") != wood);
        Assert.Same(flower, Shown("frame_flower"));
        Tell(MsgType.RoomPhotoBoardContentUpdateMessage, "frame_flower", pictures.Address + "photo.png");
        Until(() => Shown("frame_flower") != flower);
        // No waiting here: taking a photo away has to bring the frame's own picture back within
        // the broadcast itself.
        Tell(MsgType.RoomPhotoBoardContentDeleteMessage, "frame_wood", null);
        Assert.Same(wood, Shown("frame_wood"));
        Assert.NotNull(Shown("frame_flower"));
        Assert.NotSame(flower, Shown("frame_flower"));
        Tell(MsgType.RoomPhotoBoardContentUpdateMessage, "frame_wood", pictures.Address + "photo.png");
        Until(() => Shown("frame_wood") != wood);
        Expect("load image failed");
        // Three bytes are no image, so the load fails after a good photo was up. The frame must
        // fall back to its own picture, not keep the last photo.
        pictures.File = [1, 2, 3];
        Tell(MsgType.RoomPhotoBoardContentUpdateMessage, "frame_wood", pictures.Address + "broken.png");
        Until(() => Shown("frame_wood") == wood);
        // The flower frame still holds a photo, so the first odd address must restore its own
        // picture at once and the other three must leave it there.
        foreach (string odd in new[] { "file:///etc/hostname", "/etc/hostname", "", null })
        {
            Tell(MsgType.RoomPhotoBoardContentUpdateMessage, "frame_flower", odd);
            Assert.Same(flower, Shown("frame_flower"));
        }
    }

    [Fact]
    public void A_list_has_the_picture_of_a_frame_from_when_it_was_asked_for()
    {
        OnServer("api/proxy/order-api/orvane/merrow/assets/props_content_list",
            new { list = new[] { new { object_id = "frame", content = pictures.Address + "photo.png" } } });
        var net = NetManager.Instance.RoomNet;
        List<Texture2D> shown = [];
        void Show(string id, Texture2D picture) => shown.Add(picture);
        // Asked before any load was started, this gives no callback. After the load below, the
        // same call answers immediately with the very same texture.
        net.GetPhoteFrameIconFromServer("frame", Show, false);
        Assert.Empty(shown);
        net.StartGetPhoteFramIconFromServer("frame", Show);
        Until(() => shown.Count == 1);
        net.GetPhoteFrameIconFromServer("frame", Show, false);
        Assert.Equal(2, shown.Count);
        Assert.NotNull(shown[0]);
        Assert.Same(shown[0], shown[1]);
    }

    [Theory]
    [InlineData(Home, true)]
    [InlineData("20000002", false)]
    public void Close_up_a_photo_fills_its_frame_and_its_owner_is_offered_another(string me, bool isOwner)
    {
        DataManager.SetMe(me);
        ResourcesMgr.InstantiateSync(UITypeConst.Folder + "UIManager.prefab");
        Allow("load image failed", "props_content_list");
        Open(new FurnitureInfo { object_id = "frame_wood1", asset_id = "frame_wood", Position = new(3, 7, 0), Direction = FaceDirection.FaceZ });
        UntilLoaded();
        // The room's userId is compared with the id given to SetMe: Home against Home offers the
        // picture choice, 20000002 against Home shows the other button.
        DataManager.Instance.RoomDataModule.RoomSceneMsg = new() { userId = Home, SpaceId = Home };
        var own = Shown("frame_wood");
        Tell(MsgType.RoomPhotoBoardContentUpdateMessage, "frame_wood", pictures.Address + "photo.png");
        Until(() => Shown("frame_wood") != own);
        UIManager.Instance.ShowUI(UIType.RoomPicturePanel, room.GetCPhotoFrameView("frame_wood1", Home));
        Frame(3);
        SceneObject Part(string name) => UIManager.Instance.GetUI(UIType.RoomPicturePanel).Transform.FindDeep(name).SceneObject;
        var photo = Part("bg1_1Img").Get<Image>();
        Until(() => photo.Sprite != null);
        Assert.Equal((false, true, false), (Part("bg5_7Img").ActiveSelf, Part("border1_1Img").ActiveSelf, Part("border3_4Img").ActiveSelf));
        Assert.Equal((isOwner, !isOwner), (Part("selectPictureBtn").ActiveSelf, Part("handleBtn").ActiveSelf));
    }
}
