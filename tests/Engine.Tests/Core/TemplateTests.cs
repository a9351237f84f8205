/*
 * Checks that a JSON template becomes live scene objects with its references wired to the new
 * copies, and that bad input is collected as text instead of thrown. Door is the component the
 * JSON names by type. It appends each call it receives to Heard, so one string shows which calls
 * arrived and in what order. TemplateReader.Read fills Problems along the way, and Instantiate
 * makes the copy that is then checked.
 */
using System.Collections.Generic;
using System.Numerics;
using Newtonsoft.Json.Linq;
using Xunit;

namespace Engine.Tests;

public class Door : Behaviour
{
    public Signal OnOpen = new();
    public Signal<float> OnAngle = new();
    public Component Handle;
    public List<Part> Parts = [];
    [Authored] float width = 1;
    public float Width => width;
    public string Heard = "";
    void Awake() => Heard += "awake;";
    public void Hear(int number) => Heard += number + ";";
    /// <summary>
    /// The invariant culture keeps 1.5 as "1.5"; a culture with a decimal comma would break the
    /// comparison in the test.
    /// </summary>
    public void Turn(float angle) => Heard += angle.ToString(System.Globalization.CultureInfo.InvariantCulture) + ";";
}

[System.Serializable]
public class Part
{
    public string Name;
    public Color Color;
    public SceneObject Object;
}

public class TemplateTests
{
    [Fact]
    public void A_template_gives_wired_copies()
    {
        MainThread.Adopt();
        TypeNames.Add(typeof(Door).Assembly);
        var reader = new TemplateReader("door.prefab", (_, _) => null);
        var template = reader.Read(JObject.Parse("""
            { "name": "Door", "id": "door", "position": [1, 2, 3], "layer": "Furniture",
              "components": [{ "type": "Engine.Tests.Door", "width": 2.5, "Handle": "#knob:RectTransform",
                "OnOpen": [{ "target": "#door:Engine.Tests.Door", "method": "Hear", "argument": 4 }],
                "OnAngle": [{ "target": "#door:Engine.Tests.Door", "method": "Turn" }],
                "Parts": [{ "Name": "a", "Color": "#FF0000", "Object": "#door/Panel/Knob" }] }],
              "children": [{ "name": "Panel", "rect": { "size": [100, 50] },
                "children": [{ "name": "Knob", "id": "knob", "rect": { "stretch": [10, 5, 20, 15] } }] }] }
            """));
        Assert.Empty(reader.Problems);

        var door = EngineObject.Instantiate(template).Get<Door>();
        Assert.Equal("awake;", door.Heard);
        Assert.Equal(new Vector3(1, 2, 3), door.Transform.Position);
        Assert.Equal(2.5f, door.Width);
        door.OnOpen.Invoke();
        door.OnAngle.Invoke(1.5f);
        Assert.Equal("awake;4;1.5;", door.Heard);
        Assert.Same(door.Handle.SceneObject, door.Parts[0].Object);
        // Panel is 100 x 50 and the stretch leaves 10, 5, 20 and 15 free at left, bottom, right
        // and top: 100 - 10 - 20 = 70 and 50 - 5 - 15 = 30. The middle lies at (-40 + 30) / 2 = -5
        // across and (-20 + 10) / 2 = -5 up.
        Assert.Equal(new Vector2(70, 30), door.Parts[0].Object.Rect.Size);
        Assert.Equal(new Vector3(-5, -5, 0), door.Parts[0].Object.Transform.LocalPosition);
    }

    /// <summary>
    /// The five problems are the layer, the key colour, the type Ghost, the key Hinge and the
    /// target #no. None of them ends the reading, so the later ones are counted too.
    /// </summary>
    [Fact]
    public void What_is_missing_is_reported()
    {
        var reader = new TemplateReader("bad.prefab", (_, _) => null);
        reader.Read(JObject.Parse("""
            { "name": "x", "layer": "Nowhere", "colour": 1, "components": ["Ghost", { "type": "Engine.Tests.Door", "Hinge": 1, "Handle": "#no" }] }
            """));
        Assert.Equal(5, reader.Problems.Count);
        Assert.All(reader.Problems, p => Assert.StartsWith("bad.prefab: ", p));
    }
}
