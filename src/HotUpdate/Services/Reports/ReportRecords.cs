/*
 * Describes reports as plain records without logic. A route path stands beside its params, which
 * hold either one ReportDataClass or, in MultiReportClass, a list of titled ones. A
 * ReportDataClass can carry further reports in appendReports.
 */
using System.Collections.Generic;

public class ReportClass
{
    public string routePath;
    /// <summary>
    /// The @ only lets a C# keyword serve as a name: the field itself is called params, and
    /// reflection sees it so.
    /// </summary>
    public ReportDataClass @params;
}

public class ReportUserAndContentClass
{
    public string routePath;
    public ReportDataClass @params;
}

/// <summary>Several reports to choose from.</summary>
public class MultiReportClass
{
    public string routePath;
    public MultiReportDataClass @params;
}

public class MultiReportDataClass
{
    public List<MultiReportDataClassParams> multi_report_items;
}

public class MultiReportDataClassParams
{
    public string report_title;
    public ReportDataClass report_params;
}

public class ReportDataClass
{
    /// <summary>
    /// Stands unless the creator sets another type. AppendReports starts with the same value by
    /// itself and takes nothing over from the report that carries it.
    /// </summary>
    public string reportedType = "REPORT_CONTENT";

    /// <summary>Name of a <see cref="ReportProcessKey"/>.</summary>
    public string processKey;

    public string reportedReasonCode, reportedUserId, reportedUserName, reportedUserIcon, reportedReasonContent;

    /// <summary>JSON.</summary>
    public string reportedContent;

    public string reportedScene, businessCode, region, previousPage, roomId, groupId;
    public List<AppendReports> appendReports;
}

/// <summary>A further report sent with the first.</summary>
public class AppendReports
{
    public string reportedType = "REPORT_CONTENT";
    public string processKey, reportedReasonCode, reportedUserId, reportedUserName, reportedContent, previousPage, reportedScene, businessCode;
}

public class ReportedContentPicture
{
    public string contentId, imageUrl, businessId, snapShotPath, pushScene, spaceId;
}

public class ReportedContentNote
{
    public string noteId, content, color, nickname, userId, createAt, spaceUserId, panoramicImage;
}
