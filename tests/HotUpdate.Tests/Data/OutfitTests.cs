/*
 * Checks the way of an outfit from packed text to resolved equipment: compressed JSON becomes an
 * Equipments object, a user without one falls back to a default file, and item ids are looked up
 * in the catalogues. Input that can't be used leads to an empty outfit or a skipped item and a log
 * entry, not to an exception.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.IO.Compression;
using System.Linq;
using System.Text;
using AssetCfg;

namespace HotUpdate.Tests.Data;

public class OutfitTests : DataTest
{
    const string Defaults = "Assets/GameRes/Config/DefaultClothConfig/kvdata.txt";

    static string Packed(string text)
    {
        var stream = new MemoryStream();
        // The inner using has to end before ToArray, because GZipStream writes its last bytes only
        // when it is closed. ToArray still works on the MemoryStream closed along with it.
        using (var zip = new GZipStream(stream, CompressionLevel.Fastest))
            zip.Write(Encoding.UTF8.GetBytes(text));
        return Convert.ToBase64String(stream.ToArray());
    }

    [Fact]
    public void An_outfit_travels_as_packed_text()
    {
        // The capital in "Dress", the null group and the unknown "new" must all be tolerated.
        // "hat" is both worn and facial but is listed once, ahead of "coat".
        var outfit = Equipments.GetEquipmentsFromGzip(Packed("""{"Dress":{"normal":{"item":["coat","hat"],"style":"s"},"sleep":null},"facial":["hat"],"color_info":[{"tag":"HairColor"}],"new":1}"""), "7");
        Assert.Equal(["hat", "coat"], outfit.GetAssetIds());
        Assert.Equal("HairColor", outfit.color_info[0].tag);
        Assert.Empty(Equipments.GetEquipmentsFromGzip(Packed("null"), null).dress);
        Assert.Empty(Errors);
    }

    [Fact]
    public void What_cant_be_an_outfit_is_an_empty_one_and_is_logged_once()
    {
        // Text that is not Base64, JSON that breaks off, valid JSON padded with 5 MiB of spaces,
        // and null. The padded one says qv_model 1, so the expected 0 shows that it was refused
        // for its size.
        foreach (string text in new[] { "not packed", Packed("[1"), Packed("{\"qv_model\":1" + new string(' ', 5 << 20) + "}"), null })
        {
            Errors.Clear();
            Assert.Equal(0, Equipments.GetEquipmentsFromGzip(text, "7").qv_model);
            Assert.EndsWith("\t\"7\"", Assert.Single(Errors));
        }
    }

    [Fact]
    public void Whoever_has_no_outfit_gets_the_default_one_as_soon_as_there_is_one()
    {
        var user = new asset_user_info { user_asset = new() };
        Pack();
        // This empty result must not be remembered, or the default file packed next would have no
        // effect on the same user.
        Assert.Empty(user.GetEquipments().dress);

        Files[Defaults] = Encoding.UTF8.GetBytes("""{"defaultClothJson":{"property_list":{"dress":{"normal":{"item":["coat"]}}}}}""");
        Pack();

        var worn = user.GetEquipments();
        Assert.Equal(["coat"], worn.dress["normal"].item);
        // The user keeps one default object from now on, while another user gets a separate one,
        // so changes to it stay with their owner.
        Assert.Same(worn, user.GetEquipments());
        Assert.NotSame(worn, new asset_user_info().GetEquipments());
        // Equal content in another object is no change and gives false; a different outfit gives
        // true.
        Assert.False(user.SetEquipments(Json.Read<Equipments>(Json.Write(worn))));
        Assert.True(user.SetEquipments(new()));
    }

    [Fact]
    public void An_outfit_is_resolved_through_the_catalogue()
    {
        Catalogue(new[] { "coat", "hat" }.ToDictionary(i => i, i => new AssetItem { ID = i }));
        Catalogue(new Dictionary<string, ClothArtItem> { ["coat"] = new(), ["hat"] = new() { IsHat = true } });
        Pack();
        var message = new AvatarDressupInfoMsgNew
        {
            property_list = new() { dress = { ["normal"] = new() { item = ["hat", "ghost", "coat", "hat"], style = "s", bindbox = "b" } }, facial = ["hat"], color_info = [new()] },
        };

        Assert.True(message.LoadEquipmentInfos(["hat", "coat", "ghost"], 0).IsDone);

        var worn = message.equipments.dress["normal"];
        // "ghost" has no catalogue row and is left out, the second "hat" is dropped, and the order
        // is that of the outfit.
        Assert.Equal(["hat", "coat"], worn.item.Select(i => i.info.assetId));
        // The group was given both a style and a bindbox; only the style survives.
        Assert.Equal(("s", null), (worn.style, worn.bindbox));
        Assert.Same(message.property_list.color_info, message.equipments.color_info);
        Assert.Contains("itemId : ghost info is null!", Errors);
        var copy = (EquipmentDataParse)worn.item[0].Clone();
        Assert.True(copy.conf is ClothArtItem { IsHat: true } && copy.conf != worn.item[0].conf);
        Assert.Equal("empty param!", BaseMessage.LoadEquipmentConfAssetResource([], 0).Error);
    }

    [Fact]
    public void A_suit_is_named_by_its_kind()
    {
        // With both fields set, the style decides the id.
        var group = new DressupGroupInfo { style = "a", blindBox = "b" };
        Assert.Equal("a$style", group.GetSuitId());
        group.SetSuitId("c$blindBox");
        // Setting one kind clears the other, so the earlier style "a" is gone.
        Assert.Equal((null, "c"), (group.style, group.blindBox));
        // An id with two separators or a kind in the wrong case is logged and leaves the group as
        // it was, here at "c$blindBox".
        group.SetSuitId("a$b$style");
        group.SetSuitId("a$Style");
        Assert.Equal("c$blindBox", group.GetSuitId());
        Assert.Equal(
            ["DressupGroupInfo SetSuitId id formate is error! suitId : a$b$style", "DressupGroupInfo SetSuitId id type is unknow! suitId : a$Style"], Errors);
        group.SetSuitId(null);
        Assert.True(group.IsNull());
    }
}
