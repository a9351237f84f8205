using System;
using System.Collections.Generic;
using App;

/// <summary>What the run keeps for a feature.</summary>
public interface IDataModule
{
    void Init();
    void Clear();
}

/// <summary>
/// Answers every question about one loaded room. Each room has its own; <see cref="DataManager.RoomDataModule"/> is the one of the room being shown,
/// and outside a room an empty one that nobody keeps.
/// </summary>
public partial class RoomDataModule : IDataModule
{
    public const int TimeSpanInterval = 2;

    /// <summary>The room's systems run from then on.</summary>
    public bool RoomInfoIsReady;
    public string RoomTraceId;

    /// <summary>Unix milliseconds at which a visit began; 0 once it is told.</summary>
    public long EnterRoomTime, VisitRoomTime;

    /// <summary>Of one cube, in cells.</summary>
    public Cells RoomSize = new(16, 16, 16);
    public (int X, int Y, int Width, int Height) RoomRange = (-1, -1, 2, 2);
    public IRoomData RoomData;
    public readonly Dictionary<string, asset_user_info> RoomAssetUserInfoCatch = [], AllAssetUserInfo = [];

    /// <summary>Whose avatar the camera is near.</summary>
    public string CurSelectUserId;
    public bool isExit2ChangeDressUp;

    /// <summary>Where a close-up leads back to.</summary>
    public BaseRoomStateMachine.StateType NearPreState = BaseRoomStateMachine.StateType.WaitInputOperateState;
    public string CurShareUserId;
    public bool isInitPlimmoSpaceInfo;
    public readonly List<string> PhotoWallObjectIds = [];
    public System.Numerics.Vector3 RoomUpperPos;
    public bool IsJoinChatGroup, IsNeedAutoUpStage, isBuyInteractProp;
    public bool CanEnterRoomOperateState, CanEnterEditState, CanEnterPlimmoEditState;

    /// <summary>Opened from a profile, to change one thing.</summary>
    public bool IsFromProfile, IsFromProfileNoteShowOperateUI;
    public FURNITURETYPE FromProfileFurnitureType;
    public bool CanShowRoomLevelUpOnboarding = true;

    /// <summary>Set by the decoration panel while it is open.</summary>
    public Func<int> GetCurFurnishingsModMethod;
    public string CurChatRoomGroupID, CurChatRoomGId;
    public readonly Dictionary<string, RoomChatInfo> CurChatInfo = [];
    public VisitRecordData CurrentRoomRecord = new();

    readonly Dictionary<string, string> nickNameDic = [];
    EnterRoomSceneMsg _roomSceneMsg;

    public RoomType RoomType { get; set; } = RoomType.Personale;
    public CoupleSpaceConfigResponse CoupleSpaceConfig { get; set; }
    public FlowerConfigResponse FlowerConfig { get; set; }
    public bool HasAddVisitorRecord { get; set; }
    public bool IsUidAccoutPrivate { get; set; }
    public PlimmoSeedMsg _plimmoSeedMsg { get; set; }
    public EnterRoomSceneParams EnterRoomSceneParams { get; set; }

    /// <summary>How the room was entered.</summary>
    public EnterRoomSceneMsg RoomSceneMsg
    {
        get => _roomSceneMsg;
        set => (_roomSceneMsg, HasAddVisitorRecord) = (value, false);
    }

    public IRoomInfo RoomInfo => RoomData?.GetRoomInfo();
    public List<room_user_info> RoomAllUserInfo => RoomData?.GetUserInfos();
    public List<OffStageInfo> OffStageInfos => RoomData?.GetOffStageAvatarInfos();
    public RoomData PersonalRoomData => RoomData as RoomData;
    public RoomExtraData RoomExtraData => PersonalRoomData?.RoomExtraData;
    public string SpaceId => PersonalRoomData?.OwnedSpaceInfo?.SpaceId;

    /// <summary>Whose room was entered.</summary>
    public string Uid => RoomSceneMsg?.userId;

    public T GetRoomData<T>() => RoomData is T data ? data : default;
    public T GetRoomInfo<T>() => RoomInfo is T info ? info : default;

    public bool IsMeRoom
    {
        get
        {
            var shown = DataManager.Instance.RoomDataModule;
            switch (shown.RoomType)
            {
                case RoomType.Personale:
                    return DataManager.IsMe(Uid);
                case RoomType.CoupleRoom:
                    return shown.GetRoomInfo<RoomInfoNew>()?.IsRoomOwnerByUserId(DataManager.GetMyUid()) == true;
                case RoomType.Event or RoomType.POI:
                    return false;
                default:
                    YLog.Error("IsMeRoom Error: Unknown Room Type");
                    return false;
            }
        }
    }

    public bool IsOldUser => RoomExtraData != null && (RoomExtraData.IsOldUser || DataManager.Instance.RoomDataModule.RoomType != RoomType.Personale);
    public bool NoNeedSpaceExtendTips => RoomExtraData != null && (RoomExtraData.NoNeedSpaceExtendTips || RoomType != RoomType.Personale);
    public bool RoomIsOnLine => RoomIsOnLineByUid(DataManager.GetMyUid());

    /// <summary>They only watch.</summary>
    public bool RoomIsOnLineByUid(string userId) => (RoomInfo?.FindUserAvatarInfo(userId)?.IsStare ?? GetRoomOffStageInfo(userId)?.IsStare) == 1;

    public void Init() { }

    public void Clear() => nickNameDic.Clear();

    public void Reset() => (CollectColors, RoomData) = (null, null);
}

public partial class DataManager
{
    /// <summary>Of the room being shown.</summary>
    public RoomDataModule RoomDataModule =>
        RoomMgr.Instance.ECSRoomWorld?.GetCRoomDataModuleData(CurRoomSpaceId)?.RoomDataModule ?? new RoomDataModule();

    partial void AskRoomIfReady(ref bool isReady) => isReady = RoomDataModule.RoomInfoIsReady;

    partial void AskRoomForFriend(string uid, ref bool isFriend) => isFriend = RoomDataModule.RoomData?.IsFriend(uid) == true;
}

public partial interface IDataManager
{
    RoomDataModule RoomDataModule { get; }
}
