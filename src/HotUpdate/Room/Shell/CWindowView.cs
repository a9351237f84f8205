/*
 * Extends a piece of furniture with what a window needs: a glow that follows the room's mood, a
 * sun shaft, and a clip shape for the wall behind it. SWindowView calls Glow with the mood held by
 * the window manager; the colour is looked up in the furniture's configuration and written to the
 * model's materials. InitParam fetches the manager, and SyncPos tells it when the window has been
 * placed.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

/// <summary>Cuts into the wall behind it, and glows with the room's light.</summary>
public class CWindowView(string uid) : CFurnitureView(uid)
{
    CWindowMgr _windowMgr;
    string shownMood = "";

    public override void InitParam()
    {
        base.InitParam();
        _windowMgr = World.GetCWindowMgr(DataManager.Instance.RoomDataModule.SpaceId);
    }

    public void Glow(string mood)
    {
        if (mood == shownMood)
            return;
        // Noted before the lookup, so a mood without a colour isn't looked up again at each
        // update, and the earlier glow stays.
        shownMood = mood;
        if (GetWindowEmissionColor(mood) is { } colour)
            UpdateEmissionColor(colour);
    }

    public override void SyncPos(string id, FurniturePlacement placement, FaceDirection edit, bool withTween, Vector3 offset)
    {
        base.SyncPos(id, placement, edit, withTween, offset);
        // The manager hears only of placements with no edit direction, and only after the base
        // class has done its part.
        if (edit == FaceDirection.None)
            _windowMgr?.OnWindowPosChange(UID);
    }

    /// <summary>The walls behind it, and whether those are left ones.</summary>
    public (List<string> Walls, bool IsLeft) GetAffectedWall() => _cRoomGrid?.GetBehindWall(BussinessId) ?? ([], false);

    Transform Part(string name) => Go?.Transform.Find(name);

    public void SetSunShaftActive(bool active)
    {
        if (Part("sunshaft") is { } shaft)
            shaft.SceneObject.SetActive(active);
    }

    /// <summary>A copy of the hole that it makes.</summary>
    public SceneObject GetWallClip()
    {
        if (Part("wallClip") is not { } clip)
            return null;
        var made = SceneObject.Instantiate(clip.SceneObject);
        // The copy is made without a parent, so it is given the clip's own rotation; looking after
        // it is up to the caller.
        made.Transform.Rotation = clip.Rotation;
        return made;
    }

    public void HideSelfWallClip()
    {
        if (Part("wallClip") is { } clip)
            clip.SceneObject.SetActive(false);
    }

    public void UpdateEmissionColor(Color color)
    {
        if (Go is not { } shown)
            return;
        // Materials that have no emission map set are left alone.
        foreach (var material in shown.GetAllInChildren<MeshRenderer>().SelectMany(r => r.SharedMaterials))
            if (material.Has("_EmissionMap") && material.GetTexture("_EmissionMap") != null && material.Has("_EmissionColor"))
                material.SetColor("_EmissionColor", color);
    }

    /// <summary>Null when it has none for this light.</summary>
    public Color? GetWindowEmissionColor(string name)
    {
        if (World.GetCFurnitureData(BussinessId, SpaceId)?.FurnitureConf is not { furnitureType: nameof(FURNITURETYPE.windows) or nameof(FURNITURETYPE.lightwindows) } conf)
            return null;
        // The first entry with this key whose colour parses wins. A value such as ffcc00 gets its
        // # here, and one that doesn't parse is passed over.
        foreach (var entry in conf.colorKvs ?? [])
            if (entry.colork == name && ColorExtension.TryParse("#" + entry.clorv, out var color))
                return color;
        return null;
    }
}
