using System.Numerics;

/// <summary>A model whose renderers can be switched together.</summary>
public class SkinModel : SkinEntity
{
    [Runtime] public Renderer[] renderers = [];

    public virtual void SetPosition(Vector3 position) => Transform.Position = position;

    public virtual void FaceTo(Vector3 direction)
    {
        if (direction.LengthSquared() >= 1e-10f)
            Transform.Rotation = Angles.Look(direction);
    }

    public void SetVisible(bool visible)
    {
        foreach (var renderer in renderers)
            if (renderer != null)
                renderer.Enabled = visible;
    }
}

public class SkinStaticModel : SkinModel;

/// <summary>A template of a feature's scene.</summary>
public class SkinGamePrefab : SkinEntity
{
    public override void OnAlloc()
    {
        base.OnAlloc();
        SceneObject.SetActive(true);
    }

    public override void SetDead(float deadTime = 0, float cachTime = -1)
    {
        if (IsGivenBack)
            return;
        base.SetDead(deadTime, cachTime);
        SceneObject.SetActive(false);
    }
}

/// <summary>Goes back to the pool as it came out of its template. Lamps, fans and others that remember what they were told don't go there.</summary>
public class SkinFurnitureModel : SkinGamePrefab
{
    [Runtime] ModelState fresh;

    public override void Create(int id)
    {
        base.Create(id);
        if (fresh == null)
            Remember();
    }

    /// <summary>With the pieces that have come since.</summary>
    protected void Remember()
    {
        fresh = new(SceneObject);
        isUsePool &= SceneObject.GetAllInChildren<Behaviour>(true).TrueForAll(static b => b is SkinEntity or QualityComponent);
    }

    public override void OnRecycle()
    {
        base.OnRecycle();
        fresh.Restore(Transform.Parent);
        ForgetQuality();
    }
}

/// <summary>The animation templates that a piece of clothing brings.</summary>
public class SkinDressPartSkillGraphGroup : SkinGamePrefab;
