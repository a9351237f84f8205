/*
 * Puts a tapped card on the avatar or takes it off, and remembers enough to undo one step.
 * SetCloth sorts the card's parts and passes them to SetBlindBoxCloth or to SetClothData, which
 * goes on to SetStyle, PutOnSingle or TakeOffSingle. Putting on remembers the group and the parts
 * that give way; taking off restores them and empties that memory. Group, parts and blind box
 * colours sit in separate fields, so a change to one branch has to keep all three in step.
 */
using System.Collections.Generic;
using System.Linq;
using AssetCfg;
using Newtonsoft.Json.Linq;

// What goes on, what comes off, and what comes back.
public partial class SpaceDressup
{
    /// <summary>
    /// Heads pass the status check whatever their ClothState. Hair counts as the wearer's own in
    /// IsOwn even when it belongs to a look.
    /// </summary>
    const int HeadType = 1, HairSlot = 1017;

    /// <summary>The one step that taking off undoes.</summary>
    List<string> _readyForRecoveryParts = [];
    DressupGroupInfo _readyForRecoveryGroupInfo = new();
    RecoverBlindBoxInfo _recoverBlindBoxInfo = new();

    /// <summary>What the last whole card was put on in place of, whatever was changed since.</summary>
    (string Card, List<string> Parts) _below;

    /// <summary>Of each suit that was worn here, what belongs to its style.</summary>
    readonly Dictionary<string, HashSet<string>> _styleItemAssetIds = [];

    /// <summary>Whether something doesn't suit what the user is doing.</summary>
    public bool CheckIsMatchStatus(List<EquipmentDataParse> entries) =>
        entries?.Exists(e => e.conf is ClothArtItem cloth && cloth.MainType != HeadType && (cloth.ClothState & GetDressFlag()) == 0) == true;

    public static bool CheckIsStyleItem(AbsEquipmentConfItem row) => DressUpUIItemInfo.IsStyle(row);

    static bool IsStyle(string assetId) => CheckIsStyleItem(AssetConfig.GetByAssetId(assetId));

    static bool IsOwn(string assetId) => AssetConfig.GetByAssetId(assetId) is { } row && (row is ClothArtItem { SlotsId: HairSlot } || !DressUpUIItemInfo.IsOfLook(row));

    public void GetSuitItemAssetIds(HashSet<string> into) => into.UnionWith(Worn().Where(IsStyle));

    public void GetAvatarAllAssetIds(HashSet<string> into) => into.UnionWith(Worn());

    IEnumerable<string> WornLook() => Worn().Where(id => DressUpUIItemInfo.IsOfLook(AssetConfig.GetByAssetId(id)));

    /// <summary>
    /// TryAdd keeps the first set stored for a card. TakeOffSingle compares it with what is worn
    /// before it gives a suit its group back.
    /// </summary>
    void CacheStyleAssetIds(DressUpUIItemInfo card, List<EquipmentDataParse> entries)
    {
        if (IsWhole(card))
            _styleItemAssetIds.TryAdd(card.cardId, [.. entries.Select(e => e.info.assetId)]);
    }

    void SetCloth(ClothingInfoMsg message, string action)
    {
        SelectedItem(message.assetItem, message.clickMenuId);
        var card = message.assetItem;
        _assetItemHasOfflineItem = card.needUpdate;
        _assetItemCollocationID = card.GetCollocationId() ?? "";
        var entries = message.dataParseList ?? [];
        CacheStyleAssetIds(card, entries);
        // PutOn adds the parts in this order: face pastes, then clothes and mounts, then blend
        // shapes. An entry whose conf is none of these types is dropped.
        List<string> ids =
        [
            .. entries.Where(e => e.conf is FacePasteArtItem).Concat(entries.Where(e => e.conf is ClothArtItem or MultiMountArtItem))
                .Concat(entries.Where(e => e.conf is BlendShapeArtItem)).Select(e => e.info.assetId),
        ];
        if (action == "SetBlinkBoxAction")
            SetBlindBoxCloth(message, ids);
        else
            SetClothData(message, ids);
    }

    void PutOn(IEnumerable<string> ids)
    {
        foreach (string id in ids)
            Dress.AddDressUpPart(id);
    }

    void TakeOff(IEnumerable<string> ids)
    {
        foreach (string id in ids)
            Dress.RemoveDressUpPart(id);
    }

