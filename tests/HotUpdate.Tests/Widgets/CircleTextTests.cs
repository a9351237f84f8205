/*
 * Checks how SetTMPUGUICircle bends a label's text around a circle and shortens it to a width, on
 * a widget that Circle builds from JSON with the label and the bender on one object.
 */
using System;

namespace HotUpdate.Tests;

public class CircleTextTests : WidgetTest
{
    SetTMPUGUICircle Circle(string text, string settings)
    {
        BeginCanvas();
        return Show($$"""
            { "rect": { "size": [600, 60] }, "components": [{ "type": "Label", "Text": "{{text}}", "FontSize": 30, "Wrap": false },
              { "type": "SetTMPUGUICircle", "text": "#self:Label", "radius": 200, "spaceCoff": 0.1, "enableCircleMiddleAlignment": true{{settings}} }], "id": "self" }
            """).Get<SetTMPUGUICircle>();
    }

    [Fact]
    public void Twice_the_spacing_is_twice_the_arc()
    {
        var circle = Circle("MMMMMMM", "");
        float arc = circle.radians;
        Assert.True(arc > 0.05f);
        var middle = circle.text.Layout.Characters[3].Center;
        Assert.Equal(0, middle.X, 1f);
        Assert.InRange(middle.Y, 190, 210);
        // The arc in radians follows spaceCoff alone: cutting the radius from 200 to 50 must not
        // change it, and needResetParams makes the next frame work it out again.
        circle.spaceCoff *= 2;
        circle.radius = 50;
        circle.needResetParams = true;
        Frame();
        Assert.Equal(2 * arc, circle.radians, 0.0001f);
    }

    [Theory]
    [InlineData("A very long name of a friend", true)]
    [InlineData("Mia", false)]
    public void Names_are_cut_to_their_limit(string name, bool isCut)
    {
        var circle = Circle(name, """, "useLimitTextWidth": true, "limitTextWidth": 150""");
        Frame(2);
        Assert.Equal(isCut, circle.text.Text.EndsWith("..."));
        Assert.StartsWith(circle.text.Text.Replace("...", ""), name);
        // The limit of 150 holds for the text without its dots, so they come off before the width
        // is measured.
        if (isCut)
            circle.text.Text = circle.text.Text[..^3];
        Assert.InRange(circle.text.PreferredWidth, isCut ? 110 : 10, 150);
    }
}
