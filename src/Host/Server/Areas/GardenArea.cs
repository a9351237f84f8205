/*
 * Answers requests about seeds and flowers: what somebody owns, the book of kinds, planting and
 * replanting. The work on a room is done by Garden, reached through the RoomStore; the methods
 * here read the request, let Garden change the room, store it with Keep and build the answer. Save
 * also ends the decorating and passes the change on through RoomNews. Planted gathers the ids of
 * seeds in the ground, for the list of seeds as well as for Save.
 */
using System.Collections.Generic;
using System.Linq;
using Host.Bridge;
using Host.Server.Rooms;
using Newtonsoft.Json.Linq;

namespace Host.Server.Areas;

/// <summary>Seeds, and the flowers that people plant in their rooms.</summary>
sealed class GardenArea(ServerTools tools, RoomStore rooms) : IServerArea
{
    const string Flower = "api/proxy/userspace/flower/";

    readonly RoomNews news = new(tools, rooms);

    /// <summary>
    /// Property and type share a name, so Garden.X can be a static member or one of this store's
    /// garden.
    /// </summary>
    Garden Garden => rooms.Garden;

    public void Map(Routes routes)
    {
        routes.Json(Flower + "save", Save);
        routes.Json(Flower + "batch_get", Look);
        routes.Json(Flower + "plant_again", PlantAgain);
        // The whole list goes out at once: last_id is answered empty, and a request that names one
        // gets an empty list.
        routes.Json(Flower + "own_list", r => new JObject
        {
            ["can_synthesize"] = false, ["red_point"] = false, ["last_id"] = "", ["type"] = r.Number("type"),
            ["list"] = r.TextOr("last_id", "") == "" ? Garden.SeedsOf(rooms[r.User], Planted(r.User)) : new JArray(),
        });
        routes.Json(Flower + "primary_list", _ => new JObject { ["List"] = new JArray(Garden.ForBeginners.Select(Offer)) });
        routes.Json(Flower + "init_gift", r => new JObject { ["new_slot_num"] = Garden.Choose(rooms[r.User], r.Id("asset_id")) }, once: true);
        routes.Json(Flower + "handbook", r => new JObject { ["last_id"] = "",
            ["list"] = new JArray(Garden.Kinds.Select(kind => Page(kind, r.User))) });

        // Newcomers are shown around in the room itself.
        routes.Json(Flower + "config", _ => new JObject { ["guide_info"] = new JArray() });
    }

    /// <summary>In the book of flowers: whoever has had one knows it.</summary>
    JObject Page(FlowerKind kind, string reader)
    {
        // Offer builds a new object on each call, so the fields added here don't show up in the
        // beginners' list.
        var page = Offer(kind);
        page["known"] = tools.Store.First($"select 1 from owned where user = {reader} and asset = {kind.Id}") != null;
        (page["bloom_after"], page["energy"], page["energy_each"]) = (kind.Life.Bloom, kind.Life.Energy, kind.Life.Period);
        return page;
    }

    JObject Offer(FlowerKind kind) => new()
    {
        ["asset_id"] = kind.Id, ["sku_id"] = kind.Id, ["goods_id"] = kind.Id, ["image"] = Garden.PictureOf(kind.Seed),
            ["level"] = kind.Level, ["card_type"] = "",
        ["price"] = kind.Price, ["update_time"] = 0, ["name_key"] = kind.Name, ["flower_language"] = kind.Language,
            ["background_image"] = "",
        ["icon"] = Garden.PictureOf(kind.Seed), ["Polished_image"] = Garden.PictureOf(kind.Picture), ["Backcolor_one"] = kind.Light,
            ["Backcolor_two"] = kind.Dark,
    };

    /// <summary>What grows in the rooms of somebody: a seed grows in one place only.</summary>
    HashSet<string> Planted(string user, string except = null) =>
        [.. rooms.RoomsOf(user).Where(room => room.Id != except).SelectMany(room => room.Flowers).Where(flower => flower.IsPlaced).Select(flower => flower.Id)];

    JToken Save(ServerRequest request)
    {
        var room = rooms[request.Id("space_id")];
        JArray seeds;
        try
        {
            // The room being saved is left out of Planted, because its flowers come with the
            // request and would otherwise clash with their own earlier places. A flowers parameter
            // that is missing or no array becomes an empty list, and entries that are not objects
            // are skipped.
            seeds = Garden.Save(room, request.User, (request.Parameters["flowers"] as JArray ?? []).OfType<JObject>()
                .Select(GardenFlower.Read), request.Number("guide_mature") == 1, Planted(request.User, except: room.Id));
        }
        catch (RoomConflict conflict)
        {
            // Thrown before Keep, so a refused garden is not stored; the client gets the
            // conflict's own code and message.
            throw new ServerError(conflict.Code, conflict.Message);
        }
        rooms.Keep(room);
        rooms.Decorating.End(room.Id, request.User);
        Garden.SawPlots(room);
        var saved = new JObject
        {
            ["space_id"] = room.Id, ["flowers"] = room.Looks["flowers"], ["change_flower"] = Garden.Details(room, request.User),
                ["get_space_timestamp"] = tools.NowMs,
            ["add_seed_list"] = new JArray(), ["flower_score_upgrade_tip"] = 0,
        };
        // The news takes a copy while add_seed_list is still empty; the seeds are added
        // afterwards, for the asker's answer alone. Without the copy they would turn up in the
        // shared object too.
        news.Tell(room.Id, request.User, new RoomChange(RoomChange.Garden, (JObject)saved.DeepClone()));
        saved["add_seed_list"] = seeds;
        return saved;
    }

    /// <summary>Withered flowers become seedlings, without anybody taking them out.</summary>
    JToken PlantAgain(ServerRequest request)
    {
        var room = rooms[request.Id("space_id")];
        // Ownership is checked before Garden touches the room. If nothing was replanted the count
        // is 0 and the room is not stored again.
        if (!room.Owns(request.User)) throw new ServerError(ServerError.Malformed, "room_conflict_not_yours");
        var count = Garden.PlantAgain(room);
        if (count > 0) rooms.Keep(room);
        return new JObject { ["count"] = count };
    }

    /// <summary>How the flowers of one cube are by now.</summary>
    JToken Look(ServerRequest request)
    {
        var room = rooms[request.Id("space_id")];
        return news.Result(room, request.User, (int)request.Number("block_index"));
    }
}
