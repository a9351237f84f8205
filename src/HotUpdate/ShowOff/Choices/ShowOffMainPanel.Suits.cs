using App.Data.Models;

namespace KivoroFramework;

// Other clothes for a post: whole suits, and those of an activity. The wardrobe stays as it is.
public partial class ShowOffMainPanel
{
    /// <summary>A suit, or the clothes of an activity.</summary>
    bool WearsOtherClothes => _curSelectActivityInfo?.GetCurrentProp().Length > 0;

    public void OnClickOpenChangeSuit() { }
    public void OnReviceShowOffSuitMsg(bool success, ShowOffSuitListMsg page) { }
    public void OnBtnSuitRefreshClick() { }
    public void OnBtnSuitClearClick() => ClearSuit();
    public void ClearSuit() { }
    public void OnClickSuitItem(DressUpUIItemInfo card, bool _) { }

    /// <summary>With nothing, or with an activity without clothes: the everyday outfit again.</summary>
    public void UpdateAvatarActivityCloths(ShowOffActivityInfo activity) { }
}
