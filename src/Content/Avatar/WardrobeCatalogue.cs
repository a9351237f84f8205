/*
 * Builds the JSON of what can be worn and queues the pictures that belong to it. Write goes
 * through menus, people and neighbours on one thread; Item, Person and Neighbour return their JSON
 * at once but only put their drawings into a shared bag, which runs in parallel at the very end.
 * The sequences are lazy, so a drawing is queued only when a JArray takes in its items, and that
 * must happen before the last step. Neither the bag nor the set of drawn names is cleared, so one
 * instance serves one Write.
 */
using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Numerics;
using System.Threading.Tasks;
using Content.Modelling;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Content.Avatar;

/// <summary>What the phone app's server offers to wear: "server/dress.json", "server/newcomer.json" and a picture of everything.</summary>
/// <param name="texts">Keys of what things are called.</param>
/// <param name="keep">Gives the picture of a name from an earlier build, where that is still right, else lets it be drawn.</param>
public sealed class WardrobeCatalogue(IReadOnlyDictionary<string, Model> models, IReadOnlySet<string> texts, Action<string, byte[]> write, Func<string, Func<byte[]>, byte[]> keep)
{
    /// <summary>
    /// The constant hides the class of the same name, which is why that one is written
    /// Avatar.Pictures below.
    /// </summary>
    const string Pictures = "server/wardrobe/";

    /// <summary>As many as live in town.</summary>
    const int OtherWomen = 76, OtherMen = 68;

    /// <summary>
    /// A menu's place here gives its id, from 1 for "Tops" to 9 for "Brows", so a new one in
    /// between shifts the ids after it. Write also looks for "Outfits" and "Glasses" by title.
    /// </summary>
    static readonly (string Title, string Slot)[] menus =
        [("Tops", "top"), ("Bottoms", "bottom"), ("Hair", "hair"), ("Shoes", "shoes"), ("Outfits", "suit"), ("Hats", "hat"), ("Glasses", "glasses"), ("Eyes", "eyes"), ("Brows", "brows")];

    /// <summary>In coins; everything else is free.</summary>
    static readonly Dictionary<string, int> prices = new()
    {
        ["suit_bear_onesie_panda"] = 180, ["top_varsity_jacket_plum"] = 120, ["bottom_tulle_skirt_sea"] = 90, ["shoes_bunny_slippers_white"] = 60, ["hat_cat_ears_white"] = 80, ["glasses_heart"] = 40,
    };

    /// <summary>Looks that are put on as a whole.</summary>
    static readonly (string Look, string Title)[] sets =
    [
        ("mia", "Heart to heart"), ("ana", "After class"), ("ivy", "Tea party"), ("may", "Summer walk"), ("joy", "Cat café"), ("sky", "Stargazing"),
        ("sue", "By the harbour"), ("noa", "Quiet library"), ("sam", "Garden day"), ("kai", "Skate park"), ("leo", "Long weekend"), ("max", "Up the hill"), ("ben", "Bear hug"), ("zoe", "Big city"),
    ];

    /// <summary>
    /// Keys of Looks.All that get gender 1; a key not listed here gets 2.
    /// </summary>
    static readonly string[] men = ["kim", "leo", "max", "sam", "ben", "kai"];

    /// <summary>Behind people in their profile pictures.</summary>
    static readonly int[] behind = [0xFBE2D4, 0xFFE7AE, 0xCDEBDF, 0xCFE4F8, 0xE4D9F7, 0xFFD3CC];

    readonly ConcurrentBag<Action> drawings = [];
    /// <summary>
    /// Names of pictures already queued, so that items sharing one, as the skin tones share "skin",
    /// have it drawn once.
    /// </summary>
    readonly HashSet<string> drawn = [];
    /// <summary>
    /// Set at the start of Write, before a drawing can run; the second one draws the ".parts"
    /// pictures.
    /// </summary>
    Thumbnails pictures, parts;
    /// <summary>
    /// Counts people and neighbours together, so the backdrops go on in turn from one group to the
    /// next.
    /// </summary>
    int shown;

