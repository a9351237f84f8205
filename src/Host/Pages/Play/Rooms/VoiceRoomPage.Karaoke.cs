using Host.Bridge;
using Host.Server.Play;
using Host.Shell;
using Newtonsoft.Json.Linq;

namespace Host.Pages;

// What a karaoke room has besides: songs to choose, and the words of the one that is sung.
public sealed partial class VoiceRoomPage
{
    const int Songs = 4;

    KaraokeCard song;

    /// <summary>A karaoke needs no preparation.</summary>
    public static void OpenKaraoke(PhoneScreen screen) =>
        PlayPage.Join(screen, "phone/play/open", new JObject { ["kind"] = (int)PlayKind.Karaoke, ["name"] = Say.Of("phone_play_of", screen.Me.Name) }, Games.Of((int)PlayKind.Karaoke));

    /// <summary>What is said stands above it.</summary>
    View BuildSong()
    {
        song = new KaraokeCard(Screen, ShowSongs);
        song.Load();
        return new Stack { Gap = 10, Pack = Align.End }.Add(said, song);
    }

    void ShowSongs() => Open(new SongBoard(Screen, CloseBoard), Songs, SongBoard.Tall);
}
