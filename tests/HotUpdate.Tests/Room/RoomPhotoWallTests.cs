using System.IO;
using System.Linq;
using App.Data.Models;
using Xunit;

namespace HotUpdate.Tests;

/// <summary>A wall that turns through photos.</summary>
public class RoomPhotoWallTests : FurnishedRoomTest
{
    readonly PictureServer pictures = new() { Folder = Path.Combine(BuiltContent.Folder, "server", "photos") };

    public override void Dispose()
    {
        pictures.Dispose();
        base.Dispose();
    }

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
        Time.Skip(2.5);
        Frame(5);
        Assert.Same(first, Shown());
        Until(() => pictures.Asked.Count(a => a.Contains("sea")) == 1);
        Time.Skip(1);
        Until(() => Shown() != first);
        var second = Shown();
        Time.Skip(3.1);
        Until(() => Shown() != second);
        Assert.Equal(first.Name, Shown().Name);
    }
}
