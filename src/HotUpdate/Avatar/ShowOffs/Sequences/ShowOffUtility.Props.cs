/*
 * Creates photo frames and boards for an avatar and reports their timeline once the model is
 * ready. CreateProp picks the kind from the room item table and has the entity built; Attach
 * records it in the ShowOffProp, gives it a parent and shows it when its skin is complete.
 * FindPropTimeline serves requests for a prop already held without building a second one. Both
 * ways end in Tell, which passes on the timeline and the skin id.
 */
using System;
using AssetCfg;
using Vector3 = System.Numerics.Vector3;

// Photo boards and frames that an avatar shows.
public static partial class ShowOffUtility
{
    const int NoFunction = 0, PhotoFrame = 3, Poster = 4, Video = 8, PhotoBoard = 11;
    const string DisplayBoard = "dispayboard", DisplayBoardNumber = "14";

    /// <summary>
    /// The single number fills all three coordinates.
    /// </summary>
    static readonly Vector3 parked = new(-9999);

    internal enum PhotoKind { None, Frame, Board }

    internal static PhotoKind KindOf(string assetId)
    {
        // Most animations are nothing that stands in a room.
        if (AssetConfig<PrivateRoomItem>.Get(assetId) is not { } row)
            return PhotoKind.None;
        // Only logged; the switch below then treats the row as no photo prop.
        if (row.FunctionType == NoFunction)
            YLog.Warning($"Warning!!!,privateRoomItem:{assetId} FunctionType:None is invalid");
        // FunctionType decides first, and FurnitureType is read only for values not listed: 3 is a
        // frame whatever the furniture, while 5 with furniture "14" is a board.
        return row.FunctionType switch
        {
            NoFunction or Video => PhotoKind.None,
            PhotoFrame or Poster => PhotoKind.Frame,
            PhotoBoard => PhotoKind.Board,
            _ => row.FurnitureType is DisplayBoard or DisplayBoardNumber ? PhotoKind.Board : PhotoKind.None,
        };
    }

    /// <summary>Tells the prop's timeline when its model has come; nothing for what is no photo prop.</summary>
    public static void CreateProp(ET_Entity owner, string assetId, string nodeId, Action<SkillTimeline, int> callback, object propData, ShowOffProp showOffProp)
    {
        var kind = KindOf(assetId);
        nodeId = NodeOf(assetId, nodeId);
        // Missing data is replaced by parameters made from the asset and node. Data of another
        // type, such as a VoiceIntensity, ends here without a callback.
        if (kind == PhotoKind.None || (propData ?? new PhotoParams { AssetId = assetId, NodeId = nodeId }) is not PhotoParams photo)
            return;
        if (kind == PhotoKind.Frame)
            CreatePhotoFrame(owner, photo, callback, showOffProp);
        else
            CreatePhotoBoard(owner, photo, callback, showOffProp);
    }

    public static void CreatePhotoFrame(ET_Entity owner, PhotoParams photo, Action<SkillTimeline, int> callback, ShowOffProp showOffProp)
    {
        var frame = owner.world.CreatePhotoFrame(photo);
        // Keeps the frame far away while its model loads; the last argument of Attach brings it
        // back to its parent's origin.
        frame.SetLocalPosition(parked);
        Attach(frame, owner, photo, callback, showOffProp, () => frame.SetLocalPosition(Vector3.Zero, updateAtOnce: true));
    }

    public static void CreatePhotoBoard(ET_Entity owner, PhotoParams photo, Action<SkillTimeline, int> callback, ShowOffProp showOffProp)
    {
        var board = owner.world.CreatePhotoBoard(photo);
        // A board is hidden by its scale instead and stays where it is.
        board.SetScale(Vector3.Zero, updateAtOnce: true);
        Attach(board, owner, photo, callback, showOffProp, () => board.SetScale(Vector3.One, updateAtOnce: true));
    }

    /// <summary>It shows when its model is there.</summary>
    static void Attach(ET_AnimatedThing prop, ET_Entity owner, PhotoParams photo, Action<SkillTimeline, int> callback, ShowOffProp held, Action show)
    {
        string node = NodeOf(photo.AssetId, photo.NodeId);
        // Recorded before the model arrives, so a request made meanwhile finds a held entity in
        // CreateSequenceSkillGroup and doesn't create another.
        held?.Set(photo.AssetId, node, prop);
        if (photo.Parent == null)
            photo.Parent = owner.Transform;
        prop.Transform.SetParent(photo.Parent, keepWorld: false);
        prop.AnimatedData.Component.onSkinComplete += () =>
        {
            // The avatar may be gone by the time the model has loaded; then the prop is neither
            // shown nor reported.
            if (owner.data.isDestroy)
                return;
            // Shown before the report, as the callback may start the animation at once.
            show();
            Tell(prop, node, callback);
        };
    }

    static void Tell(ET_AnimatedThing prop, string nodeId, Action<SkillTimeline, int> callback) =>
        callback(prop.AnimatedData.GetSkillTimeLine(nodeId), prop.AnimatedData.skinId);

    /// <summary>The timeline of a prop that is held already.</summary>
    public static void FindPropTimeline(ET_Entity prop, string nodeId, Action<SkillTimeline, int> callback)
    {
        // For other entities the callback isn't called.
        if (prop is not (ET_PhotoFrame or ET_PhotoBoard))
            return;
        var thing = (ET_AnimatedThing)prop;
        // A complete skin is answered within this call, so a caller must be ready for the callback
        // before it asks.
        if (thing.IsSkinComplete())
            Tell(thing, nodeId, callback);
        else
            thing.AnimatedData.Component.onSkinComplete += () => Tell(thing, nodeId, callback);
    }
}
