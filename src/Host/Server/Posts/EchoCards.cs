/*
 * Turns stored answers to a post into the cards that a viewer sees on its square. Of picks and
 * orders the echoes, one for each person, and Write makes a card of one of them, with ShowOf
 * giving its words and Describe adding the person behind it. Describe can also fill a card that
 * was begun elsewhere, as it only sets fields on the object it is given. IdOf and EchoOf translate
 * between an echo's number and the id it has among posts, so 12 becomes "echo12" and back.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Host.Bridge;
using Host.Server.Areas;
using Host.Server.Voices;
using Newtonsoft.Json.Linq;

namespace Host.Server.Posts;

/// <summary>Answers to posts as they stand on a square: everybody once, with what they said last or what is asked for.</summary>
sealed class EchoCards(ServerTools tools, ShowOffs showOffs, Echoes echoes)
{
    /// <summary>
    /// Looked counts echoes, not people: whoever answered only before the newest 400 gets no card.
    /// </summary>
    const int Looked = 400, ByFriend = 8000, JustNow = 3000, FirstOfAll = 4000;
    const long Fresh = 600_000;

    readonly Acting acting = new(tools.Catalogue);

    /// <summary>An answer's id where posts have theirs.</summary>
    public static string IdOf(Echo echo) => "echo" + echo.Id;

    /// <summary>0 for what is no answer's.</summary>
    public static long EchoOf(string id) => id.StartsWith("echo") && long.TryParse(id.AsSpan(4), out var number) ? number : 0;

    /// <summary>The one that is wanted first, then the viewer, then those whom they haven't seen yet, the latest first.</summary>
    public List<Echo> Of(long post, string viewer, long since = long.MaxValue, long wanted = 0)
    {
        // Sorted twice: DistinctBy keeps the first of each person, so the wanted echo must lead
        // before it. With 9 by A, 8 by B and 7 by A, wanting 7 leaves 7 and 8. The sorts are
        // stable, so newest first holds among equals.
        bool IsWanted(Echo echo) => echo.Id == wanted;
        return
        [
            .. echoes.Of(post, viewer, Looked).OrderByDescending(IsWanted).DistinctBy(echo => echo.From)
                .OrderByDescending(IsWanted).ThenByDescending(echo => echo.From == viewer).ThenByDescending(echo => IsNew(echo, viewer, since)),
        ];
    }

    /// <summary>
    /// With the default since of Of, long.MaxValue, nothing is new.
    /// </summary>
    public static bool IsNew(Echo echo, string viewer, long since) => echo.From != viewer && echo.At > since;

    public string FaceOf(string user) => tools.Files.Absolute(tools.Store.First($"select avatar from user where id = {user}")?.Text(0) ?? "");

    /// <param name="index">Its place on the square, from the middle outwards.</param>
    public JObject Write(Echo echo, string viewer, int index, bool isNew, bool isFirst)
    {
        var show = ShowOf(echo);
        var card = new JObject
        {
            ["show_off_id"] = echo.Post.ToString(),
            ["echo_show_off_id"] = IdOf(echo),
            ["action_data"] = Json.Text(echo.Action.Count > 0 && echo.Kind == Echo.Words ? echo.Action : acting.Of(Mood.Of(echo.Text))),
            ["show_data"] = Json.Text(show),
            ["location_info"] = echo.Place.Count > 0 ? Json.Text(echo.Place) : "",
            ["lon"] = echo.Place.Get("lon", 0d),
            ["lat"] = echo.Place.Get("lat", 0d),
            ["create_time"] = echo.At.ToString(),
            ["index"] = index,
            ["unread"] = isNew,
        };
        // Must come before the label, which reads the follow_status set here.
        Describe(card, echo.From, viewer, echo.Outfit);
        // The first case that fits wins: one's own has no label, then come ten minutes of being
        // fresh, then the first answer, then somebody the viewer follows.
        card["label_level"] = echo.From == viewer ? 0 : tools.NowMs - echo.At < Fresh ? JustNow : isFirst ? FirstOfAll : card.Get("follow_status", 0) == 1 ? ByFriend : 0;
        return card;
    }

    /// <summary>Who somebody is, and how the viewer and they stand to each other.</summary>
    public void Describe(JObject card, string user, string viewer, JObject outfit = null)
    {
        // The friend table is joined once for each direction; the viewer's own note name goes
        // before the nickname. For an unknown user the card stays as it was.
        if (tools.Store.First($"""
            select case when mine.notename <> '' then mine.notename else u.nickname end, u.avatar, u.outfit, u.brief, u.vip, mine.user is not null, theirs.user is not null, coalesce(mine.is_bff, 0)
            from user u left join friend mine on mine.user = {viewer} and mine.friend = u.id left join friend theirs on theirs.user = u.id and theirs.friend = {viewer}
            where u.id = {user}
            """) is not { } row) return;
        card["userid"] = user;
        card["nick_name"] = row.Text(0);
        card["profile"] = tools.Files.Absolute(row.Text(1));
        // Without an outfit, clothes already on the card stay. An empty outfit is replaced by what
        // the user wears now.
        if (outfit != null || card["dress_data"] == null) card["dress_data"] = Json.Packed(outfit is { Count: > 0 } ? outfit : new JRaw(row.Text(2)));
        card["tag_names"] = Tags.Of(tools, row.Text(3));
        card["is_vip"] = row.Number(4) == 1;
        card["follow_status"] = row.Number(5);
        card["followed_status"] = row.Number(6);
        card["is_bff"] = row.Number(7);
        card["online_status"] = Presence.Of(tools, user);
        card["privacy_area_status"] = 0;
        card["user_type"] = 0;
        card["five_flag"] = false;
    }

    /// <summary>Who threw something says so.</summary>
    public JObject ShowOf(Echo echo)
    {
        if (echo.Kind == Echo.Words) return showOffs.Spoken(echo.Show);
        var words = tools.Texts.Of("echo_threw").Replace("%n", echo.Times.ToString()).Replace("%s", tools.Texts.Of(echo.NameKey == "" ? "echo_things" : echo.NameKey));
        return new JObject { ["final_text"] = words, ["voice_to_text"] = words, ["voice_text_keywords_one"] = "× " + echo.Times, ["voice_emotion_color"] = Mood.All[0].Colour };
    }
}
