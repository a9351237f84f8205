/*
 * Runs the catalogue step on small inputs in a temporary folder and checks the tables and
 * catalogue files it makes, or the problems it reports. Write lays down the inputs, Run builds a
 * stage over the folder and returns its problems, and Read fetches an output, so a test calls them
 * in this order.
 */
extern alias content;
using System;
using System.IO;
using System.Linq;
using content::AssetCfg;
using Cfg;
using Content.Build;
using Content.Catalogue;
using Xunit;

namespace Content.Tests;

public sealed class CatalogueFilesTests : IDisposable
{
    const string Made = "Assets/LocalShare/ExportBundle/aba_setting/aba_shareResource/";

    readonly string folder = Directory.CreateTempSubdirectory().FullName;

    /// <summary>
    /// The slot names are there for each test; "hat neck" below is resolved with them, and "nose"
    /// fails because it isn't among them.
    /// </summary>
    public CatalogueFilesTests() => Write(Slots.File, """{"hat": 4, "neck": 64}""");

    public void Dispose() => Directory.Delete(folder, true);

    void Write(string path, string text)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.Combine(folder, path)));
        File.WriteAllText(Path.Combine(folder, path), text);
    }

    byte[] Read(string path) => File.ReadAllBytes(Path.Combine(folder, "made", Made, path));

    string[] Run()
    {
        var stage = new Stage(folder, Path.Combine(folder, "made"));
        new CatalogueFiles().Run(stage);
        return [.. stage.Problems];
    }

    [Fact]
    public void Furniture_is_told_the_same_by_table_and_catalogue()
    {
        Write("content/catalogue/room.json", """
            {"frame": {"Type": 11, "PropertyId": 5, "PrivateRoomItem": {"FunctionType": 3, "CanStackUpper": true, "Tip": 1}},
             "piano": {"Type": 11, "PropertyId": 6, "PrivateRoomItem": {}}}
            """);
        Write("content/tables/room/RoomPropsData.json", """[{"id": 1, "p_id": "piano", "functionType": 1, "slotId": "hat neck"}]""");

        Assert.Empty(Run());

        var rows = TbRoomPropsData.Parser.ParseFrom(Read("Data/tbroompropsdata.bytes")).DataList;
        // The piano keeps its row 1, with its name replaced by the PropertyId 6. The frame has no
        // row in the table, so one is made from its catalogue entry, with 5 as its id.
        Assert.Equal([(1, 6L, 1, 0, "00000000000000100000000000000001"), (5, 5L, 3, 3, "")], rows.Select(r => (r.Id, r.PId, r.FunctionType, r.Overlap, r.SlotId)));
        // The other way round, the empty entry of the piano gets its FunctionType 1 from the
        // table.
        Assert.Equal([3, 1], CatalogueFile.Read<PrivateRoomItem>(Read("ResData/PrivateRoomItem.bytes")).Values.Select(i => i.FunctionType));
        // The files are written even where there is no input for them, so these counts change when
        // a table or catalogue kind is added.
        Assert.Equal((43, 11), (Directory.GetFiles(Path.Combine(folder, "made", Made, "Data")).Length, Directory.GetFiles(Path.Combine(folder, "made", Made, "ResData")).Length));
    }

    [Theory]
    [InlineData("catalogue/a.json", """{"a1": {}}""", "without its beginning")]
    [InlineData("catalogue/a.json", """{"coat": {"PropertyId": 1}, "hat": {"PropertyId": 1}}""", "the same number")]
    [InlineData("catalogue/a.json", """{"coat": {"Colour": 1}}""", "Colour")]
    [InlineData("catalogue/a.json", """{"coat": {"ClothArtItem": {"PrTrans": [{}]}}}""", "without a Scale")]
    [InlineData("tables/DressTypeData.json", """[{"id": 3, "flag": 3}]""", "power of two")]
    [InlineData("tables/StateTypeData.json", """[{"id": 3, "direction": [0]}]""", "needs an angle")]
    [InlineData("tables/SlotType.json", """[{"id": 3}, {"id": 3}]""", "another row 3")]
    [InlineData("tables/SlotType.json", """[{"id": 3, "slotId": "nose"}]""", "no slot")]
    [InlineData("tables/Slots.json", "[]", "no table")]
    public void Mistakes_are_named(string file, string text, string problem)
    {
        Write("content/" + file, text);
        // Single requires that one mistake gives one message, without others that merely follow
        // from it.
        Assert.Contains(problem, Assert.Single(Run()));
    }
}
