/*
 * Decides when the simulated members of one karaoke take or choose a song, and what they remark
 * between songs. Look starts a loop that calls See until it returns null, so it has to be called
 * again after later room events. See reads the room, then assigns a waiting wish through Take or,
 * once others have had time to choose, picks a song itself. Talk records each finished song, which
 * See avoids for a while, and Take records who sang, by which See orders the next singers.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Host.Bridge;
using Host.Server;
using Host.Server.Play.Quiz;
using Newtonsoft.Json.Linq;
using Kara = Kivoro.Kivkara.Protobuf;

namespace Host.People.Karaoke;

/// <summary>The simulated people at one karaoke: they see to it that somebody sings, and talk between the songs.</summary>
sealed class KaraokeCompany(Town town, string room) : Tablemates(town, room, Place.Karaoke, lines)
{
    static readonly QuizWords lines = new("karaoke-remarks");

    const int Good = 45, Great = 75, ATurnLater = 3;

    /// <summary>How long somebody real has to choose first.</summary>
    const double Polite = 6, AtFirst = 9;

    /// <summary>What was sung lately, and who sang it, the last first.</summary>
    readonly List<string> songs = [], singers = [];

    /// <summary>Who sings now; null for nobody.</summary>
    public string Singer { get; set; }

    protected override bool IsBusy(string user) => user == Singer;

    /// <summary>
    /// isLooking keeps a single loop running however often Look is called; hasSung shortens the
    /// wait from AtFirst to Polite once a song was taken here.
    /// </summary>
    bool isLooking, hasSung;
    long talked;

    string NameOf(string user) => Tools.Store.First($"select nickname from user where id = {user}")?.Text(0) ?? "";

    /// <summary>Something that belongs to a moment, such as "hello". Among themselves they needn't say it.</summary>
    public async Task Remark(string user, string sign, params (string Name, string Word)[] words)
    {
        // With only simulated members nothing is said and no turn is asked for.
        if ((await Members()).Exists(one => !Town.Has(one.Get("user", ""))) && await Turn(() => !IsBusy(user))) await Say(user, sign, words);
    }

    /// <summary>Whether anybody wishes for a song, or it is quiet.</summary>
    public async void Look()
    {
        if (isLooking || HasEnded) return;
        isLooking = true;
        try
        {
            await Tools.Delay(1.5);
            while (!HasEnded && await See() is { } after) await Tools.Delay(after);
        }
        catch (ServerError e) { Tools.Log.Write("Nobody wants to sing: " + e.Message); }
        catch (Exception e) { Tools.Log.Error("Nobody sings: " + e); }
        finally { isLooking = false; }
    }

    /// <summary>Null when there is nothing more to do, else when to look again.</summary>
    async Task<double?> See()
    {
        var members = (await Members()).Where(one => one.Get("seat", -1) >= 0).Select(one => one.Get("user", "")).ToList();
        // Whoever never sang gets a random key from -8 to -1 and comes first. With singers [B, A],
        // B gets 2 and A gets 1, so the order is C, who has not sung, then A, then B.
        var mine = members.Where(Town.Has).OrderBy(user => singers.IndexOf(user) is >= 0 and var at ? singers.Count - at : -Tools.Random.Next(1, 9)).ToList();
        if (mine.Count == 0 || await Town.VisitorOf(mine[0]).Get("phone/karaoke") is not JObject state) return null;
        var queue = (state["queue"] as JArray ?? []).OfType<JObject>().ToList();
        // Prefers somebody neither queued nor singing; if there is nobody, mine[0] sings again.
        var next = mine.Find(user => queue.TrueForAll(one => one.Get("singer", "") != user) && (state["now"] as JObject)?.Get("singer", "") != user) ?? mine[0];
        // An entry without a singer is a wish. One is taken per pass, and the 0.5 brings the loop
        // back for the next.
        if (queue.Find(one => one.Get("singer", "") == "") is { } wish)
        {
            await Take(next, "phone/karaoke/take", new JObject { ["choice"] = wish["choice"] });
            await Remark(next, "wish", ("name", NameOf(wish.Get("by", ""))), ("song", wish.Get("title", "")));
            return 0.5;
        }
        var isQuiet = state.Get("phase", "") is "waiting" or "result" && queue.Count == 0;
        if (!isQuiet)
        {
            waited = false;
            return null;
        }
        // Guests first.
        if (!waited)
        {
            // The first quiet pass only starts the wait; a song is chosen if the next pass finds
            // it still quiet, and a busy one clears the flag.
            waited = true;
            return hasSung ? Polite : AtFirst;
        }
        waited = false;
        var all = (state["songs"] as JArray ?? []).OfType<JObject>().ToList();
        // Bars the songs sung last but leaves at least two: of 10 different songs the 8 latest are
        // out. An empty list makes First throw, which Look logs.
        var song = all.Where(one => !songs.Take(all.Count - 2).Contains(one.Get("id", ""))).OrderBy(_ => Tools.Random.Next()).First();
        await Take(next, "phone/karaoke/choose", new JObject { ["song"] = song["id"], ["sing"] = 1 });
        await Remark(next, "next", ("song", song.Get("title", "")));
        return null;
    }

    bool waited;

    async Task Take(string user, string path, JObject parameters)
    {
        parameters["skill"] = (int)(100 * Character.Of(Town.VisitorOf(user).Profile, "musical"));
        await Town.VisitorOf(user).Post(path, parameters);
        // Reached only if the post did not throw, so a failed attempt leaves the order of singers
        // alone.
        hasSung = true;
        singers.Insert(0, user);
    }

    /// <summary>Once after each song, whoever hears first that it is over.</summary>
    public async void Talk(Kara.IMTurnResult.Message over)
    {
        if (talked == over.PanoramicInfo.RoomRound.TurnId) return;
        talked = over.PanoramicInfo.RoomRound.TurnId;
        // Noted before the check for Abort, so a song broken off counts as sung lately, too.
        songs.Insert(0, over.PanoramicInfo.CurSingerInfo.Song.MusicId);
        // Nobody judges what was broken off.
        if (over.PanoramicInfo.TurnPhase == (int)Kara.Common.TurnPhase.Abort) return;
        try
        {
            var (singer, score) = (over.PanoramicInfo.CurSingerInfo.SingerUid, int.Parse(over.TurnResult.AccuracyScore, System.Globalization.CultureInfo.InvariantCulture));
            var others = over.PanoramicInfo.PlayersOnMics.Select(one => one.PlayerUid).Where(user => Town.Has(user) && user != singer).OrderBy(_ => Tools.Random.Next()).ToList();
            // Whoever sang well hears of it another day, too.
            if (!Town.Has(singer) && score >= Good && others.Count > 0) Town.Minds.Of(others[0]).Remember(singer, Fact.Sung(over.PanoramicInfo.CurSingerInfo.Song.Name, Town.Minds.Memory.Now));
            await Tools.Delay(1.5);
            var name = ("name", NameOf(singer));
            // Two speak up for a real singer, one for a simulated one. A score of 80 gives
            // "great", 60 "good" and 30 "brave".
            foreach (var user in others.Take(Town.Has(singer) ? 1 : 2)) await Remark(user, score >= Great ? "great" : score >= Good ? "good" : "brave", name);
            if (Town.Has(singer) && Tools.Random.Next(2) == 0) await Remark(singer, "phew");
            var quiet = over.PanoramicInfo.PlayersOnMics.FirstOrDefault(one => !Town.Has(one.PlayerUid) && one.PlayerUid != singer)?.PlayerUid;
            // Only when the turn id divides by 3. The last of the shuffled list speaks, who among
            // three or more has not just remarked on the song.
            if (quiet != null && others.Count > 1 && talked % ATurnLater == 0) await Remark(others[^1], "your turn", ("name", NameOf(quiet)));
        }
        catch (ServerError e) { Tools.Log.Write("Nobody says how it was: " + e.Message); }
        catch (Exception e) { Tools.Log.Error("A talk about a song was interrupted: " + e); }
    }
}