    public void Write()
    {
        (pictures, parts) = (new(models), new(models, true));
        var list = new JArray();
        foreach (var (title, slot) in menus)
            list.Add(Menu(list.Count + 1, title, "dress", Pieces(slot)));
        IEnumerable<JObject> Pieces(string slot)
        {
            var pieces = models.Values.Where(m => m.Slot == slot && !m.Name.StartsWith("QV_") && !AvatarLibrary.IsPrize(m.Name))
                .OrderBy(m => m.Facts.ContainsKey("VariantOf")).ThenBy(m => m.Name, StringComparer.Ordinal); // each cut once, then its other colours
            return pieces.Select(piece =>
            {
                var item = Item(AvatarLibrary.AssetId(piece.Name), piece.Name, Title(piece.Name), drawer => drawer.Piece(piece.Name), slot is "hair" or "hat" or "glasses" or "ears" or "eyes" or "brows");
                // Item has set the price to 0, which stands unless the piece is listed: 180 coins
                // become 1,800,000.
                if (prices.TryGetValue(piece.Name, out int coins))
                    item["price"] = coins * 10_000L;
                if (slot == "hair")
                    item["colors"] = Colours("HairColor", Faces.HairColours);
                if (slot == "brows")
                    item["colors"] = Colours("EyeBrowColor", Faces.HairColours);
                if (slot == "eyes")
                {
                    // Besides the item's own picture there is one for each iris, ending in
                    // ".eyecolor_1.png" and so on. The file name holds the same id as the entry in
                    // "colors", so the two can be paired.
                    item["colors"] = Colours("EyeColor", Faces.EyeColours);
                    foreach (var (i, iris) in Faces.EyeColours.Index())
                        drawings.Add(() => write($"{Pictures}{piece.Name}.{ColourId("EyeColor", i)}.png", keep($"{piece.Name}.{ColourId("EyeColor", i)}", () => pictures.Piece(piece.Name, iris))));
                }
                return item;
            });
        }
        list.Add(Menu(list.Count + 1, "Face", "facial", Faces.Shapes.Select(s => Item(s.Key, s.Key, Title(s.Key), drawer => s.Key.StartsWith("mouth")
            ? drawer.Face(Thumbnails.Skin, Thumbnails.Hair, null, s.Value, height: 1.835f, wide: 7.5f)
            : drawer.Face(Thumbnails.Skin, Thumbnails.Hair, null, s.Value), true))));

        // Made into an array because it is read twice, for the menu and for the newcomer; a lazy
        // sequence would build the items and queue the parts picture again.
        var tones = Faces.SkinTones.Select((tone, i) =>
        {
            string id = ColourId("skin", i);
            // Item does not check the ".parts" pictures for repeats, so only the first tone asks
            // for the one they share.
            var item = Item(id, "skin", "Skin " + (i + 1), drawer => drawer.Face(Thumbnails.Skin, Thumbnails.Hair, null, height: 1.850f, wide: 8.6f), i == 0);
            item["card"] = new JObject { ["color_info"] = Skin(i, tone) };
            return item;
        }).ToArray();
        list.Add(Menu(list.Count + 1, "Skin", "color", tones));
        // The list still follows the order of menus here, so the place after "Outfits" is 4 + 1 =
        // 5. The id comes from the count instead, which makes this menu 12 although it stands
        // sixth.
        int beside = Array.FindIndex(menus, m => m.Title == "Outfits") + 1;
        list.Insert(beside, Menu(list.Count + 1, "Ready to wear", "dress", sets.Select(set => Set(set.Look, set.Title))));

        // Numbers of menus stay, whatever comes between them.
        Beside("Glasses", "Earrings", "dress", Pieces("ears"));
        // The order of these calls matters: "In hand" goes after "Earrings", which the call before
        // has put there. By the count, Earrings, In hand, Face paint and On the back get ids 13 to
        // 16.
        Beside("Earrings", "In hand", "dress", Pieces("held"));
        Beside("Face", "Face paint", "sticker",
        [
            .. FacePaint.All.Select(paint => Item(paint.Name, paint.Name, Title(paint.Name), drawer => drawer.Painted(paint), true)),
            .. FaceGems.All.Select(gems => Item(gems.Name, gems.Name, Title(gems.Name), drawer => drawer.Adorned(gems), true)),
        ]);
        Beside("In hand", "On the back", "dress", Pieces("back"));
        // Counts the menus before the named one and inserts right after it. A title that is not in
        // the list would count all of them, and the insert would throw.
        void Beside(string other, string title, string wear, IEnumerable<JObject> items) =>
            list.Insert(list.TakeWhile(m => (string)m["name_key"] != Key(other)).Count() + 1, Menu(list.Count + 1, title, wear, items));

        // Whoever is known by their look lends it to nobody.
        var people = Looks.All.Where(l => l.Key is not ("bare" or Chat.MatchMaker.Look)).Select(l => Person(l.Key, l.Value, men.Contains(l.Key)))
            .Concat(Neighbours.Women.Select((look, i) => Person("woman_" + (i + 1), look, false)))
            .Concat(Neighbours.Men.Select((look, i) => Person("man_" + (i + 1), look, true)));
        // Women come before men, and the numbers in the names start again at 1 for each.
        var others = new[] { false, true }.SelectMany(areMen => Neighbours.Others(areMen, areMen ? OtherMen : OtherWomen).Select((look, i) => Neighbour($"{(areMen ? "man" : "woman")}_of_the_town_{i + 1}", look, areMen)));
        // The sequences run here, people before neighbours. That queues their drawings and settles
        // who gets which backdrop, so swapping the two changes the portraits.
        Save("dress", new() { ["menus"] = list, ["looks"] = new JArray(people), ["neighbours"] = new JArray(others) });
        JObject Person(string name, Look look, bool isMan)
        {
            var outfit = Outfit(look);
            string picture = "person_" + name, path = Pictures + picture + ".png";
            string figure = "figure_" + name, whole = Pictures + figure + ".png";
            string portrait = Pictures + "portrait_" + name + ".png";
            // Picked now and not inside the drawing, as drawings run in no fixed order and would
            // deal the colours out differently each time. The seventh person gets the first colour
            // again, since 6 % 6 = 0.
            int colour = behind[shown++ % behind.Length];
            drawings.Add(() =>
            {
                // The bust goes through keep without a backdrop, so changing a colour in behind
                // needs no new bust; the portrait is put together afresh.
                var bust = keep(picture, () => pictures.Bust(look));
                write(path, bust);
                write(portrait, Avatar.Pictures.Before(bust, colour));
            });
            drawings.Add(() => write(whole, keep(figure, () => pictures.Figure(look))));
            (outfit["picture"], outfit["portrait"], outfit["figure"], outfit["gender"]) = (path, portrait, whole, isMan ? 1 : 2);
            return outfit;
        }

        // They are seen in other colours than these, so there is no picture of the whole.
        JObject Neighbour(string name, Look look, bool isMan)
        {
            var outfit = Outfit(look);
            string portrait = Pictures + "portrait_" + name + ".png";
            int colour = behind[shown++ % behind.Length];
            // The bust only passes through keep and is not written by itself. "_of_the_town_" in
            // the name keeps its key apart from those of Person, such as "person_woman_1".
            drawings.Add(() => write(portrait, Avatar.Pictures.Before(keep("person_" + name, () => pictures.Bust(look)), colour)));
            (outfit["portrait"], outfit["gender"]) = (portrait, isMan ? 1 : 2);
            return outfit;
        }

        // The tones already belong to the tree of the menus, so their colours are cloned for this
        // second document.
        Save("newcomer", new()
        {
            ["skin_tones"] = new JArray(tones.Select(t => new JObject { ["thumb_path"] = t["thumb_path"], ["color_info"] = t["card"]["color_info"].DeepClone() })),
        });
        // Both JSON files are written by now. The drawings call write, keep and the two Thumbnails
        // from several threads at once, so these must bear that; an exception in a drawing comes
        // out as an AggregateException.
        Parallel.ForEach(drawings, draw => draw());
    }

