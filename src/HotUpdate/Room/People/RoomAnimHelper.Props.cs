using AssetCfg;

// What a thing does while somebody uses it.
public static partial class RoomAnimHelper
{
    public static (SkillGraph, string) GetPropInteractAnim(SkillGraphGroup group, AssetConfArtItem conf) =>
        conf?.ParamKvs?.Find(p => p.Key == "PropInteractAnim")?.Anim is { } anim && group?.GetSkillGraph(anim.GraphId) is { } graph
            ? (graph, anim.DefaultNodeId) : (null, null);

    /// <summary>Whoever acts out a post starts in the way of that post.</summary>
    /// <returns>False when it can't be poked just now.</returns>
    public static bool LetPoke(string uid, string spaceId)
    {
        if (World.GetCShowOffAni(uid, spaceId) is not { } post || !post.IsRefresh())
            return World.GetCPokeAnim(uid, spaceId)?.PlayPokeAnim(spaceId) == true;
        post.PlayPokeAni();
        return true;
    }

    /// <summary>Avatars hang below the seat that they sit on.</summary>
    public static bool AllSeatEmpty(Transform model, AssetConfArtItem conf)
    {
        if (model == null)
            return true;
        foreach (var seat in conf?.Seats ?? [])
            if (Utility.FindChildTransform(model, seat.SeatName) is { } place)
                for (int i = 0; i < place.ChildCount; i++)
                    if (place.GetChild(i).Name.StartsWith("d-"))
                        return false;
        return true;
    }
}
