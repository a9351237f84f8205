/*
 * Runs a world with one entity, which starts with the component for moving. Update steps the world
 * each frame and reads the keys: A takes the component away and S brings it back, as the Stop and
 * Go buttons do. The world is destroyed when the bench ends.
 */
using System.ComponentModel;
using System.Numerics;
using KivoroFramework.RoomECS;

/// <summary>The smallest world of entities: a cube goes while it has the component that moves it.</summary>
[Description("A cube that moves: how rooms are built of entities, in forty lines")]
public class TestWorld : Bench
{
    const string Uid = "1111", Move = nameof(TestEnumDefine.MOVE);
    const float Turn = 6;

    WorldBase _worldBase;
    Transform cube;

    protected override void Build()
    {
        Stage.LookAt(new(0, 0.5f, 0), 8, 8, 40, 25);
        var made = Shapes.Add(Transform, PlainShapeKind.Box, Vector3.One, new(0.72f, 0.61f, 0.91f), new(0, 0.5f, -Turn / 2));
        made.Name = "Cube";
        cube = made.Transform;
        _worldBase = new(new TestSystemManager(), new(), new TestComponentFactory());
        _worldBase.CreateEntity(Uid, [Move]);
        this.Life.OnEnd(_worldBase.Destroy);
        Panel.Button("Stop", () => _worldBase.RemoveComponent(Uid, Move, false));
        Panel.Button("Go", Go);
    }

    void Go()
    {
        // S calls this in every frame while held, so the component is added only when it is
        // missing.
        if (_worldBase.GetComponent<CMove>(Uid, Move) == null)
            _worldBase.AddComponent(Uid, Move).InitParam();
    }

    void Update()
    {
        _worldBase.Update();
        if (Input.IsHeld(Key.A))
            _worldBase.RemoveComponent(Uid, Move, false);
        else if (Input.IsHeld(Key.S))
            Go();
        // Taking off the whole way of 6 keeps what was overshot: 3.1 becomes -2.9, not -3.
        if (cube.Position.Z > Turn / 2)
            cube.Position -= new Vector3(0, 0, Turn);
    }
}
