using System;
using System.Collections.Generic;
using System.Linq;

namespace Content.Checks;

/// <summary>
/// What the 3D part and the phone app say to each other: services, their actions, events, page routes and server paths. They share no
/// code, so each name has to stand in both programs.
/// </summary>
public sealed class Contract
{
    /// <summary>As the phone app writes them before a server's path.</summary>
    static readonly string[] families = ["ludo/", "median/", "ktv/"];

    /// <param name="Other">The program that has to know it.</param>
    public sealed record Word(string Other, string Kind, string Name, string File, int Line, bool IsKnown);

    public readonly IReadOnlyList<Word> Words;

    public Contract(string[] program, string[] phone)
    {
        var words = new List<Word>();
        void Add(string other, HashSet<string> known, string kind, params IEnumerable<TextFlow.Arrival>[] said)
        {
            foreach (var (text, file, line) in said.SelectMany(s => s).Distinct())
                if (text.TrimStart('/') is { Length: > 0 } name)
                    words.Add(new(other, kind, name, file, line, known.Contains(name)));
        }

        var asking = new TextFlow(program);
        var known = Texts(phone);
        Add("phone app", known, "service", asking.AtParameter("NativeManager.SendNativeService", 0));
        Add("phone app", known, "action", asking.AtParameter("NativeManager.SendNativeService", 1));
        Add("phone app", known, "event", asking.AtParameter("NativeManager.SendNativeEvent", 0));
        Add("phone app", known, "page", asking.AtField("routePath"));
        const string Request = "HttpRequest.HttpServiceRequest", PbRequest = "HttpRequest.HttpServicePbRequest";
        // A family of servers has its word before the path, which whoever asks leaves out.
        HashSet<string> paths = [.. known, .. known.SelectMany(text => families.Where(f => text.StartsWith(f, StringComparison.Ordinal)).Select(f => text[f.Length..]))];
        Add("phone app", paths, "server path", asking.AtParameter(Request, 1), asking.AtParameter(PbRequest, 1));

        var calling = new TextFlow(phone);
        known = Texts(program);
        const string Guest = "Host.Bridge.IGuest.", Pipe = "Host.Bridge.GuestPipe.";
        Add("3D part", known, "service", calling.AtParameter(Guest + "Call", 0), calling.AtParameter(Pipe + "Call", 0));
        Add("3D part", known, "action", calling.AtParameter(Guest + "Call", 1), calling.AtParameter(Pipe + "Call", 1));
        Add("3D part", known, "event", calling.AtParameter(Guest + "PostEvent", 0), calling.AtParameter(Pipe + "PostEvent", 0));

        // The phone app's own pages ask its server, too.
        HashSet<string> served = [.. calling.AtParameter("Host.Server.Routes.Json", 0).Select(s => s.Text.TrimStart('/'))];
        Add("server", served, "path", calling.AtParameter("Host.Pages.PhoneScreen.Ask", 0));
        Words = words;
    }

    static HashSet<string> Texts(string[] assemblies) => [.. assemblies.SelectMany(ProgramTexts.Read).Select(t => t.Text)];

    /// <summary>For people to read: each name under its kind, and the places that say it.</summary>
    public IEnumerable<string> Lines(Func<string, string> nameOf)
    {
        foreach (var kind in Words.GroupBy(w => $"{w.Kind}s of the {w.Other}"))
        {
            yield return $"\n# {kind.Key}";
            foreach (var name in kind.GroupBy(w => w.Name).OrderBy(n => n.Key, StringComparer.Ordinal))
            {
                string places = string.Join(", ", name.Select(w => $"{nameOf(w.File)}:{w.Line}"));
                yield return $"{name.Key}{(name.First().IsKnown ? "" : " (unanswered)")}: {places}";
            }
        }
    }
}
