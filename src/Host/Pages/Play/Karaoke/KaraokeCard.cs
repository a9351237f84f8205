/*
 * Draws the state of a karaoke room and lets one like the singer, stop one's own song or choose
 * one. Heard takes pushes as a sign to Load, and Load asks for the whole state and gives it to
 * Show, which sets each part of the card from it. Apart from that, Tick runs about thirty times a
 * second while the card is on a display and moves the words by the accompanist's position. The
 * fields state and round carry what the buttons need between these calls.
 */
using System;
using System.Globalization;
using Com.Kivoro.Quorvel.Proto.Im;
using Google.Protobuf;
using Host.Bridge;
using Host.Server;
using Host.Services.Karaoke;
using Host.Shell;
using Kivoro.Kivkara.Protobuf.Common;
using Kivoro.Kivkara.Protobuf.GamePanoramic;
using Newtonsoft.Json.Linq;
using SkiaSharp;
using Kara = Kivoro.Kivkara.Protobuf;

namespace Host.Pages;

/// <summary>What goes on in a karaoke room, over its stage: who sings what, the words as they are sung, the heart to like it with, and how it went.</summary>
sealed class KaraokeCard : Stack
{
    const string Like = "ktv/turn/result/like/dislike";
    /// <summary>
    /// The first two are seconds: the pause between ticks, and how long the singer is pointed at.
    /// AboveName is a margin.
    /// </summary>
    const float AFrame = 1 / 30f, Pointing = 2.5f, AboveName = 44;

    readonly PhoneScreen screen;
    readonly Action choose;
    readonly Label title = new("", Theme.SmallStrong, SKColors.White, lines: 1) { Grow = 1, Down = Align.Centre }, likes = new("", Theme.SmallStrong, SKColors.White, lines: 1) { Down = Align.Centre };
    readonly Label large = new("", new TextStyle(34, 40, 600), Theme.Sun, Align.Centre, 1) { Name = "KaraokeScore" }, line = new("", Theme.Small, SKColors.White.WithAlpha(210), Align.Centre, 2);
    readonly SongWords words = new();
    readonly Icon heart = new("heart", 24, SKColors.White, 2.2f);
    readonly View like, stop;
    readonly Button first;
    /// <summary>
    /// The round from the latest push that carried one; null until then, in which case LikeIt
    /// builds one from the turn in state.
    /// </summary>
    RoomRoundInfo round;
    /// <summary>
    /// Starts empty rather than null, so that IsMine and the buttons can read it before the first
    /// answer.
    /// </summary>
    JObject state = [];

    public KaraokeCard(PhoneScreen screen, Action choose)
    {
        (this.screen, this.choose) = (screen, choose);
        (Name, Gap, Corner, Fill, Padding, Solid, MaxWidth, Down) = ("KaraokeCard", 4, Theme.CardCorner, Theme.Ink.WithAlpha(222), (16, 10, 16, 12), true, 460, Align.End);
        like = new Stack { Name = "LikeSinger", Sideways = true, Gap = 6, Height = 36, Corner = 18, Padding = (10, 0), Fill = SKColors.White.WithAlpha(40), Tapped = LikeIt }.Add(heart, likes);
        stop = new View { Name = "StopSinging", Width = 36, Height = 36, Corner = 18, Fill = SKColors.White.WithAlpha(40), Tapped = AskToStop }.Add(new Icon("close", 20, SKColors.White, 2.2f));
        first = Buttons.Main(Say.Of("phone_karaoke_choose"), () => this.choose(), "ChooseSong");
        Add(new Stack { Sideways = true, Gap = 8, MinHeight = 36 }.Add(title, like, stop), words, large, line, first);
        // Gives the card its resting look at once: an empty phase shows the title, a quiet line
        // and the button to choose a song.
        Show([]);
    }

    Accompanist Music => screen.Karaoke;

    /// <summary>
    /// Reads state, not what Show was given, so Show must store the new state before it uses this.
    /// With nobody singing it is false.
    /// </summary>
    bool IsMine => state["now"] is JObject now && now.Get("singer", "") == screen.MyId;

    /// <summary>
    /// Starts the chain of ticks, which ends by itself when the card has no display.
    /// </summary>
    protected override void Attached() => Tick();

    /// <summary>Something has changed in the room.</summary>
    public void Heard(Push push)
    {
        if (push is Push.Protobuf { Body: IMMessage message } && Wire.Pushes.Unwrap(message) is { } told)
        {
            // Three kinds of message bring a round; others leave the last one in place.
            round = told switch
            {
                Kara.IMGameRoomInfo.Message one => one.PanoramicInfo.RoomRound, Kara.IMTurnStartLoading.Message one => one.PanoramicInfo.RoomRound, Kara.IMTurnStart.Message one => one.PanoramicInfo.RoomRound, _ => round,
            };
            // Any message of this package leads to a fresh load, even one that brought no round,
            // since the card's state comes from the answer and not from the push.
            if (told.Descriptor.File.Package.StartsWith("kivoro.kivkara", StringComparison.Ordinal)) Load();
        }
        else if (push is Push.Play) Load();
    }

