using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using App.Common.Localization;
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

    /// <summary>The program's own texts; without them each text is its key.</summary>
    protected void ReadTexts()
    {
        string file = Path.Combine(Folder, "texts.json");
        File.WriteAllBytes(file, TestPackage.Texts);
        Host.On("AppConfig/getLanguageJsonPath", new { path = file });
        LanguageManager.Instance.GetLanguageJsonPath();
        Frame(2);
    }

    /// <summary>A short tap on an element of an open panel.</summary>
    protected void Tap(Component element)
    {
        Press(element.SceneObject, true);
        Frame();
        Press(element.SceneObject, false);
        Frame();
    }

    /// <summary>The back key closes the panel on top, changes the page, or is left to the phone app. Anything else is a dead end.</summary>
    protected void CheckWayOut()
    {
        if (Panels.UIStack.LastOrDefault() is not { } top || top.IsCloseing)
            return;
        // A menu that closes within its panel counts, too.
        string State() => string.Join(' ', Panels.UIStack.Select(p => p == null || p.IsCloseing ? "" : $"{p.uiType} {p.SceneObject.GetAllInChildren<Button>().Count}"));
        string before = State();
        int heard = Host.Told.Count;
        List<bool> answers = [];
        if (!Panels.LeaveSheet())
            ReturnMessenger<bool>.Broadcast(answers, MsgType.BackGesture);
        else
            answers.Add(true);
        Frame(15);
        Assert.True(!answers.Contains(true) || State() != before || Host.Told.Count > heard, $"The back key is lost on {top.uiType}");
    }

    /// <summary>The window becomes a wide one: what could be pressed still can. With KIVORO_PICTURES set the page is pictured so, too.</summary>
    protected void CheckWide(string page)
    {
        static bool IsOnScreen(Component button)
        {
            var at = button.SceneObject.Rect.LocalToScreen(button.SceneObject.Rect.Rect.Center);
            return at.X >= 0 && at.Y >= 0 && at.X <= Screen.Width && at.Y <= Screen.Height;
        }
        var buttons = new Component[] { Panels.CommonLayer, Panels.Layer1, Panels.Layer2, Panels.Layer3 }
            .SelectMany(layer => layer.GetAllInChildren<Button>().Cast<Component>().Concat(layer.GetAllInChildren<CustomButton>()))
            .Where(button => button.SceneObject.IsActive && button.GetInParents<RectMask>() == null && IsOnScreen(button)).ToList();
        Screen.Resize(1600, 900);
        Frame(15);
        if (Environment.GetEnvironmentVariable("KIVORO_PICTURES") is { Length: > 0 } folder)
            File.WriteAllBytes(Path.Combine(Directory.CreateDirectory(folder).FullName, page + ", wide.png"), Drawing.TakePicture(null, null).EncodePng());
        var lost = buttons.Where(button => button != null && button.SceneObject.IsActive && !IsOnScreen(button)).Select(button => button.Name).ToList();
        Screen.Resize(540, 1170);
        Frame(2);
        Assert.True(lost.Count == 0, "Out of reach in a wide window: " + string.Join(", ", lost));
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
