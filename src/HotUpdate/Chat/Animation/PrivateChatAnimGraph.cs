/*
 * Copies a catalogue row into graphs and nodes of its own when it is constructed, so lookups
 * afterwards run on these lists. The first graph is the default one; a graph or node that isn't
 * found by its id comes back as null.
 */
using System.Collections.Generic;
using System.Linq;
using AssetCfg;

/// <summary>The graphs of an animation as the chat walks through them.</summary>
public class PrivateChatAnimGraph
{
    public class Node
    {
        public string GraphId, NodeId, NodeName;
        public int LoopCount;
    }

    public class Graph
    {
        public string GraphName, GraphId;
        public long PId;
        public List<Node> _nodes = [];

        /// <summary>The first for an index out of range.</summary>
        public Node GetNodeIdByIndex(int index) => _nodes.Count == 0 ? null : _nodes[index >= 0 && index < _nodes.Count ? index : 0];

        public Node GetNodeById(string nodeId) => _nodes.Find(n => n.NodeId == nodeId);
    }

    readonly List<Graph> _graphs;

    /// <summary>
    /// The row must not be null, but its graphs and their nodes may be. A node's loop count comes
    /// from the interaction table if that knows the node, otherwise from the catalogue.
    /// </summary>
    public PrivateChatAnimGraph(AssetConfArtItem item) => _graphs = [.. (item.Graphs ?? []).Select(graph => new Graph
    {
        GraphName = graph.GraphName,
        GraphId = graph.GroupId,
        PId = item.PropertyId,
        _nodes = [.. (graph.Nodes ?? []).Select(node => new Node
        {
            GraphId = graph.GroupId,
            NodeId = node.NodeId,
            NodeName = node.NodeName,
            LoopCount = Interactions.TryGetNodeSlotBite(node.NodeId, out var param) ? param.loopCount : node.LoopCount,
        })],
    })];

    static InteractTableModel Interactions => DataManager.Instance.InteractTableModel;

    public Graph GetDefaultGraph() => _graphs.FirstOrDefault();

    public Graph GetGraph(string graphId) => _graphs.Find(g => g.GraphId == graphId);
}