    public void Load() => screen.Ask("phone/karaoke", null, answer =>
    {
        // The card may have left its display while the request ran. A failed request leaves what
        // is shown as it is.
        if (answer is JObject found && Display != null) Show(found);
    });

    void Show(JObject found)
    {
        state = found;
        var (phase, now) = (found.Get("phase", ""), found["now"] as JObject);
        var (isSinging, isOver) = (phase == "singing", phase == "result");
        title.Text = now == null ? Say.Of("phone_play_karaoke") : $"{now.Get("title", "")} · {(IsMine ? Say.Of("phone_karaoke_you") : now.Get("name", ""))}";
        // One can't like one's own song, nor anything before the singing starts.
        like.Visible = now != null && !IsMine && (isSinging || isOver);
        stop.Visible = IsMine && !isOver;
        likes.Text = found.Get("likes", 0) is > 0 and var count ? count.ToString(CultureInfo.InvariantCulture) : "";
        (heart.Full, heart.Colour) = (found.Get("liked", false), found.Get("liked", false) ? Theme.Coral : SKColors.White);
        heart.Repaint();
        words.Visible = isSinging;
        // The notes of one's own song reach up to the singer's name: what is said stands above it.
        Margin = (0, isSinging && IsMine ? AboveName : 0, 0, 0);
        // The and binds before the or: a large line appears for a result that isn't short, or in
        // "ready" whatever "short" says.
        large.Visible = isOver && !found.Get("short", false) || phase == "ready";
        var (score, stars) = (found.Get("score", 0), found.Get("stars", 1));
        // Stars must lie between 0 and 3, as a negative count makes the string constructor throw.
        // A score of 87 with 2 stars gives "87  ★★☆".
        if (isOver) large.Text = $"{score}  {new string('★', stars)}{new string('☆', 3 - stars)}";
        line.Visible = !isSinging;
        line.Text = phase switch
        {
            "loading" or "loaded" => Say.Of(IsMine ? "phone_karaoke_called" : "phone_karaoke_comes"),
            "ready" => Say.Of(IsMine ? "phone_karaoke_headphones" : "phone_karaoke_ready"),
            "result" => Say.Of(found.Get("short", false) ? IsMine ? "phone_karaoke_short_mine" : "phone_karaoke_short" : IsMine ? "phone_karaoke_mine_" + stars : "phone_karaoke_clap"),
            _ => Say.Of("phone_karaoke_quiet"),
        };
        // The empty phase is the one set by the constructor, before the server has answered.
        first.Visible = phase is "waiting" or "";
        Relayout();
    }

    /// <summary>The words follow the music, not the server.</summary>
    void Tick()
    {
        if (Display == null) return;
        // The next tick is set before the song is looked for, so the chain goes on through times
        // without music.
        Display.Motion.After(this, "sing", AFrame, Tick);
        if (Music?.Song is not { } song) return;
        words.Show(song, Music.IsMine);
        // While the words are hidden, "ready" shows a note instead, once the accompanist has a
        // song.
        if (words.Visible) words.Go(Music.Position, Music.Heard.Hertz);
        else if (state.Get("phase", "") == "ready") large.Text = "♪";
    }

    void LikeIt()
    {
        // Nothing is sent for a second like or with nobody singing. The singer is kept in now, so
        // the answer points at the one who was liked even if state has changed since.
        if (state.Get("liked", false) || state["now"] is not JObject now) return;
        Display.Motion.Spring(heart, "beat", 1.5f, size => heart.Scale = size, 1, 0.4f, 0.5f);
        // The heart isn't filled here; that happens when a later Load brings "liked" as true.
        screen.Send(Like, new Kara.APITurnResultLikeDislike.Request { RoomRound = round ?? new RoomRoundInfo { TurnId = state.Get("turn", 0L) }, TurnPlayerLikeMode = (int)TurnPlayerLikeMode.LikePlayer }, agreed =>
        {
            if (!agreed) screen.Toast(Say.Of("phone_karaoke_too_late"));
            else PointAt(now.Get("singer", ""));
        });
    }

    /// <summary>For a moment one sees whom the heart was for.</summary>
    void PointAt(string singer)
    {
        // The answer can come after the card has gone, and then there is no Motion to take the
        // pointing back.
        if (Display == null) return;
        Music.PointAt(singer);
        Display.Motion.After(this, "meant", Pointing, () => Music.PointAt());
    }

    async void AskToStop()
    {
        // Read before the question, so that the request names the turn one was asked about, even
        // if another has begun by the time of the answer.
        var turn = state.Get("turn", 0L);
        if (await screen.Dialog(new JObject { ["content"] = Say.Of("phone_karaoke_stop"), ["positive"] = Say.Of("phone_karaoke_stop_yes"), ["negative"] = Say.Of("phone_karaoke_stop_no") }) == "positive")
            screen.Ask("phone/karaoke/stop", new JObject { ["turn"] = turn }, _ => { });
    }
}
