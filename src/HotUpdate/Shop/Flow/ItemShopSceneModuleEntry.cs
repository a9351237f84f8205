/*
 * Sets up the stage and the shop's network listeners, then starts the shop through ShopMgr if the
 * page's parameters name a known type. When the shop reports ShopUIQuit, the native router is
 * asked to pop the page.
 */
namespace HotUpdate.Application.NAModuleManage;

/// <summary>The shop as a page of its own. Each time it comes to the front a new shop opens.</summary>
public class ItemShopSceneModuleEntry(string sceneName, string jsonParams, string containerId)
    : ShownPage<ItemShopSceneOpenParam>(sceneName, jsonParams, containerId), IOnSceneAdditive
{
    protected override void Show()
    {
        Front.Cover(this);
        Front.Music(UserAvatarSettingModuleEntry.Tune);
        Front.Open(Game.ItemShopWorld);
        Front.Pair(NetManager.Instance.ItemShopNet.Init, NetManager.Instance.ItemShopNet.Clear);
        // Without a type the world is open but no shop is started.
        if (string.IsNullOrEmpty(Opened.shopType))
            return;
        var type = Opened.shopType switch { "fitmentProp" => ShopType.FurnitureShop, "interactProp" => ShopType.ToyShop, _ => ShopType.None };
        if (type == ShopType.None)
        {
            YLog.Error("ItemShopSceneEntity OnSceneWillLoad ItemShopSceneOpenParam shopType is unKonw : " + Opened.shopType);
            return;
        }
        // This must come before Init, which starts the shop. Init takes the info out while it
        // closes a former panel and puts it back for the new one.
        DataManager.Instance.ShopDataModule.SetItemShopPanelInfo(Opened);
        ShopMgr.Instance.Init(type, Opened.isTemporary, ShopForm.ShopSceneModuleEntry);
        Front.OnEnd(() => UIManager.Instance.CloseUI(UIType.ItemShopPanel));
        Front.Hear(MsgType.ShopUIQuit, static () => NativeManager.SendNativeService(ServiceConstant.PageRouterService, ServiceConstant.PopPageAction));
    }

    public void OnAdditiveSceneOpen() { }

    public void OnAdditiveSceneClose() { }
}
