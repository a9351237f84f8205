using System;

/// <summary>What a tap does to a part of a model.</summary>
public interface ISpacePropClickEvent
{
    bool ClickSwitch();
    void ClickOnce();
}

/// <summary>A lamp: one half of its materials shows at first, the other when it has been switched.</summary>
public class SpacePropLightSwitch : Behaviour, ISpacePropClickEvent
{
    /// <summary>What shines while it is on.</summary>
    public SceneObject lightPlane;

    /// <summary>It is on at first: the first half is for that.</summary>
    public bool startsLit;

    /// <summary>The materials stay.</summary>
    public bool onlyPlane;

    [Runtime] public bool toggle = true;
    [Runtime] Material[] mats, nowmats;
    [Runtime] MeshRenderer mr;

    int allMatNum => mats?.Length ?? 0;
    int matNum => allMatNum / 2;

    void Start()
    {
        if (!onlyPlane)
            Take();
    }

    void Take()
    {
        if (mr != null)
            return;
        mr = Get<MeshRenderer>();
        mats = mr != null ? mr.SharedMaterials : [];
        ShowMaterials();
    }

    void ShowMaterials()
    {
        if (allMatNum < 2)
            return;
        Array.Resize(ref nowmats, matNum);
        Array.Copy(mats, toggle ? 0 : matNum, nowmats, 0, matNum);
        mr.SharedMaterials = nowmats;
    }

    public bool IsLit => toggle == startsLit;

    /// <returns>Whether it is as it was at first.</returns>
    public bool ClickSwitch()
    {
        if (!onlyPlane)
            Take();
        toggle = !toggle;
        lightPlane.Alive()?.SetActive(IsLit);
        ShowMaterials();
        return toggle;
    }

    public void ClickOnce() { }
}
