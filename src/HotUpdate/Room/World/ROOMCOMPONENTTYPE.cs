/// <summary>Components are known by these names.</summary>
public enum ROOMCOMPONENTTYPE
{
    /// <summary>
    /// ECSRoomWorld finds components by their class name, through typeof(T).Name or nameof, so a
    /// name here has to match its class letter by letter, and the two are renamed together. No
    /// member has a value of its own: they count from 0, CFurnitureView being 8, and a name put in
    /// between shifts all that follow.
    /// </summary>
    CRoom, CRoomData, CRoomStateMachine, CFurniture, CRoomAvatar, CRoomAvatarView, CRoomAvatarData, CRoomAvatarAnim, CFurnitureView,
    CFurnitureAnim, CRoomNote, CNote, CNoteView, COtherView, CWallView, CRoomGrid, CGridShadow, CGridWallMgr, CRoomSpaceGrid, CRoomSpace,
    CWindowMgr, CVideoMgr, CSkuItemData, COther, CFurnitureData, CFloorView, CWall, CFloor, CFurnitureTransform, CSitAnim, CStateAnim,
    CFireworkAnim, CPoseAnim, CPokeAnim, CShowOffAni, CShowOffPos, CPersistentAnim, CAvatarTransform, CRoomAvatarDefaultAnim,
    CRoomBrushAvatar, CRoomBrushFurniture, CRoomBrushProps, CRoomBrushSpace, CRoomBrushHeldItem, CFurnitureHighlight, CHeldAnim, CCloth,
    /// <summary>
    /// FurnitureViewType picks CClothView, CCubeView and COrnamentView by the furniture's kind, but
    /// tests for a too new kind first, which gives CDefaultBoxView.
    /// </summary>
    CClothView, CCube, CCubeView, CPhotoFrame, CPhotoFrameView, CDefaultBoxView, COrnament, COrnamentView, CClimate, CClimateView,
    /// <summary>
    /// CWindowView serves both windows and lightwindows. A kind without an arm in that switch is
    /// looked up as CFurnitureView, so a new view class needs an arm there as well as a name here.
    /// </summary>
    CPhotoBoard, CPhotoBoardView, CTextBoard, CTextBoardView, CWindow, CWindowView, CVideo, CVideoView, CPOIRoomStateMachine,
    CPOIRoomData, CPOIMapData, CPOIAvatarUsePassData, CPOIMapNameBubble, CPOIMapAvatarNameBubble, CPOIShowOffRecomandBubble,
    CActivityBubble, CRoomSync, CPolaroid, CLantern, CRoomChat, CPOIRoomAvatarNameBubble, CPOIAvatarTransparent, CRoomLullen, CLullen,
    CLullenView, CLightView, CBackgroundMusicView, CBackgroundView, CRoomLoadingData, CRoomDataModuleData, CRoomAvatarDataCatch,
    CShowOffFocusSlot, CRoomProperty, CPOIRoomRegisterEvent, CRoomAvatarExitNearStateByMove, CRoomClickNothing, CFootPrintData,
    CPOIFootprintNameBubble, CTempObjView, CTempWallFloorView, CRoomStageView, CKeyworldBubble, CLoadSquarePoiRoom,
    CSquareAvatarUnKnowAnim, CSquareAvatarPos, CSquareSpaceChatBubble, CSquareRoomFootBubble, CSquareRoomFootCircle, CPhotoWallView,
    CPhotoWallData, CDownFloorView, CWeatherStickShadow, COutRoomFurnitureColor, CRoomBrushPhotoWall, CDisplayPlatformView, CClickProp,
    CPhotoWallPlay, CPlimmo, CPlimmoView, CPlimmoData, CPlimmoAgent, CPlimmoPlaceOnFloor, CPlimmoInteractFurniture, CRoomPlimmoWallGroup,
    CRoomPlimmoOutHome, CPlimmoOnWall, CPlimmoAnim, CRoomLoadPlimmo, CNoteBoardView, CWeatherStick, CWeatherStickView, CDunZiShadow,
    CAvatarFrozenEffect, CGardenSlot, CGardenView, CFlower, CFlowerView, CFlowerTransform, CFlowerAnim, CRoomSlotView, CBrushFlower,
    /// <summary>
    /// A name added after CLampState leaves the other numbers as they are.
    /// </summary>
    CDunZiPosition, CNewFlowerSlote, CRoomEnergyBubbleView, CFlowerFertilizer, CFlowerDragBrush, CLampState,
}
