/// <summary>
/// Loads the model of a background whenever its asset id changes and puts it below the owner.
/// CM_BackGround links the data to the entity, whose IsSkinComplete reads that component. A change
/// of colour is noted but has no effect on the model.
/// </summary>
public enum DT_BackGroundType { AssetId, Color }

/// <summary>What is seen around a room.</summary>
public class DT_BackGround : DT_Thing<CM_BackGround>
{
    string _assetId;
    Color _color;

    public string AssetId { get => _assetId; set => Tracked.Set(ref mask, (int)DT_BackGroundType.AssetId, ref _assetId, value); }
    public Color Color { get => _color; set => Tracked.Set(ref mask, (int)DT_BackGroundType.Color, ref _color, value); }

    public override void Bind()
    {
        if (Model is { } model)
            model.Transform.PutBelow(owner.Transform);
    }

    public override void OnChange(object param = null)
    {
        bool isOther = mask.GetBit((int)DT_BackGroundType.AssetId);
        // Cleared before the load starts, so an id set while it runs is noted for the next
        // OnChange.
        ClearMask();
        if (isOther)
            com.Run(() => Load(AssetUtility.LoadAssetItemResourcePath(AssetId, 0)));
    }
}

public class CM_BackGround : CM_ChangingThing<DT_BackGround>;

public class ET_BackGround : ET_Entity
{
    public override bool IsSkinComplete() => GetCom<CM_BackGround>().isSkinComplete;
}
