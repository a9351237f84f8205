/*
 * Serves the host's requests for wardrobe lists. Service maps the action to a path, fetches the
 * list under a Lifetime of its own and hands an error on. From a good answer KeepAddresses stores
 * changed addresses, and MarkMenus or MarkItems sets an unsupported flag on the entries. Wardrobe,
 * set from outside, decides how long a menu request may wait while the server can't be reached.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using Newtonsoft.Json.Linq;

/// <summary>Gets the wardrobe's lists for the host and marks what this version can't show.</summary>
public class ResourceDataService : Singleton<ResourceDataService>
{
    const string Name = "ResourceDataService";

    readonly Dictionary<string, string> Path = new()
    {
        ["getlistwithmenu"] = "api/proxy/economy-go/asset/getdressasset",
        ["getAssetList"] = "api/proxy/economy-go/asset/getdressasset",
        ["getTempAssetList"] = "api/proxy/economy-go/asset/tmpdressasset",
        ["getRecommendList"] = "api/proxy/economy-go/asset/tmpskuasset",
    };

    /// <summary>
    /// Structs all the way down: parts missing from the answer leave null strings, and reading
    /// detail.domain.ab can't hit a null object.
    /// </summary>
    public struct Domain
    {
        public InnerDomain u3d_domain;
        public DetailDomain detail;
    }

    public struct DetailDomain
    {
        public InnerDomain domain;
    }

    public struct InnerDomain
    {
        public string ab, jsonab;
    }

    /// <summary>Of the one that was opened last.</summary>
    public Lifetime Wardrobe { get; set; }

    public void Init() => NativeManager.AddNativeService(Name, Service);

    public void Dispose() => NativeManager.RemoveNativeService(Name);

    public IEnumerator Service(ServiceBusCaller.Request request, ServiceBusCaller.Result result)
    {
        // A null key would make the lookup throw, so a request without an action is treated like
        // one with an unknown action.
        if (!Path.TryGetValue(request.action ?? "", out string path))
        {
            Log.Error("ResourceDataService | unkown action: " + request.action);
            yield break;
        }
        if (request.action == "getTempAssetList")
            Messenger.Broadcast(MsgType.OpenDressupUIFromDressSample);
        bool withMenu = request.action == "getlistwithmenu";
        var life = new Lifetime();
        Answer<JToken>? told = null;
        // May set told more than once: Fetch tells the first unknown answer, asks again after 3 s,
        // then 6 s and so on, and a good answer replaces the unknown one.
        life.Fetch<JToken>(path, request.param, answer => told = answer);
        // Without its menus the wardrobe would be empty: it waits for them as long as it is open.
        while (told is not { } now || withMenu && now.IsUnknown && Wardrobe is { HasEnded: false })
            yield return null;
        // Stops the asking. When the wait ends with an unknown answer, Fetch would otherwise go on
        // retrying for a request that is over.
        life.End();
        if (told is { IsGood: false, Error: var error })
        {
            result.Error = new ServiceBusCaller.ServiceException((int)error.code, error.msg, error.tips, error.result);
            yield break;
        }
        result.Value = told.Value.Value;
        KeepAddresses(told.Value.Value);
        if (withMenu)
            YLog.Debug($"Dressup | {result.Value}");
        // A question for a JToken may get a good answer with no value in it, so this still has to
        // be checked.
        if (result.Value is not JToken { Type: not JTokenType.Null } answer)
        {
            YLog.Error($"ResourceDataService | {(withMenu ? "getlistwithmenu" : "getAssetList")} is fail!");
            yield break;
        }
        // Goes out before the marking, while result still holds the list as it came; -1 stands for
        // a request without last_id.
        if (!withMenu)
            Messenger.Broadcast(MsgType.UpdateMenuItemIds, (int?)request.param["last_id"] ?? -1, result);
        var marked = (JObject)Json.ToToken(answer);
        if (withMenu)
            MarkMenus(marked);
        else
            MarkItems(marked);
        result.Value = marked;
    }

    static void KeepAddresses(JToken answer)
    {
        // Trouble with the addresses is only logged; the list is still served.
        try
        {
            var domain = Json.Read<Domain>(Json.TextOf(answer));
            // Each address is looked for by itself, at the top first and then under detail, so the
            // two may come from different places.
            string ab = domain.u3d_domain.ab ?? domain.detail.domain.ab, jsonab = domain.u3d_domain.jsonab ?? domain.detail.domain.jsonab;
            if (IsNew(ab, EnvironmentUrl.cGlobalUrl))
                SharePreference.SaveString("ResourceDataService_ab", EnvironmentUrl.cGlobalUrl = ab);
            if (IsNew(jsonab, EnvironmentUrl.cGlobalJsonUrl))
                SharePreference.SaveString("ResourceDataService_json", EnvironmentUrl.cGlobalJsonUrl = jsonab);
        }
        catch (Exception e)
        {
            YLog.Error(e, "parse u3d_domain failed!");
        }
    }

    static bool IsNew(string address, string known) => address != null && address.StartsWith("http", StringComparison.Ordinal) && address != known;

    static void MarkItems(JObject answer)
    {
        foreach (var item in (answer["list"] ?? new JArray()).OfType<JObject>())
            item["unsupported"] = !IsSupported(item);
    }

    /// <summary>
    /// A card that can't be read counts as unsupported, so one bad card doesn't keep the others
    /// from being marked.
    /// </summary>
    static bool IsSupported(JObject item)
    {
        try
        {
            return Json.Read<DressUpUIItemInfo>(item).GetIsSupport();
        }
        catch (Exception e)
        {
            YLog.Error(e, "ResourceDataService | a card can't be read");
            return false;
        }
    }

    /// <summary>
    /// An asset without min_uv, or with one equal to the app's version, stays supported; only a
    /// higher one marks it. A menu without its asset list ends the marking with an exception.
    /// </summary>
    static void MarkMenus(JObject answer)
    {
        var version = VersionNumber.FromString(AppBoot.AppBoot.Instance.ApkConf.AppVersion);
        foreach (var menu in answer["list"] ?? new JArray())
            foreach (var asset in menu["state_asset_list"] ?? throw new FormatException("a menu without state_asset_list"))
                asset["unsupported"] = (string)asset["min_uv"] is { Length: > 0 } least && VersionNumber.FromString(least) > version;
    }
}
