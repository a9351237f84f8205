/*
 * Holds the state that a square's controllers, nodes and requests share, as open fields without
 * checks or change events. The fields are grouped by the kind of square they serve, yet they all
 * sit in the same object whatever its kind. Reset and Dispose clear only some of them, so a new
 * field that must not outlive a refresh needs its own line there.
 */
using System.Collections.Generic;

public partial class SquareModel
{
    /// <summary>Since this device first saw a square.</summary>
    public bool IsNewUser;

    public DeviceLevel DeviceLevel;

    // Where the user is: the park keeps it for all squares.
    public LocationInfo CurrentLocation;
    /// <summary>
    /// People are asked for only when both this and CurrentLocation are known; otherwise AboutMe
    /// starts to locate the user and the request is dropped.
    /// </summary>
    public LocationDetailInfo CurrentLocationDetailInfo;
    public bool IsPermissions, TheGeolocationGuidancePopUpIsOver, LoadLocationSuccess, LoadLocationDetailSuccess;

    public (ISquareView View, ISquareItemBase Item) SelectItem;

    // The map square.
    public PlaceInfo PlaceInfo;

    /// <summary>Chosen elsewhere, while the square was away.</summary>
    public PlaceInfo CachedSelectedPlaceInfo;

    /// <summary>
    /// The last place that GoTo went to. After a failed request AskAgain turns to this one and not
    /// to PlaceInfo.
    /// </summary>
    public PlaceInfo PreviousPlaceInfo;

    /// <summary>Null shows everybody.</summary>
    public FilterInfo FilterInfo;

    public EnterMapSquareParameters EnterMapSquareParameters;
    public SquareWeatherInfo SquareWeatherInfo;
    /// <summary>
    /// GetSquareDataDone says that the waiting is over, not that new people came: it also turns
    /// true when there is no other place, or when a check finds nothing to refresh.
    /// </summary>
    public bool GetWeatherDone, FirstRecallSquareDataDone, GetSquareDataDone, GetSquareDataFailure, IsTheLastPageOfData;

    /// <summary>To ask for next.</summary>
    public int PageNum = 1;

    /// <summary>After whom the next page goes on.</summary>
    public string LastSquareUserId = "";

    /// <summary>
    /// After publishing, both fields refer to one object. PublishedShowOff is emptied once the post
    /// is shown, while OwnShowOffData stays.
    /// </summary>
    public SquareShowOffInfo OwnShowOffData, PublishedShowOff;
    public SquareUserInfo OwnSquareUserData;

    /// <summary>Posts whose voice has been heard here.</summary>
    public Dictionary<string, string> AnimedShowOffDic = [];

    public bool MapSquareFirstItemShow, IsWantedPersonShown, GuideProcessing, GuideItemShowing;
    public string GuideItemUniqueId;
    public TabActivityOrSystemBubbleMgr.ServerQaBubbleData BubbleData;

    // The park.
    public SquareMsg AmusementParkSquareMsg;
    public PlaceInfo AmusementParkPlaceInfo;
    /// <summary>
    /// The failure flag is set and cleared together with GetSquareDataFailure by the square data
    /// request.
    /// </summary>
    public bool GetAmusementParkDataDone, GetAmusementParkDataFailure;
    public SquarePlimmoActivityMsg SquarePlimmoActivityMsg = new();
    public SquareFloatingActivityMsg SquareFloatingActivityMsg = new();
    /// <summary>
    /// GetFloatingActivityDataDone falls back to false at each pause.
    /// </summary>
    public bool GetPlimmoActivityDataDone, GetFloatingActivityDataDone;
    public string Region, PlimmoUrl;

    // Who answered a post.
    public EnterEchoSquareParameters EnterEchoSquareParameters;
    /// <summary>
    /// Null until it is assigned, unlike EchoShowOffs, which starts empty.
    /// </summary>
    public List<EchoSquareShowOffInfo> EchoShowOffList;
    public List<SquareShowOffInfo> EchoShowOffs = [];
    public EchoSquareShowOffInfo EchoHostShowOffInfo;
    public SquarePlimmoInfo EchoSquarePlimmoInfo;
    public string NextId = "", LastReadTime = "";
    public int EchoTotalNum;
    public List<string> LatestProfileList = [];
    public bool GetEchoSquareDataFinish, FirstLoadFinish, FirstOpenEchoSquareMainPanel;
    public bool WaitInputNodeEnterPersonalHomePageFromEchoDetailPanel, FocusNodeEnterPersonalHomePageFromEchoDetailPanel;
    public List<string> RippledShowOffList = [];

    // One post.
    public ShowoffRetOfSingleShowoff showOffInfo;
    public HotUpdate.Application.NAModuleManage.EchoSquareImModuleEntry.EchoSquare2 imInfo;
    public bool GetShowOffSquareDataDone, LoadOk, isError, IsEchoFinishRefresh;
    public List<int> listNeedShow;
    public SquareShowOffInfo squareShowOffInfoOwn;
    public string nextEchoId = "";
    public bool fromMap = true;

    // Two people.
    public EnterIntimateSquareParams EnterIntimateSquareParams;
    public SquareStatePostInfo CachedStatePostInfo;
}
