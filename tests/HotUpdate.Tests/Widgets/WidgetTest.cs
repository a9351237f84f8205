using System;
using System.IO;
using Newtonsoft.Json.Linq;

namespace HotUpdate.Tests;

/// <summary>A canvas with the UI's real templates beside it.</summary>
public abstract class WidgetTest : PageTest
{
    protected Canvas Canvas { get; private set; }

    protected void BeginCanvas(params (string Path, string Template)[] templates)
    {
        Begin(templates);
        Canvas = Panels.UICanvas;
    }

    /// <summary>A template that stands in the test.</summary>
    protected SceneObject Show(string template)
    {
        var made = EngineObject.Instantiate(Read(template, "test"), Panels.CommonLayer);
        Frame();
        return made;
    }

    protected static SceneObject Read(string template, string name)
    {
        var reader = new TemplateReader(name, (path, type) => ResourcesMgr.LoadAssetSyncByHandle<EngineObject>(path).GetAssetObject<EngineObject>());
        var made = reader.Read(JObject.Parse(template));
        Assert.Empty(reader.Problems);
        return made;
    }

    protected static void Press(SceneObject target, bool down, float x = 0, float y = 0) =>
        Input.FeedMouse(target.Rect.LocalToScreen(target.Rect.Rect.Center + new System.Numerics.Vector2(x, y)), down);
}
