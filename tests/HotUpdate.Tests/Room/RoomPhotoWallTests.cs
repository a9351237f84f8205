/*
 * Runs a photo wall on a skipped clock and watches the texture of its material change. A test
 * fills the photoWallInfo of an opened wall with addresses on a PictureServer, then alternates
 * Time.Skip, which makes the next turn due, with Until, which lets loading finish. Along the way
 * the tests check failed downloads, how many textures stay alive, unreadable wall places and the
 * hanging of photos during an upload.
 */
using System.Collections.Generic;
using System.IO;
using System.Linq;
using App.Data.Models;
using Xunit;

namespace HotUpdate.Tests;

/// <summary>A wall that turns through photos.</summary>
public class RoomPhotoWallTests : FurnishedRoomTest
{
    /// <summary>
    /// Serving from a folder answers by file name, so a name with no file there fails. Tests that
    /// set File and clear Folder get the same bytes for whatever name is asked.
    /// </summary>
    readonly PictureServer pictures = new() { Folder = Path.Combine(BuiltContent.Folder, "server", "photos") };

    public override void Dispose()
    {
        pictures.Dispose();
        base.Dispose();
    }

    /// <summary>
    /// Null until the first photo has arrived, which is what the tests wait on after filling the
    /// wall.
    /// </summary>
    Texture Shown() => View("wall_photos").Go.GetAllInChildren<MeshRenderer>(true).SelectMany(r => r.SharedMaterials).First(m => m.Name.Contains("PhotoWall")).GetTexture("_ImageMapB");

    [Fact]
    public void A_wall_shows_one_photo_after_the_other_and_passes_over_what_cannot_be_had()
    {
        Open(new FurnitureInfo { object_id = "wall_photos1", asset_id = "wall_photos", Position = default, Direction = FaceDirection.FaceZ });
        UntilLoaded();
        Allow("nothing.png");
        Allow("imagewall/carousel");
        string[] names = ["cat.png", "nothing.png", "sea.png"];
        room.GetCPhotoWallData("wall_photos1", Home).photoWallInfo = new() { image_list = [.. names.Select(n => new PhotoWallImage { image_url = pictures.Address + n })] };
        Until(() => Shown() != null);
        var first = Shown();
        Look("room photo wall");
        // A skip of 2.5 is still too short for a turn, while the later skip of 3.1 is enough.
        Time.Skip(2.5);
        Frame(5);
        Assert.Same(first, Shown());
        // The missing second photo must not stop the wall: sea.png, the third, is asked for while
        // the first is still up.
        Until(() => pictures.Asked.Count(a => a.Contains("sea")) == 1);
        Time.Skip(1);
        Until(() => Shown() != first);
        var second = Shown();
        Time.Skip(3.1);
        Until(() => Shown() != second);
        // After sea.png the wall starts over with cat.png. The names are compared because the
        // photo may have been loaded anew as another texture object.
        Assert.Equal(first.Name, Shown().Name);
    }

    [Fact]
    public void A_walls_only_photo_is_asked_for_again_when_it_could_not_be_had()
    {
        Allow("late.png");
        Open(new FurnitureInfo { object_id = "wall_photos1", asset_id = "wall_photos", Position = default, Direction = FaceDirection.FaceZ });
        UntilLoaded();
        Allow("imagewall");
        room.GetCPhotoWallData("wall_photos1", Home).photoWallInfo = new() { image_list = [new() { image_url = pictures.Address + "late.png" }] };
        // The first failure must have happened before the server is switched to good bytes, or the
        // photo could arrive without a second try.
        Until(() => room.GetCPhotoWallPlay("wall_photos1", Home).Failures == 1);
        (pictures.File, pictures.Folder) = (File.ReadAllBytes(Path.Combine(pictures.Folder, "cat.png")), null);
        // The skip makes the next try due, so the test need not wait for it in real time.
        Time.Skip(31);
        Until(() => Shown() != null);
    }

    void OpenWall(params PhotoWallImage[] photos)
    {
        Open(new FurnitureInfo { object_id = "wall_photos1", asset_id = "wall_photos", Position = default, Direction = FaceDirection.FaceZ });
        UntilLoaded();
        Allow("imagewall");
        room.GetCPhotoWallData("wall_photos1", Home).photoWallInfo = new() { image_list = [.. photos] };
        Until(() => Shown() != null);
    }

    [Fact]
    public void A_wall_of_a_hundred_photos_keeps_three_of_them()
    {
        (pictures.File, pictures.Folder) = (File.ReadAllBytes(Path.Combine(pictures.Folder, "cat.png")), null);
        OpenWall([.. Enumerable.Range(0, 100).Select(i => new PhotoWallImage { image_url = $"{pictures.Address}{i}.png" })]);
        List<Texture> seen = [Shown()];
        while (seen.Count < 12)
        {
            Time.Skip(3.1);
            // Waiting for a texture other than the last one seen makes each round exactly one turn
            // of the wall.
            Until(() => Shown() != seen[^1]);
            seen.Add(Shown());
            // A destroyed texture compares equal to null, so this counts the shown photos still
            // alive: after twelve turns the list has twelve entries, yet at most two may remain.
            Assert.InRange(seen.Count(texture => texture != null), 1, 2);
        }
        // One more is on its way.
        Assert.InRange(pictures.Asked.Count, 12, 13);
    }

    /// <summary>
    /// An array, an index that is no number, an object without an index, and text that is no JSON:
    /// each must yield null, not an exception.
    /// </summary>
    [Theory, InlineData("[]"), InlineData("""{"SpaceIndex":"left"}"""), InlineData("{}"), InlineData("left")]
    public void A_wall_whose_place_cannot_be_read_hangs_nowhere(string extra)
    {
        Allow("WallPlace");
        Assert.Null(RoomTool.FindPhotoWall(new() { extra = extra }));
    }

    [Fact]
    public void Photos_hang_while_they_are_sent_and_those_that_cannot_be_are_taken_down()
    {
        OpenWall(new PhotoWallImage { image_url = pictures.Address + "cat.png", is_top = 1 }, new PhotoWallImage { image_url = pictures.Address + "sea.png" });
        List<string> picked = ["sun.png", "broken.png", "moon.png"], added = [];
        // The reply depends on the path: broken.png is refused with code 400, the others get an
        // address built from their own name.
        Host.On("ImageService/uploadImage", p => (string)p["path"] == "broken.png" ? new { code = 400, msg = "too large", tips = "" } : Boot.Tests.FakeHost.Success(new { url = pictures.Address + p["path"] }));
        OnServer("api/proxy/userspace/imagewall/add", p =>
        {
            added = [.. p["image_path"].Select(path => Path.GetFileName((string)path))];
            return new { };
        });
        string Hung() => string.Join(' ', room.GetCPhotoWallData("wall_photos1", Home).photoWallInfo.image_list.Select(photo => Path.GetFileName(photo.image_url)));
        Allow("Failed to read", "broken.png", "too large");
        NetManager.Instance.RoomNet.UploadPhotoImage(picked, Home, "wall_photos1");
        // Checked straight after the call, so the picked photos hang before any upload is done.
        // They go in behind the photo with is_top set and ahead of the ordinary one.
        Assert.Equal("cat.png sun.png broken.png moon.png sea.png", Hung());
        Until(() => added.Count > 0);
        // The list is overwritten by each request, so both names here mean that one request
        // carried them, in the order they were picked.
        Assert.Equal(["sun.png", "moon.png"], added);
        Until(() => !Hung().Contains("broken"));
    }
}
