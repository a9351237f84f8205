using AppBoot;

/// <summary>Runs the item shop. Whoever opens it stores its panel's info first (<see cref="ShopDataModule.SetItemShopPanelInfo"/>).</summary>
public class ShopMgr : Singleton<ShopMgr>
{
    public ShopStateMachine ShopStateMachine { get; private set; }

    /// <summary>Null while the shop is closed.</summary>
    public ShopUIFuncCenter ShopUIFuncCenter { get; private set; }

    public void Init(ShopType shopType, bool isTempFitting, ShopForm shopForm)
    {
        var data = DataManager.Instance.ShopDataModule;
        EndFormer(data);
        AppEntry.RegisterUpdate(OnUpdate);
        data.SetShopType(shopType);
        data.SetShopForm(shopForm);
        data.IsTempFitting = isTempFitting;
        (ShopStateMachine, ShopUIFuncCenter) = (new(), new());
        ShopStateMachine.Start();
        ShopUIFuncCenter.Init();
    }

    // One that is still on its way out would end the new one with its last words.
    void EndFormer(ShopDataModule data)
    {
        object info = data.ShopPanelInfo;
        UIManager.Instance.CloseUI(UIType.ItemShopPanel, null, true);
        ShopUIFuncCenter?.OnShopUIQuit();
        UIManager.Instance.CloseUI(UIType.ShopPreviewPanel, null, true);
        data.SetItemShopPanelInfo(info);
    }

    public void Clear()
    {
        ShopUIFuncCenter?.Dispose();
        ShopUIFuncCenter = null;
        AppEntry.UnRegisterUpdate(OnUpdate);
    }

    public void OnUpdate() => ShopStateMachine?.Update();

    public void CheckRedDot() { }
}

/// <summary>Turns what the shop's panel says into what the stage does.</summary>
public class ShopUIFuncCenter
{
    Lifetime life;
    ShopItemUIItem _shopItemUIItem;

    static ShopStateMachine Machine => ShopMgr.Instance.ShopStateMachine;

    public void Init()
    {
        life = new();
        life.Hear(MsgType.ShopUIFullScreen, OnShopUIFullScreen);
        life.Hear(MsgType.ShopUIFullScreenToBefore, OnShopUIFullScreenToBefore);
        life.Hear<ShopItemUIItem>(MsgType.ShopUIItemPreview, OnShopUIItemPreview);
        life.Hear(MsgType.ShopUIQuit, OnShopUIQuit);
    }

    public void Dispose() => life?.End();

    public void OnShopUIQuit() => Machine.Enter(ShopStateMachine.StateType.ShopQuitState);

    /// <summary>With the next frame; of several within one frame the last one counts.</summary>
    public void OnShopUIItemPreview(ShopItemUIItem item)
    {
        _shopItemUIItem = item;
        MainThreadCaller.Put(InnerOnShopUIItemPreview);
    }

    void InnerOnShopUIItemPreview()
    {
        if (!Machine.Running || life.HasEnded)
            return;
        DataManager.Instance.ShopDataModule.SetShopItemUIItem(_shopItemUIItem);
        Machine.Enter(ShopStateMachine.StateType.ShopLoadState);
    }

    public void OnShopUIFullScreen() => Messenger.Broadcast(MsgType.ShopCameraScreenChange, ShopConst.GetFullScreenCamera);

    public void OnShopUIFullScreenToBefore() => Messenger.Broadcast(MsgType.ShopCameraScreenChange, ShopConst.GetHalfScreenShopCamera);
}

/// <summary>Tells how long the shop was open.</summary>
public static class ShopUIBuryPoint
{
    public static void PageDecorateStoreStayTime(long time) => Tell("PageDecorateStore", time);

    public static void PageBackpackStoreStayTime(long time) => Tell("PageBackpackStore", time);

    static void Tell(string page, long time) =>
        BusinessTrackHelper.CustomEvent(new BusinessTrackHelper.Builder().SetPage(page).SetParam("duration_time", time), "pageTime");
}
