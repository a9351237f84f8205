using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace KivoroFramework;

/// <summary>
/// The skin tones that a new person chooses from: the server's, else those that the phone app's configuration has for the region.
/// </summary>
public class SkinToneList(Func<bool> isWanted) : IDisposable
{
    public class ColorListItem
    {
        public string thumb_path;
        public Color_info color_info;
    }

    const string GetRegisterSuit = "api/proxy/economy-go/asset/getregistersuit";
    const double Timeout = 10;

    /// <summary>What the tones' pictures begin with, by the last list that said so.</summary>
    public static string ColorDomainUrl { get; private set; } = "";

    /// <summary>The same for suits.</summary>
    public static string SuitDomainUrl { get; private set; } = "";

    readonly Lifetime life = new();
    string fallback;
    int last_id;

    public bool IsLoading { get; private set; }

    static SkinToneList() => TestReset.Register(static () => ColorDomainUrl = SuitDomainUrl = "");

    /// <param name="region">Null until the phone app has told it.</param>
    /// <returns>False while another request runs.</returns>
    public bool RequestSkinColor(Func<string> region, Action<List<(string ThumbPath, Color_info Color)>> onColours, Action onFail)
    {
        if (IsLoading || life.HasEnded)
            return false;
        IsLoading = true;
        life.Run(Load(region, onColours, onFail));
        return true;
    }

    /// <summary>Tones and suits in one answer, and others each time. A new person is asked for the tone only.</summary>
    public void GetRegisterInfoFromServer(Action<List<(string ThumbPath, Color_info Color)>, List<DressUpUIItemInfo>> callBack)
    {
        var call = HttpRequest.HttpGetRequest(GetRegisterSuit, new Dictionary<string, object> { ["last_id"] = last_id }, Timeout);
        call.completed += life.Guard(() =>
        {
            var reply = call.IsValid ? call.Result as JObject : null;
            var tones = ParseColorList(reply);
            var suits = reply?["list"] is JArray list ? Json.Read<List<DressUpUIItemInfo>>(list) : [];
            if (tones.Count == 0 || suits.Count == 0)
            {
                UIManager.Instance.ShowMessageWithKey("global_networkerrorpage_network_popup_error");
                return;
            }
            last_id = (int?)reply["last_id"] ?? last_id;
            SuitDomainUrl = (string)reply["cdn_domain"] ?? SuitDomainUrl;
            callBack(tones, suits);
        });
    }

    public void Dispose() => life.End();

    IEnumerator Load(Func<string> region, Action<List<(string, Color_info)>> onColours, Action onFail)
    {
        var wanted = new Dictionary<string, object> { ["conf_id"] = "u3d_skintone_config", ["type"] = "normal" };
        var configuration = NativeManager.SendNativeService("AppConfig", "getDynamicConfig", wanted);
        var request = HttpRequest.HttpGetRequest(GetRegisterSuit, new Dictionary<string, object>(), Timeout);
        yield return configuration;
        yield return request;
        fallback = configuration.IsValid && configuration.Result?.SelectToken("global.SkinToneSuitConfig") is JValue text ? text.ToString() : null;
        if (!request.IsValid)
            YLog.Error("SkinTone | RequestSkinColorIEnumerator error : " + request.Error.msg);
        var tones = request.IsValid ? ParseColorList(request.Result as JObject) : [];
        double until = Time.Now + Timeout;
        while (tones.Count == 0 && region() == null && Time.Now < until)
            yield return null;
        IsLoading = false;
        if (!isWanted())
            yield break;
        if (tones.Count == 0 && region() is { Length: > 0 } place && !string.IsNullOrEmpty(fallback))
            tones = ParseColorList(fallback.Replace("##", place));
        if (tones.Count > 0)
            onColours(tones);
        else
            onFail();
    }

    static List<(string, Color_info)> ParseColorList(string text)
    {
        try
        {
            return ParseColorList(JObject.Parse(text));
        }
        catch (JsonException e)
        {
            YLog.Error(e, "SkinToneSuitConfig");
            return [];
        }
    }

    /// <summary>A list that can't be read counts as none: nobody gets through the sign-up without a tone.</summary>
    static List<(string, Color_info)> ParseColorList(JObject reply)
    {
        if (reply?["color_list"] is not JArray list)
            return [];
        if (reply["cdn_domain"] is JValue { Type: JTokenType.String } domain)
            ColorDomainUrl = (string)domain;
        try
        {
            return [.. Json.Read<List<ColorListItem>>(list).Where(item => item?.color_info != null).Select(item => (item.thumb_path, item.color_info))];
        }
        catch (JsonException e)
        {
            YLog.Error(e, "color_list");
            return [];
        }
    }
}
