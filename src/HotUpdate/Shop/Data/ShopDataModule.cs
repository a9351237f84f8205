/// <summary>What the running shop is about. Everybody in it shares this.</summary>
public class ShopDataModule
{
    object _shopPanelInfo;

    /// <summary>None while the shop is closed.</summary>
    public ShopType ShopType { get; set; }

    /// <summary>Who opened it.</summary>
    public ShopForm ShopForm { get; set; }

    /// <summary>Opened with things on trial. Every opening sets it anew.</summary>
    public bool IsTempFitting { get; set; }

    /// <summary>The one to show next.</summary>
    public ShopItemUIItem ShopItemUIItem { get; set; }

    /// <summary>Something has been chosen since the shop opened.</summary>
    public bool DataOk { get; set; }

    /// <summary>For the shop's panel, which takes it: gone after the first look.</summary>
    public object ShopPanelInfo
    {
        get
        {
            var info = _shopPanelInfo;
            _shopPanelInfo = null;
            return info;
        }
    }

    public void Init() { }

    public void SetShopType(ShopType shopType) => ShopType = shopType;
    public void SetShopForm(ShopForm shopForm) => ShopForm = shopForm;
    public void SetTempFitting(bool isTempFitting) => IsTempFitting = isTempFitting;

    /// <summary>Before <see cref="ShopMgr.Init"/>: an <see cref="ItemShopPanelInfo"/> or an <see cref="ItemShopSceneOpenParam"/>.</summary>
    public void SetItemShopPanelInfo(object info) => _shopPanelInfo = info;

    public void SetShopItemUIItem(ShopItemUIItem item) => (ShopItemUIItem, DataOk) = (item, true);

    public void ResetShopItem() => ShopItemUIItem = null;

    public void Clear()
    {
        (ShopForm, ShopType, DataOk) = (ShopForm.None, ShopType.None, false);
        ShopItemUIItem = null;
        _shopPanelInfo = null;
    }
}

public partial class DataManager
{
    public ShopDataModule ShopDataModule { get; } = new();
}

public partial interface IDataManager
{
    ShopDataModule ShopDataModule { get; }
}
