/*
 * Tests how tables are found, decoded and kept by Conf. Each test puts bytes or rows into Files,
 * calls Pack to make them available, and then asks Conf for the reader, which builds a dictionary
 * by key.
 */
using System;
using System.Linq;
using Cfg;

namespace HotUpdate.Tests.Data;

public class TableTests : DataTest
{
    [Fact]
    public void The_first_row_of_a_key_counts_and_the_order_stays()
    {
        // Key 7 occurs twice. The later row must neither replace the first nor raise an exception,
        // and the keys stay in the order of the file.
        Table(new TbSlotType { DataList = { new SlotType { Id = 7, MainType = 1 }, new SlotType { Id = 3 }, new SlotType { Id = 7, MainType = 2 } } });
        Pack();

        var slots = Conf.Get<SlotTypeConf>();

        Assert.Equal([7, 3], slots.Dic.Keys);
        Assert.True(slots.TryGetDataById(7, out var row));
        Assert.Equal(1, row.MainType);
        Assert.False(slots.TryGetDataById(8, out row));
        Assert.Null(row);
        // A reader that loaded once is kept and handed out again.
        Assert.Same(slots, Conf.Get<SlotTypeConf>());
    }

    [Fact]
    public void Tables_may_come_from_any_encoder()
    {
        // As protoc writes them, and with the numbers of a list one by one.
        Files[TablePath(typeof(TbRoomPropsData))] = Convert.FromBase64String("ChYIBBAHGgFnWAKKAQoNAADwwRUAAPBBCgQIBFgDChAIBRCAgICAgCByBcO8bsOv");
        // One row of 8 bytes with the key "k" and two separate entries of field 4. The second is a
        // varint: 0x84 gives 4, 0x07 gives 7 times 128, together 900.
        Files[TablePath(typeof(TbFloatingConfigData))] = [0x0A, 8, 0x0A, 1, (byte)'k', 0x20, 5, 0x20, 0x84, 0x07];
        Pack();

        var props = Conf.Get<RoomPropsDataConf>().Dic;

        Assert.Equal([4, 5], props.Keys);
        Assert.Equal((7, 2, -30, 30), (props[4].PId, props[4].Overlap, props[4].FurnitureShopRotateRange.X, props[4].FurnitureShopRotateRange.Y));
        Assert.Equal((1L << 40, "ünï"), (props[5].PId, props[5].SlotId));
        Assert.Equal([5, 900], Conf.Get<FloatingConfigDataConf>().Dic["k"].ListValue);
    }

    [Fact]
    public void A_damaged_table_is_refused_and_read_again()
    {
        // The row claims 200 bytes (the varint 200, 1), but one follows.
        Files[TablePath(typeof(TbSlotType))] = [0x0A, 200, 1, 2];
        Pack();
        Assert.ThrowsAny<Exception>(Conf.Get<SlotTypeConf>);
        // The failed attempt must not have been kept, or the sound table would go unseen.
        Table(new TbSlotType { DataList = { new SlotType { Id = 1 } } });
        Pack();
        Assert.Single(Conf.Get<SlotTypeConf>().Dic);
    }

    [Fact]
    public void A_table_that_was_missing_is_there_as_soon_as_its_file_is()
    {
        string path = TablePath(typeof(TbSlotType));
        Files.Remove(path);
        Pack();
        Assert.ThrowsAny<Exception>(Conf.Get<SlotTypeConf>);
        // Asked twice on purpose: the second call has to search again and log again, which makes
        // the two errors counted below.
        Assert.ThrowsAny<Exception>(Conf.Get<SlotTypeConf>);
        Assert.Equal(2, Errors.Count(e => e.Contains("Can not find " + path + " in all package")));

        Table(new TbSlotType { DataList = { new SlotType { Id = 1 } } });
        Pack();

        Assert.Single(Conf.Get<SlotTypeConf>().Dic);
    }

    [Fact]
    public void Every_table_has_a_reader_and_an_empty_file_is_an_empty_table()
    {
        Pack();
        var readers = typeof(Conf).Assembly.GetTypes().Where(t => typeof(IDataConf).IsAssignableFrom(t) && !t.IsAbstract).ToArray();

        foreach (var reader in readers)
            Assert.Empty((System.Collections.IEnumerable)reader.GetProperty("Dic").GetValue(Activator.CreateInstance(reader)));

        // The fixed number also guards the loop above, which would pass without checking anything
        // if no reader were found. It changes whenever a table is added or removed.
        Assert.Equal(43, readers.Length);
        Assert.Empty(Errors);
    }
}
