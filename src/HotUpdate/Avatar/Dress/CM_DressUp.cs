using System;
using System.Collections.Generic;
using Cfg;

/// <summary>
/// The door through which an avatar is dressed. Requests are only queued; the next update starts a run,
/// and the callbacks tell when it can be seen.
/// </summary>
public class CM_DressUp : CM_Component
{
    public DT_DressUp data { get; } = new();

    /// <summary>After the body, before the clothes.</summary>
    public Action onBodyHeadComplete;

    /// <summary>At the end of every run that went well.</summary>
    public Action onDressUpComplete;
    public Action<DressupErrorData> onDressUpError;
    public Action<string> onDressBundleResLoadError;

    /// <summary>Shows body and head before the clothes have come.</summary>
    public bool defaultBodyHeadVisible;

    public bool isDressUpComplete
    {
        get;
        internal set
        {
            field = value;
            wasDressed |= value;
        }
    }

    bool wasDressed;

    /// <summary>More than 1 where people are drawn so small that one couldn't read their faces.</summary>
    public float HeadSize
    {
        get;
        set
        {
            field = value;
            data.SizeHead(value);
        }
    } = 1;

    /// <summary>Also while it changes clothes: the body stays.</summary>
    public bool CanMove => isDressUpComplete || wasDressed && data.bodyTM != null;

    public bool IsFullRefresh => false;

    public override void DoInit()
    {
        data.com = this;
        SkinEntityMgr.CountAvatars(1);
        Messenger.AddListener<PrefabQuality>(MsgType.SkinEntity_NeedUpdateQuality_Event, OnUpdateQualityEvent);
    }

    public override void DoRelease()
    {
        YLog.Debug("cm dress do released");
        SkinEntityMgr.CountAvatars(-1);
        Messenger.RemoveListener<PrefabQuality>(MsgType.SkinEntity_NeedUpdateQuality_Event, OnUpdateQualityEvent);
        data.Release();
        onDressUpComplete = null;
    }

    public override void Check()
    {
        if (data.mask == Bit64Array.Zero)
        {
            // One that never got an outfit can go.
            isDressUpComplete |= owner.data.isDestroy && !data.IsRunning;
            return;
        }
        isDressUpComplete = false;
        data.OnChange();
    }

    public void AddDressUpPart(string assetId) => data.AddDressUpPart(assetId);

    public void AddDressUpPart<T>(T part) where T : DT_DressUpPart => data.AddDressUpPart(part);

    public void RemoveDressUpPart(string assetId)
    {
        if (!string.IsNullOrEmpty(assetId))
            data.RemovePart(assetId);
    }

    public void RemoveAllDressUpPart() => data.RemoveAllDressUpData();

    public void RefreshToDefaultDressUp() => data.RefreshToDefaultDressUp();

    /// <summary>Changes into another outfit; what both have stays on.</summary>
    public void RefreshDressUp(DT_DressUp newData)
    {
        if (newData == data)
            return;
        data.com = this;
        data.UpdateModel(newData.Model);
        if (newData.InitialMask.NotZero)
            data.InitialMask = newData.InitialMask;
        data.AddDifferentDressUpData(newData);
    }

    public void UpdatePartColor(PartColorMessage message) => data.UpdatePartColor(message);

    public void UpdatePartColorList(List<PartColorMessage> messages) => messages.ForEach(data.UpdatePartColor);

    public void RefreshPartColor() => data.RefreshPartColor(false);

    public void UpdateClothInitialHideMask(SlotBites mask)
    {
        data.InitialMask = mask;
        if (isDressUpComplete)
            data.HideClothForMask();
    }

    public void UpdateClothHideMask(SlotBites mask) => data.SetClothMask(mask);

    public void HideAdditional(int slotType)
    {
        if (Conf.Get<SlotTypeConf>().TryGetDataById(slotType, out var row))
            UpdateClothHideMask(data._clothMask | SlotBites.FromString(row.SlotId));
    }

    public void RecalculateBounds() => data.RecalculateBounds();
    public void ResetBodyBaseTexture() => data.ResetBodyBaseTexture();
    public void ResetHeadBaseTexture() => data.ResetHeadBaseTexture();
    public List<string> GetAllPartIds() => data.GetAllPartIds();
    public List<DT_DressUpPart> GetAllPart() => data.GetAllPart();
    public List<DT_DressUpPart> GetAllPart<T>() where T : DT_DressUpPart => data.GetAllDressUpParts<T>();
    public HashSet<string> ForecastMutexRemoveParts<T>() where T : DT_DressUpPart => data.ForecastMutexRemoveParts<T>();
    public void SetPriority(uint priority) => data.SetPriority(priority);
    public AvatarSkeletonController GetAvatarSkeletonController() => data.avatarSkeletonController;

    /// <summary>The mouth speaks on with the meshes that the head has now, at every level of detail.</summary>
    public void RefreshMouthVoiceLevel() => owner?.GetCom<CM_MouthVoice>()?.FindShapes();

    public void OnUpdateQualityEvent(PrefabQuality quality)
    {
        if (!isDressUpComplete || data.bodyController == null)
            return;
        data.UpdateClothsBlendShapes();
        data.RefreshBodyClip();
        data.RefreshPartColor(true);
    }
}
