/*
 * Turns a component type name and an entity uid into a new component object. CreateComponent looks
 * the name up in a table of constructor functions, which is built at the first request and then
 * reused by that factory instance. Entries of three sorts exist: plain ones call a constructor
 * with the uid, OfRecord ones first find the object's furniture record, and OfSpace ones first
 * find a wall or floor in the room's spaces. The last two read the room's data through InfoOf, so
 * that data has to be in place before such a view is asked for. They split the uid into space id
 * and object id with RoomEntityFactory.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using KivoroFramework.RoomECS;

/// <summary>Makes components by name. An unknown name fails the whole entity.</summary>
public class RoomComponentFactory : ComponentFactory
{
    /// <summary>
    /// Stays null until ComponentDic is first read, and belongs to one factory instance. Read the
    /// property rather than this field, or a first lookup will meet null.
    /// </summary>
    Dictionary<string, Func<string, ComponentBase>> _componentDic;

    /// <summary>
    /// Builds the table on first use and returns the same one afterwards. The entries hold
    /// functions, not components, so building the table constructs no component and needs no room
    /// data; a component comes into being when its function is called with a uid.
    /// </summary>
    Dictionary<string, Func<string, ComponentBase>> ComponentDic => _componentDic ??= InitComponentDic();

    /// <summary>Null for what shows an object that isn't among the room's records.</summary>
    public override ComponentBase CreateComponent(string uid, string componenttype, params object[] objs)
    {
        // A null or empty name gives null and no exception. This test has to precede the lookup,
        // because a Dictionary throws its own exception on a null key.
        if (string.IsNullOrEmpty(componenttype))
            return null;
        // An unknown name throws, while a known name may still give null when its entry goes
        // through OfRecord or OfSpace and finds nothing. A caller therefore has to tell two cases
        // apart: an exception means the table lacks the name, and null means that no name was
        // given or that the object's asset could not be found. The match is exact, so letter case
        // counts.
        return ComponentDic.TryGetValue(componenttype, out var create)
            ? create(uid) : throw new ArgumentException("Component is not find! componenttype = " + componenttype);
    }

    /// <summary>
    /// Gets the asset id for a view that needs one at construction. It takes the space id from the
    /// uid to reach the room's info, then the object id to find the record, and calls create with
    /// the record's asset id. If the room info, the record or its asset id is null, create is not
    /// called and the result is null, so the constructors behind it don't have to handle a null
    /// asset id.
    /// </summary>
    static ComponentBase OfRecord(string uid, Func<string, ComponentBase> create) =>
        InfoOf(uid)?.FindFurnitureInfo(RoomEntityFactory.GetObjectIdByUID(uid))?.asset_id is { } assetId ? create(assetId) : null;

    /// <summary>Walls and floors share an owned object, so they are found by their own id.</summary>
    static ComponentBase OfSpace(string uid, Func<string, ComponentBase> create, params Func<RoomSpaceInfo, RoomObjInfo>[] parts)
    {
        // The part of the uid after the space id. It is compared with the ids of the walls and
        // floors themselves, not with the id of the owned object that they come from.
        string id = RoomEntityFactory.GetObjectIdByUID(uid);
        // Lines up the chosen parts of each space in turn and takes the first whose object_id
        // matches. For uid "12_w2" the id is "w2"; with a left wall "w1" and a right wall "w2" the
        // sequence is w1, w2, so the right wall's asset id results. A space may lack a part, hence
        // the null-tolerant comparison, and a room without info counts as having no spaces. No
        // match leaves assetId null.
        string assetId = (InfoOf(uid)?.GetSpaceInfos() ?? []).SelectMany(s => parts.Select(p => p(s))).FirstOrDefault(p => p?.object_id == id)?.asset_id;
        // An empty asset id is treated like a missing one, so a wall or floor without an asset
        // gets no view component.
        return string.IsNullOrEmpty(assetId) ? null : create(assetId);
    }

    /// <summary>
    /// Reaches the room info by the uid's space id, and gives null as soon as the world, the room's
    /// data component, its module or the info is missing. It starts from RoomMgr's world, whereas
    /// the method of the same name in RoomEntityFactory takes a space id and starts from that
    /// class's own ECSRoomWorld field.
    /// </summary>
    static IRoomInfo InfoOf(string uid) =>
        RoomMgr.Instance.ECSRoomWorld?.GetCRoomDataModuleData(RoomEntityFactory.GetSpaceIdByUID(uid))?.RoomDataModule?.RoomInfo;

    /// <summary>
    /// A new component needs an entry here before CreateComponent can make it. The key is the
    /// string that entity creators pass, and nameof keeps both sides in step when a class is
    /// renamed. Two keys differ from the class they make: COtherView gives COtherObjView and COther
    /// gives COtherObj. A key written twice raises no error, because the later entry replaces the
    /// earlier one. Watch the argument order of the views with an asset id: CWeatherStickView takes
    /// the uid first, the others the asset id first, and as both are strings the compiler won't
    /// notice a swap.
    /// </summary>
    static Dictionary<string, Func<string, ComponentBase>> InitComponentDic() => new()
    {
        [nameof(ROOMCOMPONENTTYPE.COtherView)] = static uid => OfRecord(uid, assetId => new COtherObjView(assetId, uid)),
        [nameof(CClimateView)] = static uid => OfRecord(uid, assetId => new CClimateView(assetId, uid)),
        [nameof(CBackgroundView)] = static uid => OfRecord(uid, assetId => new CBackgroundView(assetId, uid)),
        [nameof(CWeatherStickView)] = static uid => OfRecord(uid, assetId => new CWeatherStickView(uid, assetId)),
        [nameof(CWallView)] = static uid => OfSpace(uid, assetId => new CWallView(assetId, uid), static s => s.WallLeft, static s => s.WallRight),
        [nameof(CFloorView)] = static uid => OfSpace(uid, assetId => new CFloorView(assetId, uid), static s => s.Floor),
        [nameof(CRoom)] = static uid => new CRoom(uid),
        [nameof(CRoomData)] = static uid => new CRoomData(uid),
        [nameof(CRoomStateMachine)] = static uid => new CRoomStateMachine(uid),
        [nameof(CFurniture)] = static uid => new CFurniture(uid),
        [nameof(CRoomAvatar)] = static uid => new CRoomAvatar(uid),
        [nameof(CRoomAvatarView)] = static uid => new CRoomAvatarView(uid),
        [nameof(CRoomAvatarData)] = static uid => new CRoomAvatarData(uid),
        [nameof(CRoomAvatarAnim)] = static uid => new CRoomAvatarAnim(uid),
        [nameof(CFurnitureView)] = static uid => new CFurnitureView(uid),
        [nameof(CFurnitureAnim)] = static uid => new CFurnitureAnim(uid),
        [nameof(CRoomNote)] = static uid => new CRoomNote(uid),
        [nameof(CNote)] = static uid => new CNote(uid),
        [nameof(CRoomGrid)] = static uid => new CRoomGrid(uid),
        [nameof(CGridShadow)] = static uid => new CGridShadow(uid),
        [nameof(CGridWallMgr)] = static uid => new CGridWallMgr(uid),
        [nameof(CRoomSpaceGrid)] = static uid => new CRoomSpaceGrid(uid),
        [nameof(CRoomSpace)] = static uid => new CRoomSpace(uid),
        [nameof(CWindowMgr)] = static uid => new CWindowMgr(uid),
        [nameof(CVideoMgr)] = static uid => new CVideoMgr(uid),
        [nameof(CSkuItemData)] = static uid => new CSkuItemData(uid),
        [nameof(ROOMCOMPONENTTYPE.COther)] = static uid => new COtherObj(uid),
        [nameof(CFurnitureData)] = static uid => new CFurnitureData(uid),
        [nameof(CWall)] = static uid => new CWall(uid),
        [nameof(CFloor)] = static uid => new CFloor(uid),
        [nameof(CFurnitureTransform)] = static uid => new CFurnitureTransform(uid),
        [nameof(CSitAnim)] = static uid => new CSitAnim(uid),
        [nameof(CStateAnim)] = static uid => new CStateAnim(uid),
        [nameof(CFireworkAnim)] = static uid => new CFireworkAnim(uid),
        [nameof(CPoseAnim)] = static uid => new CPoseAnim(uid),
        [nameof(CPokeAnim)] = static uid => new CPokeAnim(uid),
        [nameof(CShowOffAni)] = static uid => new CShowOffAni(uid),
        [nameof(CShowOffPos)] = static uid => new CShowOffPos(uid),
        [nameof(CPersistentAnim)] = static uid => new CPersistentAnim(uid),
        [nameof(CAvatarTransform)] = static uid => new CAvatarTransform(uid),
        [nameof(CRoomAvatarDefaultAnim)] = static uid => new CRoomAvatarDefaultAnim(uid),
        [nameof(CRoomBrushAvatar)] = static uid => new CRoomBrushAvatar(uid),
        [nameof(CRoomBrushFurniture)] = static uid => new CRoomBrushFurniture(uid),
        [nameof(CRoomBrushProps)] = static uid => new CRoomBrushProps(uid),
        [nameof(CRoomBrushSpace)] = static uid => new CRoomBrushSpace(uid),
        [nameof(CRoomBrushHeldItem)] = static uid => new CRoomBrushHeldItem(uid),
        [nameof(CFurnitureHighlight)] = static uid => new CFurnitureHighlight(uid),
        [nameof(CHeldAnim)] = static uid => new CHeldAnim(uid),
        [nameof(CCloth)] = static uid => new CCloth(uid),
        [nameof(CClothView)] = static uid => new CClothView(uid),
        [nameof(CCube)] = static uid => new CCube(uid),
        [nameof(CCubeView)] = static uid => new CCubeView(uid),
        [nameof(CPhotoFrame)] = static uid => new CPhotoFrame(uid),
        [nameof(CPhotoFrameView)] = static uid => new CPhotoFrameView(uid),
        [nameof(CDefaultBoxView)] = static uid => new CDefaultBoxView(uid),
        [nameof(COrnament)] = static uid => new COrnament(uid),
        [nameof(COrnamentView)] = static uid => new COrnamentView(uid),
        [nameof(CClimate)] = static uid => new CClimate(uid),
        [nameof(CPhotoBoard)] = static uid => new CPhotoBoard(uid),
        [nameof(CPhotoBoardView)] = static uid => new CPhotoBoardView(uid),
        [nameof(CTextBoard)] = static uid => new CTextBoard(uid),
        [nameof(CLampState)] = static uid => new CLampState(uid),
        [nameof(CTextBoardView)] = static uid => new CTextBoardView(uid),
        [nameof(CWindowView)] = static uid => new CWindowView(uid),
        [nameof(CVideo)] = static uid => new CVideo(uid),
        [nameof(CVideoView)] = static uid => new CVideoView(uid),
        [nameof(CRoomSync)] = static uid => new CRoomSync(uid),
        [nameof(CRoomChat)] = static uid => new CRoomChat(uid),
        [nameof(CRoomLullen)] = static uid => new CRoomLullen(uid),
        [nameof(CLullen)] = static uid => new CLullen(uid),
        [nameof(CLullenView)] = static uid => new CLullenView(uid),
        [nameof(CLightView)] = static uid => new CLightView(uid),
        [nameof(CBackgroundMusicView)] = static uid => new CBackgroundMusicView(uid),
        [nameof(CRoomLoadingData)] = static uid => new CRoomLoadingData(uid),
        [nameof(CRoomDataModuleData)] = static uid => new CRoomDataModuleData(uid),
        [nameof(CRoomAvatarDataCatch)] = static uid => new CRoomAvatarDataCatch(uid),
        [nameof(CRoomProperty)] = static uid => new CRoomProperty(uid),
        [nameof(CRoomAvatarExitNearStateByMove)] = static uid => new CRoomAvatarExitNearStateByMove(uid),
        [nameof(CRoomClickNothing)] = static uid => new CRoomClickNothing(uid),
        [nameof(CTempObjView)] = static uid => new CTempObjView(uid),
        [nameof(CTempWallFloorView)] = static uid => new CTempWallFloorView(uid),
        [nameof(CKeyworldBubble)] = static uid => new CKeyworldBubble(uid),
        [nameof(CPhotoWallView)] = static uid => new CPhotoWallView(uid),
        [nameof(CPhotoWallData)] = static uid => new CPhotoWallData(uid),
        [nameof(CDownFloorView)] = static uid => new CDownFloorView(uid),
        [nameof(CWeatherStickShadow)] = static uid => new CWeatherStickShadow(uid),
        [nameof(COutRoomFurnitureColor)] = static uid => new COutRoomFurnitureColor(uid),
        [nameof(CRoomBrushPhotoWall)] = static uid => new CRoomBrushPhotoWall(uid),
        [nameof(CDisplayPlatformView)] = static uid => new CDisplayPlatformView(uid),
        [nameof(CClickProp)] = static uid => new CClickProp(uid),
        [nameof(CPhotoWallPlay)] = static uid => new CPhotoWallPlay(uid),
        [nameof(CPlimmo)] = static uid => new CPlimmo(uid),
        [nameof(CPlimmoView)] = static uid => new CPlimmoView(uid),
        [nameof(CPlimmoData)] = static uid => new CPlimmoData(uid),
        [nameof(CPlimmoAgent)] = static uid => new CPlimmoAgent(uid),
        [nameof(CPlimmoPlaceOnFloor)] = static uid => new CPlimmoPlaceOnFloor(uid),
        [nameof(CPlimmoInteractFurniture)] = static uid => new CPlimmoInteractFurniture(uid),
        [nameof(CRoomPlimmoWallGroup)] = static uid => new CRoomPlimmoWallGroup(uid),
        [nameof(CRoomPlimmoOutHome)] = static uid => new CRoomPlimmoOutHome(uid),
        [nameof(CPlimmoOnWall)] = static uid => new CPlimmoOnWall(uid),
        [nameof(CPlimmoAnim)] = static uid => new CPlimmoAnim(uid),
        [nameof(CRoomLoadPlimmo)] = static uid => new CRoomLoadPlimmo(uid),
        [nameof(CNoteBoardView)] = static uid => new CNoteBoardView(uid),
        [nameof(CWeatherStick)] = static uid => new CWeatherStick(uid),
        [nameof(CDunZiShadow)] = static uid => new CDunZiShadow(uid),
        [nameof(CAvatarFrozenEffect)] = static uid => new CAvatarFrozenEffect(uid),
        [nameof(CGardenSlot)] = static uid => new CGardenSlot(uid),
        [nameof(CGardenView)] = static uid => new CGardenView(uid),
        [nameof(CFlower)] = static uid => new CFlower(uid),
        [nameof(CFlowerView)] = static uid => new CFlowerView(uid),
        [nameof(CFlowerTransform)] = static uid => new CFlowerTransform(uid),
        [nameof(CFlowerAnim)] = static uid => new CFlowerAnim(uid),
        [nameof(CRoomSlotView)] = static uid => new CRoomSlotView(uid),
        [nameof(CBrushFlower)] = static uid => new CBrushFlower(uid),
        [nameof(CDunZiPosition)] = static uid => new CDunZiPosition(uid),
        [nameof(CNewFlowerSlote)] = static uid => new CNewFlowerSlote(uid),
        [nameof(CRoomEnergyBubbleView)] = static uid => new CRoomEnergyBubbleView(uid),
        [nameof(CFlowerFertilizer)] = static uid => new CFlowerFertilizer(uid),
        [nameof(CFlowerDragBrush)] = static uid => new CFlowerDragBrush(uid),
        [nameof(CRoomBrushOrnament)] = static uid => new CRoomBrushOrnament(uid),
    };
}
