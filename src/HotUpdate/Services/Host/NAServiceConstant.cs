/// <summary>
/// Repeats names from ServiceConstant under a second class, so that code can use either and get the
/// same strings. A service name and an action name together address one request to the host. No
/// text is written here: a value is changed in ServiceConstant, and a new name needs an entry in
/// both.
/// </summary>
public static class NAServiceConstant
{
    /// <summary>
    /// A constant made from a constant is still one, so these work in case labels and attributes.
    /// Code in other assemblies keeps the old text until it is rebuilt.
    /// </summary>
    public const string SceneUiUpdateService = ServiceConstant.SceneUiUpdateService;
    public const string PageRouterService = ServiceConstant.PageRouterService;
    public const string SessionGenerateService = ServiceConstant.SessionGenerateService;
    public const string VideoService = ServiceConstant.VideoService;
    public const string ImageService = ServiceConstant.ImageService;
    public const string LocationService = ServiceConstant.LocationService;
    public const string GlobalSettingService = ServiceConstant.GlobalSettingService;
    public const string UnityImService = ServiceConstant.UnityImService;
    public const string UpdateLoadingStatusAction = ServiceConstant.UpdateLoadingStatusAction;
    public const string OpenPageAction = ServiceConstant.OpenPageAction;
    public const string GenerateSessionAction = ServiceConstant.GenerateSessionAction;
    public const string GetStartSessionAction = ServiceConstant.GetStartSessionAction;
    public const string SaveVideoAction = ServiceConstant.SaveVideoAction;
    /// <summary>
    /// KivHelper sends this action to VideoService, with the path and the bucket as parameters.
    /// </summary>
    public const string UploadVideoAction = ServiceConstant.UploadVideoAction;
    public const string SaveImageAction = ServiceConstant.SaveImageAction;
    /// <summary>
    /// The default action of KivHelper's image uploads; one overload there lets the caller name
    /// another.
    /// </summary>
    public const string UploadImageAction = ServiceConstant.UploadImageAction;
    public const string GetLocation = ServiceConstant.GetLocation;
    public const string GetLocationDetailInfo = ServiceConstant.GetLocationDetailInfo;
    public const string OperateBottomBar = ServiceConstant.OperateBottomBar;
    public const string CreditCheckEvent = ServiceConstant.CreditCheckEvent;
    public const string QueryKivEnergyBalance = ServiceConstant.QueryKivEnergyBalance;
    public const string PopPageAction = ServiceConstant.PopPageAction;
    public const string KivExchangeNowCameraPageAction = ServiceConstant.KivExchangeNowCameraPageAction;
    public const string KivReplyPhotoCameraPageAction = ServiceConstant.KivReplyPhotoCameraPageAction;
    public const string KivAllAlbumsPickerPageAction = ServiceConstant.KivAllAlbumsPickerPageAction;
    public const string ShoppingCartPurchaseSuccess = ServiceConstant.ShoppingCartPurchaseSuccess;
    public const string RiskSliderCaptchaAction = ServiceConstant.RiskSliderCaptchaAction;
    /// <summary>
    /// A service again, like the one below, though actions come before it.
    /// </summary>
    public const string SystemEventService = ServiceConstant.SystemEventService;
    public const string ItemShopNetService = ServiceConstant.ItemShopNetService;
}
