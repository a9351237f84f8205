using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Host.Bridge;
using Newtonsoft.Json.Linq;

namespace Host.Server.Rooms;

/// <summary>The gardens of all rooms: how many places are open, whose seeds there are, and how each flower is by now.</summary>
public sealed class Garden
{
    /// <summary>Open from the start, and the most there can be of one cube.</summary>
    public const int FirstPlots = 4;

    /// <summary>How many of each kind everybody has to begin with.</summary>
    static readonly int[] firstSeeds = [3, 2, 1];

    const int Gift = 3, ToChooseFrom = 5;

    readonly ServerTools tools;
    readonly Goods goods;
    readonly Dictionary<string, FlowerKind> kinds;

    public Garden(ServerTools tools, Goods goods)
    {
        (this.tools, this.goods) = (tools, goods);
        Kinds = FlowerKind.ReadAll(tools.Catalogue);
        kinds = Kinds.ToDictionary(kind => kind.Id);
        tools.Store.Run($"""
            create table if not exists garden(space text primary key, plots integer not null, unseen integer not null, chosen integer not null,
            guided integer not null) without rowid
            """);
        tools.Store.Run($"create table if not exists flower_rest(object integer primary key, taken integer not null)");
    }

    public IReadOnlyList<FlowerKind> Kinds { get; }

    /// <summary>Null for what is no flower.</summary>
    public FlowerKind this[string asset] => kinds.GetValueOrDefault(asset ?? "");

    /// <summary>What everybody can begin with.</summary>
    public IEnumerable<FlowerKind> ForBeginners => Kinds.Where(kind => kind.Level == "B").Concat(Kinds.Where(kind => kind.Level == "A"))
        .Take(ToChooseFrom);

    /// <summary>A garden begins when somebody first asks for it: with seeds, or in bloom when its owner is simulated.</summary>
    void Begin(Room room)
    {
        if (tools.Store.Run($"insert into garden values({room.Id}, {FirstPlots}, 0, 0, 0) on conflict do nothing") == 0
            || Kinds.Count == 0) return;
        if (room.Kind != Room.Personal || IsSimulated(room.Id)) return;
        foreach (var (kind, count) in ForBeginners.Zip(firstSeeds)) GiveSeeds(room.Owners[0], kind.Id, count);
    }

    bool IsSimulated(string space) => tools.Store.First($"select bot from user where id = {space}")?.Number(0) == 1;

    Row Row(Room room)
    {
        Begin(room);
        return tools.Store.First($"select plots, unseen, chosen, guided from garden where space = {room.Id}")!.Value;
    }

    public int Plots(Room room) => (int)Row(room).Number(0);

    /// <summary>Opens more places; the owner sees them marked.</summary>
    public void AddPlots(Room room, int more)
    {
        Begin(room);
        tools.Store.Run($"update garden set plots = plots + {more}, unseen = unseen + {more} where space = {room.Id}");
    }

    /// <summary>Returns them as the 3D part shows what one got.</summary>
    public JObject GiveSeeds(string user, string asset, int count)
    {
        for (var i = 0; i < count; i++) goods.Give(user, asset);
        return Gifts(asset, count);
    }

    JObject Gifts(string asset, int count) => new()
    {
        ["asset_id"] = asset, ["image"] = PictureOf(this[asset]?.Seed), ["count"] = count, ["name"] = this[asset]?.Name ?? "",
    };

    public string PictureOf(string path) => string.IsNullOrEmpty(path) ? "" : tools.Files.Address + "content/" + path;

    /// <summary>
    /// What a wrong clock once dated ahead counts from now. What withered while it waited for a bed is a fresh seed. Simulated people look
    /// after their gardens: what has withered there is young again. Returns whether anything has changed.
    /// </summary>
    public bool Tend(Room room)
    {
        Begin(room);
        var now = tools.NowMs;
        var before = room.Flowers;
        GardenFlower[] after = [.. before.Select(f => Tended(f.Until(now), now))];
        var isChanged = !before.SequenceEqual(after);
        if (isChanged) room.Flowers = after;
        return Kinds.Count > 0 && IsSimulated(room.Id) && Grow(room, now) || isChanged;
    }