    /// <summary>
    /// On one line, in UTF-8 without a byte order mark.
    /// </summary>
    void Save(string name, JObject json) => write("server/" + name + ".json", System.Text.Encoding.UTF8.GetBytes(json.ToString(Formatting.None)));

    /// <summary>Looked at from near, as shoes are.</summary>
    static readonly string[] ofTheHead = ["Hair", "Hats", "Glasses", "Earrings", "Eyes", "Brows", "Face", "Face paint", "Skin"];

    /// <summary>
    /// "Face paint" becomes "wardrobe_face_paint". Beside finds menus by this key, so two titles
    /// must not lead to the same one.
    /// </summary>
    static string Key(string title) => "wardrobe_" + title.ToLowerInvariant().Replace(' ', '_');

    /// <summary>
    /// The number in "near" is 2 for shoes, 1 for a title in ofTheHead and 0 otherwise. Titles are
    /// compared exactly, so a renamed menu of the head has to be renamed there too. The JArray runs
    /// through the items here, which is when their drawings are queued.
    /// </summary>
    static JObject Menu(int id, string title, string wear, IEnumerable<JObject> items) =>
        new() { ["near"] = title == "Shoes" ? 2 : Array.IndexOf(ofTheHead, title) < 0 ? 0 : 1, ["id"] = id, ["name_key"] = Key(title), ["thumb_path"] = "", ["wear"] = wear, ["items"] = new JArray(items) };

