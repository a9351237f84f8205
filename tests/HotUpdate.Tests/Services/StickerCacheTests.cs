/*
 * Checks two things that DollStickerCacheMgr remembers: which sticker pictures already lie on
 * disk, and whether a table's content was seen before. Files are named by photo id and update
 * stamp, and ReadCache returns a page with just the stickers still to be fetched, or null when
 * none are. The tests share the one static Instance, so what a call remembers lasts until a
 * notification or ReleaseAll.
 */
using System.Collections.Generic;
using System.IO;
using System.Linq;

namespace HotUpdate.Tests;

public class StickerCacheTests : FeatureTest
{
    static DollStickerCacheMgr Cache => DollStickerCacheMgr.Instance;

    static DollStickerEntity Page(params (string Id, long At)[] stickers) =>
        new() { type_id = 3, list = [.. stickers.Select(s => new SnapShotShareData.OneDollStickerEntity { photo_id = s.Id, update_at = s.At })] };

    [Fact]
    public void Only_new_stickers_are_taken_until_the_look_changes()
    {
        string folder = Cache.GetTypeIdDir(3), outside = Path.Combine(Folder, "secret_1.png");
        Directory.CreateDirectory(folder);
        File.WriteAllText(Path.Combine(folder, "a_1.png"), "");
        File.WriteAllText(outside, "");
        Assert.Null(Cache.ReadCache(folder, Page(("a", 1))));
        // Cuts the six characters of "_1.png", which leaves an id that climbs out of the folder. A
        // file exists at that path, yet the sticker still has to be listed as missing.
        string leading = Path.GetRelativePath(folder, outside)[..^6];
        Assert.Equal(["a", leading], Cache.ReadCache(folder, Page(("a", 1), ("a", 2), (leading, 1))).list.Select(s => s.photo_id));

        // After the look changes, pictures saved earlier no longer count: b_1.png is written
        // afterwards and is found, while a_1.png is gone and "a" is wanted again.
        Cache.NotifyAllExcelData(DollStickerCacheMgr.NotifyType.Delete);
        Directory.CreateDirectory(folder);
        File.WriteAllText(Path.Combine(folder, "b_1.png"), "");
        Until(() => Directory.GetDirectories(Path.GetDirectoryName(Cache.GetRootSaveDir())).Length == 1);
        Assert.Null(Cache.ReadCache(folder, Page(("b", 1))));
        Assert.NotNull(Cache.ReadCache(folder, Page(("a", 1))));
    }

    [Fact]
    public void A_table_is_new_once()
    {
        void Pack(string text) => TestPackage.Open(Folder, new Dictionary<string, byte[]>
        {
            ["Assets/LocalShare/ExportBundle/aba_setting/aba_shareResource/Jsons/poses.json"] = System.Text.Encoding.UTF8.GetBytes(text),
        });
        Pack("[1]");
        // The first question records the content, so the second one gets false.
        Assert.Equal([true, false], [Cache.IsExcelUpdated("Poses"), Cache.IsExcelUpdated("Poses")]);
        Cache.ReleaseAll();
        Pack("[2]");
        Assert.True(Cache.IsExcelUpdated("Poses"));
        Assert.False(Cache.IsExcelUpdated("../Poses"));
    }
}
