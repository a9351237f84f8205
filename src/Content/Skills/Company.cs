/*
 * Builds the two halves of an animation for several from one list of actors: Template makes the
 * objects, with a place for each seat, and Row the table entry with a graph for each actor. They
 * meet by name, so both need the same actors: seat names must agree, and a seat finds its graph by
 * the node's id with "_graph" behind it.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using AssetCfg;
using Newtonsoft.Json.Linq;

namespace Content.Skills;

/// <summary>Somebody's part in an animation for several.</summary>
/// <param name="X">Place and turn of the seat.</param>
sealed record Actor(NodeDraft Node, string SeatId, string Seat, float X, float Z, float Turn);

/// <summary>An animation for several: everybody has a seat, and a graph of their own, so that nobody ends another's.</summary>
static class Company
{
    static readonly SkillKind kind = SkillKind.All["whole"];

    /// <summary>
    /// The turn of the whole group adds to that of each seat: turned 90 and a seat's 180 make 270.
    /// </summary>
    public static JObject Template(string id, IReadOnlyList<Actor> actors, Func<NodeDraft, float> length, Extras extras, float turned = 0)
    {
        var template = SkillTemplate.Of(new(id, kind, [.. actors.Select(a => a.Node)], 0), length, extras);
        ((JArray)template["children"]).Add(new JObject
        {
            ["name"] = "Traps",
            ["rotation"] = new JArray(0, turned, 0),
            ["children"] = new JArray(actors.Select(a => new JObject { ["name"] = a.Seat, ["position"] = new JArray(a.X, 0, a.Z), ["rotation"] = new JArray(0, a.Turn, 0) })),
        });
        return template;
    }

    /// <summary>
    /// Node ids must differ between actors, or ToDictionary throws.
    /// </summary>
    public static AssetConfArtItem Row(IReadOnlyList<Actor> actors, Func<NodeDraft, float> length) => new()
    {
        AnimType = 1,
        Graphs = [.. actors.Select(a => Graph(a.Node))],
        Seats = [.. actors.Select(a => new SeatData { SeatName = a.Seat, SeatId = a.SeatId, AvatarAnim = new() { GraphId = a.Node.Id + "_graph", DefaultNodeId = a.Node.Id } })],
        NodeDurations = actors.ToDictionary(a => a.Node.Id, a => length(a.Node)),
    };

    /// <summary>
    /// A single node with no next one, so the graph leads nowhere else.
    /// </summary>
    static GraphData Graph(NodeDraft node) => new()
    {
        GraphName = node.Id,
        GroupId = node.Id + "_graph",
        AvatarMaskPart = (int)kind.Parts,
        AvatarShowOffMaskPart = (int)kind.ShowOffParts,
        NewAvatarMaskPart = (int)kind.Claims,
        Nodes = [new() { NodeName = node.Clip, NodeId = node.Id, NextNode = "", LoopCount = node.Times, Timeline = node.Id }],
    };
}
