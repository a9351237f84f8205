/*
 * Sets out furniture that moves and reports how many pictures were repeated meanwhile. Build
 * places the table's pieces, then adds a switch for the fans, a button for more of them, a switch
 * for floating balls and a counter. The counter runs on the bench's Life and compares
 * Drawing.RepeatedCount with its value at the last report.
 */
using System.ComponentModel;
using System.Linq;
using System.Numerics;

[Description("Things that move by themselves: a fan, an aquarium, a clock that is right, glass that bends what is behind it")]
public class sc_test_moving : Bench
{
    static readonly (string Id, Vector3 Place, float Turn)[] things =
    [
        ("fan_breeze", new(-1.7f, 0, 0), 15), ("tank_reef", new(0, 0, 0), 0), ("clock_cat", new(0, 2.1f, -.2f), -90), ("screen_ribbed", new(1.75f, 0, .2f), 0), ("teddy_honey", new(1.5f, 0, -.7f), 0), ("plant_leaves", new(2.2f, 0, -.6f), 0),
    ];

    protected override void Build()
    {
        Stage.LookAt(new(.3f, 1.2f, 0), 5.8f, 3, 0, 8);
        Stage.SetLight(1);
        foreach (var (id, place, turn) in things)
            World.CreateFurniture(id, place).SetEulerAngles(new(0, turn, 0));
        Panel.Toggle("Fan", true, SwitchFans);
        Panel.Button("Ten fans", () =>
        {
            // The row runs from x -2.2 to 2.3; another press puts ten more at the same places.
            for (int i = 0; i < 10; i++)
                World.CreateFurniture("fan_breeze", new(-2.2f + i * .5f, 0, 1.4f));
        });
        AddFloating();
        var counted = Panel.Text("");
        int before = Drawing.RepeatedCount;
        this.Life.EachFrame(() =>
        {
            if (Time.Frame % 30 != 0)
                return;
            // The count keeps growing, so the difference is shown: from 40 to 52 reads as 12.
            counted.Text = $"Of the last 30 pictures {Drawing.RepeatedCount - before} were as the one before";
            before = Drawing.RepeatedCount;
        });
    }

    void SwitchFans(bool isOn)
    {
        // Entities are asked for at each switch, not remembered, so fans added by the button can
        // be found too. Those without a FanRot are passed over.
        foreach (var fan in World.snapshot.GetAllEntities().Values.Select(static e => e.SceneObject.GetInChildren<FanRot>()).Where(static f => f != null))
            fan.onOff = isOn;
    }

    /// <summary>What floats has no place in a room yet: plain balls stand for it.</summary>
    void AddFloating()
    {
        SceneObject sea = null;
        Panel.Toggle("What floats", false, isOn =>
        {
            // Both ways begin by removing the former group, so switching on builds a new one. Ball
            // reads sea when called and needs it assigned first.
            EngineObject.Destroy(sea);
            if (!isOn)
                return;
            sea = new SceneObject("Floating", Transform);
            Ball(new(-1, 2.3f, .4f), new(.98f, .8f, .5f)).Add<HangingObject>();
            Ball(new(1, 2.4f, .4f), new(.7f, .82f, .98f)).Add<RandomMovement>().movementRange = new(.4f);
            var above = Ball(new(1.8f, 2, .6f), new(.95f, .6f, .7f));
            Shapes.Add(above.Transform, PlainShapeKind.Box, new(.3f, .06f, .1f), Color.White, default).Add<HangingOverUFO>().posOffset = new(0, .22f, 0);
        });

        SceneObject Ball(Vector3 place, Color color) => Shapes.Add(sea.Transform, PlainShapeKind.Ball, new(.24f), color, place);
    }
}
