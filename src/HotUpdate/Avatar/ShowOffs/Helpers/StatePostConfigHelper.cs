/*
 * Looks up how a status animation is shown: the avatar's facing angle and the camera's size and
 * position. Both lookups resolve the node id through ShowOffPlayHelper.NodeOf and read the same
 * onboarding row. Without a row they fall back to the constants here, so callers get a usable
 * result either way.
 */
using System.Numerics;

public class CameraConfigModel
{
    public float CameraSize = 3.8f;
    public Vector3 CameraPosition = new(0, 6.29f, -14.8f), CameraRotation = new(25, 0, 0);
}

public enum FromType { IntimateHomePage, IntimateFocus }

/// <summary>How the animations of a status are seen.</summary>
public static class StatePostConfigHelper
{
    const float UsualDirection = 197, HomeDepth = -14.8f, FocusDepth = -10.8f, OtherDepth = -16.66f;
    const int Main = 0, State = 1;

    public static Vector3 GetAnimDefaultDirection(string assetId, string nodeId, int direction)
    {
        // Direction 0 reads the row's main angle and 1 its state angle. Other values, or a missing
        // row, keep 197.
        float angle = UsualDirection;
        if (SkillGraphUtility.AnimDressupSlots.TryGetOnBoardingData(ShowOffPlayHelper.NodeOf(assetId, nodeId), out var row))
            angle = direction switch
            {
                Main => row.MainDirection,
                State => row.StateDirection,
                _ => angle,
            };
        return ShowOffPlayHelper.Turned(assetId, angle, 1);
    }

    public static CameraConfigModel GetCamera(FromType fromType, string assetId, string nodeId)
    {
        var camera = new CameraConfigModel();
        nodeId = ShowOffPlayHelper.NodeOf(assetId, nodeId);
        float x = 0, depth = fromType switch
        {
            FromType.IntimateHomePage => HomeDepth,
            FromType.IntimateFocus => FocusDepth,
            _ => OtherDepth,
        };
        // A missing row is logged, yet the camera is still returned with its default size and the
        // depth of its fromType.
        if (!SkillGraphUtility.AnimDressupSlots.TryGetOnBoardingData(nodeId, out var row))
            YLog.Error($"GetCamera():fromType=>{fromType},assetId=>{assetId},nodeId=>{nodeId},Read tbonboarding Fail!!!!!!");
        else if (fromType is FromType.IntimateHomePage or FromType.IntimateFocus)
        {
            var (size, moved) = fromType == FromType.IntimateHomePage ? (row.HalfSize, row.HalfPosition) : (row.FullSize, row.FullPosition);
            camera.CameraSize = size;
            // The row's pair is an offset, and either part may be missing. For IntimateFocus, a
            // pair of 0.5 and 1 gives X 0.5 and Z -10.8 + 1 = -9.8, while Y stays 6.29.
            x += moved.Count > 0 ? moved[0] : 0;
            depth += moved.Count > 1 ? moved[1] : 0;
        }
        camera.CameraPosition = camera.CameraPosition with { X = x, Z = depth };
        return camera;
    }

    public static CameraConfigModel CreateIntimateSquareDefaultCamera(FromType fromType)
    {
        var camera = new CameraConfigModel();
        // Only the focus view needs a change, since the model's default Z of -14.8 already equals
        // HomeDepth.
        if (fromType == FromType.IntimateFocus)
            camera.CameraPosition = camera.CameraPosition with { Z = FocusDepth };
        return camera;
    }
}
