public class CClimateView(string assetId, string uid) : COtherObjView(assetId, uid);
