/*
 * Sends the sign-up's requests and turns the answers into callbacks. User data, the underage mark
 * and the questions go through Send, which drops what comes after Dispose, and TryRead makes an
 * unreadable answer count as none. The look is fetched within a lifetime that the caller gives,
 * and the profile is saved in a routine that a newer save replaces. Skin tones are left to
 * SkinToneList. Whoever makes an instance has to dispose of it.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace KivoroFramework;

/// <summary>What the sign-up asks of the server.</summary>
/// <param name="region">Null until the phone app has told it.</param>
/// <param name="isWanted">False when the page has gone.</param>
public class NewUserOnboardingNet(Func<string> region, Func<bool> isWanted)
{
    /// <summary>
    /// Only None has a number, and the others count on from it: Female is 0, Male 1, Other 2.
    /// </summary>
    public enum EGender { None = -1, Female, Male, Other }

    /// <summary>One answer.</summary>
    public struct RequestItem
    {
        public string question_id, option;
    }

    const string updateuserinfoPath = "user/user/info/updateuserinfo", under16YearLoginPath = "user/underage/tag/update",
        _mbtiReqPath = "api/proxy/user/external/faq/list", _getAssetsPath = "api/proxy/user/external/faq/get_assets",
        SaveDressUpUrl = "user/user/info/saveprofile",
        NewUserMyImageConfig = "Assets/GameRes/Config/DefaultSkinToneSuitConfig/NewUserMyImageConfig.txt";

    const double Timeout = 10;

    readonly Lifetime life = new();
    readonly SkinToneList tones = new(isWanted);
    /// <summary>
    /// Null when no save runs.
    /// </summary>
    Routine _saveDressUpCo;

    public Dictionary<string, object> CreateNameDic(string nickname) => new() { ["nickname"] = nickname, ["type"] = 1 };

    public Dictionary<string, object> CreateGenderBirthdayDic(int gender, string birthday) =>
        new() { ["gender"] = gender, ["birthday"] = birthday };

    public void RequestUpdateUserInfo(Dictionary<string, object> changes, Action<NewUserBasicUserModel> onSuccess,
        Action<ServiceBusCaller.RemoteError> onFail)
    {
        Send(updateuserinfoPath, changes, call =>
        {
            // Saved in two cases: the answer holds a user, or the call succeeded with no result at
            // all. Content that is there but can't be read counts as a failure. The && binds
            // before the ||, so the second case needs a valid call.
            bool isSaved = TryRead(call, out NewUserBasicUserModel user) || call.IsValid && call.Result is null or { Type: JTokenType.Null };
            if (isSaved)
            {
                // The caller gets an empty user rather than null when the server sent none.
                onSuccess?.Invoke(user ?? new());
                return;
            }
            onFail?.Invoke(call.Error);
            // A valid call gets here when its content can't be read, and shows the general
            // message. A failed call has its own text to show.
            if (call.IsValid)
                UIManager.Instance.ShowMessageWithKey("global_toast_network_popup_error");
            else
                UIManager.Instance.ShowReason(call.Error.msg, "global_toast_network_popup_error");
        });
    }

    /// <summary>
    /// Nothing waits for this one: success and failure are only logged.
    /// </summary>
    public void RequestUnder16YearLoginPath(string userId, string birthday) => Send(
        under16YearLoginPath,
        new Dictionary<string, object> { ["user_id"] = userId, ["biz_source"] = 1, ["underage_tag"] = 1, ["birthday_at"] = birthday },
        call => YLog.Debug(call.IsValid ? "RequestUnder16YearLoginPath Success~~~"
            : $"RequestUnder16YearLoginPath Fail,code={call.Error.code},msg={call.Error.msg}~~~"));

    /// <summary>The questions that come with the program take the place of those that the server doesn't give.</summary>
    public void ReqMBTIList(Action<List<NewUserMyImageModel.ResultItem>> onSuccess, Action onNetComplete) =>
        Send(_mbtiReqPath, new Dictionary<string, object>(), call =>
    {
        // Runs on success and failure alike, and before the questions are handed over, so the
        // caller can first end its sign of waiting. After Dispose it doesn't run, since Send drops
        // the answer.
        onNetComplete?.Invoke();
        // Being readable isn't enough: questions that QuestionPages can't show are replaced too.
        // If Packaged gives null, onSuccess isn't called.
        if (!TryRead(call, out List<NewUserMyImageModel.ResultItem> questions) || !QuestionPages.CanShow(questions))
            questions = Packaged();
        if (questions != null)
            onSuccess?.Invoke(questions);
    });

    static List<NewUserMyImageModel.ResultItem> Packaged()
    {
        var files = new DollStickerLoadJsonHelper();
        try
        {
            return Json.Read<List<NewUserMyImageModel.ResultItem>>(files.ReadJsonWithPath(NewUserMyImageConfig));
        }
        finally
        {
            // Released even when the text can't be parsed and Json.Read throws.
            files.ReleaseAll();
        }
    }

    /// <summary>Until the life ends; it may fail first and come later.</summary>
    public void ReqAssetsList(Lifetime asking, IEnumerable<KeyValuePair<string, string>> answers, Action<AssetListModel> onComplete, Action onFail)
    {
        if (answers == null)
            YLog.Debug("get_assets without answers");
        // Null answers are sent as an empty list. An answer with key "3" and value "B" becomes an
        // item with question_id "3" and option "B".
        var items = (answers ?? []).Select(a => new RequestItem { question_id = a.Key, option = a.Value }).ToList();
        // The caller's lifetime governs this request, not the one held here, so the caller ends it
        // by ending that lifetime.
        asking.Fetch<AssetListModel>(_getAssetsPath, new { answer = items }, answer =>
        {
            if (answer.Value is { } look)
                onComplete(look);
            else
                onFail();
        }, byPost: true);
    }

    /// <summary>The second action runs when there are none to be had.</summary>
    public void InitSkinToneNet(Action<List<(string ThumbPath, Color_info Color)>> onColours, Action onFail) =>
        tones.RequestSkinColor(region, onColours, onFail);

    /// <summary>There are no others yet.</summary>
    /// <returns>Whether it asks.</returns>
    public bool RequestColorOrSuitList(Action<List<DressUpUIItemInfo>> callback) => false;

    /// <summary>Calls back once, with the time of the save; another save takes the place of one that runs.</summary>
    public void StartSaveProfile(Dictionary<string, object> profile, Action<bool, long, ServiceBusCaller.RemoteError> callback)
    {
        // Stops a save that still waits at its yield, so the callback of that save isn't called.
        DisposeSkinTone();
        _saveDressUpCo = life.Run(ReqSaveDressUpToServer());

        IEnumerator ReqSaveDressUpToServer()
        {
            YLog.Debug("SkinTone | start save profile to server. json : " + Json.Write(profile));
            var call = HttpRequest.HttpPostRequest(SaveDressUpUrl, profile, Timeout);
            yield return call;
            // Cleared before the callback, which may start another save; clearing it afterwards
            // would wipe out the entry of the new one.
            _saveDressUpCo = null;
            if (call.IsValid)
            {
                // The time stays 0 when the result is no object or has no readable number; the
                // save still counts as a success.
                long.TryParse((call.Result as JObject)?["dress_update_at"]?.ToString(), out long time);
                callback(true, time, default);
                yield break;
            }
            YLog.Error("SkinTone | save profile to server failed. error : " + call.Error.msg);
            callback(false, 0, call.Error);
        }
    }

    void DisposeSkinTone()
    {
        _saveDressUpCo?.Stop();
        _saveDressUpCo = null;
    }

    public void Dispose()
    {
        // From here on Send drops the answers that come in.
        life.End();
        tones.Dispose();
    }

    void Send(string path, object parameters, Action<ServiceBusCaller.AsyncService> then)
    {
        var call = HttpRequest.HttpPostRequest(path, parameters, Timeout);
        // The request itself isn't cancelled when the life ends, so a change sent just before
        // Dispose can still reach the server. Only its answer goes unheard.
        call.completed += () =>
        {
            if (!life.HasEnded)
                then(call);
        };
    }

    /// <summary>An answer that can't be read counts as none.</summary>
    static bool TryRead<T>(ServiceBusCaller.AsyncService call, out T answer) where T : class
    {
        // Stays null for a failed call and for content that doesn't fit T. A JsonException is
        // logged here; other exceptions go on to the caller.
        answer = null;
        try
        {
            if (call.IsValid)
                answer = Json.Read<T>(call.Result);
        }
        catch (JsonException e)
        {
            YLog.Error(e, typeof(T).Name);
        }
        return answer != null;
    }
}