    GardenFlower Tended(GardenFlower flower, long now)
    {
        if (this[flower.Asset] is not { } kind) return flower;
        flower = flower.Recovered(kind, now);
        return flower.IsPlaced || !flower.IsWithered(kind, now) ? flower : flower with { Planted = now, Times = 0 };
    }

    bool Grow(Room room, long now)
    {
        var flowers = room.Flowers;
        if (flowers.Count == 0)
        {
            var seed = room.Id.Aggregate(7, (sum, letter) => unchecked(sum * 31 + letter)) & int.MaxValue;
            room.Flowers = [.. room.Beds.Where((_, i) => (seed >> i & 3) != 0).Select((bed, i) =>
            {
                var kind = Kinds[(seed / 7 + i / 2) % Kinds.Count];
                return new GardenFlower(goods.Give(room.Owners[0], kind.Id).ToString(CultureInfo.InvariantCulture), kind.Id,
                    room.Owners[0], bed.Cube, bed.Place)
                {
                    Planted = now - kind.Life.Bloom * ((seed + i * 5) % 7) / 4, Times = i % 3,
                };
            })];
            return true;
        }
        if (!flowers.Any(f => this[f.Asset] is { } kind && f.IsWithered(kind, now))) return false;
        room.Flowers = [.. flowers.Select((f, i) => this[f.Asset] is { } kind && f.IsWithered(kind, now)
            ? f with { Planted = now - kind.Life.Bloom * (i % 5) / 3, Taken = 0, Times = i % 3 } : f)];
        return true;
    }

    /// <summary>How the flowers are by now, by their ids.</summary>
    public JObject Details(Room room, string viewer, int? cube = null) => new(room.Flowers.Where(f => this[f.Asset] != null
        && (cube == null || f.Cube == cube))
        .Select(f => new JProperty(f.Id, f.Describe(this[f.Asset], tools.NowMs, room.Owns(viewer)))));

    /// <summary>New places are news for owners only.</summary>
    public JObject Describe(Room room, string viewer)
    {
        var row = Row(room);
        return new()
        {
            ["flower_slot_count"] = row.Number(0), ["new_slot_count"] = room.Owns(viewer) ? row.Number(1) : 0,
            ["init_flower_selected"] = row.Number(2), ["flower_detail_new"] = Details(room, viewer),
        };
    }

    /// <summary>The owner has seen which places are new.</summary>
    public void SawPlots(Room room) => tools.Store.Run($"update garden set unseen = 0 where space = {room.Id} and unseen > 0");

    /// <summary>What lists of rooms show: its kinds of flowers with their pictures.</summary>
    public JObject Summary(Room room)
    {
        var grown = room.Flowers.Where(f => f.IsPlaced).Select(f => this[f.Asset]).OfType<FlowerKind>().Distinct().ToArray();
        return new() { ["flower_types"] = grown.Length, ["flower_icons"] = new JArray(grown.Select(kind => PictureOf(kind.Picture))) };
    }

    public bool HasMature(Room room) => room.Flowers.Any(f => f.IsPlaced && this[f.Asset] is { } kind && f.IsMature(kind, tools.NowMs));

    public bool HasEnergy(Room room) => Ready(room, null).Any();

    /// <summary>Takes it: who comes later finds none. The caller keeps the room.</summary>
    public long TakeEnergy(Room room, int cube, string user)
    {
        var flowers = Ready(room, cube).ToList();
        var ready = flowers.Select(f => f.Id).ToHashSet();
        var energy = flowers.Sum(f => f.Worth(this[f.Asset], tools.NowMs, room.Owns(user)));
        room.Flowers = [.. room.Flowers.Select(f => ready.Contains(f.Id) ? f with { Taken = tools.NowMs, Times = f.Times + 1 } : f)];
        return energy;
    }

    IEnumerable<GardenFlower> Ready(Room room, int? cube) =>
        room.Flowers.Where(f => f.IsPlaced && (cube == null || f.Cube == cube) && this[f.Asset] is { } kind
            && f.UntilEnergy(kind, tools.NowMs) == 0);

