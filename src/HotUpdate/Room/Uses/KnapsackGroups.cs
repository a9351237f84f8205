/*
 * Gives each of the bag's groups one ready-made holder, and asks the server for two lists of
 * outdoor assets. Both calls of SingleField take the same RequestParam, turn it into a dictionary
 * with GetDic and hand that to the caller's Lifetime, which passes the answer to the callback.
 */
using System;
using System.Collections.Generic;
using Newtonsoft.Json;

namespace App.Data.Models;

// What the groups of the bag hold.

public partial class KnapsackCtrlGroup
{
    public ApproachCtrl Approach { get; } = new();
}

public partial class KnapsackDisplayGroup
{
    public LightDisplay Light { get; } = new();
}

public partial class KnapsackNetGroup
{
    public SingleField SingleField { get; } = new();
}

public partial class KnapsackModelGroup
{
    public BasicModel Basic { get; } = new();
}

public class ApproachCtrl;
public class LightDisplay;
public class BasicModel;

/// <summary>Pages of what can be put up and made outdoors.</summary>
public class SingleField
{
    const string Assets = "api/proxy/economy-go/asset/";

    public void Get(Lifetime life, SmallFieldInteractAssetDataMsg.RequestParam param, Action<Answer<SmallFieldInteractAssetDataMsg>> then) =>
        life.Fetch(Assets + "getsmallfieldinteractasset", param.GetDic(), then);

    /// <summary>
    /// Parameters and answer are those of Get; the path alone decides which list comes back.
    /// </summary>
    public void GetCreateAssetList(Lifetime life, SmallFieldInteractAssetDataMsg.RequestParam param, Action<Answer<SmallFieldInteractAssetDataMsg>> then) =>
        life.Fetch(Assets + "getsmallfieldconstructasset", param.GetDic(), then);
}

public class SmallFieldInteractAssetDataMsg : KnapsackMenuDetailMsg
{
    public class RequestParam : RequestDic
    {
        [JsonProperty("last_id")] public long LastID;
        [JsonProperty("data_flag")] public long DataFlag;

        static string Switch(bool isOn) => isOn ? "on" : "false";

        /// <summary>
        /// Worked out at each read, so a request carries the user's state at the moment GetDic
        /// runs.
        /// </summary>
        public string VipEntranceSwitch => Switch(DataManager.GetMyModel().GetIsInVipArea());
        public string EconomicEntranceSwitch => Switch(DataManager.GetMyModel().IsEcoSystemEnable());

        /// <summary>
        /// This dictionary is what gets sent, so a new field has to be added here too; the
        /// JsonProperty names alone don't put it in.
        /// </summary>
        public Dictionary<string, object> GetDic() => new()
        {
            ["last_id"] = LastID, ["data_flag"] = DataFlag,
            ["economic_entrance_switch"] = EconomicEntranceSwitch, ["vip_entrance_switch"] = VipEntranceSwitch,
        };
    }
}
