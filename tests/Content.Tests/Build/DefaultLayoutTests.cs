/*
 * Builds a default layout from a list of element names and kinds, and checks that each name is
 * bound to a node that carries the fitting component. The layout is then read by the template
 * reader, so that the two stay in step.
 */
using System.Linq;
using Content.Build;
using Engine;
using Newtonsoft.Json.Linq;
using Xunit;

namespace Content.Tests;

public class DefaultLayoutTests
{
    [Theory]
    [InlineData("room/SharePanel")]
    [InlineData("room/LeaveDialog")]
    [InlineData("room/GuestItem")]
    public void Every_element_is_there_and_of_its_kind(string path)
    {
        (string Name, string Kind, string Type)[] elements =
        [
            ("backBtn", "button", "Button"), ("SaveBtn", "button", "Button"), ("SaveText", "text", "Label"), ("title", "emoji text", "EmojiLabel"), ("old", "legacy text", "Text"),
            ("icon", "image", "Image"), ("photo", "raw image", "RawImage"), ("bg", "image", "Image"), ("bgBtn", "button", "Button"), ("on", "toggle", "Toggle"),
            ("loud", "slider", "Slider"), ("list", "scroll view", "ScrollRect"), ("bar", "scroll bar", "Scrollbar"), ("fit", "size fitter", "ContentSizeFitter"),
            ("Root", "rectangle", "RectTransform"), ("tip", "scene object", null), ("fade", "canvas group", "CanvasGroup"),
        ];
        var layout = DefaultLayout.Of(new(path, [.. elements.Select(e => (e.Name, e.Kind))]));
        // Each value has the form "#id:Type". ToDictionary throws if a name is bound twice.
        var named = layout.SelectTokens("..mProperties[*]").ToDictionary(p => (string)p["Name"], p => (string)p["Value"]);
        Assert.Equal(elements.Select(e => e.Name).Order(), named.Keys.Order());
        foreach (var (name, _, type) in elements)
        {
            string[] value = named[name].Split(':');
            // A plain scene object has no type after the id, so the missing second part is null,
            // as in the table.
            Assert.Equal(type, value.ElementAtOrDefault(1));
            // An id must belong to one node only, or the binding would be ambiguous.
            var node = Assert.Single(layout.DescendantsAndSelf().OfType<JObject>(), o => "#" + (string)o["id"] == value[0]);
            // Scene objects and rectangles are exempt, as they need no entry among the components.
            Assert.True(type is null or "RectTransform" || node["components"].Any(c => (string)c["type"] == type), name);
        }

        // What the engine knows must fit together; the rest belongs to the features.
        var reader = new TemplateReader(path, (_, _) => null);
        reader.Read(layout);
        Assert.DoesNotContain(reader.Problems, p => !p.Contains("KivoroFramework."));
    }
}