    /// <summary>
    /// Asked after PutOn, so that the forecast covers the new parts. The order counts, since
    /// TakeOffSingle prefers the later of two rivals.
    /// </summary>
    List<string> Displaced() =>
    [
        .. Dress.ForecastMutexRemoveParts<DT_DressUpPartCloth>(), .. Dress.ForecastMutexRemoveParts<DT_DressUpPartFacial>(),
        .. Dress.ForecastMutexRemoveParts<DT_DressUpPartSticker>(),
    ];

    void RememberGroup()
    {
        _readyForRecoveryGroupInfo = new();
        _readyForRecoveryGroupInfo.SetSuitId(Group.GetSuitId());
    }

    void RecoverGroup()
    {
        SetGroup(_readyForRecoveryGroupInfo.GetSuitId());
        _readyForRecoveryGroupInfo = new();
    }

    /// <summary>
    /// Both fields share one list, which works because they are replaced whole and not edited: a
    /// later single part gives _readyForRecoveryParts a new list and leaves _below alone.
    /// </summary>
    void Cover(DressUpUIItemInfo card, IEnumerable<string> parts) => _below = (card.cardId, _readyForRecoveryParts = [.. parts]);

    /// <summary>When it isn't known any more what was there before the card, hair and face stay.</summary>
    void RecoverParts(DressUpUIItemInfo card, IEnumerable<string> taken)
    {
        // If card A went on over parts 1 and 2, _below is (A, [1, 2]) and taking A off brings both
        // back. If another card comes off, just the wearer's own among the parts taken off return.
        PutOn(_below.Card == card.cardId ? _below.Parts : taken.Where(IsOwn));
        (_below, _readyForRecoveryParts) = (default, []);
    }

    /// <summary>
    /// A whole card goes through SetStyle alone. A single one goes through PutOnSingle or
    /// TakeOffSingle, and when put on, what it displaces is remembered. A single card tried on runs
    /// SetStyle first and then the same second step as other single cards.
    /// </summary>
    void SetClothData(ClothingInfoMsg message, List<string> ids)
    {
        bool isWhole = IsWhole(message.assetItem), isRemove = message.isRemove != 0;
        if (isWhole || message.isTryOn)
            SetStyle(message.assetItem, ids, isRemove);
        else if (!isRemove)
            PutOnSingle(ids);
        if (!isWhole && isRemove)
            TakeOffSingle(message, ids);
        else if (!isWhole)
            _readyForRecoveryParts = Displaced();
    }

    void PutOnSingle(List<string> ids)
    {
        // Must precede SetGroup, or the empty group would be remembered. A part outside the style
        // leaves an ordinary suit's group in place, while a blind box loses its group to whatever
        // is put on.
        RememberGroup();
        if (ids.Exists(IsStyle) || Group.GetSuitId().Contains("blindBox"))
            SetGroup("");
        PutOn(ids);
    }

    /// <summary>Everything of a style gives way to a whole card, and to what is only tried on.</summary>
    void SetStyle(DressUpUIItemInfo card, List<string> ids, bool isRemove)
    {
        // Copied before TakeOff, because WornLook is evaluated lazily and would follow the
        // removal.
        var style = WornLook().ToHashSet();
        TakeOff(style);
        if (isRemove)
        {
            // A hat put on over the card left the card itself to come back to.
            if (KeyOf(_readyForRecoveryGroupInfo.GetSuitId()) == card.cardId)
                _readyForRecoveryGroupInfo = new();
            // With suit S worn and a style hat put on over it, the remembered group is S. Taking S
            // off has just dropped that, so the group becomes empty here instead of S again.
            RecoverGroup();
            _recoverBlindBoxInfo = new();
            RecoverParts(card, style);
            return;
        }
        RememberGroup();
        Cover(card, style);
        SetGroupInfo(GetStatus(), new() { style = card.GetSuitId(), collocation = card.GetCollocationId() });
        PutOn(ids);
    }

