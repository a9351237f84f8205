/*
 * Builds the fixed cast of simulated people from one table, numbering them by position, and tells
 * whether an id belongs to that cast. Static fields are initialised from top to bottom, so the
 * table has to stay above the list made from it, and that list above the id set which the lookup
 * reads. The strangers at the end continue the same numbering behind the last row but stay out of
 * the id set, so the lookup answers false for them.
 */
using System.Collections.Generic;
using System.Linq;

namespace Host.People;

/// <summary>The friends of the demo user. Tempers choose how they write.</summary>
public static class Profiles
{
    /// <summary>
    /// An id is this number plus the row's index: the first row becomes 20000001, the tenth
    /// 20000010.
    /// </summary>
    const int FirstId = 20000001;

    /// <summary>
    /// The position of a row is its identity. Inserting, removing or moving one gives the people
    /// behind it other ids, and any change of the count shifts the strangers too: with 40 rows the
    /// last friend is 20000040 and the first stranger 20000041.
    /// </summary>
    static readonly (string Name, int Gender, string Region, string Brief, string Temper)[] people =
    [
        ("Mina", 2, "SG", "plants, tea, more plants 🌿", "warm"),
        ("Theo", 1, "SG", "will trade playlists for dumplings", "funny"),
        ("Ploy", 2, "TH", "ชอบกาแฟกับแมว", "warm"),
        ("Kenji", 1, "JP", "sketching on trains", "calm"),
        ("Aisyah", 2, "MY", "baking at midnight", "warm"),
        ("Marco", 1, "PH", "basketball, then karaoke", "lively"),
        ("小雨", 2, "TW", "喜歡下雨天", "calm"),
        ("Jules", 0, "SG", "collects tiny chairs", "funny"),
        ("Noor", 2, "MY", "one more chapter…", "calm"),
        ("Somchai", 1, "TH", "street food scout", "lively"),
        ("Hana", 2, "JP", "film photos only", "calm"),
        ("Leo", 1, "SG", "learning to surf, badly 🏄", "funny"),
        ("Bea", 2, "PH", "dance break every hour", "lively"),
        ("Wei", 1, "TW", "夜市導遊", "lively"),
        ("Ines", 2, "SG", "clay, glaze, repeat", "warm"),
        ("Arif", 1, "MY", "night rides and roti", "calm"),
        ("Fah", 2, "TH", "ท้องฟ้าวันนี้สวยมาก", "warm"),
        ("Otis", 1, "SG", "my dog runs this account 🐶", "funny"),
        ("Yuna", 2, "JP", "vinyl and melon soda", "lively"),
        ("Dani", 0, "PH", "making a game about a snail", "funny"),
        ("Mei", 2, "SG", "maths teacher, secret gamer", "calm"),
        ("Rafael", 1, "PH", "guitar until the neighbours knock", "lively"),
        ("阿哲", 1, "TW", "山上見", "calm"),
        ("Lila", 2, "MY", "wardrobe: 80 % yellow", "lively"),
        ("Tan", 1, "TH", "ช่างภาพมือสมัครเล่น", "calm"),
        ("Sora", 0, "JP", "looking at clouds for a living", "warm"),
        ("Priya", 2, "SG", "spicy food champion", "lively"),
        ("Gus", 1, "SG", "dad jokes, no refunds", "funny"),
        ("Nok", 2, "TH", "birds! birds! birds! 🐦", "lively"),
        ("Haruto", 1, "JP", "coffee first", "calm"),
        ("Cleo", 2, "PH", "learning the ukulele", "warm"),
        ("Ben", 1, "MY", "fixes bicycles for cookies", "warm"),
        ("Suki", 2, "JP", "small naps, big dreams", "funny"),
        ("Omar", 1, "MY", "chess in the park on Sundays", "calm"),
        ("Vivi", 2, "TW", "手帳控 ✂️", "warm"),
        ("Pim", 2, "TH", "marathon in March!", "lively"),
        ("Felix", 1, "SG", "three cats and counting", "funny"),
        ("Joy", 2, "PH", "it's in the name", "lively"),
        ("Ravi", 1, "SG", "stargazing from the 14th floor", "calm"),
        ("Nana", 2, "JP", "grandma energy, 24 years old", "warm"),
    ];

    /// <summary>
    /// ToList makes the people once, so readers share the same objects instead of running the
    /// projection again each time.
    /// </summary>
    public static readonly IReadOnlyList<Profile> All =
        people.Select((p, i) => new Profile((FirstId + i).ToString(), p.Name, p.Gender, p.Region, p.Brief, p.Temper)).ToList();

    /// <summary>
    /// Filled from All only, which is what keeps strangers from counting as friends.
    /// </summary>
    static readonly HashSet<string> ids = [.. All.Select(who => who.Id)];

    /// <summary>
    /// Compares the whole id as text, so a number written in another way, such as with a leading
    /// zero, is not found.
    /// </summary>
    public static bool Has(string id) => ids.Contains(id);

    /// <summary>
    /// People whom the demo user doesn't know: the first shows their room and page to friends only, the second has blocked them, the third
    /// posts every day, the last has closed their account.
    /// </summary>
    public static readonly IReadOnlyList<Profile> Strangers =
    [
        new((FirstId + people.Length).ToString(), "Iris", 2, "SG", "friends only, please 🌙", "calm"),
        new((FirstId + people.Length + 1).ToString(), "Viktor", 1, "MY", "no more chain letters", "calm"),
        new((FirstId + people.Length + 2).ToString(), "Rosa", 2, "PH", "one small thing every day", "warm"),
        new((FirstId + people.Length + 3).ToString(), "Otto", 1, "SG", "", "calm"),
    ];
}
