/*
 * Loads a column's model and applies its colour and shadow setting to the renderers found in it.
 * The setters of ET_Column only change data and mark a bit in mask; OnChange later reads the bits
 * and picks the step to take. The renderers are collected after each successful load, and the
 * colour and shadow methods work on that list.
 */
using System.Collections.Generic;

public enum DT_ColumnType { AssetId, Color, CastShadow }

/// <summary>A column of a room, dyed as a whole.</summary>
public class DT_Column : DT_Thing<CM_Column>
{
    string _assetId;
    Color _color = Color.White;
    bool _castShadow = true;
    List<Renderer> columnRenders = [];

    public string AssetId { get => _assetId; set => Tracked.Set(ref mask, (int)DT_ColumnType.AssetId, ref _assetId, value); }
    public Color Color { get => _color; set => Tracked.Set(ref mask, (int)DT_ColumnType.Color, ref _color, value); }
    public bool CastShadow { get => _castShadow; set => Tracked.Set(ref mask, (int)DT_ColumnType.CastShadow, ref _castShadow, value); }

    /// <summary>One change a frame: a new model before a colour before the shadow.</summary>
    public override void OnChange(object param = null)
    {
        // Copied first, because the bits are wiped before they are tested.
        var changes = mask;
        ClearMask();
        if (changes.GetBit((int)DT_ColumnType.AssetId))
            OnChangeAssetId();
        else if (changes.GetBit((int)DT_ColumnType.Color))
            OnChangeColor(Color);
        else if (changes.GetBit((int)DT_ColumnType.CastShadow))
            OnCastShadow(CastShadow);
    }

    public void OnChangeAssetId() => com.Run(async () =>
    {
        if (!await Load(AssetUtility.LoadAssetItemResourcePath(AssetId, 1)))
            return false;
        columnRenders = owner.SceneObject.GetAllInChildren<Renderer>();
        // Reads the property after the wait, so a colour chosen during the load is the one used.
        OnChangeColor(Color);
        return true;
    });

    public void OnChangeColor(Color color)
    {
        foreach (var renderer in columnRenders)
            if (renderer != null)
                foreach (var material in renderer.Materials)
                    material.SetColor("_BaseColor", color);
    }

    public void OnCastShadow(bool castShadow)
    {
        foreach (var renderer in columnRenders)
            if (renderer != null)
                SetShadow(castShadow, renderer);
    }

    /// <summary>
    /// Switches casting and receiving together. With active false, _ReceiveShadows becomes 0 and
    /// the keyword, which has the opposite sense, is turned on.
    /// </summary>
    public static void SetShadow(bool active, Renderer renderer)
    {
        renderer.CastsShadow = active;
        if (renderer.Material is not { } material)
            return;
        material.SetFloat("_ReceiveShadows", active ? 1 : 0);
        material.SetKeyword("_RECEIVE_SHADOWS_OFF", !active);
    }
}

public class CM_Column : CM_ChangingThing<DT_Column>;

public class ET_Column : ET_Entity
{
    /// <summary>
    /// Needs the CM_Column that LogicWorld.CreateColumn adds; without it, these members throw.
    /// </summary>
    DT_Column Column => GetCom<CM_Column>().data;

    public override bool IsSkinComplete() => GetCom<CM_Column>().isSkinComplete;

    public void ChangeColor(float r, float g, float b, float a) => Column.Color = new(r, g, b, a);
    public void SetCastShadow(bool flag) => Column.CastShadow = flag;
    /// <summary>
    /// Gives the requested setting, which the renderers may not show yet.
    /// </summary>
    public bool GetCastShadow() => Column.CastShadow;
}
