/*
 * Looks up and adjusts the fields where users meet. Seats come from a map of seat number to user
 * id, which SeatOf searches for both seat lookups. The other methods change the objects they are
 * given instead of copying them.
 */
using System.Collections.Generic;
using System.Globalization;
using App.Data.Models;

public static partial class KivHelper
{
    /// <summary>The template of a gift box; null for anything else.</summary>
    public static string GetAssetsPath(string assetId) => NaUploadHelper.GetAssetsPath(assetId);

    /// <summary>-1 when every seat is taken.</summary>
    public static int GetFieldFreePos(KivFieldResultModel field) => SeatOf(field, "", -1);

    /// <summary>0 without a seat.</summary>
    public static int GetFieldSeatByUid(KivFieldResultModel field, string uid) => SeatOf(field, uid, 0);

    /// <summary>
    /// A seat without a user counts as "", so looking for "" finds a free one. With "1" held by "a"
    /// and "2" by null, the free seat is 2, "a" sits at 1 and "b" gets the fallback. A missing map
    /// acts as an empty one, and a key that is no whole number throws if it matches.
    /// </summary>
    static int SeatOf(KivFieldResultModel field, string uid, int none)
    {
        foreach (var (seat, user) in field.UserPosInfo ?? [])
            if ((user ?? "") == uid)
                return int.Parse(seat, CultureInfo.InvariantCulture);
        return none;
    }

    public static FieldUserModel GetFieldUserById(KivFieldResultModel field, string uid) => field.FieldUserList?.Find(user => user.FieldUserId == uid);

    /// <summary>A field that nobody else has joined has its owner in it.</summary>
    public static void SetKivFieldResultDefaultData(KivFieldResultModel field)
    {
        // Only a list that is there and empty is filled; a null list stays null.
        if (field.FieldUserList is not { Count: 0 })
            return;
        field.FieldUserList =
        [
            new()
            {
                FieldUserId = field.UserId,
                StateInfo = field.StateInfo,
                KivId = field.KivId,
                KivVersion = field.KivVersion,
                FieldType = field.FieldType,
                FieldID = field.FieldID,
            },
        ];
    }

    /// <summary>Joined fields move to a map of their own.</summary>
    public static Dictionary<string, KivModel> DeleteUnUseFieldInfo(Dictionary<string, KivModel> models, out Dictionary<string, KivModel> joined)
    {
        joined = [];
        foreach (var (id, model) in models)
            if (model.StatusModel is KivFieldResultModel { DataType: KivDataType.KivDataTypeJoinField })
                joined.Add(id, model);
        // Removal waits for a second loop, so that models is not changed while it is being walked.
        foreach (string id in joined.Keys)
            models.Remove(id);
        // The caller's own dictionary, now without the joined fields.
        return models;
    }

    /// <summary>
    /// Needs both the props and the indices, else it does nothing. A prop without an entry keeps
    /// its index.
    /// </summary>
    public static void ChangeUserFieldProps(FieldUserModel user)
    {
        if (user is not { PropList: { } props, StateInfo.PlayerPropsAniIndex: { } indices })
            return;
        foreach (var prop in props)
            if (prop.ObjectId != null && indices.TryGetValue(prop.ObjectId, out int index))
                prop.AniIndex = index;
    }
}
