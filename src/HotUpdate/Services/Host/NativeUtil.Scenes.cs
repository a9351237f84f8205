/*
 * Asks the phone app to open pages that show a 3D scene. Each public method chooses a scene name,
 * a page to fall back on and the data for the scene. Most pass these to OpenScene, which packs
 * them into one dictionary for the container page; all requests end in Open, which sends them to
 * the page router service. Methods that return the call let the caller wait for it, the others
 * drop it. No state is kept here.
 */
using System.Collections.Generic;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

// Pages of the phone app that show a 3D scene.
public static partial class NativeUtil
{
    const string Container = "unityContainerPage";

    /// <summary>
    /// There is no data for the scene, so the sceneData entry holds null. Without a previous page
    /// the host is told MapScene.
    /// </summary>
    public static void OpenFloating(string previousPage) => OpenScene("FloatingScene", previousPage, "MapScene", null);

    public static void OpenLudoGame(string previousPage) => OpenScene("LudoGameScene", previousPage, "MapScene", null);

    /// <summary>A text that isn't JSON is passed on as it is.</summary>
    public static void OpenAR(string previousPage, string jsonParam)
    {
        JToken data;
        try
        {
            data = Json.Parse(jsonParam ?? "");
            // Only a JSON object can carry the target; an array or a single value goes on
            // unchanged. A target set by the caller wins: {"x":1} gains the entry "ar", while an
            // object that already has the key keeps its own.
            if (data is JObject o && !o.ContainsKey(CacheKeys.TargetSubmodule))
                o[CacheKeys.TargetSubmodule] = "ar";
        }
        catch (JsonException e)
        {
            YLog.Debug($"json string parse to JToken error {e}");
            // Text that fails to parse, such as hello, travels as one JSON string and the scene
            // still opens. Only JSON errors are caught.
            data = new JValue(jsonParam);
        }
        OpenScene("ARScene", previousPage, "MapScene", data);
    }

    public static void OpenDiscovery(string previousPage, string param = "{}")
    {
        // The text must hold a JSON object: FromObject throws for an array or a number, and the
        // exception reaches the caller. The default {} ends up with the target as its one entry.
        var data = JObject.FromObject(Json.Parse(param));
        if (!data.ContainsKey(CacheKeys.TargetSubmodule))
            data[CacheKeys.TargetSubmodule] = "discovery";
        // Opens the same scene as OpenAR; the target submodule in the data tells the two apart.
        OpenScene("ARScene", previousPage, "MapScene", data);
    }

    /// <summary>
    /// The message carries a book panel and a plimmoInfo object even when the caller gives none,
    /// because null is replaced by a new, empty one. The other arguments go in as given, null
    /// included. Without a previous page the room's own scene name is sent.
    /// </summary>
    public static void OpenPersonalRoomSpace(
        string userId, string plimmoId = null, string UrlImage = null, int tabEnum = 0, bool NeedFlip = false, bool openPlimmoEdit = false,
        string previousPage = null, PlimmoBookPanelParams bookPanelParams = null, int tabEnumIllustrated = 0, PlimmoNet.PlimmoInfo plimmoInfo = null) =>
        OpenScene("PersonalSpaceScene", previousPage, "PersonalSpaceScene", Json.ToToken(new EnterRoomSceneMsg
        {
            userId = userId,
            cameraFovType = 1,
            SelectPlimmoAssetId = plimmoId,
            UrlImage = UrlImage,
            NeedFlip = NeedFlip,
            tabEnum = tabEnum,
            tabEnumIllustrated = tabEnumIllustrated,
            OpenPlimmoEditPanel = openPlimmoEdit,
            bookPanelParams = bookPanelParams ?? new(),
            plimmoInfo = plimmoInfo ?? new(),
        }));

    /// <summary>The room of a place where something is on.</summary>
    public static void OpenEventSpace(string spaceId, string previousPage) =>
        OpenScene("PersonalSpaceScene", previousPage, "PersonalSpaceScene", Json.ToToken(new EnterRoomSceneMsg { userId = spaceId, targetSpaceId = spaceId, cameraFovType = 1 }));

