/*
 * Looks up slot distances, growth models and effects of flowers in the configuration tables.
 * Flowers are found by the asset id of their third style and level effects by the level's text,
 * both by searching through the rows. A miss gives 0 for a distance, the given id for a model, and
 * an empty text for an effect.
 */
using Cfg;
using System.Linq;

// What the tables know of flowers. Empty texts where they know nothing.
public partial class RoomMgr
{
    /// <summary>0 between slots, 1 to the edge, 2 between columns.</summary>
    public float GetOffValueFromFlowerData(int dataType) => Conf.Get<FlowerSlotDataConf>().TryGetDataById(RoomConst.FlowerSlotId, out var row)
        ? dataType switch { 0 => row.SlotOffset, 1 => row.SlotToEdge, 2 => row.ColumnOffset, _ => 0 } : 0;

    /// <summary>A flower's model changes as it grows; its asset is the third.</summary>
    public string GetCurStateFlowerAssetId(int state, string assetId) => Conf.Get<FlowerDataConf>().Dic.Values.LastOrDefault(f => f.FlowerStyle3Id == assetId) is not { } row
        ? assetId : state switch
        {
            1 => row.FlowerStyle1Id, 2 => row.FlowerStyle2Id, 3 => row.FlowerStyle3Id, 4 => row.FlowerStyle4Id,
            5 => row.FlowerStyle5Id, 6 => row.FlowerStyle6Id, 7 => row.FlowerStyle7Id, 8 => row.FlowerStyle8Id, _ => assetId,
        };

    /// <summary>
    /// Null for an unknown level; the methods that use it turn that into an empty text.
    /// </summary>
    static FlowerLevelEffect Level(string level) => Conf.Get<FlowerLevelEffectConf>().Dic.Values.FirstOrDefault(e => e.FlowerLevel == level);

    /// <summary>
    /// The numbers cross over: slot type 1 takes the third effect, 2 the second, any other the
    /// plain one.
    /// </summary>
    public string GetFlowerEffectAssetId(string level, int slotType) => Level(level) is not { } row
        ? "" : slotType switch { 2 => row.FlowerGrowEffect2, 1 => row.FlowerGrowEffect3, _ => row.FlowerGrowEffect };

    public string GetFullScreenEffectAssetId(string level) => Level(level)?.SceneEffect ?? "";

    /// <summary>
    /// Type 0 is left, any other right.
    /// </summary>
    public string GetFlowerGroupEffectAssetId(string level, int type) => (type == 0 ? Level(level)?.FlowerEffectLeft : Level(level)?.FlowerEffectRight) ?? "";

    /// <summary>
    /// Expects the id of the third style; that of another growth stage finds no row unless it is
    /// the same.
    /// </summary>
    public string GetFlowerGrowthEffectAssetId(string assetId, bool isSpecial) =>
        Conf.Get<FlowerDataConf>().Dic.Values.FirstOrDefault(f => f.FlowerStyle3Id == assetId) is { } row
            ? isSpecial ? row.FlowerGrowEffect2Id : row.FlowerGrowEffectId : "";
}
