/*
 * Owns one avatar and changes what it wears. Create builds it from the player's own equipment, out
 * of sight. RefreshDressUp turns a prize into an outfit, preloads it and hands it to PutOn; when
 * dressing is complete, LoadOk reports to the caller. Appear or PlayT0SuitAppear then makes the
 * avatar visible. The loading callbacks can arrive after OnDispose or after a newer request, so
 * they test IsThere and loadId first.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using AssetCfg;
using Cfg;
using Kivoro.Blindbox.Protobuf.GamePanoramic;
using Newtonsoft.Json;
using Vector3 = System.Numerics.Vector3;

/// <summary>Somebody who tries a prize on.</summary>
public class BlindBoxAvatarCtrl(BlindBoxMdu mdu) : BlindBoxBaseCtrl(mdu)
{
    public const string PlayerLayerName = "Player";
    const float AppearSeconds = 0.3f;

    ET_Avatar m_avatar;
    LogicWorld m_world;
    SceneObject m_goPlayerRoot;
    /// <summary>
    /// Given to Create and called by LoadOk for an outfit that has been put on.
    /// </summary>
    Action actionLoaded;

    /// <summary>Of the newest outfit; older ones that arrive later aren't put on.</summary>
    int loadId;

    public string Uid, Name;

    public ET_Avatar Avatar => m_avatar;

    /// <summary>
    /// False before Create and after OnDispose. Callbacks that arrive late rely on it.
    /// </summary>
    bool IsThere => m_avatar?.SceneObject != null;

    public override void Init() { }

    /// <summary>Stays out of sight until <see cref="Appear"/>.</summary>
    public void Create(LogicWorld world, SceneObject goPlayerRoot, Action actionCreated, Action actionLoaded, float Yroate)
    {
        (m_world, m_goPlayerRoot, this.actionLoaded) = (world, goPlayerRoot, actionLoaded);
        m_avatar = GameUtility.CreateAvatarWithDefault(DataManager.GetMyAvatarInfo()?.assetInfo?.GetEquipments(), m_world);
        // This one slot serves two purposes: first it reports that the avatar stands there, later
        // PutOn places LoadOk in it.
        m_avatar.GetCom<CM_DressUp>().onDressUpComplete = actionCreated;
        m_avatar.SetPosition(Vector3.Zero, true);
        m_avatar.Transform.SetParent(m_goPlayerRoot.Transform, false);
        m_avatar.RequireCom<CM_AvatarSkillPlayController>();
        m_avatar.RequireCom<CM_MouthVoice>();
        m_avatar.Transform.LocalEuler = new(0, Yroate, 0);
        m_avatar.SetLayer(PlayerLayerName, true);
        // Scale zero hides the avatar while its object stays active and can be dressed.
        m_avatar.SetScale(Vector3.Zero, true);
    }

    public void RefreshDressUp(GoodsAsset goodsAsset, int initialMaskId)
    {
        // Without an outfit the avatar keeps what it wears, and actionLoaded isn't called.
        var outfit = BuildEquipments(goodsAsset);
        if (outfit == null)
        {
            YLog.Error("Data is null.");
            return;
        }
        // One that is still being put on would show in place of this one.
        if (IsThere && m_avatar.GetCom<CM_DressUp>() is var worn && worn.onDressUpComplete == LoadOk)
            worn.onDressUpComplete = null;
        var dress = DataUtility.MakeDressUpWithDefault(outfit, true);
        // The returned id marks the newest request. If outfit 7 is followed by 8 and 7 finishes
        // last, PutOn sees 7 against 8 and drops it.
        loadId = GameUtility.PreLoadDTDress(dress, id => PutOn(id, dress, initialMaskId), message => YLog.Error("Load avatar dressup failed: " + message));
    }

    void PutOn(int id, DT_DressUp dress, int initialMaskId)
    {
        if (!IsThere || id != loadId)
            return;
        // Without such a row the dress keeps the mask it came with.
        if (Conf.Get<SlotTypeConf>().TryGetDataById(initialMaskId, out var row))
            dress.InitialMask = SlotBites.FromString(row.SlotId);
        m_avatar.RefreshDressUpData(dress);
        m_avatar.GetCom<CM_DressUp>().onDressUpComplete = LoadOk;
    }

    void LoadOk()
    {
        if (!IsThere)
            return;
        var dressUp = m_avatar.GetCom<CM_DressUp>();
        // Cleared before actionLoaded, which may ask for the next outfit; RefreshDressUp would
        // otherwise take this one for still pending.
        dressUp.onDressUpComplete = null;
        // Parts that came with the outfit need the layer too, or the stage's camera leaves them
        // out.
        m_avatar.SetLayer(PlayerLayerName, true);
        dressUp.RefreshMouthVoiceLevel();
        actionLoaded?.Invoke();
    }

    /// <summary>
    /// Dresses directly from packed data: no preload, no loadId and no completion callback of its
    /// own. Create must have run.
    /// </summary>
    public void RefreshDressUp(string DressDataGzip)
    {
        var dress = DataUtility.MakeDressUpWithDefault(CompressUtility.GetEquipments(DressDataGzip, Uid), true);
        m_avatar.RemoveAllDressUp();
        m_avatar.RefreshDressUpData(dress);
    }

    /// <summary>Null for a prize without clothes.</summary>
    public Equipments BuildEquipments(GoodsAsset goodsAsset)
    {
        if (goodsAsset == null)
            return null;
        Equipments outfit;
        try
        {
            outfit = Json.Read<Equipments>(goodsAsset.DressJson);
        }
        catch (JsonException e)
        {
            YLog.Error("A prize's outfit can't be read: " + e.Message);
            return null;
        }
        // The text can read as null without an exception. An empty outfit with a Normal entry
        // takes its place, since JoinEquip indexes that entry.
        outfit ??= new();
        outfit.dress ??= [];
        outfit.dress.TryAdd(GameUtility.Normal, new());
        foreach (string id in goodsAsset.FreeAssetIds)
            JoinEquip(outfit, id);
        foreach (string id in goodsAsset.GoodsAssetIds)
            JoinEquip(outfit, id);
        return outfit;
    }

    /// <summary>
    /// The asset's type picks the list: clothes and multi-mounts go to the Normal occasion, blend
    /// shapes to facial and face pastes to sticker, both shared by the whole outfit. An unknown id
    /// is logged and skipped, so the other parts are still worn. Needs equip.dress to hold Normal.
    /// </summary>
    public void JoinEquip(Equipments equip, string assetId)
    {
        switch (AssetConfig.GetByAssetId(assetId))
        {
            case null:
                YLog.Error($"AddDressUpPart error, assetId:{assetId} not found");
                break;
            case ClothArtItem or MultiMountArtItem:
                (equip.dress[GameUtility.Normal].item ??= []).Add(assetId);
                break;
            case BlendShapeArtItem:
                (equip.facial ??= []).Add(assetId);
                break;
            case FacePasteArtItem:
                (equip.sticker ??= []).Add(assetId);
                break;
            default:
                YLog.Error("confItem is not a valid type, assetId:" + assetId);
                break;
        }
    }

    /// <summary>
    /// Grows from nothing to full size in 0.3 seconds, then calls action.
    /// </summary>
    public void Appear(Action action = null)
    {
        if (!IsThere)
            return;
        m_avatar.SetScale(Vector3.Zero, true);
        Tween.Between(0f, 1f, AppearSeconds, size => m_avatar.SetScale(new(size), true)).SetEase(Ease.OutCirc).SetTarget(m_avatar.SceneObject).OnComplete(() => action?.Invoke());
    }

    /// <summary>Special suits bring their own way to arrive.</summary>
    public void PlayT0SuitAppear()
    {
        if (!IsThere || !m_avatar.GetIsWearT0Suit())
            return;
        // Play calls Show once the animation is loaded. With no animation, no node or an
        // exception, Show runs right here, so the suit doesn't stay at scale zero.
        if (!m_avatar.t0SuitHandle.TryGetSpawnAnimaAssetId(out var animation) || !Play(animation, 1, Show))
            Show();
    }

    public void PlayT0SuitIdle()
    {
        if (IsThere && m_avatar.GetIsWearT0Suit() && m_avatar.t0SuitHandle.TryGetIdleAnimaAssetId(out var animation))
            Play(animation, -1, null);
    }

    void Show()
    {
        if (IsThere)
            m_avatar.SetScale(Vector3.One, true);
    }

    bool Play((string assetId, List<string> nodeIds) animation, int loops, Action then)
    {
        // The first node is the one played; a null or empty list counts as no animation.
        if (animation.nodeIds is not [var node, ..])
            return false;
        try
        {
            m_avatar.RequireCom<CM_AvatarSkillPlayController>().AddSkillGroup(animation.assetId, model =>
            {
                if (model != null && IsThere)
                    m_avatar.PlaySkillTimeline(animation.assetId, node, false, loops, 0, -1, 1);
                // Runs for a null model too, so a failed load still makes the avatar visible.
                then?.Invoke();
            }, SkinIdGenerator.GenId());
            // Means that loading was requested, not that the animation has played.
            return true;
        }
        catch (Exception e)
        {
            YLog.Error(e, "A suit's animation can't be played");
            return false;
        }
    }

    public override void OnDispose()
    {
        m_avatar?.SetDestroy(true);
        // Makes IsThere false, which stops callbacks still under way.
        m_avatar = null;
    }
}