    /// <param name="hasFace">Then a second picture tells where its hair and skin are.</param>
    JObject Item(string asset, string picture, string title, Func<Thumbnails, byte[]> draw, bool hasFace)
    {
        string path = Pictures + picture + ".png";
        // Asked at once, on the one thread that builds the lists, so a plain HashSet will do. The
        // first item that brings a name decides how its picture is drawn.
        if (drawn.Add(picture))
            drawings.Add(() => write(path, keep(picture, () => draw(pictures))));
        if (hasFace)
            drawings.Add(() => write(Pictures + picture + ".parts.png", keep(picture + ".parts", () => draw(parts))));
        return new() { ["asset_id"] = asset, ["name_key"] = title, ["thumb_path"] = path, ["price"] = 0, ["vip"] = 0, ["min_uv"] = "" };
    }

    /// <summary>Eyes and brows stay as they are.</summary>
    JObject Set(string look, string title)
    {
        // The title given with the set serves only as long as there is no text under
        // "wardrobe_set_" and the look's key.
        var item = Item("set_" + look, "set_" + look, texts.Contains("wardrobe_set_" + look) ? "wardrobe_set_" + look : title, drawer => drawer.Figure(Looks.All[look]), false);
        var pieces = Looks.All[look].Wears.Where(w => !w.StartsWith("eyes_") && !w.StartsWith("brows_")).Select(AvatarLibrary.AssetId);
        item["card"] = new JObject
        {
            ["card_type"] = "suit",
            ["item_list"] = new JArray(pieces.Select(id => new JObject
            {
                ["item_type"] = "free", ["item_id"] = id, ["content_list"] = new JArray(new JObject { ["id"] = id, ["type"] = 0, ["category_one"] = 10, ["category_three"] = 1000 }),
            })),
        };
        return item;
    }

    /// <summary>What has no text yet is called after its piece: "top_heart_sweater_mint" is a "Heart sweater mint".</summary>
    string Title(string name)
    {
        if (texts.Contains("wardrobe_" + name))
            return "wardrobe_" + name;
        // A name without an underscore is taken whole, since IndexOf gives -1 and the cut starts
        // at 0. Something must follow the first underscore, because words[0] is read next.
        string words = name[(name.IndexOf('_') + 1)..].Replace('_', ' ');
        return char.ToUpperInvariant(words[0]) + words[1..];
    }

    /// <summary>All that can be chosen as a colour of hair, skin and the like.</summary>
    public static IEnumerable<string> ColourIds =>
        new[] { ("skin", Faces.SkinTones), ("HairColor", Faces.HairColours), ("EyeBrowColor", Faces.HairColours), ("EyeColor", Faces.EyeColours) }
            .SelectMany(c => c.Item2.Select((_, i) => ColourId(c.Item1, i)));

