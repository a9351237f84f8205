using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Newtonsoft.Json;

namespace App.Data.Models;

public interface IKivInfo;

public enum KivDataType
{
    KivDataTypeNone = 0,
    KivDataTypeIdeaText = 1,
    KivDataTypeIdeaImage = 2,
    KivDataTypeIdeaVideo = 3,
    KivDataTypeComponentVote = 100,
    KivDataTypeComponentMomentExchange = 101,
    KivDataTypeComponentGroup = 102,
    KivDataTypeNormalStatus = 200,
    KivDataTypeDiyStatus = 201,
    KivDataTypeSimpleField = 202,
    KivDataTypeComplexField = 203,
    KivDataTypeNoteWall = 204,
    KivDataTypeTextBoard = 205,
    KivDataTypeJoinField = 299,
    KivDataTypeLetsKiv = 300,
    KivDataTypeAssetCreate = 301,
    KivDataTypeAssetJoin = 302,
}

public partial class KivStateInfoModel
{
    /// <summary>Lists what has to be loaded for the state.</summary>
    public void Check()
    {
        AssetIdList = [];
        if (!string.IsNullOrEmpty(StateId))
        {
            AssetIdList.Add(StateId);
        }
        else
        {
            if (!string.IsNullOrEmpty(PropId))
            {
                AssetIdList.Add(PropId);
                if (ObjectIdList is not { Count: > 0 })
                    YLog.Error("KivStateInfoModel ObjectIdList is missing, PropId : " + PropId);
            }
            if (!string.IsNullOrEmpty(ExpressionId))
                AssetIdList.Add(ExpressionId);
        }
        if (!string.IsNullOrEmpty(PropObjectId))
            ObjectIdList = [PropObjectId];
    }
}

public partial class KivFieldResultModel
{
    public int Piority { get; set; }

    [JsonIgnore] public string ARUniqueId => FieldID;
    [JsonIgnore] public double ARItemLon => double.Parse(Lon, CultureInfo.InvariantCulture);
    [JsonIgnore] public double ARItemLat => double.Parse(Lat, CultureInfo.InvariantCulture);

    /// <summary>Who sits where; null when that isn't known.</summary>
    [JsonIgnore]
    public Dictionary<string, string> UserPosInfo
    {
        get => UserPosInfos?.Values.FirstOrDefault();
        set
        {
            if (UserPosInfos is { Count: > 0 })
                UserPosInfos[UserPosInfos.Keys.First()] = value;
        }
    }

    [JsonIgnore]
    public bool IsTempData
    {
        get => false;
        set { }
    }
}

/// <summary>A prop's state in the real world.</summary>
public class ArSimpleFileStatInfo
{
    public string FieldPropId;
    public string FieldPropAssetId;
    public int PlayerSeatAniIndex;
    public Dictionary<string, int> PlayerPropsAniIndex;
}
