/*
 * Moves the object named Cube forward on each update. TestSystemManager makes SMove,
 * TestComponentFactory makes CMove, and the name MOVE joins them: SMove asks for groups with that
 * type, and the factory answers it with a CMove. WorldBase.CreateEntity then calls InitParam,
 * which looks up the object.
 */
using System.Numerics;

namespace KivoroFramework.RoomECS;

// A cube that moves: the smallest world, for a look at how it fits together.
public enum TestEnumDefine { MOVE }

public class CMove(string uid) : ComponentBase(uid)
{
    public Transform Transform;
    public float Speed = 5;

    /// <summary>
    /// Transform stays null when there is no such object, and SMove then skips the component.
    /// </summary>
    public override void InitParam() => Transform = SceneObject.Find("Cube")?.Transform;
    public override bool IsRefresh() => false;
    public override bool IsComplete() => true;
    public override void Destroy() { }
}

public class SMove(WorldBase world) : SystemBase(world)
{
    /// <summary>
    /// Runs inside the base constructor, which builds the ComponentGroup from this list right
    /// after.
    /// </summary>
    public override void InitComponnentTypes() => _componenttypes = [nameof(TestEnumDefine.MOVE)];
    public override bool CanUpdate() => true;
    public override void RegisterEvent() { }
    public override void UnRegisterEvent() { }

    public override void OnUpdate(ComponentGroup group) => ECSUtil.ForEach<CMove>(group.MetaGroupIndex, Componenttypes, _worldBase, static (_, move) =>
    {
        // Goes along the object's own Z axis: at speed 5, a Delta of 0.02 moves it 0.1 units.
        if (move.Transform != null)
            move.Transform.Position += Vector3.Transform(Vector3.UnitZ, move.Transform.Rotation) * move.Speed * Time.Delta;
    });
}

public class TestComponentFactory : ComponentFactory
{
    public override ComponentBase CreateComponent(string uid, string componenttype, params object[] objs) =>
        componenttype == nameof(TestEnumDefine.MOVE) ? new CMove(uid) : null;
}

public class TestSystemManager : SystemManagerBase
{
    public override void InitSystem() => _componentSystems = [new SMove(WorldBase)];
}
