namespace App.Data.Models;

/// <summary>A menu of the creature editor. Its pictures are whole addresses.</summary>
public class PlimmoEditMenuItem : MenuBaseItem
{
    public int MenuType, SubMenuType;
    public string Region, PoiKey, icon, iconFill, icon_reverse;
}
