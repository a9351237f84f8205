/*
 * Checks how the description of an event is spread over one or two curved lines and which
 * background its first line gets. The test builds a ShowOffEventDesc from a JSON layout with three
 * backgrounds for each line, sets a text and reads back the line count, the texts and the active
 * background.
 */
namespace HotUpdate.Tests.Avatar;

public class EventDescriptionTests : WidgetTest
{
    [Theory]
    [InlineData("Sing", 1, "Sing", "Sm")]
    [InlineData("Sing with your friends", 1, "Sing with your friends", "Md")]
    [InlineData("Sing with your friends in the garden until the lanterns go out", 2, "Sing with your friends in the garden", "Lg")]
    public void Long_descriptions_break_before_a_word(string text, int lines, string first, string ground)
    {
        BeginCanvas();
        // The first two letters of the name choose the component type, so "Lg1" becomes
        // ShowOffEventDescLineBgLg; the digit tells the line it belongs to.
        string Ground(string name) => $$"""{"name": "{{name}}", "id": "{{name}}", "rect": {}, "components": [{"type": "ShowOffEventDescLineBg{{name[..2]}}", "EventIcon": "#{{name}}:Image", "SetTMPUGUICircleScript": "#{{name}}:SetTMPUGUICircle"}, "Image", "SetTMPUGUICircle"]}""";
        var description = Show($$"""
            {"name": "d", "rect": {}, "components": [{"type": "ShowOffEventDesc", "UGUICircleLine1": "#one", "UGUICircleLine2": "#two", "Line1Grounds": ["#Lg1", "#Md1", "#Sm1"], "Line2Grounds": ["#Lg2", "#Md2", "#Sm2"]}],
             "children": [{"name": "one", "id": "one", "rect": {}, "components": [{"type": "Label", "FontSize": 30}]}, {"name": "two", "id": "two", "rect": {}, "components": [{"type": "Label", "FontSize": 30}]},
              {{Ground("Lg1")}}, {{Ground("Md1")}}, {{Ground("Sm1")}}, {{Ground("Lg2")}}, {{Ground("Md2")}}, {{Ground("Sm2")}}]}
            """).Get<ShowOffEventDesc>();
        description.SetTextAndIcon(text, "");
        // The name of the active background is cut to its first two letters and compared with the
        // expected size.
        Assert.Equal((lines, ground), (description.LineNumber, System.Array.Find(description.Line1Grounds, g => g.SceneObject.ActiveSelf).Name[..2]));
        Assert.StartsWith(first, description.UGUICircleLine1.Text);
        // The break swallows one space. Joining the lines with a space must give back the whole
        // text, so no word may be lost or split.
        Assert.Equal(text, lines == 1 ? description.UGUICircleLine1.Text : description.UGUICircleLine1.Text + " " + description.UGUICircleLine2.Text);
    }
}
