using System;
using System.Collections.Generic;
using System.Linq;
using Newtonsoft.Json.Linq;

namespace Host.Server.Rooms;

/// <summary>What grows along the room's open edges.</summary>
public sealed partial class Room
{
    const int PlacesPerCube = 8, OtherEdge = 4;

    public IReadOnlyList<GardenFlower> Flowers
    {
        get => [.. (Looks["flowers"] as JArray ?? []).OfType<JObject>().Select(GardenFlower.Read)];
        set => Looks["flowers"] = new JArray(value.Select(flower => flower.Write()));
    }

    /// <summary>The places for flowers: four on each edge of a cube before which there is no other cube.</summary>
    public IReadOnlyList<(int Cube, int Place)> Beds
    {
        get
        {
            var corners = Cubes.ToHashSet();
            var cubes = (Looks["block_infos"] as JArray ?? []).OfType<JObject>()
                .Select(cube => (Index: (int?)cube["index"] ?? 0, At: Cells.Read(cube["position"]))).DefaultIfEmpty();
            return [.. cubes.SelectMany(cube => Enumerable.Range(0, PlacesPerCube)
                .Where(place => !corners.Contains(place < OtherEdge ? cube.At with { X = cube.At.X + Cells.PerCube }
                    : cube.At with { Z = cube.At.Z + Cells.PerCube }))
                .Select(place => (cube.Index, place)))];
        }
    }

    /// <summary>
    /// An owner saves the garden: what stood there goes on growing, also in another place. Returns the flowers that were taken out.
    /// </summary>
    /// <param name="owned">Whether a seed of this id and asset is theirs.</param>
    /// <param name="sown">How what is new begins.</param>
    public List<GardenFlower> Plant(string user, IEnumerable<GardenFlower> wanted, Func<string, string, bool> owned, int plots,
        Func<GardenFlower, GardenFlower> sown)
    {
        if (!Owns(user)) throw new RoomConflict("room_conflict_not_yours");
        var (before, beds) = (Flowers.ToDictionary(f => f.Id), Beds.ToHashSet());
        List<GardenFlower> now = [];
        HashSet<string> ids = [];
        foreach (var flower in wanted)
        {
            var old = before.GetValueOrDefault(flower.Id);
            var isTheirs = old == null ? owned(flower.Id, flower.Asset) : old.Asset == flower.Asset;
            if (flower.Id == "" || !ids.Add(flower.Id) || !isTheirs)
                throw new RoomConflict("room_conflict_not_yours", RoomConflict.NotTheirs);
            if (flower.IsPlaced && !beds.Remove((flower.Cube, flower.Place))) throw new RoomConflict("room_conflict_place");
            now.Add(old == null ? sown(flower with { Owner = user })
                : old with { Cube = flower.Cube, Place = flower.Place });
        }
        if (now.Count(f => f.IsPlaced) > Math.Max(plots, before.Values.Count(f => f.IsPlaced)))
            throw new RoomConflict("mine_kzone_flowers_toast_noplot");
        Flowers = now;
        return [.. before.Values.Where(f => !ids.Contains(f.Id))];
    }

    /// <summary>Cubes have come, gone or moved, and flowers went along. Whatever finds no bed any more waits for one.</summary>
    void Replant(JToken wanted, int plots)
    {
        var places = (wanted as JArray ?? []).OfType<JObject>().Select(GardenFlower.Read).ToLookup(f => f.Id);
        var beds = Beds.ToHashSet();
        var left = Math.Max(plots, Flowers.Count(f => f.IsPlaced));
        Flowers = [.. Flowers.OrderByDescending(f => f.IsPlaced).Select(flower =>
        {
            var at = places[flower.Id].FirstOrDefault() ?? flower;
            var isPlaced = left > 0 && beds.Remove((at.Cube, at.Place));
            if (isPlaced) left--;
            return flower with { Cube = isPlaced ? at.Cube : -1, Place = at.Place };
        })];
    }
}