    /// <summary>Everything that has withered begins anew where it stands. Returns how many.</summary>
    public int PlantAgain(Room room)
    {
        var now = tools.NowMs;
        var withered = room.Flowers.Where(f => this[f.Asset] is { } kind && f.IsWithered(kind, now)).Select(f => f.Id).ToHashSet();
        if (withered.Count > 0) room.Flowers = [.. room.Flowers.Select(f => withered.Contains(f.Id) ? f with { Planted = now, Times = 0, PlantedWas = 0, TakenWas = 0 } : f)];
        return withered.Count;
    }

    /// <summary>Saves what an owner planted. Returns the seeds that came back of what was taken out.</summary>
    /// <param name="isGuided">Once, while a newcomer is shown around, what they plant blooms at once.</param>
    /// <param name="elsewhere">Grows in another room of theirs.</param>
    public JArray Save(Room room, string user, IEnumerable<GardenFlower> wanted, bool isGuided, HashSet<string> elsewhere)
    {
        Tend(room);
        var row = Row(room);
        isGuided &= row.Number(3) == 0;
        var gone = room.Plant(user, wanted, (id, asset) => !elsewhere.Contains(id) && IsSeedOf(user, id, asset), (int)row.Number(0), flower => flower with
        {
            Planted = tools.NowMs - (isGuided && this[flower.Asset] is { } kind ? kind.Life.Bloom : 0), Taken = LastTaken(flower.Id), Times = 0,
            PlantedWas = 0, TakenWas = 0,
        });
        if (isGuided) tools.Store.Run($"update garden set guided = 1 where space = {room.Id}");
        foreach (var flower in gone.Where(f => f.Taken > 0))
            tools.Store.Run($"insert or replace into flower_rest values({flower.Id}, {flower.Taken})");
        return new(gone.GroupBy(f => f.Asset).Select(kind => Gifts(kind.Key, kind.Count())));
    }

    /// <summary>A flower that is planted anew gives energy no sooner than if it had stayed.</summary>
    long LastTaken(string flower) => tools.Store.First($"select taken from flower_rest where object = {flower}")?.Number(0) ?? 0;

    bool IsSeedOf(string user, string thing, string asset) =>
        this[asset] != null && long.TryParse(thing, out var id)
            && tools.Store.First($"select 1 from owned where object_id = {id} and user = {user} and asset = {asset}") != null;

    /// <summary>A newcomer's first choice, once. Returns how many seeds came of it.</summary>
    public int Choose(Room room, string asset)
    {
        if (ForBeginners.All(kind => kind.Id != asset)) throw new ServerError(ServerError.NotFound, "no seed to begin with: " + asset);
        Begin(room);
        if (tools.Store.Run($"update garden set chosen = 1 where space = {room.Id} and chosen = 0") == 0) return 0;
        GiveSeeds(room.Owners[0], asset, Gift);
        return Gift;
    }

    /// <summary>Somebody's seeds that aren't planted, by kind: what they have most of first. Kinds that are all planted come last.</summary>
    public JArray SeedsOf(Room own, HashSet<string> planted)
    {
        Begin(own);
        var owned = goods.OwnedBy(own.Owners[0]);
        return new(Kinds.Where(kind => owned.Contains(kind.Id))
            .Select(kind => (kind, seeds: owned[kind.Id].Select(id => id.ToString(CultureInfo.InvariantCulture))
                .Where(id => !planted.Contains(id)).ToArray()))
            .OrderByDescending(k => k.seeds.Length).Select(k => new JObject
            {
                ["object_id_list"] = new JArray(k.seeds), ["image"] = PictureOf(k.kind.Seed), ["red_dot_flag"] = 0, ["update_time"] = "",
                    ["level"] = k.kind.Level,
                ["name_key"] = k.kind.Name, ["limit_count"] = 0, ["seed_id"] = k.kind.Id, ["asset_id"] = k.kind.Id, ["use_status"] = "",
            }));
    }
}
