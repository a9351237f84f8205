/*
 * Furnishes a room from a table, adds two avatars, a row of distant balls and a graded picture,
 * then hangs the controls of Levers on the panel. Everything is placed once in Build; from then on
 * the levers do the work, bound to the bench's Life.
 */
using System.ComponentModel;
using System.Numerics;

[Description("A room with people in it, and all that its picture may save: what does each lever look like, and what is it worth?")]
public class sc_test_levers : Bench
{
    const int Hills = 9;

    static readonly (string Id, Vector3 Place, float Turn)[] things =
    [
        ("sofa_cloud", new(-1.2f, 0, -1.3f), 0), ("table_round", new(-1.2f, 0, .2f), 0), ("lamp_moon", new(.9f, 0, -1.4f), 0), ("plant_leaves", new(-2.9f, 0, -1.2f), 0),
        ("shelf_books", new(2.4f, 0, -1.4f), 0), ("bowl_goldfish", new(-1.2f, .75f, .2f), 0), ("beanbag_peach", new(1.9f, 0, .6f), -60), ("rug_round", new(0, 0, 0), 0), ("teddy_honey", new(2.4f, 0, 1.9f), -30),
    ];

    protected override void Build()
    {
        Stage.LookAt(new(0, 1, 0), 5.4f, 4.2f, 20, 16);
        Stage.SetLight(1);
        foreach (var (id, place, turn) in things)
            World.CreateFurniture(id, place).SetEulerAngles(new(0, turn, 0));
        AddAvatar(new(.1f, 0, .5f));
        AddAvatar(new(-.9f, 0, 1.1f), DemoAvatarType.Type2);
        // So far away that the shortest sight leaves them out.
        for (int i = 0; i < Hills; i++)
            Shapes.Add(Transform, PlainShapeKind.Ball, new(15, 7 + i % 3 * 3, 15), new(.58f, .78f - i % 2 * .05f, .62f), new((i - Hills / 2) * 13, 0, -80 - i % 2 * 14));
        var grade = new SceneObject("Grade", Transform).Add<PostVolume>();
        grade.Profile = new() { Tone = .5f, Bloom = .15f, Saturation = 14, Exposure = -.15f };
        Levers.Add(Panel, this.Life);
    }
}
