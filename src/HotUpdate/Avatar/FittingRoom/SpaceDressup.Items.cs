/*
 * Carries one tap from the card's data to the report to the phone app. AnalysisDressUpItem names
 * the action, then SetItem loads the equipment data, downloads the files, lets SetCloth change the
 * outfit, waits in Settle and reports. Between those waits other requests can run, so SetItem
 * checks again after each load whether it is still wanted. curActionVersion marks the latest tap,
 * and isWait shuts out further taps and saves while the outfit changes.
 */
using System.Collections;
using System.Linq;
using System.Text.RegularExpressions;
using AssetCfg;
using Newtonsoft.Json.Linq;

// One tap on a card, from its files to the report.
public partial class SpaceDressup
{
    const int BlindBox = 4;

    static readonly Regex _allChar = new("^[a-zA-Z][0-9]");

    static bool IsWhole(DressUpUIItemInfo card) => card.cardType is UICardOrItemType.Suit or UICardOrItemType.Collocation;

    static string AnalysisDressUpItem(DressUpUIItemInfo card)
    {
        if (card.suitType == BlindBox)
            return "SetBlinkBoxAction";
        if (card.colorInfo != null || card.colorShadeInfo != null)
            return "SetPartColorAction";
        // A blind box and a colour card are already dealt with. From here only a card with exactly
        // one asset needs its type looked up.
        if (IsWhole(card) || card.GetAssetIds().Count > 1 || card.GetFirstAssetId() is not { } id)
            return "SetClothAction";
        // One leading letter is cut when a digit follows: "a123" is looked up as "123", while
        // "ab12" stays whole.
        if (_allChar.IsMatch(id))
            id = id[1..];
        return (EquipmentConfType)(AssetConfig<AssetItem>.Get(id)?.EType ?? 0) switch
        {
            EquipmentConfType.Sticker or EquipmentConfType.FaceOrnament => "SetStickerAction",
            EquipmentConfType.Facial => "SetFacialAction",
            _ => "SetClothAction",
        };
    }

    IEnumerator SetItem(string action, JObject parameters)
    {
        // Accept comes first, so a tap that isWait then turns away still restarts the gap.
        if (!Accept(ItemGap) || isWait)
            yield break;
        int version = ++curActionVersion;
        var card = ReadCard(parameters);
        card.ParseCollocationInfo();
        card.CheckSuitVaild();
        var message = new ClothingInfoMsg
        {
            assetItem = card,
            clickMenuId = (int?)parameters["menuId"] ?? 0,
            isTryOn = (bool?)parameters["isTryOn"] ?? false,
            isRemove = (int?)parameters["isRemove"] ?? 0,
        };
        var loading = message.LoadEquipmentInfos(10);
        while (!loading.IsDone && !m_dispose)
            yield return null;
        if (m_dispose || isSaving || version != curActionVersion)
            yield break;
        // True means a mismatch: nothing is put on and the app is told status 1.
        if (CheckIsMatchStatus(message.dataParseList))
        {
            NoticeDressupToNative(1);
            yield break;
        }

        bool isRemove = message.isRemove == 1;
        // Taking off during a download cancels the download and leaves the outfit alone.
        if (isRemove && !curResLoader.CheckIsDone())
        {
            curResLoader.CancelLoadRes(curResLoader.id);
            NoticeDressupToNative(0);
            yield break;
        }
        // A second tap on the card that is still loading means cancel.
        if (!curResLoader.CheckIsDone() && curResLoader.id == card.cardId)
        {
            curResLoader.CancelLoadRes(card.cardId);
            yield break;
        }
        // A true answer from LoadRes skips the wait. Otherwise a newer tap, a save, the ban or a
        // failed download ends this one before the outfit is touched.
        if (!isRemove && !curResLoader.LoadRes(card.cardId, card.GetAssetIds()))
        {
            var download = curResLoader.operation;
            while (!download.IsDone && !m_dispose && version == curActionVersion)
                yield return null;
            if (m_dispose || isSaving || isBanSetDress || version != curActionVersion || !download.Succeeded)
                yield break;
        }

        // Cleared in the finally block, since a flag left set would block later cards and saves.
        isWait = true;
        try
        {
            SetCloth(message, action);
            yield return Settle();
        }
        finally
        {
            isWait = false;
        }
        if (m_dispose)
            yield break;
        ShowEffects();
        NoticeDressupToNative(0);
    }

    /// <summary>The one way out of every change: until the avatar has nothing left to put on. At once, when nothing was queued.</summary>
    IEnumerator Settle()
    {
        while (!m_dispose && _mAvatar.SceneObject != null)
        {
            // TakeOffUnseen runs once the avatar is idle, because before that a missing model may
            // still be loading. If it removes something, the loop goes round once more to let the
            // avatar settle again.
            if (Dress.data.mask == Bit64Array.Zero && Dress.isDressUpComplete && !TakeOffUnseen())
                yield break;
            yield return null;
        }
    }

    /// <summary>Clothes whose model couldn't be had.</summary>
    bool TakeOffUnseen()
    {
        var unseen = Dress.data.DressProperties.FindAll(p => p.Model == null);
        foreach (var part in unseen)
        {
            YLog.Error("Dressup | no model for " + part.AssetId);
            Dress.data.Remove_DressProperties(part);
        }
        return unseen.Count > 0;
    }
}
