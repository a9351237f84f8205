using System;
using System.Collections.Generic;
using System.Threading.Tasks;
using Host.Bridge;
using Newtonsoft.Json.Linq;

namespace Host.Pages;

/// <summary>The wardrobe's line to the 3D part, which dresses the avatar. Calls never crowd each other out.</summary>
sealed class Editor(PhoneScreen screen, Page page)
{
    const string Dressing = "UnityDressEditService", Lists = "ResourceDataService";

    /// <summary>The place of a whole outfit.</summary>
    public const long Everywhere = long.MinValue;

    /// <summary>The 3D part overhears a tap that follows sooner.</summary>
    const float BetweenTaps = 0.21f, BetweenTries = 0.1f, BetweenLists = 3;
    const int Tries = 200;

    readonly List<(long Place, Func<JObject> Wish)> cards = [];
    Func<JObject> colour;
    bool dressing, colouring;
    TaskCompletionSource free;

    /// <summary>The page is gone: nobody waits for answers.</summary>
    public bool Closed;

    /// <summary>Null when the 3D part refused, or isn't there.</summary>
    public async Task<JObject> Ask(string action, JObject parameters = null, string service = Dressing)
    {
        if (screen.Guest == null || Closed) return null;
        return Take(await screen.Guest.Call(service, action, parameters ?? []), out _);
    }

    static JObject Take(JObject reply, out int refusal)
    {
        refusal = reply?.Value<int?>("code") ?? 0;
        return refusal == 0 ? reply?["result"] as JObject ?? [] : null;
    }

    /// <summary>Null when the server refuses, or when nobody wants it any more.</summary>
    /// <param name="late">Nobody could tell just now: answers whether to go on asking.</param>
    public async Task<JObject> List(string action, JObject parameters, Func<bool> late = null)
    {
        while (screen.Guest != null && !Closed)
        {
            if (Take(await screen.Guest.Call(Lists, action, parameters), out var refusal) is { } list) return list;
            if (refusal is not (408 or 429 or >= 500 and <= 599) || late?.Invoke() != true) break;
            await Pause(BetweenLists);
            if (!late()) break;
        }
        return null;
    }

    /// <summary>Waits until the avatar stands there dressed; null when it never does.</summary>
    public async Task<JObject> Begin()
    {
        for (var i = 0; i < Tries && !Closed; i++)
        {
            if (screen.Guest != null)
            {
                var reply = await screen.Guest.Call(Dressing, "InitSprite", new JObject());
                if (reply?.Value<int?>("code") != ServiceTable.NoSuchService) return reply?["result"] as JObject;
            }
            await Pause(BetweenTries);
        }
        return null;
    }

    Task Pause(float seconds)
    {
        var done = new TaskCompletionSource();
        screen.Display.Motion.After(page, "pause" + done.GetHashCode(), seconds, done.SetResult);
        return done.Task;
    }

    /// <summary>Puts a card on or off. While one is under way only the newest of the next ones counts, of each place.</summary>
    /// <param name="place">A menu, or <see cref="Everywhere"/>.</param>
    /// <param name="wish">What to send, asked when its turn has come.</param>
    public async void Wear(long place, Func<JObject> wish)
    {
        cards.RemoveAll(waiting => place == Everywhere || waiting.Place == place);
        cards.Add((place, wish));
        if (dressing) return;
        dressing = true;
        while (cards.Count > 0 && !Closed)
        {
            var next = cards[0].Wish;
            cards.RemoveAt(0);
            free = new TaskCompletionSource();
            await Task.WhenAny(Ask("SetDressupItemAction", next()), free.Task);
            await Pause(BetweenTaps);
        }
        dressing = false;
    }

    /// <summary>Until all cards that were tapped have had their turn.</summary>
    public async Task Settled()
    {
        while (dressing && !Closed) await Pause(BetweenTries);
    }

    /// <summary>Its files are being fetched: another card may go first.</summary>
    public void Fetching() => free?.TrySetResult();

    public async void Tint(Func<JObject> wish)
    {
        colour = wish;
        if (colouring) return;
        colouring = true;
        while (colour != null && !Closed)
        {
            var next = colour;
            colour = null;
            await Ask("SetDressupItemAction", next());
        }
        colouring = false;
    }
}
