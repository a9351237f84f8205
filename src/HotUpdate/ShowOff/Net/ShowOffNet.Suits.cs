using System.Collections.Generic;
using App.Data.Models;

public partial class ShowOffNet
{
    const string showoff_suitList = "api/proxy/economy-go/asset/getshowoffsuit";

    Lifetime askingSuits;

    /// <summary>The page after that card; 0 is the first.</summary>
    public void RequestSuitList(long lastId)
    {
        var parameters = new Dictionary<string, object>
        {
            ["last_id"] = lastId,
            ["vip_entrance_switch"] = ResHelper.KivoroVipEntranceSwitch,
            ["economic_entrance_switch"] = ResHelper.KivoroVipEconomicEntranceSwitch,
        };
        life?.Instead(ref askingSuits).Fetch<ShowOffSuitListMsg>(showoff_suitList, parameters, answer =>
        {
            var page = answer.Value;
            if (page == null)
                UIManager.Instance.ShowMessageWithKey("global_networkerrorpage_network_popup_error");
            // Whoever has some to choose from asks for others again, or has chosen by then.
            if (page == null && lastId != 0)
                askingSuits.End();
            Messenger.Broadcast(MsgType.ShowOffSuitListResult, page != null, page);
        });
    }
}
