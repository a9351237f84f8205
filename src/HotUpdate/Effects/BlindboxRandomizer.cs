/*
 * Gathers the children whose names contain the marker, hidden ones too, and leaves one of them
 * active. Start and Init share one guarded setup, so Init may be called early; Randomize then
 * draws again from the same list.
 */
using System.Collections.Generic;

/// <summary>Boxes of one kind differ by what is stuck on them: one of several sets shows.</summary>
public class BlindboxRandomizer : Behaviour
{
    const string Set = "BlindboxRandomSet";

    readonly List<SceneObject> blindboxRandomSets = [];
    bool isInit;

    void Start() => Init();

    public void Init()
    {
        if (isInit)
            return;
        foreach (var part in SceneObject.GetAllInChildren<Transform>(true))
            if (part.SceneObject.Name.Contains(Set))
                blindboxRandomSets.Add(part.SceneObject);
        if (blindboxRandomSets.Count == 0)
            YLog.Error("blindboxRandomSets数量为0！");
        else
            Randomize();
        // Set even when nothing was found, so the search and its error come once.
        isInit = true;
    }

    /// <summary>
    /// Needs the list from Init. The bound is exclusive: three sets give 0, 1 or 2.
    /// </summary>
    public void Randomize()
    {
        int shown = System.Random.Shared.Next(blindboxRandomSets.Count);
        for (int i = 0; i < blindboxRandomSets.Count; i++)
            blindboxRandomSets[i].SetActive(i == shown);
    }

    public void HideAllSets() => blindboxRandomSets.ForEach(set => set.SetActive(false));

    public List<SceneObject> GetBlindboxRandomSets() => blindboxRandomSets;
}
