/*
 * Looks up default animations in an asset's configuration; Found tells whether there was an entry,
 * even one whose animation is empty.
 */
using System.Linq;
using AssetCfg;

public static partial class RoomUtil
{
    /// <summary>What a thing plays while nobody uses it.</summary>
    public static (string GraphId, string NodeId, bool Found) GetDefaultAnim(AssetConfArtItem conf) =>
        conf?.ParamKvs?.FirstOrDefault(p => p.Key == "Default") is { } found ? (found.Anim?.GraphId, found.Anim?.DefaultNodeId, true) : (null, null, false);

    /// <summary>
    /// A seat index out of range, negative ones included, and an empty graph or node id all give
    /// Found false.
    /// </summary>
    public static (string GraphId, string NodeId, bool Found) GetSeatDefaultAnimByIndex(AssetConfArtItem conf, int seatIndex) =>
        conf?.Seats?.ElementAtOrDefault(seatIndex)?.SeatDefaultPropAnim is { GraphId: { Length: > 0 } graph, DefaultNodeId: { Length: > 0 } node }
            ? (graph, node, true) : (null, null, false);
}
