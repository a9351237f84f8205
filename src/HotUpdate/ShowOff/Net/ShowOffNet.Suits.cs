using System.Collections.Generic;
using App.Data.Models;

public partial class ShowOffNet
{
    const string showoff_suitList = "api/proxy/economy-go/asset/getshowoffsuit";

    /// <summary>The page after that card; 0 is the first.</summary>
    public void RequestSuitList(long lastId)
    {
        var parameters = new Dictionary<string, object>
        {
            ["last_id"] = lastId,
            ["vip_entrance_switch"] = ResHelper.KivoroVipEntranceSwitch,
            ["economic_entrance_switch"] = ResHelper.KivoroVipEconomicEntranceSwitch,
        };
        Ask(HttpRequest.HttpGetRequest(showoff_suitList, parameters, Timeout), call =>
        {
            if (!_isActive)
                return;
            var page = Read<ShowOffSuitListMsg>(call);
            if (page == null)
                UIManager.Instance.ShowMessageWithKey("global_networkerrorpage_network_popup_error");
            Messenger.Broadcast(MsgType.ShowOffSuitListResult, page != null, page);
        });
    }
}
