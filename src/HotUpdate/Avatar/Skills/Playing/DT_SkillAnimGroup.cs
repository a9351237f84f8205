/*
 * Holds one animation asset's model, looked up by skin id at each use, and a graph group made on
 * first access. A load runs from BeginLoad, through any Await calls, to EndLoad, which calls
 * everyone who asked. Bind builds the graphs from the catalogue row and the model's children, then
 * shows the model. Release gives both up and ends a load that still runs.
 */
using System;
using System.Collections.Generic;
using AssetCfg;

/// <summary>One loaded animation asset: its model and the graphs made out of it.</summary>
public abstract class DT_SkillAnimGroupAbs
{
    SkillGraphGroup _skillGraphGroup;
    List<Action> askers;

    protected DT_SkillAnimGroupAbs(int skinId, string assetId)
    {
        (this.skinId, this.assetId) = (skinId, assetId);
        Hide();
    }

    public string assetId { get; set; }
    public int skinId { get; set; }
    public SkillGraphGroup skillGraphGroup => _skillGraphGroup ??= new();

    /// <summary>Null until the model has come.</summary>
    public SkinEntity _entity => SkinEntityMgr.Instance is { } models && models.GetEntity(skinId) is { } entity && entity != null ? entity : null;

    /// <summary>Its model is on the way.</summary>
    public bool IsLoading { get; private set; }

    /// <summary>The model can't be had.</summary>
    public bool HasFailed { get; internal set; }

    /// <summary>
    /// Starts a new list with the first caller; outside a load the list is null, so Await may only
    /// follow this.
    /// </summary>
    internal void BeginLoad(Action told) => (IsLoading, askers) = (true, [told]);

    /// <summary>Tells whoever asks while it loads, also when nothing comes of it.</summary>
    internal void Await(Action told) => askers.Add(told);

    internal void EndLoad()
    {
        if (!IsLoading)
            return;
        // Cleared before the calls, so that whoever is told finds the group no longer loading.
        IsLoading = false;
        foreach (var told in askers)
            told();
        askers = null;
    }

    public abstract void Bind();
    public abstract void OnChange(object param);
    public abstract void Release();

    public void Show() => _entity?.Show();
    public void Hide() => _entity?.Hide();
}

public class DT_SkillAnimGroupAvatar(int _skinId, string _assetId) : DT_SkillAnimGroupAbs(_skinId, _assetId)
{
    public override void Bind()
    {
        BuildSkillGraph();
        Show();
    }

    public override void OnChange(object param) { }

    public override void Release()
    {
        _entity?.SetDead(0, -1);
        skillGraphGroup.Dispose();
        // Comes last, so that those who still wait are told after the teardown; after a finished
        // load it does nothing.
        EndLoad();
    }

    public void BuildSkillGraph()
    {
        if (_entity is not { } model)
        {
            YLog.DevChannel1("skill entity is null");
            return;
        }
        skillGraphGroup.name = model.SceneObject.Name;
        if (AssetConfig<AssetConfArtItem>.Get(assetId) is { Graphs.Count: > 0 } row)
            SkillGraphUtility.BuildSkillGraph(skillGraphGroup, row, model.FindChildByName("Timelines")?.Transform, model.FindChildByName("Statics"), model.FindChildByName("Handles"), false);
        else
            YLog.Error("assetConfArtItem is null or empty!!!! assetId:" + assetId);
    }
}
