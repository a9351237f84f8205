using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using AssetCfg;
using Cfg;
using Content.Build;
using Content.Catalogue;
using Google.Protobuf;
using Google.Protobuf.Reflection;
using Newtonsoft.Json.Linq;

namespace Content.Tables;

/// <summary>
/// Every table of the schema, empty ones too. The rows of SlotType come from content/tables/**/SlotType.json, a list of objects.
/// Slots may be named, and an asset's id may stand for its number.
/// </summary>
sealed class TableFiles(Stage stage, Slots slots, Func<string, long> numberOf, IEnumerable<PrivateRoomItem> furniture, IEnumerable<AssetConfArtItem> animations)
{
    const string Folder = "Assets/LocalShare/ExportBundle/aba_setting/aba_shareResource/Data/";

    public void Write()
    {
        var sources = stage.Sources("content/tables").ToLookup(f => System.IO.Path.GetFileNameWithoutExtension(f));
        var tables = SchemaReflection.Descriptor.MessageTypes.Where(m => m.FindFieldByNumber(1) is { Name: "data_list" }).ToArray();
        foreach (var stray in sources.Where(s => tables.All(t => RowOf(t).Name != s.Key)))
            stage.Report(stray.First(), 0, "no table has such rows");
        foreach (var table in tables)
        {
            var rows = new List<(string File, JToken Row)>();
            foreach (string file in sources[RowOf(table).Name])
                Source.Try(stage, file, null, () => rows.AddRange(Source.Parse<JArray>(file).Select(r => (file, r))));
            foreach (string file in stage.AddedRows)
                if (Source.Parse<JObject>(file)["tables"]?[RowOf(table).Name] is JArray added)
                    rows.AddRange(added.Select(r => (file, r)));
            var made = Make(table, rows);
            if (made is TbRoomPropsData props)
                Join(props);
            if (made is TbTogetherData together)
                foreach (var (animation, graph, node) in Nodes(false))
                    together.DataList.Add(new TogetherData { Id = -1 - together.DataList.Count, PId = animation.PropertyId, GraphId = graph, NodeId = node });
            stage.Write(Folder + table.Name.ToLowerInvariant() + ".bytes", made.ToByteArray());
        }
    }

    // The program asks some of it of the table and some of the catalogue: what one of them lacks comes from the other.
    void Join(TbRoomPropsData table)
    {
        foreach (var item in furniture)
        {
            if (table.DataList.FirstOrDefault(r => r.PId == item.PropertyId) is { } row)
                (item.FunctionType, item.FunctionParams) = (row.FunctionType, row.FunctionParams);
            else
                table.DataList.Add(new RoomPropsData
                {
                    Id = (int)item.PropertyId, PId = item.PropertyId, FunctionType = item.FunctionType, FunctionParams = item.FunctionParams ?? "", Label = item.Tip,
                    Operation = item.Operation, OpParams = item.OpParams ?? "", Overlap = (item.CanStackBelow ? 1 : 0) + (item.CanStackUpper ? 2 : 0) + 1,
                    FurnitureShopLockCenterDistance = FootWithin, ToyShopLockCenterDistance = FootWithin,
                    FurnitureShopInitRotate = item.FaceDirection == OnWalls ? TowardsUs : 0,
                });
        }
        // After the rows of the things themselves, which are found by the same number. Nobody leans back on a bag.
        foreach (var (animation, graph, node) in Nodes(true))
            table.DataList.Add(new RoomPropsData { Id = -1 - table.DataList.Count, PId = animation.PropertyId, GraphId = graph, NodeId = node, SlotId = animation.Seats.Count > 0 ? slots.Mask("back") : "" });
    }

    /// <summary>What people do on things or with each other. Some table has to list it, or clothes don't know whether to hide.</summary>
    IEnumerable<(AssetConfArtItem Animation, string Graph, string Node)> Nodes(bool onThings)
    {
        var things = furniture.Select(item => item.ID).ToHashSet();
        return from animation in animations where things.Contains(animation.ID) ? onThings : !onThings && animation.Seats.Count > 0
               from graph in animation.Graphs from node in graph.Nodes select (animation, graph.GroupId, node.NodeId);
    }

    /// <summary>How far a thing's foot may be from the middle of the shop's stage: 0 would lift it.</summary>
    const float FootWithin = 10;

    /// <summary>What hangs looks along x; on the stage it looks at whoever buys it.</summary>
    const float TowardsUs = -30;
    const int OnWalls = 5;

    static void Check(IMessage row)
    {
        if (row is DressTypeData dress && (dress.Id != dress.Flag || !BitOperations.IsPow2(dress.Flag)))
            throw new FormatException("id and flag are the same power of two");
        if (row is StateTypeData state && (state.Direction.Count == 0 || state.DirectionPoke.Count == 0 || state.DirectionIdea.Count == 0))
            throw new FormatException("each direction needs an angle");
    }

    static MessageDescriptor RowOf(MessageDescriptor table) => table.FindFieldByNumber(1).MessageType;

    IMessage Make(MessageDescriptor table, List<(string File, JToken Row)> rows)
    {
        var made = (IMessage)Activator.CreateInstance(table.ClrType);
        var list = (System.Collections.IList)table.FindFieldByNumber(1).Accessor.GetValue(made);
        var row = RowOf(table);
        var keys = new HashSet<object>();
        foreach (var (file, source) in rows)
            Source.Try(stage, file, source, () =>
            {
                var message = JsonParser.Default.Parse(Resolved(row, source).ToString(), row);
                object key = row.FindFieldByNumber(1).Accessor.GetValue(message);
                if (!keys.Add(key))
                    throw new FormatException($"there is another row {key}");
                Check(message);
                list.Add(message);
            });
        return made;
    }

    JToken Resolved(MessageDescriptor type, JToken source)
    {
        if (source is not JObject row)
            throw new FormatException("a row is an object");
        foreach (var (name, value) in row)
        {
            if (value is not JValue { Value: string text })
                continue;
            var field = type.FindFieldByName(name) ?? throw new FormatException($"{type.Name} has no \"{name}\"");
            if (field.FieldType is FieldType.Int32 or FieldType.Int64 && !long.TryParse(text, out _))
                row[name] = numberOf(text);
            else if (name == "slotId")
                row[name] = slots.Mask(text);
        }
        return row;
    }
}
