/*
 * Answers questions about the boat scene from its configuration tables and from the current
 * weather and status. The static getters look up a row at each call, with Value and Pair serving
 * the named settings, and a missing row gives zero or null. Draw makes the random choices. The
 * instance members read the status message and accept that it may be null.
 */
using System.Collections.Generic;
using System.Linq;
using Cfg;

namespace App.Data.Models;

/// <summary>The boat scene's numbers, out of its tables.</summary>
public class FloatingConf
{
    /// <summary>
    /// The AniType of the rows that GetRandomFloatingAniData draws from. The name hides the
    /// library's class, so Draw has to write System.Random.
    /// </summary>
    const int Random = 2;

    /// <summary>
    /// Poses by name or by number; the numbers come in pairs, so "20001" and "5000400201" give the
    /// same asset.
    /// </summary>
    public static readonly Dictionary<string, string> PoseAssets = new()
    {
        ["StartPose"] = "QV_pf_ty_sit_002_m",
        ["SceneryPose"] = "QV_pf_qj_sit_001",
        ["Lie"] = "QV_pf_ty_lie_001",
        ["Sit"] = "QV_pf_ty_sit_002",
        ["Idle"] = "QV_pf_ty_sit_001",
        ["Hello"] = "001_pf_unactive_hello",
        ["20001"] = "002_pf_unactive_dakeshui",
        ["5000400201"] = "002_pf_unactive_dakeshui",
        ["20002"] = "003_pf_unactive_look",
        ["5000400202"] = "003_pf_unactive_look",
        ["20003"] = "004_pf_unactive_paizhao",
        ["5000400203"] = "004_pf_unactive_paizhao",
    };

    FloatingWeatherInfo m_FloatingWeatherInfo;
    FloatingStatusMsg m_FloatingStatusMsg;

    public bool IsVipArea;

    static FloatingConfigData Value(string key) => Conf.Get<FloatingConfigDataConf>().Dic.GetValueOrDefault(key);

    /// <summary>
    /// A missing row gives (0, 0); a row that exists must list at least two values, or the indexing
    /// throws.
    /// </summary>
    static (int, int) Pair(string key) => Value(key) is { } row ? (row.ListValue[0], row.ListValue[1]) : default;

    /// <summary>Units in a second.</summary>
    public static float GetFloatingBoatSpeed() => Value("BoatSpeed")?.FloatValue ?? 0;

    public static float GetFloatingBoatSpeedScenary() => Value("BoatSpeedScenary")?.FloatValue ?? 0;

    public static int GetFloatingBoatRange() => Value("BoatRange")?.IntValue ?? 0;

    public static (int, int) GetFloatingBoatRandRange() => Pair("BoatRandRange");

    public static int GetFloatingRandomAniCold()
    {
        var (from, to) = Pair("RandAniCold");
        // From 5 and 8 comes 5, 6 or 7; without a row both ends are 0, and so is the result.
        return Draw(from, to);
    }

    // The end is never drawn, unless it is the beginning.
    static int Draw(int from, int to) => to > from ? System.Random.Shared.Next(from, to) : from;

    public static (int, int) GetFloatingLoaclSceneryEventInterval() => (Value("LocalEventInterval")?.IntValue ?? 0, Value("LocalEventMaxInterval")?.IntValue ?? 0);

    public static FloatingAniData GetFloatingAniData(long id) => Conf.Get<FloatingAniDataConf>().Dic.GetValueOrDefault(id);

    /// <summary>By weight; the first has a little more luck, and the last a little less.</summary>
    public static FloatingAniData GetRandomFloatingAniData()
    {
        var candidates = Conf.Get<FloatingAniDataConf>().Dic.Values.Where(a => a.AniType == Random).ToList();
        // For weights 2, 3 and 5 this is 0 to 9. The search below takes the first for 0 to 2, the
        // second for 3 to 5 and the third for 6 to 9, which is 3, 3 and 4 chances in 10. Without
        // candidates it is 0, and Find gives null.
        int left = Draw(0, candidates.Sum(a => a.Weight));
        return candidates.Find(a => (left -= a.Weight) <= 0);
    }

    /// <summary>
    /// A null key would make the dictionary throw, so it is looked up as an empty one.
    /// </summary>
    public static FloatingScenaryData GetFloatingSceneryData(string assetId) => Conf.Get<FloatingScenaryDataConf>().Dic.GetValueOrDefault(assetId ?? "");

    public static Dictionary<int, FloatingLocalScenaryData> GetFloatingLocalScenaryDataDic() => Conf.Get<FloatingLocalScenaryDataConf>().Dic;

    /// <summary>One more than there are: the end of a range to draw from.</summary>
    public static int GetFloatingLocalScenaryCount() => GetFloatingLocalScenaryDataDic().Count + 1;

    /// <summary>
    /// Null for an id that the table lacks.
    /// </summary>
    public static FloatingLocalScenaryData GetFloatingLocalScenaryData(int id) => GetFloatingLocalScenaryDataDic().GetValueOrDefault(id);

    public FloatingWeatherInfo FloatingWeatherInfo => m_FloatingWeatherInfo;
    public FloatingStatusMsg FloatingStatusMsg => m_FloatingStatusMsg;
    public string FloatingId => m_FloatingStatusMsg?.floating?.floating_id;
    public string EpochId => m_FloatingStatusMsg?.floating?.epoch_id;
    /// <summary>
    /// Without a message the comparison is with null and gives false.
    /// </summary>
    public bool IsFloating => m_FloatingStatusMsg?.is_floating == 1;
    /// <summary>
    /// IsFloating is true just when there is a message, so only the inner floating record still
    /// needs its null check.
    /// </summary>
    public bool IsGroupFloating => IsFloating && m_FloatingStatusMsg.floating?.f_type == "group";

    /// <summary>First and last hour of a time of day.</summary>
    public (int, int) GetWeatherDate(string key) => FloatingWeatherUtility.GetWeatherDate(m_FloatingWeatherInfo, key);
}
