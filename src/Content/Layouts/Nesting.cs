/*
 * Builds a tree of a panel's pieces from their names: a part goes to the piece whose Core its own
 * Core repeats or begins with. Arrange runs its passes from the narrowest rule to the widest:
 * buttons and toggles, then Lists, then groups, and last the retry button of an error group. Later
 * passes mostly skip pieces that have a Host, so an earlier pass wins and the order matters. Put
 * and Share record the result in Host, Inner and Beside.
 */
using System.Collections.Generic;
using System.Linq;

namespace Content.Layouts;

/// <summary>Finds out from their names which elements lie within others: a button's text, the parts of an error page, a list's content.</summary>
static class Nesting
{
    /// <summary>What may follow a button's own words in the name of its parts.</summary>
    static readonly HashSet<string> marks =
    [
        "on", "off", "open", "arrow", "arrows", "loading", "select", "selected", "un", "normal", "gray", "grey", "black", "white", "circle", "red", "dot", "tag",
        "num", "amount", "handle", "star", "effect", "dis", "count", "plus", "default", "1", "2", "3",
    ];

    public static void Arrange(List<Piece> pieces)
    {
        foreach (var text in pieces.Where(p => p.Family is Family.Text))
        {
            // Cores must match in full here: BtnClose and TxtClose both come down to close.
            var named = pieces.Where(b => b.IsButton && b.Core.Length > 0 && Same(b.Core, text.Core)).ToArray();
            // Of several texts with one core, those named for the button win: beside TxtBtnBuy, a
            // plain TxtBuy is left for later passes.
            bool isLabel = text.Has("btn", "button") || !pieces.Any(t => t != text && t.Family == Family.Text && t.Has("btn", "button") && Same(t.Core, text.Core));
            if (named.Length > 0 && isLabel)
                Put(text, named[0]);
        }
        foreach (var part in pieces.Where(p => p.Host == null && p.Family is Family.Picture or Family.Group or Family.Text))
        {
            // Words left over after the button's core must all be marks, so ImgPlayOn fits BtnPlay
            // and ImgPlayList does not. With nothing left over, only a picture or an icon group is
            // taken. The longest core wins.
            var button = pieces
                .Where(b => b.IsButton && b != part && part.BeginsLike(b) && part.Core.Skip(b.Core.Length).All(marks.Contains))
                .Where(b => part.Core.Length > b.Core.Length || part.Family == Family.Picture || part.Family == Family.Group && part.Has("icon", "img") && !part.Has("bg"))
                .MaxBy(b => b.Core.Length);
            if (button != null && part.Host == null && !part.Has("area", "bubble"))
                Put(part, button);
        }
        foreach (var text in pieces.Where(p => p.Host == null && p.Family == Family.Text))
            if (pieces.Find(t => t.Family == Family.Toggle && text.BeginsLike(t) && text.Core.Skip(t.Core.Length).All(w => w == "name")) is { } toggle)
                Put(text, toggle);
        Lists(pieces);
        foreach (var part in pieces.Where(p => p.Host == null && p.Family != Family.Asset))
        {
            // A group whose core is only numbers takes nothing, and one group enters another only
            // if its core is longer. Groups already within the part are passed over here so that
            // the next best can be chosen, where Put would just refuse.
            var group = pieces
                .Where(g => g.Family == Family.Group && g != part && part.BeginsLike(g) && g.Core.Any(w => !char.IsDigit(w[0])))
                .Where(g => g.Core.Length < part.Core.Length || part.Family != Family.Group)
                .Where(g => !Lies(g, part))
                .MaxBy(g => g.Core.Length);
            if (group != null)
                Put(part, group);
        }
        var fault = pieces.FirstOrDefault(p => p.Family == Family.Group && p.Host == null && p.Has("error"));
        if (fault != null)
            foreach (var retry in pieces.Where(p => p.IsButton && p.Host == null && p.Has("retry")))
                Put(retry, fault);
    }

    static void Lists(List<Piece> pieces)
    {
        var lists = pieces.Where(p => p.Family == Family.List).ToList();
        foreach (var list in lists)
            if (pieces.FirstOrDefault(p => p != list && p.Host == null && p.Name == list.Name + "Trans") is { } frame)
                Share(frame, list);
        foreach (var content in pieces.Where(p => p.Host == null && p.Has("content", "viewport") && p.Family is Family.Group))
        {
            // A bare Content has an empty core, which fits no list by name, so the first list
            // takes it.
            var list = lists.FirstOrDefault(l => l.Core.Length > 0 && Same(l.Core, content.Core)) ?? (content.Core.Length == 0 ? lists.FirstOrDefault() : null);
            if (list != null)
                Put(content, list);
        }
        foreach (var part in pieces.Where(p => p.Host == null && p.Source.Kind == "scroll bar" || p.Name is "Handle" or "Sliding Area"))
            if (lists.Count > 0)
                Put(part, lists[0]);
        // What a list repeats lies in it.
        foreach (var cell in pieces.Where(p => p.Host == null && p.Family == Family.View && p.Source.Kind == p.Name && (p.Name.EndsWith("Item") || p.Name.EndsWith("Cell"))))
            if (lists.FirstOrDefault(l => l.Source.Kind == "scroll view") is { } list)
                Put(cell, list);
    }

    static bool Same(string[] a, string[] b) => a.SequenceEqual(b);

    static bool Lies(Piece piece, Piece within)
    {
        for (var p = piece; p != null; p = p.Host)
            if (p == within)
                return true;
        return false;
    }

    /// <summary>
    /// Does nothing when the host is the part or lies in it: a ring of hosts would keep Lies and
    /// Piece.All from ending.
    /// </summary>
    static void Put(Piece part, Piece host)
    {
        if (Lies(host, part))
            return;
        part.Host = host;
        host.Inner.Add(part);
    }

    /// <summary>
    /// Sets Host, so passes that look for a null Host leave the part alone, but keeps it out of
    /// Inner, so Piece.All does not return it.
    /// </summary>
    static void Share(Piece part, Piece host)
    {
        part.Host = host;
        host.Beside.Add(part);
    }
}
