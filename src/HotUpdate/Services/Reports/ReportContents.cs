/// <summary>What is reported, as JSON inside the report.</summary>
public class BaseReportContentModel;

/// <summary>
/// Like the records below, it is written by ReportCtrl into reportedContent. Nothing here checks
/// the fields: a string that isn't set stays null and a number stays 0.
/// </summary>
public class ChatReportContentModel : BaseReportContentModel
{
    public string groupId;
    public int groupType;
}

public class Report_Poi_ContainerModel : BaseReportContentModel
{
    public string contentId, poiSpaceId;
}

public class ShowOff_Report_ContainerModel : BaseReportContentModel
{
    public string poiSpaceId, userId, contentId, pushPosition;
}

public class EchoShowOff_Report_ContainerModel : BaseReportContentModel
{
    public string contentId, pushPosition;
}

/// <summary>
/// Has the two fields of EchoShowOff_Report_ContainerModel and the showOffId besides.
/// </summary>
public class Echo_Report_ContainerModel : BaseReportContentModel
{
    public string contentId, showOffId, pushPosition;
}

public class Echo_Masteer_ShowoffPlace_Report_ContainerModel : BaseReportContentModel
{
    public string showOffId, pushPosition;
}

public class Report_Poi_Container_Brand_ContainerModel : BaseReportContentModel
{
    public string contentId, pushScene, poiSpaceId, showOffId, pushPosition, businessId;
}

public class ReportShowoffPlaceModel : BaseReportContentModel
{
    public string poiSpaceId, showOffId, pushPosition;
}

/// <summary>
/// Has the same fields as ReportPostExchange. ReportCtrl doesn't send the class name, so the
/// process key given to Report has to tell the two apart.
/// </summary>
public class ReportPostGroup : BaseReportContentModel
{
    public string userId, contentId;
    public int contentType;
    public string associatedContentId;
}

public class ReportPostExchange : BaseReportContentModel
{
    public string userId, contentId;
    public int contentType;
    public string associatedContentId;
}

/// <summary>
/// Begins with the four fields of ReportPostGroup but doesn't derive from it, so a change to the
/// shared ones has to be made in each class.
/// </summary>
public class ReportPostThink : BaseReportContentModel
{
    public string userId, contentId;
    public int contentType;
    public string associatedContentId;
    public int kivIndexType;
    public string buzzId, voteId;
}

public class ReportEvent : BaseReportContentModel
{
    public string eventId;
}

public class PropsReport : BaseReportContentModel
{
    public string realSpaceId, objectId;
}

/// <summary>
/// The times are strings and are passed on as they are, so the caller settles their format.
/// </summary>
public class ReportLetsKiv : BaseReportContentModel
{
    public string letsKivId, letsKivPosition, letsKivCreatorUserId, letsKivGroupId, letsKivName, letsKivProfile;
    public int letsKivScene;
    public string letsKivStartTime, letsKivEndTime;
}

/// <summary>
/// Its names are written with underscores, unlike those of the other records, and go into the JSON,
/// so they shouldn't be aligned with the rest. Note that content_type is a number but
/// original_content_type a string.
/// </summary>
public class ReportPostReplyExchangeModel : BaseReportContentModel
{
    public string userid, content_id;
    public int content_type;
    public string original_userid, original_content_id, original_content_type, associated_content_id;
}

/// <summary>
/// Carries voteId like ReportPostThink, but has neither kivIndexType nor buzzId.
/// </summary>
public class ReportVoteContentModel : BaseReportContentModel
{
    public string userId, contentId;
    public int contentType;
    public string voteId, associatedContentId;
}

public class ReportMusicARDynamicParam : BaseReportContentModel
{
    public string kivId;
}

public class ReportMusicAREventParam : BaseReportContentModel
{
    public string eventId;
}

public class ReportMusicEventSpaceParam : BaseReportContentModel
{
    public string contentId, businessId, pushScene, spaceId;
}
