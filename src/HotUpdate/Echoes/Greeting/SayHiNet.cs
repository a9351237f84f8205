/*
 * Takes an answer through the server's steps: Upload for recordings only, then Match, then
 * Publish, each begun from the reply to the one before. A ResendRequestInfo carries the state of
 * its answer through all of them, while _lastRequestParams only marks the one that Drop and
 * ResendRequest act on. A run finishes by being published, through End when repeating is useless,
 * through Fail, which notes the step to repeat, or silently once it is dropped. Its progress goes
 * out as notices under the page id that it began with.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using Newtonsoft.Json.Linq;
using Notice = EchoBar.EEchoBarNotificationBar;

/// <summary>
/// Sends spoken and typed answers to posts: the server finds voice and movement for the words, then they are published. Each answer is a
/// run of its own, so that a second one begun meanwhile changes nothing for the first.
/// </summary>
public class SayHiNet
{
    /// <summary>
    /// Kept in failed, it tells ResendRequest where to start again. AIMatch stands for a failed
    /// upload as well as a failed match, so a recording then goes up once more; PushEcho keeps the
    /// match and only publishes; None leaves nothing to repeat.
    /// </summary>
    public enum ProcessStage { None, AIMatch, UploadCDN, PushEcho }

    public enum EAIMatchType { Text, Audio }

    /// <summary>One answer on its way.</summary>
    public class ResendRequestInfo
    {
        public ShowOffInfos naCreatedShowOffInfo;
        public SquareShowOffInfo serverSquareShowOffInfo;
        public EAIMatchType aiMatchType;

        /// <summary>Of the bar that it was begun at; later bars show nothing of it.</summary>
        public int PageId;
        public EchoBarTrackHelper.EchoBarTrackData echoBarTrackData;
        public EchoBar.EchoBarServerData _echoBarServerData;

        /// <summary>Keeps its words when it fails.</summary>
        internal TypedWords typed;

        /// <summary>
        /// Read once, when the run is created, whereas IsLeft asks for the current user each time.
        /// </summary>
        readonly string writer = DataManager.GetMyUid();

        /// <summary>Somebody else may be signed in by now, in whose name nothing of it may be sent.</summary>
        internal bool IsLeft => writer != DataManager.GetMyUid();

        /// <summary>
        /// Set by Match and needed by Publish; it stays here so that a failed publish can be
        /// repeated without matching again.
        /// </summary>
        internal AIMatchResult match;
        internal ProcessStage failed;
        /// <summary>
        /// Dropping doesn't recall a request. Upload and Match look at isDropped when their reply
        /// comes, and go no further.
        /// </summary>
        internal bool isSending, isDropped;

        /// <summary>The server knows by it that it has this answer already.</summary>
        internal readonly string key = ShowOffHelper.GetUniqKey("");
    }

    const string Matching = "api/proxy/moments/voice/ai/operation", Publishing = "api/proxy/content-core-server/echo/publish",
        Judging = "api/proxy/content-core-server/echo/judge";
    const string PostGone = "echo_post_gone";
    /// <summary>
    /// Matching may take twice as long as judging or publishing.
    /// </summary>
    const double MatchTimeout = 20, Timeout = 10;
    /// <summary>
    /// The error code with which a match is over for good; other errors there can be tried again.
    /// </summary>
    const int Refused = 10001;

    /// <summary>The one that the strip at the top speaks of.</summary>
    ResendRequestInfo _lastRequestParams;

    /// <summary>What was written to this post and never arrived, for when the person comes back to it.</summary>
    public static TypedWords Unsent(SquareShowOffInfo post) => new($"answer {post.UserId} {post.ShowOffId}");

    /// <summary>The person doesn't want to send the last one any more.</summary>
    public void Drop()
    {
        // The run stays in _lastRequestParams, but with failed at None ResendRequest finds no step
        // for it.
        if (_lastRequestParams is not { } run)
            return;
        (run.isDropped, run.failed) = (true, ProcessStage.None);
        // Fail may have stored the text already, and words that were given up shouldn't come back.
        run.typed.Forget();
    }

    /// <summary>
    /// Speaks of the last run only: an earlier one may still be on its way while this is false.
    /// </summary>
    public bool isSendingNetRequest => _lastRequestParams is { isSending: true };
    public bool isJudgeNetRequest { get; private set; }

    /// <summary>The action runs when the user may answer posts.</summary>
    public void JudgeRequest(Action action)
    {
        // Raised before the request and lowered first thing in the reply, so the action already
        // sees it as false.
        isJudgeNetRequest = true;
        var question = new Dictionary<string, object> { ["userid"] = DataManager.GetMyUid(), ["echo_type"] = "3" };
        var call = HttpRequest.HttpPostRequest(Judging, question, Timeout);
        call.completed += () =>
        {
            isJudgeNetRequest = false;
            if (call.IsValid)
                action?.Invoke();
            else
                TellOrApologise(call.Error.msg);
        };
    }

    /// <summary>A post that its writer has deleted stops speaking.</summary>
    internal static void TellOrApologise(string message, string postId = "")
    {
        UIManager.Instance.ShowReason(message, "map_showoff_sayhi_popup_sendfailed");
        // A caller with no post at hand, such as JudgeRequest, leaves postId empty, and then only
        // the message is shown.
        if (message == PostGone && !string.IsNullOrEmpty(postId))
            Messenger.Broadcast(MsgType.ShowOffDeleteCompleted, postId);
    }

    /// <summary>
    /// Goes straight to matching, without an upload. The type given here later decides whether a
    /// retry uploads first and whether a failure keeps the text.
    /// </summary>
    public void SayHiTextAIMatchRequest(
        ShowOffInfos naCreatedShowOffInfo, SquareShowOffInfo serverSquareShowOffInfo, EAIMatchType aiMatchType,
        EchoBarTrackHelper.EchoBarTrackData echoBarTrackData, EchoBar.EchoBarServerData echoBarServerData) =>
        Match(Begin(naCreatedShowOffInfo, serverSquareShowOffInfo, aiMatchType, echoBarTrackData, echoBarServerData));

    /// <summary>The recording goes up first.</summary>
    public void SayHiAudioAIMatchRequest(
        ShowOffInfos naCreatedShowOffInfo, SquareShowOffInfo serverSquareShowOffInfo, EchoBarTrackHelper.EchoBarTrackData echoBarTrackData,
        EchoBar.EchoBarServerData echoBarServerData) =>
        Upload(Begin(naCreatedShowOffInfo, serverSquareShowOffInfo, EAIMatchType.Audio, echoBarTrackData, echoBarServerData));

    ResendRequestInfo Begin(
        ShowOffInfos words, SquareShowOffInfo post, EAIMatchType type, EchoBarTrackHelper.EchoBarTrackData track, EchoBar.EchoBarServerData server)
    {
        // The new answer replaces what an earlier failure left for this post. Fail writes through
        // this same object if the new one fails too.
        var typed = Unsent(post);
        typed.Forget();
        // From here on Drop and ResendRequest mean this run. An earlier one goes on through its
        // own callbacks, and takes the place back only if it fails while its bar is still the
        // current one.
        return _lastRequestParams = new()
        {
            naCreatedShowOffInfo = words, serverSquareShowOffInfo = post, aiMatchType = type, echoBarTrackData = track, _echoBarServerData = server,
            PageId = EchoBar.PageId, typed = typed,
        };
    }

    /// <summary>
    /// Runs at the head of Upload and again in Match, so a recording announces Sending twice on its
    /// way.
    /// </summary>
    static void Start(ResendRequestInfo run)
    {
        run.isSending = true;
        EchoBar.BroadcastEchoBarNotificationBar(run.PageId, Notice.Sending);
    }

    void Upload(ResendRequestInfo run)
    {
        Start(run);
        NetManager.Instance.ShowOffNet.UploadTheAudio(run.naCreatedShowOffInfo.audio, (success, url) =>
        {
            if (run.isDropped)
            {
                // Without this, isSendingNetRequest would stay true for an answer that nobody
                // sends any more.
                run.isSending = false;
                return;
            }
            if (!success)
            {
                // AIMatch together with the type Audio makes ResendRequest upload again, which is
                // right here as there is no address yet.
                Fail(run, "the recording didn't reach the server", ProcessStage.AIMatch);
                return;
            }
            // Match sends this address as voice_uri, so it has to be set before the call.
            run.naCreatedShowOffInfo.audio_cdn_default = url;
            Match(run);
        }, false);
    }

    void Match(ResendRequestInfo run)
    {
        Start(run);
        var words = run.naCreatedShowOffInfo;
        var call = HttpRequest.HttpPostRequest(Matching, new Dictionary<string, object>
        {
            ["voice_uri"] = words.audio_cdn_default,
            ["voice_text"] = words.showoffTxt,
            ["timbre_id"] = words.audioId,
            ["text_language"] = words.text_language,
            ["is_get_action"] = true,
            ["source"] = 1,
        }, MatchTimeout);
        // The order of the tests counts. A dropped run stops without a word, and one whose writer
        // has signed out fails before anything is published. Refused ends the run. A call that
        // isn't valid may still carry a usable result in its error, so Read tries that too before
        // the run fails.
        call.completed += () =>
        {
            if (run.isDropped)
                run.isSending = false;
            else if (run.IsLeft)
                Fail(run, "its writer has signed out", ProcessStage.None);
            else if (!call.IsValid && (int)call.Error.code == Refused)
                End(run, call.Error.msg);
            else if (Read(call.IsValid ? call.Result : call.Error.result as JToken) is { } match)
            {
                run.match = match;
                Publish(run);
            }
            else
            {
                // Fail only logs the text it is given, so the server's reason has to be passed on
                // here.
                UIManager.Instance.TryShowReason(call.IsValid ? null : call.Error.msg);
                Fail(run, call.IsValid ? "no proposal" : call.Error.msg, ProcessStage.AIMatch);
            }
        };
    }

    /// <summary>
    /// Gives null for a missing or unreadable answer, which Match treats as a failure that can be
    /// tried again.
    /// </summary>
    static AIMatchResult Read(JToken answer)
    {
        try
        {
            return answer == null ? null : Json.Read<AIMatchResult>(Json.TextOf(answer));
        }
        catch (Newtonsoft.Json.JsonException e)
        {
            YLog.Error(e, nameof(SayHiNet));
            return null;
        }
    }

    void Publish(ResendRequestInfo run)
    {
        run.isSending = true;
        var (post, match) = (run.serverSquareShowOffInfo, run.match);
        // run.key is made once for each run, so a repeated publish carries the same uniq_key as
        // the first attempt.
        var call = HttpRequest.HttpPostRequest(Publishing, new Dictionary<string, object>
        {
            ["echo_type"] = 3,
            ["echo_asset_id"] = "",
            ["echo_num"] = 0,
            ["show_off_id"] = post.ShowOffId,
            ["content_user_id"] = post.UserId,
            ["show_data"] = CreateShowData(match),
            ["action_data"] = match.action,
            ["location_info"] = GetLocationInfo(),
            ["uniq_key"] = run.key,
            ["prop_key"] = run.aiMatchType == EAIMatchType.Audio ? EchoBar.KeyAudio : EchoBar.KeyText,
            ["echo_voice_duration"] = run.naCreatedShowOffInfo.echo_voice_duration,
        }, Timeout);
        // Success clears the stored words and tells the bar before the count and the tracking,
        // which needs a JSON object as the answer. Three error codes end the run; with any other,
        // PushEcho is noted and the kept match can be published again.
        call.completed += () =>
        {
            if (call.IsValid)
            {
                run.isSending = false;
                run.typed.Forget();
                EchoBar.BroadcastEchoBarNotificationBar(run.PageId, Notice.Complete);
                EchoBar.TellCount(post.ShowOffId, call.Result);
                if (call.Result is JObject answer)
                    EchoBarTrackHelper.TrackEchoSuccess(
                        run.aiMatchType == EAIMatchType.Text ? EchoBar.EBtnType.Keyboard : EchoBar.EBtnType.Microphone, run.echoBarTrackData, 0, null,
                        run._echoBarServerData, EchoBarTrackHelper.GetEchoBarTrackServerResponse(answer));
            }
            else if ((int)call.Error.code is 20007 or 20008 or 20009)
                End(run, call.Error.msg);
            else
                Fail(run, call.Error.msg, ProcessStage.PushEcho);
        };
    }

    static ShowData CreateShowData(AIMatchResult match)
    {
        // A filled voice_uri decides it: voice_uri_new is then sent empty with timbre "1000". If
        // voice_uri is null or empty, voice_uri_new is passed on with timbre "1001".
        bool isOwnVoice = !string.IsNullOrEmpty(match.voice_uri);
        return new()
        {
            text_language = match.text_language,
            voice_to_text = match.voice_text, origin_voice_text = match.voice_text, final_text = match.voice_text,
            voice_uri = match.voice_uri,
            voice_uri_new = isOwnVoice ? "" : match.voice_uri_new,
            timbre_id = isOwnVoice ? "1000" : "1001",
            voice_emotion_color = match.action?.voice_emotion_color,
            voice_volume = "normal",
            is_show_location = true,
            action_text = match.action_text,
        };
    }

    /// <summary>Empty as long as nobody knows where the phone is.</summary>
    public static EchoLocalMsg GetLocationInfo() => LocationMgr.Instance.LocationDetail is not { } here ? new() : new()
    {
        country_code = here.countryCode,
        lon = here.longitude.ToString(CultureInfo.InvariantCulture),
        lat = here.latitude.ToString(CultureInfo.InvariantCulture),
        geo_country = here.countryName,
        geo_administrative_area = here.adminArea,
        geo_locality = here.locality,
        geo_sub_administrative_area = here.subAdminArea,
        geo_sub_locality = here.subLocality,
        geo_thoroughfare = here.thoroughfare,
    };

    /// <summary>It won't get better by trying again.</summary>
    static void End(ResendRequestInfo run, string message)
    {
        (run.isSending, run.failed) = (false, ProcessStage.None);
        // Not Notice.Fail, which goes with another try: failed is None, so there is nothing to
        // repeat.
        EchoBar.BroadcastEchoBarNotificationBar(run.PageId, Notice.None);
        TellOrApologise(message, run.serverSquareShowOffInfo.ShowOffId);
    }

    /// <summary>
    /// State comes first, then one return after another narrows what is done. A dropped run is only
    /// logged. Typed words are stored even if their writer has signed out, but whoever is signed in
    /// now hears nothing of it.
    /// </summary>
    void Fail(ResendRequestInfo run, string message, ProcessStage stage)
    {
        (run.isSending, run.failed) = (false, stage);
        // The strip speaks of this one now.
        if (run.PageId == EchoBar.PageId)
            _lastRequestParams = run;
        YLog.Warning("An answer to a post wasn't sent: " + message);
        if (run.isDropped)
            return;
        // Only typed words are kept for a later visit; a recording can be repeated only as long as
        // its run is the last one.
        if (run.aiMatchType == EAIMatchType.Text)
            run.typed.Text = run.naCreatedShowOffInfo.showoffTxt;
        if (run.IsLeft)
            return;
        // Where the bar of this run isn't on show, a message tells of the failure instead.
        if (!EchoBar.IsShown(run.PageId))
            UIManager.Instance.ShowMessageWithKey("map_showoff_sayhi_popup_sendfailed");
        EchoBar.BroadcastEchoBarNotificationBar(run.PageId, Notice.Fail);
    }

    /// <summary>Repeats the step that failed last, with the same words.</summary>
    public void ResendRequest()
    {
        // A run under way isn't started twice. Sending is announced again because the strip turns
        // to failure by itself after 15 seconds, while a match may take longer.
        if (_lastRequestParams is { isSending: true } slow)
        {
            EchoBar.BroadcastEchoBarNotificationBar(slow.PageId, Notice.Sending);
            return;
        }
        // Passes only if there is a run and its writer is still signed in.
        if (_lastRequestParams is not { IsLeft: false } run)
            return;
        switch (run.failed)
        {
            case ProcessStage.PushEcho:
                // Publish doesn't announce Sending by itself, unlike Upload and Match, which call
                // Start.
                Start(run);
                Publish(run);
                break;
            case ProcessStage.UploadCDN:
                Match(run);
                break;
            case ProcessStage.AIMatch when run.aiMatchType == EAIMatchType.Audio:
                Upload(run);
                break;
            case ProcessStage.AIMatch:
                Match(run);
                break;
        }
    }
}

public partial class NetManager
{
    /// <summary>
    /// One instance for each NetManager, so whoever goes through it acts on the same last run.
    /// </summary>
    public SayHiNet SayHiNet { get; } = new();
}
