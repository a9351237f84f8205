/*
 * Gives the starting values of a new event, both as a draft for the phone app and as a request,
 * and the one date format that the event models share. The small types after it carry the
 * preview's camera and player settings and hold no logic.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Numerics;

namespace App.Data.Models;

/// <summary>What a new event and its preview begin with.</summary>
public static class EventPostConst
{
    public static readonly bool UseSceneCamera = true;
    /// <summary>
    /// Rotation and InitPosition have no initializer and are therefore zero vectors.
    /// </summary>
    public static readonly Vector3 EventPostLightDefaultPosition = new(0, 2.01f, -30), EventPostLightDefaultRotation, InitPosition;
    public static readonly float OrthographicSize = 5, nearClipPlane = -20, RotateRootY = 197.6f;
    public static readonly int MemberCont = 50, DurationTime = -1, ActionType = 1;
    public static readonly string FormatTime = "yyyy-MM-dd HH:mm";

    /// <summary>
    /// Because Days is 3 here, the draft's GetEndTimeLong counts from today and ignores EndTime.
    /// </summary>
    public static EventPostTemplateModelNative GetInitNativeTemplate(string previousPage) => new()
    {
        Title = "", Describe = "", IsCustomMemberCount = true, ActionType = ActionType, Days = 3, MemberCount = MemberCont, PreviousPage = previousPage,
    };

    public static EventPostRequestParam GetInitTemplate() => new() { DurationTime = DurationTime, MemberCount = MemberCont, ActionType = ActionType };

    /// <summary>
    /// Shown in the device's time zone, while the invariant culture keeps digits, separators and
    /// calendar the same under each language setting.
    /// </summary>
    internal static string Date(long milliseconds) =>
        TimeUtility.DataTimeWithMilliseconds(milliseconds).ToLocalTime().ToString(FormatTime, CultureInfo.InvariantCulture);
}

public enum EventPostCameraTargetType { None }

public class EventPostPlayerParam
{
    public List<string> AssetIds;
    public Dictionary<string, object> ExtData;
}

public class EventPostCameraTargetTypeParam
{
    public EventPostCameraTargetType TargetType;
    public EventPostCameraParam CameraParam;
    public Action OnComplete;
}

public class EventPostCameraParam
{
    public Vector3 ModelOffset;
    public Vector2 RotateRange;
    public float InitRotate;
    public int FrameIndex;
    public float LockCenterDistance, maxScale, minScale;
}

public class EventPostBusiness;
