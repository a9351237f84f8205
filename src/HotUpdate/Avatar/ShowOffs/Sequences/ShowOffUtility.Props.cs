using System;
using AssetCfg;

// Photo boards and frames that an avatar shows.
public static partial class ShowOffUtility
{
    const int NoFunction = 0, PhotoFrame = 3, Poster = 4, Video = 8, PhotoBoard = 11;
    const string DisplayBoard = "dispayboard";

    internal enum PhotoKind { None, Frame, Board }

    internal static PhotoKind KindOf(string assetId)
    {
        if (AssetConfig<PrivateRoomItem>.Get(assetId) is not { } row)
        {
            YLog.Warning($"Warning!!!,privateRoomItem:{assetId} is null");
            return PhotoKind.None;
        }
        if (row.FunctionType == NoFunction)
            YLog.Warning($"Warning!!!,privateRoomItem:{assetId} FunctionType:None is invalid");
        return row.FunctionType switch
        {
            NoFunction or Video => PhotoKind.None,
            PhotoFrame or Poster => PhotoKind.Frame,
            PhotoBoard => PhotoKind.Board,
            _ => row.FurnitureType == DisplayBoard ? PhotoKind.Board : PhotoKind.None,
        };
    }

    /// <summary>Tells the prop's timeline when its model has come; nothing for what is no photo prop.</summary>
    public static void CreateProp(ET_Entity owner, string assetId, string nodeId, Action<SkillTimeline, int> callback, object propData, ShowOffProp showOffProp)
    {
        var kind = KindOf(assetId);
        nodeId = NodeOf(assetId, nodeId);
        if (kind == PhotoKind.None || (propData ?? new PhotoParams { AssetId = assetId, NodeId = nodeId }) is not PhotoParams photo)
            return;
        if (kind == PhotoKind.Frame)
            CreatePhotoFrame(owner, photo, callback, showOffProp);
        else
            CreatePhotoBoard(owner, photo, callback, showOffProp);
    }

    // Written where photo boards and frames are.
    static partial void CreatePhotoFrame(ET_Entity owner, PhotoParams photo, Action<SkillTimeline, int> callback, ShowOffProp showOffProp);
    static partial void CreatePhotoBoard(ET_Entity owner, PhotoParams photo, Action<SkillTimeline, int> callback, ShowOffProp showOffProp);
    static partial void TellPropTimeline(ET_Entity prop, string nodeId, Action<SkillTimeline, int> callback);

    internal static void FindPropTimeline(ET_Entity prop, string nodeId, Action<SkillTimeline, int> callback) => TellPropTimeline(prop, nodeId, callback);
}
