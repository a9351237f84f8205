/// <summary>Pages of the host that give something back.</summary>
public static class ServiceDefine
{
    public const string CallSystemPhotoAbilityRoute = "callSystemPhotoAbility";
    public const string ReportRoute = "report";
    public const string MultiReportRoute = "multi_report";
}

/// <summary>The host's picker of photos and videos.</summary>
public class CallSystemPhotoAbilityClass
{
    public string routePath;
    public CallSystemPhotoAbilityDataClass @params;
}

public class CallSystemPhotoAbilityDataClass
{
    public int actionType, albumType;
    public bool cutOut;
    public float ratio;
    public bool needsEdit;
    public string previousPage;
    public bool showCamera;
    public bool onlyPhoto = true;
    public bool excludeGif;
    public GalleryInfo galleryInfo;
}

public class GalleryInfo
{
    public bool showCutRatio, supportMultiple, showEdit, isQuickPick, isReplace, showDelete;
}

/// <summary>One picked photo or video, on this device.</summary>
public class PhotoAbilityResultClass
{
    public bool pure_block;
    public int type;
    public string imagePath, videoPath;
}
