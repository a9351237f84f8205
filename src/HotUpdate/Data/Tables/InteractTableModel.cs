/*
 * Indexes the rows of the configuration tables by asset id, graph and node, and gathers in one
 * dictionary what an animation node hides of the outfit. The constructor of InteractTableModel
 * runs Init, where Index turns a table's rows into InteractDataAbstract records and builds an
 * InteractTableUtil from them. Building it also merges its nodes into the shared
 * _totalTimeLineNodeParams, so the order of the tables in Init decides which entry stays. Callers
 * ask by row type through GetInteractTableHandler, or by node across the tables through
 * TryGetNodeSlotBite. Reset empties the indexes, and Init fills them again.
 */
using System;
using System.Collections.Generic;
using Cfg;

namespace App.Data.Models;

/// <summary>What an animation node hides of the outfit, and how often it plays.</summary>
public class TimeLineNodeParam
{
    public int loopCount;
    public SlotBites dressupSlotBites;
    /// <summary>
    /// The text that dressupSlotBites was parsed from, kept so that Merge can see an equal row
    /// without parsing it.
    /// </summary>
    public string slotString;
}

/// <summary>One row, ready to be indexed.</summary>
public class InteractDataAbstract<T>(long id, long pid, string graphId, string nodeId, string slots, int loopCount, T data)
{
    public readonly long id = id;
    public readonly long pid = pid;
    public readonly string graphId = graphId;
    public readonly string nodeId = nodeId;
    public readonly string slots = slots;
    public readonly int loopCount = loopCount;
    public readonly T data = data;
}

/// <summary>
/// The lookups return false and the default value when the key is unknown.
/// </summary>
public interface IInteractionTable<T>
{
    bool GetByPid(long pid, out List<string> graphIds);
    bool GetByGraphId(string graphId, out List<string> nodeIds);
    bool GetByNodeId(string nodeId, out T val);
    bool GetDataByPid(long pid, out T t);
}

/// <summary>The animations of one table by asset, graph and node.</summary>
public class InteractTableUtil<T> : IInteractionTable<T>
{
    readonly Dictionary<long, List<string>> PidDic = [];
    readonly Dictionary<string, List<string>> GraphDic = [];
    readonly Dictionary<string, T> NodeDic = [];
    readonly Dictionary<long, T> PidDataDic = [];

    /// <summary>
    /// Adds to slotsDic besides filling its own indexes. With no rows slotsDic isn't touched, so it
    /// may be null then.
    /// </summary>
    public InteractTableUtil(List<InteractDataAbstract<T>> datas, Dictionary<string, TimeLineNodeParam> slotsDic)
    {
        foreach (var row in datas)
        {
            // Stands before the check below, so a row without graph or node is still found by
            // GetDataByPid. Of several rows with one pid the last counts, whereas NodeDic keeps
            // the first row of a node.
            PidDataDic[row.pid] = row.data;
            if (row.pid == 0 || string.IsNullOrEmpty(row.graphId) || string.IsNullOrEmpty(row.nodeId))
                continue;
            // The rows (7, g1, n1) and (7, g1, n2) give PidDic[7] = [g1] and GraphDic[g1] = [n1,
            // n2].
            AddOnce(PidDic, row.pid, row.graphId);
            AddOnce(GraphDic, row.graphId, row.nodeId);
            // A node that this table has already indexed isn't merged again, so one table offers
            // at most one row per node to slotsDic.
            if (NodeDic.TryAdd(row.nodeId, row.data))
                Merge(slotsDic, row);
        }
    }

    /// <summary>
    /// Keeps the values in the order of their first appearance. The search through the list is
    /// linear, which suits short lists.
    /// </summary>
    static void AddOnce<K>(Dictionary<K, List<string>> index, K key, string value)
    {
        if (!index.TryGetValue(key, out var list))
            index.Add(key, [value]);
        else if (!list.Contains(value))
            list.Add(value);
    }

    // A later table counts only when it hides at least as much.
    static void Merge(Dictionary<string, TimeLineNodeParam> nodes, InteractDataAbstract<T> row)
    {
        // With an equal slot text the earlier entry stays whole, its loopCount included.
        bool isKnown = nodes.TryGetValue(row.nodeId, out var known);
        if (isKnown && known.slotString == row.slots)
            return;
        var slots = SlotBites.FromString(row.slots);
        // The entry is replaced as a whole. If a node came with loopCount 3 and a later table has
        // another slot text that contains the known slots, the node ends with the later table's
        // loopCount, even when that is 0.
        if (!isKnown || slots.Contains(known.dressupSlotBites))
            nodes[row.nodeId] = new() { slotString = row.slots, dressupSlotBites = slots, loopCount = row.loopCount };
    }

    /// <summary>
    /// Hands out the index's own list, so a caller that changes it changes the index.
    /// </summary>
    public bool GetByPid(long pid, out List<string> graphIds) => PidDic.TryGetValue(pid, out graphIds);

    /// <summary>
    /// A null id is replaced first, because a Dictionary throws on a null key.
    /// </summary>
    public bool GetByGraphId(string graphId, out List<string> nodeIds) => GraphDic.TryGetValue(graphId ?? "", out nodeIds);

    public bool GetByNodeId(string nodeId, out T val) => NodeDic.TryGetValue(nodeId ?? "", out val);

    public bool GetDataByPid(long pid, out T t) => PidDataDic.TryGetValue(pid, out t);

    public void Clear()
    {
        PidDic.Clear();
        GraphDic.Clear();
        NodeDic.Clear();
        PidDataDic.Clear();
    }
}

