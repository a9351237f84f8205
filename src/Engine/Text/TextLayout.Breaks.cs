/*
 * Decides before which items a line may end. MarkBreaks asks FindWords for the beginnings of Thai
 * words, then goes through the items once and settles MayBreak and InWord from each item and its
 * predecessor. Blanks, scripts and hyphens allow a break first; the checks after them only take it
 * away, so their order matters.
 */
using System;
using System.Collections.Generic;
using System.Runtime.InteropServices;

namespace Engine;

public sealed partial class TextLayout
{
    const string NeverFirst = "!%),.:;?]}\u00A2\u00B0\u2019\u201D\u2026\u3001\u3002\u3005\u3009\u300B\u300D\u300F\u3011\u3015\u3017\u301C\u30FB\u30FC\uFF01\uFF05\uFF09\uFF0C\uFF0E\uFF1A\uFF1B\uFF1F\uFF3D\uFF5D\uFF5E"
        + "\u3041\u3043\u3045\u3047\u3049\u3063\u3083\u3085\u3087\u308E\u30A1\u30A3\u30A5\u30A7\u30A9\u30C3\u30E3\u30E5\u30E7\u30EE";
    const string NeverLast = "$([{\u00A3\u00A5\u2018\u201C\u3008\u300A\u300C\u300E\u3010\u3014\u3016\uFF08\uFF3B\uFF5B\uFFE5";

    /// <summary>
    /// Refilled by each FindWords call; must be in ascending order, as MarkBreaks searches it by
    /// bisection.
    /// </summary>
    readonly List<int> words = [];

    /// <summary>Where words begin, counted in items. False when the text has no such script, or nobody knows.</summary>
    bool FindWords(ReadOnlySpan<Item> all)
    {
        words.Clear();
        bool any = false;
        foreach (ref readonly var item in all)
            any |= IsThai(item.Code);
        if (!any)
            return false;
        // One unit an item keeps the counts equal; the dictionary only cares for the letters.
        Span<char> text = all.Length <= 512 ? stackalloc char[all.Length] : new char[all.Length];
        for (int i = 0; i < all.Length; i++)
            text[i] = all[i].Code < 0xFFFF ? (char)all[i].Code : '\uFFFC';
        return WordBreaks.Find(text, words);
    }

    /// <summary>Marks the characters before which a line may end.</summary>
    void MarkBreaks()
    {
        var all = CollectionsMarshal.AsSpan(items);
        bool wordsKnown = FindWords(all);
        for (int i = 0; i < all.Length; i++)
        {
            ref var item = ref all[i];
            // A blank can't start a line this way: the break comes after it, before the next item.
            if (i == 0 || item.Blank || item.Feed || item.Mark)
            {
                item.MayBreak = false;
                continue;
            }
            ref readonly var last = ref all[i - 1];
            bool may = item.MayBreak, thai = IsThai(item.Code) && IsThai(last.Code), begins = thai && wordsKnown && words.BinarySearch(i) >= 0;
            // After a blank the earlier MayBreak is overruled: only the no-break space 0xA0 holds
            // the two together.
            if (last.Blank)
                may = last.Code != 0xA0;
            else if (item.Sprite is null)
                may |= thai ? begins || !wordsKnown : Ideograph(last) || Ideograph(item) || AfterHyphen(all, i);
            else
                may = true;
            // Punctuation vetoes what the scripts allowed: an ideograph followed by U+3002 may
            // break by Ideograph, but is kept together here. After a blank this isn't asked.
            if (may && !last.Blank && (item.Sprite is null && NeverFirst.Contains((char)item.Code) || last.Sprite is null && NeverLast.Contains((char)last.Code)))
                may = false;
            if (thai && !MayBreakThai(last.Code, item.Code))
                may = false;
            // Both neighbours must forbid breaks, so a line may still end at the edges of such a
            // stretch.
            if (styles[item.Style].NoBreak && styles[last.Style].NoBreak)
                may = false;
            item.MayBreak = may;
            // When the words aren't known, begins is false, so each Thai letter after another
            // counts as inside a word even where a break is allowed.
            item.InWord = thai && !begins;
        }
    }

    static bool Ideograph(in Item item) =>
        item.Sprite is not null || item.Code is >= 0x2E80 and < 0xA4D0 or >= 0xF900 and < 0xFB00 or >= 0xFF00 and < 0xFFF0 or >= 0x20000 and < 0x40000;

    /// <summary>
    /// "well-known" may break before the k, but "-5", "3-4" and a hyphen that follows a blank stay
    /// with what comes next.
    /// </summary>
    static bool AfterHyphen(ReadOnlySpan<Item> all, int i) =>
        all[i - 1].Code is '-' or 0x2010 or 0x2013 or 0x2014 && i > 1 && !all[i - 2].Blank && !char.IsAsciiDigit((char)all[i].Code);

    static bool IsThai(int code) => code is >= 0xE00 and < 0xE80;

    /// <summary>Between two Thai letters, unless a vowel belongs to its neighbour. Marks never come here.</summary>
    static bool MayBreakThai(int last, int next)
    {
        if (next is 0xE30 or 0xE32 or 0xE33 or 0xE45 or 0xE46 or 0xE2F)
            return false;
        // The codes 0xE40 to 0xE44 are vowels written before their consonant, so a break after one
        // would part them.
        return last is not (>= 0xE40 and <= 0xE44);
    }
}
