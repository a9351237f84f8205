/*
 * Collects the decorations below a box by their name once, then leaves exactly one chosen at
 * random active. Init runs from Start or earlier from a caller, and its flag keeps a second call
 * from choosing again.
 */
using System;
using System.Collections.Generic;

/// <summary>Gives a box one of its decorations, so that boxes of a kind differ.</summary>
public class BlindboxRandomizer : Behaviour
{
    const string Set = "BlindboxRandomSet";

    readonly List<SceneObject> blindboxRandomSets = [];
    bool isInit;

    void Start() => Init();

    /// <summary>Only the first time.</summary>
    public void Init()
    {
        if (isInit)
            return;
        isInit = true;
        foreach (var part in SceneObject.GetAllInChildren<Transform>(true))
            if (part.Name.Contains(Set))
                blindboxRandomSets.Add(part.SceneObject);
        if (blindboxRandomSets.Count == 0)
            Log.Error("blindboxRandomSets数量为0！");
        else
            Randomize();
    }

    /// <summary>
    /// Next gives 0 to Count - 1, so the same set may come up again. With an empty list nothing is
    /// shown.
    /// </summary>
    public void Randomize() => Show(Random.Shared.Next(blindboxRandomSets.Count));

    /// <summary>
    /// No index equals -1, so every set is switched off.
    /// </summary>
    public void HideAllSets() => Show(-1);

    public List<SceneObject> GetBlindboxRandomSets() => blindboxRandomSets;

    void Show(int chosen)
    {
        for (int i = 0; i < blindboxRandomSets.Count; i++)
            if (blindboxRandomSets[i] != null)
                blindboxRandomSets[i].SetActive(i == chosen);
    }
}
