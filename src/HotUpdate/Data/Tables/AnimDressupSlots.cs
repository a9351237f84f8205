/*
 * Turns configuration tables into dictionaries, so that animation nodes, graphs, state groups,
 * dress flags and slots can be looked up by id without a search. The constructor reads all its
 * tables in one pass, so they must be loaded before it runs, and later changes to them aren't
 * seen. The TryGet methods only read these indexes; those with text ids go through Find. Graphs
 * lead to lists of rows, the other ids to a single row.
 */
using System.Collections.Generic;
using Cfg;

namespace App.Data.Models;

/// <summary>What animation nodes mean for the outfit and the camera, by their ids. Reads its tables once, when it is made.</summary>
public class AnimDressupSlots
{
    public readonly InteractTableModel interactModel = new();

    /// <summary>Nodes that avatars play by themselves, and those that answer a poke.</summary>
    public readonly HashSet<string> activeAnimNodes = [], passiveAnimNodes = [];

    /// <summary>
    /// Keyed by the row's Flag, not by its place in the table.
    /// </summary>
    readonly Dictionary<long, DressTypeData> _dressTypeDataDict = [];
    readonly Dictionary<long, StateGroupTypeData> _stateGroupTypeDataDict = [];
    readonly Dictionary<string, List<BuiltinStateTypeData>> _builtinStateTypeDataDict = [];
    /// <summary>
    /// Holds a row under its node's id and, where it has one, under its poke's id too.
    /// </summary>
    readonly Dictionary<string, BuiltinStateTypeData> _builtinStateTypeDataCache = [];
    readonly Dictionary<string, List<StateTypeData>> _stateTypeDataDict = [];
    /// <summary>
    /// The first finds a row by either id, the second only by the node's own, so a lookup in the
    /// second tells that the node isn't just a poke's.
    /// </summary>
    readonly Dictionary<string, StateTypeData> _stateTypeDataCache = [], _activeStateTypeDataCache = [];
    readonly Dictionary<string, OnBoardingData> _onBoardingDataCache = [];
    readonly Dictionary<string, QbtPhotoData> _onQbtPhotoDataCache = [];
    readonly Dictionary<int, SlotType> _toTbSlotTypeDict = [];

    public AnimDressupSlots()
    {
        // Assigning through the indexer lets a later row with the same key replace an earlier one,
        // where Add would throw. The other single-row indexes are filled in the same way.
        foreach (var row in Conf.Get<DressTypeDataConf>().Dic.Values)
            _dressTypeDataDict[row.Flag] = row;
        foreach (var row in Conf.Get<StateGroupTypeDataConf>().Dic.Values)
            _stateGroupTypeDataDict[row.Id] = row;
        foreach (var row in Conf.Get<BuiltinStateTypeDataConf>().Dic.Values)
        {
            Append(_builtinStateTypeDataDict, row.GraphId, row);
            _builtinStateTypeDataCache[row.NodeId] = row;
            // Rows without a poke have an empty id here. Entered, they would overwrite one another
            // under "" and be found for a null id, which Find looks up as "".
            if (row.PokeNodeId != "")
                _builtinStateTypeDataCache[row.PokeNodeId] = row;
        }
        foreach (var row in Conf.Get<StateTypeDataConf>().Dic.Values)
        {
            activeAnimNodes.Add(row.NodeId);
            passiveAnimNodes.Add(row.PokeNodeId);
            Append(_stateTypeDataDict, row.GraphId, row);
            // One row object is shared by all three entries.
            _stateTypeDataCache[row.NodeId] = _stateTypeDataCache[row.PokeNodeId] = _activeStateTypeDataCache[row.NodeId] = row;
        }
        foreach (var row in Conf.Get<OnBoardingDataConf>().Dic.Values)
            _onBoardingDataCache[row.NodeId] = row;
        foreach (var row in Conf.Get<QbtPhotoDataConf>().Dic.Values)
            _onQbtPhotoDataCache[row.NodeId] = row;
        foreach (var row in Conf.Get<SlotTypeConf>().Dic.Values)
            _toTbSlotTypeDict[row.Id] = row;
    }

    /// <summary>
    /// The first row of a graph creates its list and later ones join it, so two rows of graph "g"
    /// give one list of two, in the table's order.
    /// </summary>
    static void Append<T>(Dictionary<string, List<T>> graphs, string graph, T row)
    {
        if (!graphs.TryGetValue(graph, out var rows))
            graphs.Add(graph, rows = []);
        rows.Add(row);
    }

    /// <summary>
    /// Null is looked up as empty text, because a dictionary throws on a null key. On a miss the
    /// row is null.
    /// </summary>
    static bool Find<T>(Dictionary<string, T> index, string id, out T row) => index.TryGetValue(id ?? "", out row);

    /// <summary>
    /// The tuple holds the slot's bites, whether it hides the hair, and its main type. HideHair
    /// counts only when it is exactly 1. An unknown slot gives the default tuple, with false and 0,
    /// so check the result before using it.
    /// </summary>
    public bool TryGetSlotBites(int slotId, out (SlotBites, bool, int) slot)
    {
        bool known = _toTbSlotTypeDict.TryGetValue(slotId, out var row);
        slot = known ? (SlotBites.FromString(row.SlotId), row.HideHair == 1, row.MainType) : default;
        return known;
    }

    /// <summary>By the node's id or its poke's.</summary>
    public bool TryGetBuiltinStateNodeData(string nodeId, out BuiltinStateTypeData row) => Find(_builtinStateTypeDataCache, nodeId, out row);

    /// <summary>
    /// Hands out the index's own list; a caller that changes it changes what later lookups get.
    /// </summary>
    public bool TryGetBuiltinStateGraphData(string graphId, out List<BuiltinStateTypeData> rows) => Find(_builtinStateTypeDataDict, graphId, out rows);

    /// <summary>By the node's id or its poke's.</summary>
    public bool TryGetStateNodeData(string nodeId, out StateTypeData row) => Find(_stateTypeDataCache, nodeId, out row);

    /// <summary>
    /// A poke's id isn't found here, though TryGetStateNodeData finds its row.
    /// </summary>
    public bool TryGetActiveStateNodeData(string nodeId, out StateTypeData row) => Find(_activeStateTypeDataCache, nodeId, out row);

    public bool TryGetStateGraphData(string graphId, out List<StateTypeData> rows) => Find(_stateTypeDataDict, graphId, out rows);

    public bool TryGetStateGroupTypeData(long groupId, out StateGroupTypeData row) => _stateGroupTypeDataDict.TryGetValue(groupId, out row);

    /// <summary>The status whose clothes go with a flag.</summary>
    public bool TryGetDressUpType(int flag, out string key)
    {
        // On a miss the row is null, and so the key is null as well.
        bool known = _dressTypeDataDict.TryGetValue(flag, out var row);
        key = row?.Key;
        return known;
    }

    /// <summary>
    /// Only the node's own id is indexed, as in the next method; there is no entry for a poke.
    /// </summary>
    public bool TryGetOnBoardingData(string nodeId, out OnBoardingData row) => Find(_onBoardingDataCache, nodeId, out row);

    public bool TryGetQbtPhotoData(string nodeId, out QbtPhotoData row) => Find(_onQbtPhotoDataCache, nodeId, out row);
}
