// One operation an event.
public static partial class BusinessTrackHelper
{
    public static void ViewCard(Builder builder) => SendTrackMessage("viewCard", builder);
    public static void PicUpload(Builder builder) => SendTrackMessage("picUpload", builder);
    public static void ClickWidget(Builder builder) => SendTrackMessage("clickWidget", builder);
    public static void ViewWidget(Builder builder) => SendTrackMessage("viewWidget", builder);
    public static void SwipeWidget(Builder builder) => SendTrackMessage("swipeWidget", builder);
    public static void ClickBlack(Builder builder) => SendTrackMessage("clickBlack", builder);
    public static void ClickPin(Builder builder) => SendTrackMessage("clickPin", builder);
    public static void ClickUnPin(Builder builder) => SendTrackMessage("clickUnPin", builder);
    public static void ClickJoin(Builder builder) => SendTrackMessage("clickJoin", builder);
    public static void CellPurchase(Builder builder) => SendTrackMessage("cellPurchase", builder);
    public static void ClickDoc(Builder builder) => SendTrackMessage("clickDoc", builder);
    public static void RView(Builder builder) => SendTrackMessage("rview", builder);
    public static void RViewItem(Builder builder) => SendTrackMessage("rview_item", builder);
    public static void ClickItem(Builder builder) => SendTrackMessage("click_item", builder);
    public static void ClickDialog(Builder builder) => SendTrackMessage("clickDialog", builder);
    public static void PressFollow(Builder builder) => SendTrackMessage("pressFollow", builder);
    public static void ClickFollow(Builder builder) => SendTrackMessage("clickFollow", builder);
    public static void ClickUnfollow(Builder builder) => SendTrackMessage("clickUnfollow", builder);
    public static void ExposePage(Builder builder) => SendTrackMessage("exposePage", builder);
    public static void RequestError(Builder builder) => SendTrackMessage("RequestError", builder);
    public static void ViewDialog(Builder builder) => SendTrackMessage("viewDialog", builder);
    public static void LoadSpace(Builder builder) => SendTrackMessage("loadSpace", builder);
    public static void PostNote(Builder builder) => SendTrackMessage("postNote", builder);
    public static void PostState(Builder builder) => SendTrackMessage("postState", builder);
    public static void PostMessage(Builder builder) => SendTrackMessage("postMessage", builder);
    public static void DeleteMessage(Builder builder) => SendTrackMessage("deleteMessage", builder);
    public static void ClickPlay(Builder builder) => SendTrackMessage("clickPlay", builder);
    public static void OpcpAnchorpointCP1(Builder builder) => SendTrackMessage("opcp_anchorpointCP1", builder);
    public static void OpcpAnchorpointCPend(Builder builder) => SendTrackMessage("opcp_anchorpointCPend", builder);
    public static void OpcpResolveanchorCP1(Builder builder) => SendTrackMessage("opcp_resolveanchorCP1", builder);
    public static void OpcpResolveanchorCPend(Builder builder) => SendTrackMessage("opcp_resolveanchorCPend", builder);
    public static void DoubleClick(Builder builder) => SendTrackMessage("doubleClick", builder);
    public static void PageTime(Builder builder) => SendTrackMessage("pageTime", builder);
    public static void OnlineVisit(Builder builder) => SendTrackMessage("onlineVisit", builder);
    public static void ClickVisit(Builder builder) => SendTrackMessage("clickVisit", builder);
    public static void ClickCard(Builder builder) => SendTrackMessage("clickCard", builder);
    public static void GuideState(Builder builder) => SendTrackMessage("guideState_3", builder);
    public static void PressWidget(Builder builder) => SendTrackMessage("pressWidget", builder);
    public static void ClickDel(Builder builder) => SendTrackMessage("clickDel", builder);
    public static void PressKiv(Builder builder) => SendTrackMessage("clickKiv", builder);
    public static void CalculateQualityLevelFail(Builder builder) => SendTrackMessage("calculateQualityLevelFail", builder);
    public static void LoadAvatar(Builder builder) => SendTrackMessage("loadAvatar", builder);
    public static void PostLike(Builder builder) => SendTrackMessage("postLike", builder);
    public static void PhotoError(Builder builder) => SendTrackMessage("photoError", builder);
}
