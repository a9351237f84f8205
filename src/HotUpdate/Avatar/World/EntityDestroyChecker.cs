/// <summary>Notices when an entity's scene object is destroyed behind its back, and saves the models below it.</summary>
[AlwaysNotifyDestroy]
public class EntityDestroyChecker : Behaviour
{
    [Runtime] public ET_Entity owner;

    void OnDestroy()
    {
        if (Runtime.IsQuitting || owner == null || owner.data.isDestroy)
            return;
        YLog.Warning($"Warning!!! entity game:{SceneObject.Name} object destroy before entity set destroy,please check the code!");
        foreach (var model in SceneObject.GetAllInChildren<SkinEntity>())
        {
            model.Transform.SetParent(null);
            model.SetDead(0, -1);
        }
        owner.SetDestroy(false);
    }
}