    void TakeOffSingle(ClothingInfoMsg message, List<string> ids)
    {
        TakeOff(ids);
        var freed = ids.ConvertAll(DressUpConst.GetSlots);
        var back = _readyForRecoveryParts.FindAll(id =>
            !_dressupSceneModel.CheckItemIsInCustomMenu(message.clickMenuId, id) && freed.Exists(DressUpConst.GetSlots(id).Conflict));
        // Of two that want the same place the later one gets it.
        for (int i = back.Count - 1; i > 0; i--)
        {
            // Say back is [A, B, C] and C conflicts with A. At i = 2 A goes, back is [B, C], and i
            // drops by one for the lost part and one for the loop, to 0. Without the correction i
            // would be 1 and point at C again.
            var taken = DressUpConst.GetSlots(back[i]);
            int before = back.Count;
            back = [.. back.Take(i).Where(id => !DressUpConst.GetSlots(id).Conflict(taken)), .. back.Skip(i)];
            i -= before - back.Count;
        }
        PutOn(back);
        _readyForRecoveryParts = [];

        if (_readyForRecoveryGroupInfo.IsNull())
            return;
        var worn = Worn().ToHashSet();
        // When a part of the remembered suit is still missing, the group stays as it is and the
        // memory is kept. A suit without a cached set gets its group back untested.
        if (_styleItemAssetIds.TryGetValue(KeyOf(_readyForRecoveryGroupInfo.GetSuitId()), out var style) && !style.IsSubsetOf(worn))
            return;
        RecoverGroup();
        _recoverBlindBoxInfo = new();
    }

    void SetBlindBoxCloth(ClothingInfoMsg message, List<string> ids)
    {
        var card = message.assetItem;
        var all = new HashSet<string>();
        // Hair and face go too, unlike in SetStyle. The ids are copied into a set first, so
        // TakeOff doesn't walk through a list that it changes.
        GetAvatarAllAssetIds(all);
        TakeOff(all);
        var model = Dress.data.Model;
        if (message.isRemove == 0)
        {
            // Reads the QV switch and the colours, so it has to come before the lines that
            // overwrite them.
            SetRecoverColorInfo(model.QVModel, Group.GetSuitId());
            RememberGroup();
            Cover(card, all);
            SetGroupInfo(GetStatus(), new() { blindBox = card.GetBlindBoxId() });
            model.QVModel = card.qvMode == 1;
            Dress.UpdatePartColorList([.. (card.colorInfoList ?? []).Select((colour, i) => new PartColorMessage
            {
                colorInfo = colour, clolor_shade_info = card.colorShadeInfoList?.ElementAtOrDefault(i),
            })]);
            PutOn(ids);
            return;
        }
        // Tested before RecoverGroup, which replaces the group read here. If the wearer has
        // recoloured something since, BreakBlindBox has cleared the group and the new colours
        // stay.
        if (GetSelectedSuitId() == card.GetBlindBoxId() && _recoverBlindBoxInfo.PartColorMessages is { } colours)
        {
            model.QVModel = _recoverBlindBoxInfo.qvMode;
            // The box may have dyed what had no colour of its own choice.
            model.PartColorDatas.Clear();
            Dress.UpdatePartColorList(colours);
            _recoverBlindBoxInfo = new();
        }
        RecoverGroup();
        RecoverParts(card, all);
    }

    /// <summary>
    /// Called before the box becomes the group, so blindBoxId receives the id of what was worn
    /// until then. The colours are listed at once and outlive the clearing of PartColorDatas.
    /// </summary>
    void SetRecoverColorInfo(bool qvMode, string suitId) => _recoverBlindBoxInfo = new()
    {
        qvMode = qvMode,
        blindBoxId = suitId,
        PartColorMessages = [.. Dress.data.Model.PartColorDatas.Values.Select(c => new PartColorMessage { colorInfo = c.firstColor, clolor_shade_info = c.secondColor })],
    };

    void SetPartColor(JObject parameters)
    {
        var card = ReadCard(parameters);
        int menu = (int?)parameters["menuId"] ?? 0;
        Dress.UpdatePartColor(new() { colorInfo = Take(card.colorInfo), clolor_shade_info = Take(card.colorShadeInfo) });
        BreakBlindBox();

        Color_info Take(Color_info colour)
        {
            if (colour == null)
                return null;
            SelectItemBusinessTrack(colour.asset_id, menu);
            var own = (Color_info)colour.Clone();
            own.item_id = null;
            return own;
        }
    }

    /// <summary>Whoever changes a blind box's look wears it no more.</summary>
    bool BreakBlindBox()
    {
        if (!Group.GetSuitId().Contains("blindBox"))
            return false;
        // With the group and colours forgotten, a later take-off can't bring back the state from
        // before the box. The remembered parts stay.
        _readyForRecoveryGroupInfo = new();
        _recoverBlindBoxInfo = new();
        SetGroup("");
        return true;
    }
}
