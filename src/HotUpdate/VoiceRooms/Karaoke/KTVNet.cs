/*
 * Sends the karaoke's requests to the server, each bound to a lifetime. Most belong to core.Life,
 * while the resource list belongs to the lifetime its caller passes in. Answers go to the caller's
 * callback, to a tip on the screen or, for greeting keys, straight into core.DataMgr.
 */
using System;
using Kivoro.Kivkara.Protobuf.GamePanoramic;
using RequestMethod = DovFramework.HttpUtility.RequestMethod;
using Greetings = Kivoro.Im.Protobuf.IMGreetingKeysGet;
using Kara = Kivoro.Kivkara.Protobuf;

namespace VoiceRooms;

/// <summary>What the karaoke asks the server.</summary>
public class KTVNet(KTVCore core)
{
    const string SongChorusIdUrl = "song/chorus/id", GameResourcesConfigUrl = "game/kivkara/game/resources/config", TurnPlayerDislikeOrLikeUrl = "turn/result/like/dislike",
        GetGreetingKeysUrl = "kivoro-im-hub/api/v2/greeting_keys/get";
    const int FromKaraoke = 4;

    /// <summary>Whoever comes in later sees the same chorus.</summary>
    public void RequestSongChorusIdUrl(int chorusId, RoomRoundInfo roomRoundInfo) =>
        core.Life.Ask<Kara.APISongChorusId.Response>(SongChorusIdUrl, new Kara.APISongChorusId.Request { RoomRound = roomRoundInfo, ChorusId = (uint)chorusId }, static answer => UIManager.Instance.ShowTips(answer), ServerFamily.Karaoke, RequestMethod.Tcp);

    /// <summary>
    /// KTVLoadingNode passes its own lifetime, and deals with a failed answer itself by leaving the
    /// room.
    /// </summary>
    public void GameResourcesConfig(Lifetime asking, int gameId, Action<Answer<Kara.APIGameResourcesConfig.Response>> then) =>
        asking.Fetch(GameResourcesConfigUrl, new Kara.APIGameResourcesConfig.Request { GameId = gameId }, then, ServerFamily.Karaoke);

    /// <summary>
    /// The tip comes first, then the caller gets the same answer, whether good or bad.
    /// </summary>
    public void TurnPlayerDislikeOrLike(RoomRoundInfo roomRoundInfo, int nLikeType, Action<Answer<Kara.APITurnResultLikeDislike.Response>> then) =>
        core.Life.Ask<Kara.APITurnResultLikeDislike.Response>(TurnPlayerDislikeOrLikeUrl, new Kara.APITurnResultLikeDislike.Request { RoomRound = roomRoundInfo, TurnPlayerLikeMode = nLikeType }, answer =>
        {
            UIManager.Instance.ShowTips(answer);
            then(answer);
        }, ServerFamily.Karaoke, RequestMethod.Tcp);

    public void GetGreetingKeys() => core.Life.Fetch<Greetings.Response>(GetGreetingKeysUrl, new Greetings.Request { Scene = FromKaraoke }, answer =>
    {
        // Greeting keys are replaced only by a good answer that has a value; otherwise the list
        // stays as it was. An unknown outcome isn't logged as an error.
        if (answer is { IsGood: true, Value: not null })
            core.DataMgr.GreetingKeys = [.. answer.Value.Keys];
        else if (!answer.IsUnknown)
            YLog.Error("KTVNet.GetGreetingKeys: GetGreetingKeys failed!");
    });
}
