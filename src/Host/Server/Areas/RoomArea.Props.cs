/*
 * Lets somebody inside a room use up a thing of their own there, and lets a working weather stick
 * be cancelled. Both run inside Try, so the room is kept when they succeed, and a RoomConflict is
 * answered with the room as it stands. UseUp takes the thing out of the owned table, puts its
 * effect into the room and sends the news. Effect writes the answer: how many hours it works, and
 * whether there was enough already.
 */
using System.Linq;
using Host.Bridge;
using Host.Server.Rooms;
using Newtonsoft.Json.Linq;

namespace Host.Server.Areas;

/// <summary>Things that are used up in a room: fireworks, fertilizer, and sticks that change its weather for a while.</summary>
sealed partial class RoomArea
{
    const string Props = "api/proxy/userspace/prop/";
    const int StickHours = 1, FertilizerHours = 4;

    void MapProps(Routes routes)
    {
        routes.Json(Props + "consume", UseUp, once: true);
        routes.Json(Props + "weather_cancel", CancelWeather);
        routes.Json(Props + "unconsume", r => new JObject { ["object_id"] = r.Id("object_id") });
    }

    JToken UseUp(ServerRequest request)
    {
        var (user, space, thing, asset) = (request.User, request.Id("space_id"), request.Id("object_id"), request.Id("asset_id"));
        return Try(request, space, room =>
        {
            if (!room.Has(user)) throw new RoomConflict("room_conflict_outside");
            var piece = rooms.Pieces[asset];
            if (piece?.Kind is not ("fireworks" or "weatherstick" or "flowerFertilizer")) throw new RoomConflict("room_conflict_unknown");
            var isStick = piece.Kind == "weatherstick";
            // A stick loses its own row in owned when it is first used, so using the working one
            // again needs another of its asset. With stick 7 working and 9 still owned, row 9 is
            // deleted, while UseStick and the news go on naming 7, the one in the room.
            var again = isStick && (string)room.Stick(tools.NowMs)?["object_id"] == thing;

            // The stick that works already is used up: another one like it makes it last longer.
            var used = again
                ? tools.Store.First($"select object_id from owned where user = {user} and asset = {asset}")?.Number(0).ToString()
                : thing;
            // With no other stick left, used is null and the wish is refused before anything is
            // deleted.
            if (used == null || !rooms.IsTheirs(user, used, asset, space))
                throw new RoomConflict("room_conflict_not_yours", RoomConflict.NotTheirs) { Thing = piece.Name };
            var isFood = piece.Kind == "flowerFertilizer";
            // When the room takes no more fertilizer this returns ahead of the delete, so the
            // thing is not used up.
            if (isFood && !room.Fertilize(tools.NowMs, FertilizerHours))
                return Effect(piece, 0, isEnough: true);
            tools.Store.Run($"delete from owned where object_id = {long.Parse(used)} and user = {user}");
            var placed = Json.Object(request.Parameters["extra"]);
            var told = new JObject
            {
                ["spaceId"] = space, ["furnitureType"] = piece.Kind, ["assetId"] = asset, ["objectId"] = thing,
                ["avatarId"] = user, ["assetNameKey"] = piece.Name,
                ["Position"] = Cells.Read(placed["Position"]).Write(), ["Direction"] = placed.Get("Direction", Stand.Up),
                ["Rotation"] = placed.Get("Rotation", 0), ["currentServerTime"] = tools.NowMs,
            };
            if (isStick) told["expireTime"] = room.UseStick(thing, asset, user, piece.Name, tools.NowMs, StickHours);
            news.Tell(space, user, isStick ? "ConsumePropsWeatherStick" : "ConsumeProps", told);
            if (room.Owns(user)) news.TellOfGrowth(room, rooms.Growth.Earn(room, user, Care.Toys));
            // The hours are 1 for a stick, 4 for fertilizer and 0 for fireworks.
            return Effect(piece, isStick ? StickHours : isFood ? FertilizerHours : 0, isEnough: false);
        });
    }

    static JObject Effect(Piece piece, int hours, bool isEnough) => new()
    {
        ["result"] = new JObject { ["effect_hour"] = hours, ["asset_name_key"] = piece.Name, ["reach_upper_limit"] = isEnough ? 1 : 0 },
    };

    JToken CancelWeather(ServerRequest request)
    {
        var (user, space, thing) = (request.User, request.Id("space_id"), request.Id("object_id"));
        return Try(request, space, room =>
        {
            var stick = room.Stick(tools.NowMs);
            // Refuses a cancel that comes too late, when another stick or none is working by now.
            if ((string)stick?["object_id"] != thing) throw new RoomConflict("room_conflict_gone");
            // Owners of the room may cancel anybody's stick, others just one that is recorded as
            // their own.
            if (!room.Owns(user) && (string)stick["owner"] != user) throw new RoomConflict("room_conflict_not_yours");
            room.Looks.Remove("weather_stick");
            news.Tell(space, user, "CancelConsumePropsWeatherStick",
                new() { ["spaceId"] = space, ["objectId"] = thing, ["assetId"] = stick["asset_id"] });
            return new JObject { ["object_id"] = thing };
        });
    }
}
