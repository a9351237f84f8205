/*
 * Builds the request body that stores the user's outfits for every status. GetSaveDressupInfo
 * first lets SyncCustomItemsToOtherStatus copy the shared face and hair parts from the worn outfit
 * into the others, then writes all of them into one record. The outfits passed in are changed by
 * this, not just read. The record also goes back to the caller, who needs it after the server has
 * accepted the body.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using AssetCfg;
using Newtonsoft.Json;

// The outfit as the server keeps it.
public partial class SpaceDressup
{
    /// <summary>Eyebrows, eyes, hair and the like: the same whatever the user does.</summary>
    static readonly int[] sharedSlots = [1002, 1003, 1017, 2026];

    /// <returns>The request's body; null when there is none.</returns>
    /// <param name="groupOf">The suit that a status wears.</param>
    public static Dictionary<string, object> GetSaveDressupInfo(
        string status, ET_Avatar avatar, Dictionary<string, DT_DressUp> outfits, Func<string, DressupGroupInfo> groupOf, string uid, SnapshotResponseBean pictures,
        out Equipments record)
    {
        var worn = avatar.GetCom<CM_DressUp>().data;
        try
        {
            // Runs before the record is filled, so that the loop below reads the other outfits
            // with the shared parts already in them.
            SyncCustomItemsToOtherStatus(status, worn, outfits, groupOf);
        }
        catch (Exception e)
        {
            YLog.Error(e, "Dressup | GetSaveDressupInfo SyncCustomItemsToOtherStatus is Fail");
            throw;
        }
        var colours = worn.Model.PartColorDatas.Values;
        // Missing colours are left out, so the two colour lists may differ in length and don't
        // pair up by index.
        record = new()
        {
            qv_model = worn.Model.QVModel ? 1 : 0,
            sticker = worn.Stickers.ConvertAll(p => p.AssetId),
            facial = worn.Facials.ConvertAll(p => p.AssetId),
            color_info = [.. colours.Select(c => c.firstColor).Where(c => c != null)],
            clolor_shade_info = [.. colours.Select(c => c.secondColor).Where(c => c != null)],
        };
        foreach (var (name, outfit) in outfits)
        {
            // For the current status the avatar's live data is used, because the copy in outfits
            // may lag behind it. Default parts aren't stored.
            var item = new DressPropertyItem<string>
            {
                item = [.. (name == status ? worn : outfit).DressProperties.Select(p => p.AssetId).Where(id => !DressUpConst.CheckIsDefault(id))],
            };
            if (groupOf?.Invoke(name) is { } group)
                (item.style, item.collocation, item.bindbox) = (group.style, group.collocation, group.blindBox);
            record.dress[name] = item;
        }
        string profile;
        try
        {
            // The profile travels as a JSON string inside the body, not as a nested object. If
            // writing fails the caller gets null but still has the record.
            profile = Json.Write(new UserDressupProfile { user_profile = record });
        }
        catch (JsonException e)
        {
            YLog.Error("Dressup | Save user profile to Json Fail, Message : " + e.Message);
            return null;
        }
        var body = new Dictionary<string, object>();
        if (pictures != null)
            body["image_url"] = new Dictionary<string, string>
            {
                ["apose"] = pictures.a_pose_path, ["aposepart"] = pictures.head_path, ["aposepart_ept"] = pictures.empty_state_path,
                ["entirety"] = pictures.has_state_path, ["sitpart"] = pictures.sit_state_path,
            };
        // A null uid stands for the signed-in user.
        body["user_profile"] = new Dictionary<string, object> { ["uid"] = uid ?? DataManager.GetMyUid(), ["profile"] = profile };
        return body;
    }

    static void SyncCustomItemsToOtherStatus(string status, DT_DressUp worn, Dictionary<string, DT_DressUp> outfits, Func<string, DressupGroupInfo> groupOf)
    {
        // Keyed by slot, so of two worn parts in one shared slot the later one counts.
        var shared = new Dictionary<int, (string Id, SlotsConfItem Row)>();
        foreach (var part in worn.DressProperties)
            if (part.GetConf() is SlotsConfItem row && sharedSlots.Contains(row.SlotsId))
                shared[row.SlotsId] = (part.AssetId, row);
        foreach (var (name, outfit) in outfits)
        {
            if (name == status)
                continue;
            var taken = SlotBites.Zero;
            var own = new Dictionary<int, DT_DressUpPartCloth>();
            foreach (var part in outfit.DressProperties)
            {
                // A part without a slots row is logged and skipped, and its place doesn't count as
                // taken.
                if (part.GetConf() is not SlotsConfItem row)
                {
                    YLog.Error("GetConf failed, assetID:" + part.AssetId);
                    continue;
                }
                taken |= row.GetLongSlots();
                if (sharedSlots.Contains(row.SlotsId))
                    own[row.SlotsId] = part;
            }
            // Take worn hair H2 in slot 1017. An outfit with H1 there gets H2 instead, and one
            // that has H2 already is left alone. One with nothing in 1017 gets H2 unless another
            // of its parts covers the same slots.
            foreach (var (slot, (id, row)) in shared)
            {
                if (own.TryGetValue(slot, out var old))
                {
                    if (old.AssetId == id)
                        continue;
                    outfit.Remove_DressProperties(old);
                }
                else if (row.GetLongSlots().Conflict(taken))
                {
                    continue;
                }
                outfit.Add_DressProperties(outfit.CreatePartCloth<DT_DressUpPartCloth>(id));
                // A style part from elsewhere breaks up the suit of that status, so its suit id is
                // cleared.
                if (CheckIsStyleItem(row))
                    groupOf?.Invoke(name)?.ClearSuitId();
            }
        }
    }
}
