namespace HotUpdate.Application.NAModuleManage;

/// <summary>The shop as a page of its own. Each time it comes to the front a new shop opens.</summary>
public class ItemShopSceneModuleEntry(string sceneName, string jsonParams, string containerId)
    : NABaseModuleEntry(sceneName, jsonParams, containerId), IOnSceneAdditive
{
    ItemShopSceneOpenParam _enterParams;

    public override void OnEnter()
    {
        if (!string.IsNullOrEmpty(JsonParams))
            _enterParams = Json.Read<ItemShopSceneOpenParam>(JsonParams);
    }

    public override void OnResume()
    {
        SceneAdditiveMgr.Instance.Push(this);
        Game.ItemShopWorld.OpenWorld();
        NetManager.Instance.ItemShopNet.Init();
        if (string.IsNullOrEmpty(_enterParams?.shopType))
            return;
        var type = _enterParams.shopType switch { "fitmentProp" => ShopType.FurnitureShop, "interactProp" => ShopType.ToyShop, _ => ShopType.None };
        if (type == ShopType.None)
        {
            YLog.Error("ItemShopSceneEntity OnSceneWillLoad ItemShopSceneOpenParam shopType is unKonw : " + _enterParams.shopType);
            return;
        }
        DataManager.Instance.ShopDataModule.SetItemShopPanelInfo(_enterParams);
        ShopMgr.Instance.Init(type, _enterParams.isTemporary, ShopForm.ShopSceneModuleEntry);
        Reg();
    }

    public override void OnPause()
    {
        SceneAdditiveMgr.Instance.Remove(this);
        Game.ItemShopWorld.CloseWorld();
        UnReg();
        UIManager.Instance.CloseUI(UIType.ItemShopPanel);
        NetManager.Instance.ItemShopNet.Clear();
    }

    public override void OnExit() { }

    public void OnAdditiveSceneOpen() { }

    public void OnAdditiveSceneClose() { }

    public void Reg()
    {
        UnReg();
        Messenger.AddListener(MsgType.ShopUIQuit, ShopUIQuit);
    }

    public void UnReg() => Messenger.RemoveListener(MsgType.ShopUIQuit, ShopUIQuit);

    public void ShopUIQuit() => NativeManager.SendNativeService(ServiceConstant.PageRouterService, ServiceConstant.PopPageAction);
}
