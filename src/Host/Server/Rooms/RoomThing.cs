using System.Collections.Generic;
using System.Linq;
using Host.Bridge;
using Newtonsoft.Json.Linq;

namespace Host.Server.Rooms;

/// <summary>Something that stands, hangs or is held in a room. Who uses it is known by the people alone.</summary>
/// <param name="List">In which of the room's lists it is.</param>
public sealed record RoomThing(string Id, string Asset, string Owner, string List = RoomThing.Furniture)
{
    public const string Furniture = "all_furniture_infos", Outside = "all_furniture_off_room";

    public static readonly string[] Lists =
        [Furniture, "all_ornament_infos", "all_cube_furniture_infos", "all_window_furniture_infos", Outside];

    /// <summary>What only some kinds have, and the server only keeps.</summary>
    static readonly string[] others =
        ["app_version", "extra", "color", "space_index", "wall_index", "is_light_window", "show_with", "show_by", "hold_plimmo_with"];

    public Stand Stand { get; init; }

    public JObject Others { get; init; } = [];

    public static RoomThing Read(JObject from, string list = Furniture) =>
        new(from.Get("object_id", ""), from.Get("asset_id", ""), from.Get("owner", ""), list)
    {
        Stand = Stand.Read(from),
        Others = new(others.Where(from.ContainsKey).Select(key => new JProperty(key, from[key]))),
    };

    /// <summary>Who uses it stands under "hold_with", who holds it under "interacted_by": the other way round than with people.</summary>
    public JObject Write(IReadOnlyCollection<RoomPerson> people)
    {
        var thing = new JObject { ["object_id"] = Id, ["asset_id"] = Asset, ["owner"] = Owner };
        Stand.Write(thing);
        thing["hold_with"] = new JObject(people.Where(p => p.Uses.ContainsKey(Id))
            .Select(p => new JProperty(p.User, new JObject { ["hold_furniture_anim_index"] = p.Uses[Id].Motion })));
        thing["interacted_by"] = new JObject(people.Where(p => p.Holds.ContainsKey(Id))
            .Select(p => new JProperty(p.User, new Seat(0, p.Holds[Id]).Write())));
        thing.Merge(Others);
        return thing;
    }
}
