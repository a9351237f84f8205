/*
 * Turns the nodes of the human asset's first graph into a list of idle animations with their grid
 * sizes, and keeps an index to the chosen one. The constructor fills the list at once, whereas
 * Graph is set later by the model callback. Callers restore a choice with SetAnimIndex or step on
 * with NextAnim, then write it to the avatar's data with SaveIndex.
 */
using System.Collections.Generic;
using AssetCfg;

/// <summary>A way to be idle.</summary>
public class HumanAnim
{
    /// <summary>What the avatar takes of the grid meanwhile.</summary>
    public Cells size;
    public NodeData node;
}

/// <summary>The ways in which an avatar can be idle, and which of them it has chosen.</summary>
public class HumanAnimGroup
{
    /// <summary>Standing.</summary>
    public const int APoseAnimIndex = 2;

    readonly List<HumanAnim> _anims = [];

    public SceneObject AnimGo;

    public static Cells APoseSize { get; private set; } = RoomAnimHelper.GetAPoseSize();

    /// <summary>Null until the animation has been loaded.</summary>
    public SkillGraph Graph { get; private set; }

    public int CurIndex { get; private set; }
    public int Count => _anims.Count;

    public HumanAnimGroup(string assetId, Transform parent, CRoomAvatarAnim avatarAnim)
    {
        // Without an asset id or a first graph the list stays empty, no callback is registered,
        // and both getters return null.
        if (string.IsNullOrEmpty(assetId) || RoomAnimHelper.GetHumanAssetConf()?.Graphs is not [{ } graph, ..])
            return;
        var player = avatarAnim?.Anim;
        player?.AddSkillGroup(RoomConst.cRoomAnim, model =>
        {
            if (model != null)
                Graph = player.GetSkillGraph(graph.GroupId);
        });
        foreach (var node in graph.Nodes)
            _anims.Add(new() { node = node, size = RoomAnimHelper.GetHumanAnimNodeSize(node) });
    }

    /// <summary>
    /// The number isn't checked against the list: GetCurAnim answers an index out of range with
    /// entry 0. Text that is no integer throws.
    /// </summary>
    public void SetAnimIndex(string index) => CurIndex = int.Parse(index, System.Globalization.CultureInfo.InvariantCulture);

    public HumanAnim GetAnimByIndex(int index) => index >= 0 && index < _anims.Count ? _anims[index] : null;

    public HumanAnim GetCurAnim() => GetAnimByIndex(CurIndex) ?? GetAnimByIndex(0);

    public HumanAnim NextAnim()
    {
        // With three entries, index 2 becomes 3 and wraps to 0. An empty list keeps the index at
        // 0.
        if (++CurIndex >= _anims.Count)
            CurIndex = 0;
        return GetCurAnim();
    }

    public void SaveIndex(CRoomAvatarData data) => data?.SetAvatarAnimIndex(CurIndex);

    public void Destroy()
    {
        if (AnimGo != null)
            SceneObject.Destroy(AnimGo);
        AnimGo = null;
    }
}