    /// <summary>
    /// The text is parsed before anything is sent, so a parse error reaches the caller and no page
    /// opens. A missing previous page becomes an empty string.
    /// </summary>
    public static void OpenEcho(string jsonParam, string previousPage) => OpenScene("EchoSquare", previousPage, "", Json.Parse(jsonParam));

    /// <param name="activityId">What the post joins; empty for nothing.</param>
    public static ServiceBusCaller.AsyncService OpenShowOff(string previousPage, string activityId = "", bool isQuick = false) =>
        OpenScene("ShowOffScene", previousPage, "MapSquareScene", Json.ToToken(new ShowoffEnterMsg { sourceType = 1, activityId = activityId, isQuick = isQuick }));

    public static void OpenPlimmo(string previousPage) => OpenScene("PlimmoWorld", previousPage, "MapScene", null);

    public static void OpenPlimmoNear(string param, string previousPage) => OpenScene("PlimmoNearScene", previousPage, "MapScene", Json.Parse(param));

    public static void OpenPlimmoIllustrated(string param = "{}", string previousPage = null) =>
        OpenScene("PlimmoIllustrated", previousPage, "MapScene", Json.Parse(param));

    /// <summary>
    /// A missing previous page becomes HomePageScene here, not MapScene as for most scenes without
    /// data.
    /// </summary>
    public static void OpenMapSquare(EnterMapSquareParameters msg, string previousPage) =>
        OpenScene("MapSquareScene", previousPage, "HomePageScene", Json.ToToken(msg));

    public static void OpenStatusPostScene(EnterStatusPostParams msg, string previousPageScene) =>
        OpenScene("StatusPostScene", previousPageScene, "HomePageScene", Json.ToToken(msg));

    /// <summary>
    /// Skips OpenScene, so previousPage is sent as given, null included, and the parameters have no
    /// sceneData entry.
    /// </summary>
    public static void OpenStatusPostPage(string previousPage) =>
        Open(Container, new() { ["sceneName"] = "StatusPostScene", ["previousPage"] = previousPage });

    /// <summary>
    /// The previous page is fixed, so the empty fallback is not reached.
    /// </summary>
    public static void OpenImBackground(string otherUid) =>
        OpenScene("IMBackgroundScene", "PrivateChatScene", "", new Dictionary<string, string> { ["other_uid"] = otherUid });

    /// <summary>
    /// The caller supplies the complete parameters, sceneName included; nothing is filled in or
    /// checked.
    /// </summary>
    public static void OpenImBackground(Dictionary<string, object> param) => Open(Container, param);

    /// <summary>
    /// previousPage is sent twice: to the router, where null becomes an empty string, and inside
    /// the scene's data as from_page, where it stays as given.
    /// </summary>
    public static ServiceBusCaller.AsyncService OpenRecommendDetailScene(string userId, string showOffID, string previousPage) =>
        OpenScene("RecommendDetailScene", previousPage, "", new Dictionary<string, string>
        {
            ["user_id"] = userId,
            ["show_off_id"] = showOffID,
            ["from_page"] = previousPage,
        });

    /// <summary>
    /// Null and the empty string both count as no previous page: "" with the fallback "MapScene"
    /// sends "MapScene", while "ChatPage" is kept.
    /// </summary>
    static ServiceBusCaller.AsyncService OpenScene(string sceneName, string previousPage, string otherwise, object sceneData) => Open(Container, new()
    {
        ["sceneName"] = sceneName,
        ["previousPage"] = string.IsNullOrEmpty(previousPage) ? otherwise : previousPage,
        ["sceneData"] = sceneData,
    });

    /// <summary>
    /// Hands back what SendNativeService returns. Other code of this class tests that for null
    /// before using it, so a caller that waits on the result should too.
    /// </summary>
    static ServiceBusCaller.AsyncService Open(string routePath, Dictionary<string, object> parameters = null, object options = null) =>
        NativeManager.SendNativeService(
            ServiceConstant.PageRouterService, ServiceConstant.OpenPageAction, new PageRouterObjParams { routePath = routePath, @params = parameters }, options);
}
