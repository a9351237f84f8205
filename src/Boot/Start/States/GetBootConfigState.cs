/*
 * Loads the saved addresses into AppBoot.ResourceVersionInfo and prepares two coroutines that
 * InitYooAssetState starts later. The one for success asks the server, downloads a new version and
 * saves the reply; the one for failure restores the packaged addresses. SetCatalogsUrl changes
 * only what is in memory and SaveCatalogsUrlToLocalCache only the file, which is why a reply
 * fetched beside the start doesn't disturb the current run.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.IO;
using Engine;
using framework.resourcemgr;

namespace AppBoot.AppBootStateMachine;

/// <summary>Reads the saved addresses. What the server says during this run counts from the next start.</summary>
public class GetBootConfigState(AppBootStateMachine machine) : AppBootStrapStateBase(machine)
{
    const string Path = "api/proxy/economy-go/material/get_material_version_target";

    public override void Enter(params object[] args) =>
        Run(Load(), () => _stateMachine.Enter(AppBootStateMachine.StateType.InitYooAssetState));

    IEnumerator Load()
    {
        // Calling an iterator method runs none of its body: the work begins when InitYooAssetState
        // starts the coroutine. Each of the two can be run through only once.
        AppBoot.DownloadSuccessCallBack = UpdateResManifestAndBuiltinBundles();
        AppBoot.DownloadFailCallBack = LoadCatalogsUrlFromLocalCache(true);
        yield return LoadCatalogsUrlFromLocalCache(false);
    }

    /// <summary>
    /// With isReset the packaged file is copied even if a saved one exists. A file that was already
    /// copied in this call isn't copied again, as the same content would fail again. Failing to
    /// parse only logs, and ResourceVersionInfo keeps its former value.
    /// </summary>
    public IEnumerator LoadCatalogsUrlFromLocalCache(bool isReset)
    {
        string file = AppResourceManifestsPathUtility.PPath_ResourceVersionInfo;
        bool reCopy = isReset || !File.Exists(file);
        if (reCopy)
            yield return FirstInitializeState.CopyRequestResult();
        // The file is read outside SetCatalogsUrl's try, so a missing file throws and ends the
        // coroutine instead of giving false.
        if (SetCatalogsUrl(File.ReadAllText(file)))
        {
            _stateMachine.Log("LoadCatalogsUrlFromLocalCache success.");
            yield break;
        }
        if (reCopy)
        {
            _stateMachine.LogError("LoadCatalogsUrlFromLocalCache failed. FATAL ERROR!");
            yield break;
        }
        _stateMachine.LogError("LoadCatalogsUrlFromLocalCache failed. Local may corrupt. Recopy.");
        yield return FirstInitializeState.CopyRequestResult();
        if (SetCatalogsUrl(File.ReadAllText(file)))
            _stateMachine.Log("LoadCatalogsUrlFromLocalCache success.");
        else
            _stateMachine.LogError("LoadCatalogsUrlFromLocalCache failed. Local may corrupt. Recopy not work. FATAL ERROR!");
    }

    /// <summary>
    /// False only means that the text couldn't be read as JSON. Missing or empty lists still give
    /// true.
    /// </summary>
    public bool SetCatalogsUrl(string json)
    {
        HotUpdateUrl url;
        try
        {
            url = Json.Read<HotUpdateUrl>(json);
        }
        catch (Exception e)
        {
            _stateMachine.LogError(e.ToString());
            return false;
        }
        // Either list may be absent from the JSON; the code below counts and adds without testing
        // for null.
        url.target_material_list ??= [];
        url.target_material_list_zip ??= [];
        string material = First(url.target_material_list);
        // A zip address in the plain list also becomes the first of the zip list: "a/Res_2.zip"
        // replaces the first entry of ["a/Res_1.zip"], or becomes the only one of an empty list.
        if (material.EndsWith(".zip", StringComparison.Ordinal))
        {
            if (url.target_material_list_zip.Count > 0)
                url.target_material_list_zip[0] = material;
            else
                url.target_material_list_zip.Add(material);
        }
        // Comes after the changes above: HotUpdateUrl is a struct, so a list assigned to url later
        // wouldn't reach this copy.
        AppBoot.ResourceVersionInfo = url;
        _stateMachine.Log($"SetCatalogsUrl Success.\n  code:{url.target_code}\n  material: {material}\n  material_zip: {First(url.target_material_list_zip)}");
        return true;
    }

    /// <summary>
    /// A null list, an empty one and a null first entry all give "", so callers have one case to
    /// test.
    /// </summary>
    static string First(List<string> list) => list is { Count: > 0 } ? list[0] ?? "" : "";

    /// <summary>Asks the server, fetches a new version's manifest and first bundles, and only then keeps the new addresses.</summary>
    public IEnumerator UpdateResManifestAndBuiltinBundles()
    {
        // Without a package there is no current version to compare with the server's.
        if (ResourcesMgr.ResPackage == null)
            yield break;
        var call = AskServer();
        yield return call;
        if (!call.IsValid)
        {
            _stateMachine.LogError($"UpdateResManifestAndBuiltinBundles failed. {call.Error.msg} {call.Error.code}");
            yield break;
        }
        string text = Json.TextOf(call.Result);
        _stateMachine.Log("Download catalogsUrl success. result is " + text);
        string material = First(Json.Read<HotUpdateUrl>(text).target_material_list);
        if (material == "")
        {
            _stateMachine.LogError("UpdateResManifestAndBuiltinBundles failed. target_material_list is null or empty.");
            yield break;
        }
        // "a/Res_1.2.3.zip" gives "1.2.3". An address without a usable version throws here, before
        // anything is downloaded or saved.
        string versionOfServer = HotUpdateUrl.VersionOf(material);
        // With equal versions only the download is left out; the reply is saved all the same.
        if (ResourcesMgr.GetResPackageVersion() != versionOfServer)
        {
            var download = ResourcesMgr.DownloadResManifestAndBuiltinBundles(versionOfServer);
            yield return download;
            if (!download.Succeeded)
            {
                _stateMachine.LogError("DownloadResManifestAndBuiltinBundles failed. " + download.Error);
                yield break;
            }
            _stateMachine.Log("DownloadResManifestAndBuiltinBundles success. version is " + versionOfServer);
        }
        // Reached only when the version is already in use or its download succeeded. Saved
        // earlier, the addresses could send the next start to a version whose files never arrived.
        SaveCatalogsUrlToLocalCache(text);
    }

    static ServiceBusCaller.AsyncService AskServer() => HttpRequest.HttpGetRequest(Path, new Dictionary<string, object>
    {
        ["unity_version"] = AppBoot.Instance.ApkConf?.AppVersion ?? "",
        ["platform"] = AppResourceManifestsPathUtility.PlatformNum,
    });

    public void SaveCatalogsUrlToLocalCache(string text)
    {
        string file = AppResourceManifestsPathUtility.PPath_ResourceVersionInfo;
        SafeFile.Write(file, text);
        _stateMachine.Log("Save ResourceVersionInfo.json success. Path is " + file);
    }

    /// <summary>For development: the server's addresses at once, the saved ones when it doesn't answer.</summary>
    public IEnumerator GetBootStrapConfigFromRemote()
    {
        string downloaded = null;
        // The callback runs before the inner coroutine ends, so downloaded is settled when this
        // line returns.
        yield return download(false, (success, text) => downloaded = success ? text : null);
        if (downloaded == null)
            yield return LoadCatalogsUrlFromLocalCache(false);
        else
            SetCatalogsUrl(downloaded);
    }

    /// <summary>
    /// The callback's flag tells whether the server answered, not whether anything was saved: it is
    /// true even when preloading fails.
    /// </summary>
    public IEnumerator download(bool isSave, Action<bool, string> callback)
    {
        var call = AskServer();
        yield return call;
        if (!call.IsValid)
        {
            _stateMachine.Log($"Download catalogsUrl failed. {call.Error.msg} {call.Error.code}");
            callback(false, null);
            yield break;
        }
        string text = Json.TextOf(call.Result);
        _stateMachine.Log("Download catalogsUrl success. result is " + text);
        string material = First(Json.Read<HotUpdateUrl>(text).target_material_list);
        // "a/b/Res_1.2.zip" is split into the folder "a/b" and the version "1.2". The addresses
        // are saved only once that version has been preloaded.
        if (isSave && material != "")
            yield return YooAssetLauncher.instance.PreLoadPacakgeVersion(
                material[..material.LastIndexOf('/')],
                HotUpdateUrl.VersionOf(material),
                success =>
                {
                    if (success)
                        SaveCatalogsUrlToLocalCache(text);
                    _stateMachine.Log($"Save CatelogUrl To Local Cache {success}");
                },
                E_YooAssetPackage.ResPackage);
        callback(true, text);
    }
}
