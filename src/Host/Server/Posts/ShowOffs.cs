/*
 * Turns stored posts that have an action into the JSON that a viewer gets. List and Write fetch
 * rows with the same columns in the same order, and Read makes each row fit for its viewer: it
 * hides the place, translates, fills in missing keywords and voices, and turns kept paths into
 * addresses. What a viewer may see is decided by the table seen_post in List and Count, and by
 * Doors in IsFor. Heard and Spoken do part of the same work for a record that comes without a row.
 * NextId gives numbers to every kind of post, invitations included.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Host.Bridge;
using Host.Server.Areas;
using Host.Server.Voices;
using Newtonsoft.Json.Linq;

namespace Host.Server.Posts;

/// <summary>Posts that avatars act out, as others get to see them.</summary>
sealed class ShowOffs(ServerTools tools, Signs signs, Echoes echoes, Doors doors)
{
    const int Status = 3;

    /// <summary>
    /// Keys of a show record whose values are kept as paths. Read and Heard make addresses of them,
    /// so a new key of this sort belongs here.
    /// </summary>
    public static readonly string[] Voices = ["voice_uri", "voice_uri_new"], Pictures = ["voice_icon", "state_image"];

    /// <summary>One that no post has ever had.</summary>
    public static long NextId(Store store) => store.First($"select max(post, coalesce((select max(id) from post), 0)) + 1 from last_number")!.Value.Number(0);

    /// <summary>Whether an avatar acts the post out, before their eyes.</summary>
    public bool IsFor(string viewer, long id) => doors.Shows(id, viewer) && tools.Store.First($"select 1 from post where id = {id} and acted <> ''") != null;

    /// <summary>As the 3D part reads it alone, in the language of the phone: with its records as texts.</summary>
    public JObject Write(long id, string viewer = "")
    {
        // Single throws when there is no such post. Whether the viewer may see it isn't asked
        // here; IsFor answers that.
        var post = Read(tools.Store.Rows($"""
            select p.id, p.user, u.nickname, u.avatar, p.acted, p.picture, p.at, p.privacy, p.featured, p.text, u.bot,
                exists(select 1 from post_read r where r.post = p.id and r.user = {viewer})
            from post p join user u on u.id = p.user where p.id = {id}
            """), viewer).Single();
        foreach (var key in new[] { "action_data", "show_data" }) post[key] = Json.Text(post[key]);
        return post;
    }

    /// <summary>Newest first; featured ones before all others if wanted. Only what the viewer may see.</summary>
    public List<JObject> List(string viewer, string writer, Filter filter)
    {
        var (since, id, featured, at) = (filter.Since, filter.Beside?.Id ?? 0, filter.Beside?.IsFeatured == true ? 1 : 0, filter.Beside?.At ?? 0);
        // The step is 0 for a first page, -1 for what stands before Beside in the list, and 1 for
        // what stands after it. With 0 the zeros above for Beside are never compared.
        var (step, onlyFeatured, many) = (filter.Beside == null ? 0 : filter.IsBefore ? -1 : 1, filter.IsFeatured ? 1 : 0, filter.Most);
        // Going back, the rows are sorted upwards so that the limit keeps those next to Beside,
        // and Reverse puts the newest first again. With posts at 10, 20, 30 and 40, Beside at 10
        // and a limit of 2, this finds 20 and 30 and answers 30, 20; sorted downwards it would
        // skip 20. The id decides between posts of the same time. On a first page time alone
        // leads; next to a Beside, featured posts do.
        var found = step < 0
            ? Read(tools.Store.Rows($"""
                select p.id, p.user, u.nickname, u.avatar, p.acted, p.picture, p.at, p.privacy, p.featured, p.text, u.bot,
                    exists(select 1 from post_read r where r.post = p.id and r.user = {viewer})
                from post p join user u on u.id = p.user
                where p.user = {writer} and p.acted <> '' and exists(select 1 from seen_post s where s.post = p.id and s.viewer = {viewer})
                    and (p.featured, p.at, p.id) > ({featured}, {at}, {id})
                order by p.featured, p.at, p.id limit {many}
                """), viewer).Reverse()
            : Read(tools.Store.Rows($"""
                select p.id, p.user, u.nickname, u.avatar, p.acted, p.picture, p.at, p.privacy, p.featured, p.text, u.bot,
                    exists(select 1 from post_read r where r.post = p.id and r.user = {viewer})
                from post p join user u on u.id = p.user
                where p.user = {writer} and p.acted <> '' and exists(select 1 from seen_post s where s.post = p.id and s.viewer = {viewer})
                    and p.at >= {since} and p.featured >= {onlyFeatured}
                    and ({step} = 0 or (p.featured, p.at, p.id) < ({featured}, {at}, {id}))
                order by case when {step} = 0 then 0 else p.featured end desc, p.at desc, p.id desc limit {many}
                """), viewer);
        // Read is lazy, so the posts are put together here, while the list fills.
        return [.. found];
    }

    /// <summary>How many posts of somebody the viewer may see.</summary>
    public long Count(string viewer, string writer) => tools.Store.First($"""
        select count(*) from post p where p.user = {writer} and p.acted <> ''
            and exists(select 1 from seen_post s where s.post = p.id and s.viewer = {viewer})
        """)!.Value.Number(0);

    /// <summary>A place in the list of all.</summary>
    public readonly record struct Place(long Id, bool IsFeatured, long At);

    public sealed record Filter(int Most)
    {
        /// <summary>
        /// Since and IsFeatured narrow only a first page and the pages after it; going back ignores
        /// them.
        /// </summary>
        public long Since { get; init; }
        public bool IsFeatured { get; init; }
        /// <summary>
        /// Null asks for the first page, and IsBefore then has no effect. All three parts of the
        /// place are compared, so they have to be those of the post as it was listed.
        /// </summary>
        public Place? Beside { get; init; }
        public bool IsBefore { get; init; }
    }

    /// <summary>
    /// Columns are taken by number, 0 to 11, so a change to one select has to be made in all three
    /// and here.
    /// </summary>
    IEnumerable<JObject> Read(IEnumerable<Row> rows, string viewer) => rows.Select(row =>
    {
        var acted = Json.Object(row.Text(4));
        var (show, place) = (Json.Object(acted["show"]), Json.Object(acted["place"]));
        if (viewer != row.Text(1) && !show.Get("is_show_location", false))
        {
            // Others then get 0 for lon and lat and an empty location_info. The names are
            // collected into a list first, since removing them changes the very properties being
            // gone through.
            place = [];
            foreach (var name in show.Properties().Select(part => part.Name).Where(name => name.StartsWith("custom_location_", StringComparison.Ordinal)).ToList()) show.Remove(name);
        }
        // Comes after the removal, so a hidden place has no id left by which it could be named.
        Spot.Name(show, tools.Texts);
        if (Activity.Of(acted.Get("activity", "")) is { } activity) show["activity_info"] = activity.Label(tools.Texts, one => signs.Of(one.Sign, one.Colour));
        var translation = Translation(row.Text(9), show);
        // Keywords are drawn from what the viewer will read, so a translated post gets translated
        // ones. Those already kept with the post stay as they are.
        var words = translation != "" ? translation : row.Text(9);
        if (translation != "") show["final_text"] = translation;
        if (show["voice_text_keywords"] is not JArray { Count: > 0 }) show["voice_text_keywords"] = new JArray(Keywords.Of(words));
        if (show.Get("voice_text_keywords_one", "") == "") show["voice_text_keywords_one"] = Keywords.One(words);
        foreach (var key in Pictures) show[key] = tools.Files.Absolute(show.Get(key, ""));
        if (show["props_data"] is JObject photo) photo["image_url"] = tools.Files.Absolute(photo.Get("image_url", ""));
        foreach (var key in Voices) show[key] = VoiceArea.Address(tools.Files, show.Get(key, ""));
        // Has to follow the line above, which would otherwise turn the babble's address into an
        // address once more. Simulated people babble the text as written, not its translation.
        if (row.Number(10) > 0 && row.Text(9) != "" && show.Get("voice_uri_new", "") == "") show["voice_uri_new"] = VoiceArea.Address(tools.Files, Babbled(row.Text(9), show));
        var id = row.Number(0).ToString();
        // Several values go out under two names and have to stay equal. Unread echoes are counted
        // only for the writer; everybody else gets 0.
        return new JObject
        {
            ["user_id"] = row.Text(1),
            ["userid"] = row.Text(1),
            ["nickname"] = row.Text(2),
            ["nick_name"] = row.Text(2),
            ["profile"] = tools.Files.Absolute(row.Text(3)),
            ["dress_data"] = Json.Packed(acted["outfit"]),
            ["action_data"] = acted["action"],
            ["show_data"] = show,
            ["show_off_image"] = tools.Files.Absolute(row.Text(5)),
            ["create_time"] = row.Number(6).ToString(),
            ["privacy_status"] = row.Number(7),
            ["show_off_id"] = id,
            ["uniquely_id"] = id,
            ["content_type"] = show.Get("state_image", "") == "" ? 0 : Status,
            ["lon"] = place.Get("lon", 0d),
            ["lat"] = place.Get("lat", 0d),
            ["location_info"] = place,
            ["props_content_id"] = "",
            ["echo_num"] = echoes.Count(row.Number(0)),
            ["echo_unread_num"] = viewer == row.Text(1) ? echoes.Unread(row.Number(0), viewer) : 0,
            ["is_featured"] = row.Number(8) == 1,
            ["is_feature"] = row.Number(8) == 1,
            ["is_read"] = row.Number(11) == 1,
            ["have_comments"] = true,
        };
    });

    /// <summary>Empty when the reader knows the language, or nobody has translated it.</summary>
    public string Translation(string text, JObject show)
    {
        // Compared by its beginning, so "zh-Hant" reads "zh" as well.
        bool Reads(string language) => tools.Texts.Language.StartsWith(language, StringComparison.Ordinal);
        bool Has(char first, char last) => text.Any(letter => letter >= first && letter <= last);
        // For a Chinese reader a text counts as Chinese if it has such characters, no kana, and no
        // more Latin letters than others. "我们今天去hill" has 5 against 4 and stays; "我爱 music" has 2
        // against 5 and is looked up below.
        var isChinese = Reads("zh");
        // Whoever reads one Chinese script reads the other. Japanese has these characters, too.
        if (isChinese && Has('\u4e00', '\u9fff') && !Has('\u3040', '\u30ff') && text.Count(char.IsAsciiLetter) <= text.Count(letter => letter > '\u0e00' && char.IsLetter(letter))
            || Reads("th") && Has('\u0e00', '\u0e7f')) return "";
        // Only "zh" and "en" are ever looked up, so a Thai reader gets the English words for a
        // text without Thai letters. A translation that equals the text counts as none.
        return Json.Object(show["translations"]).Get(isChinese ? "zh" : "en", "") is var translated && translated != text ? translated : "";
    }

    /// <summary>Kept words with addresses that can be heard and seen.</summary>
    public JObject Heard(JObject show)
    {
        // Works on a copy, because the caller's record has to keep its paths.
        var heard = (JObject)show.DeepClone();
        foreach (var key in Pictures) heard[key] = tools.Files.Absolute(heard.Get(key, ""));
        foreach (var key in Voices) heard[key] = VoiceArea.Address(tools.Files, heard.Get(key, ""));
        return heard;
    }

    /// <summary>The same with a voice and a word over the head, also when nobody has recorded one.</summary>
    public JObject Spoken(JObject show)
    {
        var heard = Heard(show);
        var text = show.Get("final_text", show.Get("voice_to_text", ""));
        if (text == "") return heard;
        // Babble is only for a record without either voice; a recording under one of the two keys
        // is enough to prevent it.
        if (Voices.All(key => heard.Get(key, "") == "")) heard["voice_uri_new"] = VoiceArea.Address(tools.Files, Babbled(text, show));
        if (heard.Get("voice_text_keywords_one", "") == "") heard["voice_text_keywords_one"] = Keywords.One(text);
        return heard;
    }

    /// <summary>What simulated people say is only babbled when somebody listens.</summary>
    public string Babbled(string text, JObject show)
    {
        var timbre = Timbre.Of(show.Get("timbre_id", 0L));
        // The name holds both timbre and text, so the same words in another voice are another
        // file.
        return tools.Files.Promise($"{timbre.Id} {text}", "wav", () => Babble.Say(text, timbre));
    }
}
