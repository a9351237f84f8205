/*
 * Loads the real tables and catalogues through reflection, so that a newly added table reader is
 * covered without a change here, and requires them to load without errors and within five seconds.
 */
using System;
using System.Diagnostics;
using System.Linq;
using AssetCfg;
using Cfg;
using HotUpdate.Tests.Avatar;

namespace HotUpdate.Tests.Data;

public class ShippedDataTests : AvatarTest
{
    [Fact]
    public void The_program_comes_with_all_its_tables_and_catalogues()
    {
        // Drops what the setup may have logged, since Errors must be empty at the end.
        Errors.Clear();
        var clock = Stopwatch.StartNew();
        foreach (var reader in typeof(Conf).Assembly.GetTypes().Where(t => typeof(IDataConf).IsAssignableFrom(t) && !t.IsAbstract))
            Activator.CreateInstance(reader);
        // Unlike the readers, the row types are listed by hand, so a new catalogue has to be added
        // here.
        foreach (var row in new[]
        {
            typeof(AssetItem), typeof(AssetConfArtItem), typeof(ClothArtItem), typeof(FacePasteArtItem), typeof(BlendShapeArtItem), typeof(MultiMountArtItem),
            typeof(PrivateRoomItem), typeof(PrivateClimateItem), typeof(BeansTypeItem), typeof(FloatingPictureItem), typeof(LudoPictureItem),
        })
            Assert.NotNull(typeof(AssetConfig<>).MakeGenericType(row).GetMethod("GetAll").Invoke(null, null));
        Assert.InRange(clock.ElapsedMilliseconds, 0, 5000);
        Assert.Empty(Errors);
        Assert.True(FloatingConf.GetFloatingBoatSpeed() > 0);
    }
}
