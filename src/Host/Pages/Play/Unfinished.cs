/*
 * Asks the server for an unfinished game and offers to go back to it or, if it has ended, to play
 * again. The answer to the dialog decides between beginning anew, entering the old room and
 * leaving it.
 */
using Host.Bridge;
using Host.Shell;
using Newtonsoft.Json.Linq;

namespace Host.Pages;

/// <summary>The program was closed while one played with others: they wait for a while, and later one hears how it ended.</summary>
static class Unfinished
{
    public static void Offer(PhoneScreen screen) => screen.Ask("phone/play/unfinished", null, async answer =>
    {
        // Nothing is offered without an answer, or for a kind of game that isn't known.
        if (answer is not JObject found || Games.Of(found.Get("kind", 0)) is not { } game) return;
        // Whoever came first is named only once the game has ended, so the key alone tells.
        var isOver = found.ContainsKey("first");
        var name = found.Get("name", "") is { Length: > 0 } given ? given : Say.Of(game.Title);
        var wants = await screen.Dialog(isOver
            ? Question("phone_play_ended", found.Get("first", "") == screen.MyId ? Say.Of("phone_play_ended_me") : Say.Of("phone_play_ended_other", name), "phone_play_again")
            : Question("phone_play_back_title", Say.Of("phone_play_back", name), "phone_play_back_yes")) == "positive";
        screen.Display.Post(() =>
        {
            if (!wants)
            {
                // A game that has ended needs no leaving.
                if (!isOver) screen.Ask("phone/play/leave", null, _ => { });
            }
            else if (isOver) game.Begin(screen);
            else if (game.Enter == null) screen.Push(BoardGamePage.Into(found.Get("room", "")));
            else game.Enter(screen, found);
        });
    });

    static JObject Question(string title, string content, string yes) =>
        new() { ["title"] = Say.Of(title), ["content"] = content, ["positive"] = Say.Of(yes), ["negative"] = Say.Of("phone_play_back_no") };
}
