/*
 * Saves a prize as the player's outfit on the server. SaveDress, a coroutine, builds the outfit
 * with the same method that is used for trying it on, has GetSaveDressupInfo turn it into a
 * request, and waits for SpaceDressup to send it. The outcome is left in the given result, and the
 * native side is told after a success.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using AssetCfg;
using Kivoro.Blindbox.Protobuf.GamePanoramic;
using Newtonsoft.Json;

/// <summary>Puts a prize on for good, so that everybody sees its winner in it.</summary>
public class BlindBoxDressupCtrl(BlindBoxMdu mdu) : BlindBoxBaseCtrl(mdu)
{
    const string
        uploadSnapshotService = "UnityDressEditNAService",
        uploadSnapshotAction = "saveDress";

    public override void Init() { }

    public override void OnDispose() { }

    /// <summary>Ends with an answer or an error in any case.</summary>
    public IEnumerator SaveDress(string cardId, GoodsAsset goodsAsset, ServiceBusCaller.Result result)
    {
        var outfit = BlindBoxMdu.CtrlGroup.AvatarCtrl.BuildEquipments(goodsAsset);
        if (outfit == null || GetSaveDressupInfo(GameUtility.Normal, cardId, DataUtility.MakeDressUpWithDefault(outfit, false), out var profile) is not { } body)
        {
            // Reached for a prize without clothes, an unreadable outfit or a profile that can't be
            // written. The error lets whoever waits on the result go on.
            SpaceDressup.RequestFailed(result, "Unknown2");
            yield break;
        }
        yield return SpaceDressup.SaveOutfit(body, profile, () => DataUtility.MakeDressUpWithDefault(outfit, false), null, result);
        // The native side gets the server's answer, so this has to wait for the save.
        if (result.Error == null)
            NativeManager.SendNativeService(uploadSnapshotService, uploadSnapshotAction, result.Value);
    }

    /// <returns>The request's body; null when there is none.</returns>
    public Dictionary<string, object> GetSaveDressupInfo(string curStatus, string cardId, DT_DressUp dtDressUp, out Equipments profile)
    {
        // Nulls are dropped from the two colour lists separately, so their lengths can differ:
        // three parts of which one has a second colour give 3 and 1.
        var colours = dtDressUp.Model.PartColorDatas.Values;
        profile = new()
        {
            qv_model = dtDressUp.Model.QVModel ? 1 : 0,
            sticker = dtDressUp.Stickers.ConvertAll(p => p.AssetId),
            facial = dtDressUp.Facials.ConvertAll(p => p.AssetId),
            color_info = [.. colours.Select(c => c.firstColor).Where(c => c != null)],
            clolor_shade_info = [.. colours.Select(c => c.secondColor).Where(c => c != null)],
        };
        // Set before the player's present outfits are merged in. TryAdd skips a key that exists,
        // so the new outfit wins for curStatus and the others are carried over. Default pieces are
        // left out of the items.
        profile.dress[curStatus] = new()
        {
            item = [.. dtDressUp.DressProperties.Select(p => p.AssetId).Where(id => !DressUpConst.CheckIsDefault(id))],
            bindbox = cardId,
        };
        // What is worn on other occasions stays.
        foreach (var (status, worn) in DataManager.GetMyAvatarInfo()?.assetInfo?.GetEquipments()?.dress ?? [])
            profile.dress.TryAdd(status, worn);
        try
        {
            // The profile travels as a JSON string inside the body, not as a nested object.
            return new()
            {
                ["user_profile"] = new Dictionary<string, object> { ["uid"] = DataManager.GetMyUid(), ["profile"] = Json.Write(new UserDressupProfile { user_profile = profile }) },
            };
        }
        catch (JsonException e)
        {
            YLog.Error("Dressup | Save user profile to Json Fail, Message : " + e);
            // SaveDress turns this null into a failed request.
            return null;
        }
    }

    public static bool CheckIsStyleItem(AbsEquipmentConfItem conf) => SpaceDressup.CheckIsStyleItem(conf);

    public void DressChange2Server(string spaceId) => SpaceDressup.DressChange2Server(spaceId);
}
