/*
 * Draws an outline by hanging copies of a model's renderers under the originals, with an outline
 * material in every slot. AddOutline builds the copies for a colour at first use and later only
 * switches them on again; RemoveOutline switches them off but keeps them. The target is a
 * furniture view or, failing that, an avatar view with the same id. InitParam must have found one
 * before an outline can be drawn.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

/// <summary>The line around what is chosen: copies of its parts, made once a colour.</summary>
public class CFurnitureHighlight(string uid) : RoomBaseComponent(uid)
{
    /// <summary>
    /// Parts with one of these in their own name or a parent's get no outline; skinned parts are
    /// tested against a shorter list.
    /// </summary>
    static readonly string[] unlined = ["vfx", "sunshaft", "Traps"];
    static readonly Color red = Color.Parse("#F2564B");

    bool _highlighting;
    List<SceneObject> _outlineObjs, _redOutlineObjs;
    CFurnitureView _furnitureView;
    CRoomAvatarView _cRoomAvatarView;
    SceneObject m_root;

    public override void InitParam()
    {
        _furnitureView = World.GetCFurnitureView(BussinessId, SpaceId);
        // Looked up only when no furniture has the id, so at most one of the two views is set.
        _cRoomAvatarView = _furnitureView == null ? World.GetCRoomAvatarView(BussinessId, SpaceId) : null;
    }

    public override bool IsComplete() =>
        _furnitureView != null ? _furnitureView.IsComplete() && _furnitureView.Go != null : _cRoomAvatarView?.IsComplete() == true && _cRoomAvatarView.Go != null;

    public override void Destroy() => RemoveOutline();

    public void InitRoot() => m_root = _furnitureView != null ? _furnitureView.Go : _cRoomAvatarView?.Go;

    public virtual void AddOutline(bool isRed, bool isUseAvatar)
    {
        // While one is shown a call with the other colour changes nothing; RemoveOutline must come
        // first.
        if (_highlighting)
            return;
        InitRoot();
        // A reference to the field itself, so the list made below is stored for that colour.
        ref var lines = ref isRed ? ref _redOutlineObjs : ref _outlineObjs;
        if (lines == null)
        {
            var material = new Material(Shader.Find("Outline")) { Name = isRed ? "OutlineRed" : "Outline" };
            material.SetColor("_OutlineColor", isRed ? red : Color.White);
            SetOutlineMatParam(material);
            SetMat(material, lines = []);
        }
        else
        {
            // A copy hangs under a part of the model and can have been destroyed with it, hence
            // the null test.
            foreach (var line in lines)
                if (line == null)
                {
                    YLog.Error("outlineObj is null");
                }
                else
                {
                    // The copies share one material per colour, so setting it through one sets it
                    // for the others too.
                    SetOutlineMatParam(line.Get<Renderer>().SharedMaterial);
                    line.SetActive(true);
                }
        }
        _highlighting = true;
    }

    /// <summary>Carpets need a thick one.</summary>
    public void SetOutlineMatParam(Material material)
    {
        if (material == null || !IsComplete() || !material.Has("_Mode"))
            return;
        bool isFlat = _furnitureView?.Conf?.furnitureType == nameof(FURNITURETYPE.carpet);
        // Carpets get mode 2 and width 0.1, everything else mode 1 and 0.03.
        material.SetFloat("_Mode", isFlat ? 2 : 1);
        material.SetFloat("_Outline", isFlat ? .1f : .03f);
    }

    public void SetMat(Material material, List<SceneObject> lines)
    {
        if (m_root == null)
            return;
        // Furniture with a "Statics" node is outlined below that node only; otherwise the search
        // starts at the root.
        var root = _furnitureView != null && m_root.Transform.FindDeep("Statics") is { } statics ? statics.SceneObject : m_root;
        foreach (var part in root.GetAllInChildren<MeshRenderer>())
            if (part.Enabled && part.Name.Contains("_mod") && !IsBelow(part.Transform, unlined))
                lines.Add(Line(part, "outlineMeshRenderer", material));
        foreach (var part in root.GetAllInChildren<SkinnedRenderer>())
            if (part.Enabled && !IsBelow(part.Transform, ["vfx", "Traps"]))
                lines.Add(Line(part, "outlineSkinnedMeshRenderer", material));
    }

    static SceneObject Line(Renderer part, string name, Material material)
    {
        // The copy is made a child of its part, so it follows the part's movement.
        var line = SceneObject.Instantiate(part.SceneObject, part.Transform);
        line.Name = name;
        // The copy brings the part's children along, among them outlines of the other colour. They
        // must go at once: with a delayed destroy the count wouldn't fall and the loop wouldn't
        // end.
        while (line.Transform.ChildCount > 0)
            SceneObject.DestroyNow(line.Transform.GetChild(0).SceneObject);
        (line.Transform.LocalPosition, line.Transform.LocalRotation, line.Transform.LocalScale) = (Vector3.Zero, Quaternion.Identity, Vector3.One);
        var renderer = line.Get<Renderer>();
        // Keeps the number of slots, so that each submesh is drawn with the outline.
        renderer.SharedMaterials = Array.ConvertAll(renderer.SharedMaterials, _ => material);
        line.SetActive(true);
        return line;
    }

    static bool IsBelow(Transform part, string[] names)
    {
        for (; part != null; part = part.Parent)
            if (Array.Exists(names, part.Name.Contains))
                return true;
        return false;
    }

    public virtual void RemoveOutline()
    {
        if (!_highlighting)
            return;
        _highlighting = false;
        // Both lists are walked, as the colour last shown isn't remembered.
        foreach (var line in (IEnumerable<SceneObject>)[.. _outlineObjs ?? [], .. _redOutlineObjs ?? []])
            if (line != null)
                line.SetActive(false);
    }
}
