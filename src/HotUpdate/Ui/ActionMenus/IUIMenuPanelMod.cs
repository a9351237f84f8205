using App.Data.Models;

/// <summary>Where a menu widget reads what its menus hold.</summary>
public interface IUIMenuPanelMod
{
    int GetAssetListCount(int menuId);

    /// <summary>0 before the first page, -1 behind the last.</summary>
    long GetMenuLastId(int menuId);

    void SetDefaultSelectedMenuType(int menuType);
    void SetDefaultSelectedMenuId(int menuId);
    int GetMenuType(int menuId);
    long GetMenuVersion(int menuId);
    BaseUIItemInfo<BaseItemInfo> GetAssetItemData(int menuId, int index);
}
