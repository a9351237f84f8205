using System;
using System.Collections.Generic;
using System.Linq;
using Host.Songs;
using Newtonsoft.Json;

namespace Host.Server.Play.Karaoke;

/// <summary>A song that somebody has chosen.</summary>
/// <param name="By">Who wants to hear it.</param>
public sealed record SongChoice(int Id, [property: JsonConverter(typeof(SongById))] Song Song, string By)
{
    /// <summary>Null until somebody says that they sing it.</summary>
    public string Singer { get; set; }

    /// <summary>How well a simulated voice sings, from 0 to 1; null for one that comes through a microphone.</summary>
    public double? Skill { get; set; }
}

/// <summary>A song is kept by its name.</summary>
sealed class SongById : JsonConverter<Song>
{
    public override Song ReadJson(JsonReader reader, Type objectType, Song existingValue, bool hasExistingValue, JsonSerializer serializer) =>
        SongBook.Of(reader.Value as string) ?? throw new JsonSerializationException($"there is no song \"{reader.Value}\" any more");

    public override void WriteJson(JsonWriter writer, Song value, JsonSerializer serializer) => writer.WriteValue(value.Id);
}

/// <summary>What goes on in a karaoke room: who sings what after whom, and how the one who sings now is liked.</summary>
public sealed class KaraokeTable
{
    public const int MostOfOne = 2, MostInAll = 10;

    const int Hottest = 100;
    const double PerLike = 14, PerDislike = -8;

    /// <summary>From how much heat on a level begins.</summary>
    static readonly int[] levels = [20, 45, 75];

    [JsonProperty] int choices;

    /// <summary>In the order in which they will be sung.</summary>
    public List<SongChoice> Queue { get; } = [];

    /// <summary>Being sung, or sung just before; null before the first.</summary>
    [JsonProperty] public SongChoice Now { get; private set; }

    /// <summary>Counts the songs that somebody began with.</summary>
    [JsonProperty] public long Turn { get; private set; }

    /// <summary>Every phone makes the same dance out of it. 0 would be another one each time.</summary>
    [JsonProperty] public int Seed { get; private set; }

    /// <summary>Which chorus the singer's stage has begun last; -1 for none.</summary>
    public int Chorus { get; set; } = -1;

    [JsonProperty] public HashSet<string> Likes { get; private set; } = [];

    [JsonProperty] public HashSet<string> Dislikes { get; private set; } = [];

    [JsonProperty] public int Score { get; private set; }

    /// <summary>Somebody has left or given up in the middle.</summary>
    public bool IsCutShort { get; set; }

    /// <summary>Whose phones have the music.</summary>
    [JsonProperty] public HashSet<string> Loaded { get; private set; } = [];

    /// <summary>The singer's microphone was open before.</summary>
    public bool WasHeard { get; set; }

    /// <summary>From 0 to 100: how the room takes it.</summary>
    [JsonProperty] public double Heat { get; private set; }

    [JsonIgnore] public int HeatLevel => levels.Count(level => Heat >= level);

    /// <summary>How far it is to the next level, in percent.</summary>
    [JsonIgnore] public int ToNext => HeatLevel == levels.Length ? Hottest : (int)(100 * (Heat - levels.ElementAtOrDefault(HeatLevel - 1)) / (levels[HeatLevel] - levels.ElementAtOrDefault(HeatLevel - 1)));

    /// <param name="isReal">Those whom this program plays let others go first.</param>
    public SongChoice Choose(Song song, string by, bool isReal)
    {
        var choice = new SongChoice(++choices, song, by);
        var before = isReal ? Queue.FindIndex(one => one.Skill != null && one.Singer == one.By) : -1;
        Queue.Insert(before < 0 ? Queue.Count : before, choice);
        return choice;
    }

    /// <summary>The next song that somebody who is here will sing; null for none.</summary>
    public SongChoice Begin(Func<string, bool> isHere, int seed)
    {
        Queue.RemoveAll(choice => !isHere(choice.Singer ?? choice.By));
        if (Queue.Find(choice => choice.Singer != null) is not { } next) return null;
        Queue.Remove(next);
        (Now, Seed, Chorus, Score, Heat, IsCutShort) = (next, Math.Max(1, seed), -1, 0, 0, false);
        (Likes, Dislikes, Loaded) = ([], [], []);
        Turn++;
        return next;
    }

    /// <summary>Who has gone sings nothing: what somebody else wished for waits for another singer.</summary>
    public void Forget(string user)
    {
        Queue.RemoveAll(choice => choice.By == user && (choice.Singer ?? user) == user);
        foreach (var choice in Queue.Where(choice => choice.Singer == user)) (choice.Singer, choice.Skill) = (null, null);
    }

    /// <summary>The singer can't: the song waits for somebody else.</summary>
    public void Pass() => Queue.Insert(0, new SongChoice(Now.Id, Now.Song, Now.By));

    /// <summary>One like or dislike for each, and none for oneself; false when it changes nothing.</summary>
    public bool Like(string user, bool isLike)
    {
        var (mine, other) = isLike ? (Likes, Dislikes) : (Dislikes, Likes);
        if (user == Now.Singer || other.Contains(user) || !mine.Add(user)) return false;
        Warm(isLike ? PerLike : PerDislike);
        return true;
    }

    /// <summary>Who sings well warms the room the more, the longer it lasts.</summary>
    public void Hear(int score, double seconds)
    {
        Score = Math.Clamp(score, 0, 100);
        Warm(Math.Max(0, Score - 30) * seconds / 55);
    }

    void Warm(double by) => Heat = Math.Clamp(Heat + by, 0, Hottest);
}