    /// <summary>
    /// Numbers count from 0 and ids from 1: "HairColor" with 0 is "haircolor_1".
    /// </summary>
    static string ColourId(string tag, int number) => tag.ToLowerInvariant() + "_" + (number + 1);

    static JArray Colours(string tag, int[] colours) => new(colours.Select((c, i) => Colour(tag, i, c)));

    /// <summary>
    /// This method hides the class of the same name, so the class is reached as Modelling.Colour.
    /// </summary>
    static JObject Colour(string tag, int number, int rgb) => new()
    {
        ["asset_id"] = ColourId(tag, number), ["tag"] = tag, ["select_color"] = Modelling.Colour.Text(rgb), ["color_type"] = 1, ["slide_percent"] = 50,
    };

    /// <summary>The tone over the skin's own colour; the slider makes it a little lighter or darker.</summary>
    static JObject Skin(int number, int tone)
    {
        // The ratio of tone to HeadTexture.Skin, channel by channel, is what the skin must be
        // multiplied by to get the tone. A tone equal to that skin gives 1 in each channel, which
        // ends as "0,0,100".
        var over = Modelling.Colour.ToSrgb(Modelling.Colour.Of(tone) / Modelling.Colour.Of(HeadTexture.Skin));
        float most = MathF.Max(over.X, MathF.Max(over.Y, over.Z)), least = MathF.Min(over.X, MathF.Min(over.Y, over.Z)), range = most - least;
        // Hue in sixths of the circle, counted from red, green or blue, whichever is greatest.
        // Nearly equal channels have no hue and would divide by almost nothing, so they get 0.
        float hue = range < 1e-5f ? 0 : most == over.X ? (over.Y - over.Z) / range : most == over.Y ? 2 + (over.Z - over.X) / range : 4 + (over.X - over.Y) / range;
        // Gives "hue,saturation,value" in degrees and percent: (1, .8, .7) has range .3 and hue
        // .333, so it becomes "20,30,100". Adding 360 lifts a negative hue, as when blue exceeds
        // green under a greatest red: -20 turns into 340. The culture is fixed because a decimal
        // comma would break up the triple.
        string Text(float light) => string.Create(CultureInfo.InvariantCulture, $"{(hue * 60 + 360) % 360:0.#},{range / most * 100:0.#},{most * 100 * light:0.#}");
        var colour = Colour("SkinColor", number, tone);
        // Colour has made "skincolor_1" out of the tag; the id has to be "skin_1", as in ColourIds
        // and the Skin menu.
        colour["asset_id"] = ColourId("skin", number);
        foreach (string part in new[] { "left", "mid", "right" })
            colour[part] = colour["select_color"];
        foreach (string part in new[] { "left_hsv", "mid_hsv", "right_hsv" })
            colour[part] = "0,0,0";
        // Only the value changes along the slider: 100 in the middle is 108 at the left and 88 at
        // the right.
        colour["addcolor_left_hsv"] = Text(1.08f);
        colour["addcolor_mid_hsv"] = Text(1);
        colour["addcolor_right_hsv"] = Text(.88f);
        return colour;
    }

    public static JObject Outfit(Look look)
    {
        // A person's own colours carry number 0, so their ids end in "_1" whatever the shade; the
        // real shade is in "select_color". The brows have no colour of their own in the look and
        // are mixed from the hair and a fixed brown.
        var colours = new JArray(Colour("HairColor", 0, look.Hair), Colour("EyeBrowColor", 0, Modelling.Colour.Mix(look.Hair, 0x4A2E2A, .45f)), Skin(0, look.Skin));
        // A look without an iris gets no "EyeColor" entry at all.
        if (look.Iris is int iris)
            colours.Add(Colour("EyeColor", 0, iris));
        return new()
        {
            ["dress"] = new JObject { ["normal"] = new JObject { ["item"] = new JArray(look.Wears.Select(AvatarLibrary.AssetId)) } },
            ["facial"] = new JArray(), ["sticker"] = new JArray(), ["color_info"] = colours, ["clolor_shade_info"] = new JArray(), ["qv_model"] = 0,
        };
    }
}