/// <summary>The animations of eight tables. A table that can't be read is left out, and those after it too.</summary>
public class InteractTableModel
{
    readonly Dictionary<string, TimeLineNodeParam> _totalTimeLineNodeParams = [];
    /// <summary>
    /// The empty indexes stand until Init has replaced them, so a lookup after a failed Init finds
    /// nothing instead of meeting null. The null dictionary is never reached, as there are no rows
    /// to merge.
    /// </summary>
    InteractTableUtil<EmotionData> _emontionTableUtil = new([], null);
    InteractTableUtil<UrgeData> _urgeTableUtil = new([], null);
    InteractTableUtil<PassiveAniData> _passiveTableUtil = new([], null);
    InteractTableUtil<PostureData> _postureTableUtil = new([], null);
    InteractTableUtil<TogetherData> _togetherTableUtil = new([], null);
    InteractTableUtil<RoomPropsData> _roomPropTableUtil = new([], null);
    InteractTableUtil<StateTypeData> _stateTableUtil = new([], null);
    InteractTableUtil<SentimentData> _sentimentTableUtil = new([], null);

    public InteractTableModel() => Init();

    /// <summary>
    /// Doesn't empty the shared nodes first, so a second call without Reset merges into what is
    /// there.
    /// </summary>
    public void Init()
    {
        // Numbers the table being read, for the log. Step 3 there means that the passive table
        // failed: the first two are indexed, and the third to the eighth keep the index they had.
        int step = 1;
        try
        {
            // The sixth argument is the loopCount: the row's Time for emotions and passive
            // animations, 1 for urges and 0 for the other tables.
            _emontionTableUtil = Index(Conf.Get<EmotionDataConf>().Dic.Values, r => new(r.Id, r.PId, r.GraphId, r.NodeId, r.SlotId, r.Time, r));
            step++;
            _urgeTableUtil = Index(Conf.Get<UrgeDataConf>().Dic.Values, r => new(r.Id, r.PId, r.GraphId, r.NodeId, r.SlotId, 1, r));
            step++;
            _passiveTableUtil = Index(Conf.Get<PassiveAniDataConf>().Dic.Values, r => new(r.Id, r.PId, r.GraphId, r.NodeId, r.SlotId, r.Time, r));
            step++;
            _postureTableUtil = Index(Conf.Get<PostureDataConf>().Dic.Values, r => new(r.Id, r.PId, r.GraphId, r.NodeId, r.SlotId, 0, r));
            step++;
            _togetherTableUtil = Index(Conf.Get<TogetherDataConf>().Dic.Values, r => new(r.Id, r.PId, r.GraphId, r.NodeId, r.SlotId, 0, r));
            step++;
            _roomPropTableUtil = Index(Conf.Get<RoomPropsDataConf>().Dic.Values, r => new(r.Id, r.PId, r.GraphId, r.NodeId, r.SlotId, 0, r));
            step++;
            _sentimentTableUtil = Index(Conf.Get<SentimentDataConf>().Dic.Values, r => new(r.Id, r.PId, r.GraphId, r.NodeId, r.SlotId, 0, r));
            step++;
            _stateTableUtil = Index(Conf.Get<StateTypeDataConf>().Dic.Values, r => new(r.Id, r.PId, r.GraphId, r.NodeId, r.SlotId, 0, r));
        }
        catch (Exception e)
        {
            YLog.Error($"{e} InteractTableModel Init {step}");
        }
    }

    /// <summary>
    /// Passes the shared dictionary on, so the call merges the table's nodes even before its result
    /// is assigned.
    /// </summary>
    InteractTableUtil<T> Index<T>(IEnumerable<T> rows, Func<T, InteractDataAbstract<T>> prepare)
    {
        var prepared = new List<InteractDataAbstract<T>>();
        foreach (var row in rows)
            prepared.Add(prepare(row));
        return new(prepared, _totalTimeLineNodeParams);
    }

    /// <summary>
    /// The branches have no common type, so one is cast to object to give the expression a type.
    /// The outer cast holds because the branch was chosen by the same T. Row types that aren't
    /// listed throw.
    /// </summary>
    public IInteractionTable<T> GetInteractTableHandler<T>() => (IInteractionTable<T>)(
        typeof(T) == typeof(EmotionData) ? _emontionTableUtil
        : typeof(T) == typeof(UrgeData) ? _urgeTableUtil
        : typeof(T) == typeof(PassiveAniData) ? _passiveTableUtil
        : typeof(T) == typeof(PostureData) ? _postureTableUtil
        : typeof(T) == typeof(TogetherData) ? _togetherTableUtil
        : typeof(T) == typeof(RoomPropsData) ? _roomPropTableUtil
        : typeof(T) == typeof(SentimentData) ? (object)_sentimentTableUtil
        : throw new NotSupportedException($"GetInteractTabelHandler Type {typeof(T).FullName} is not supported."));

    /// <summary>
    /// Returns false for an unknown pid, but throws for a row type without a handler.
    /// </summary>
    public bool GetDataByPid<T>(long pid, out T t) => GetInteractTableHandler<T>().GetDataByPid(pid, out t);

    public bool TryGetNodeSlotBite(string nodeId, out TimeLineNodeParam param) => _totalTimeLineNodeParams.TryGetValue(nodeId ?? "", out param);

    /// <summary>
    /// Empties the indexes in place, so a handler that was handed out earlier finds nothing from
    /// then on. The readers in Conf keep their rows, from which Init can index again.
    /// </summary>
    public void Reset()
    {
        _totalTimeLineNodeParams.Clear();
        _emontionTableUtil.Clear();
        _urgeTableUtil.Clear();
        _passiveTableUtil.Clear();
        _postureTableUtil.Clear();
        _togetherTableUtil.Clear();
        _roomPropTableUtil.Clear();
        _stateTableUtil.Clear();
        _sentimentTableUtil.Clear();
    }
}
