/*
 * Checks how the UI manager opens, hides, closes and pools forms and windows. The constructor
 * writes a small package with a template per class, opens it and starts the manager, in that
 * order, because forms and windows are loaded from the package. Loading takes several frames, so
 * the tests wait with Until for the callbacks to hand over the object.
 */
using System;
using System.Linq;
using Engine;
using framework.ui;
using Xunit;

namespace Boot.Tests.Windows;

public class UIMgrTests : FreshStart
{
    const string Templates = "Assets/IncludeRes/ExportBundle/ui/ab_ui_panel/";

    public UIMgrTests()
    {
        const string template = """{ "name": "made", "rect": { "size": [10, 10] } }""";
        // The file names come from the class names, so a new form or window class in these tests
        // needs its template added here.
        TestPackage.Write("packages", "ProPackage", "1", [.. new[] { "UICommon", nameof(Login), nameof(Bar) }.Select(n => ($"{Templates}{n}.prefab", template))]);
        AssetSystem.Initialize();
        var opening = AssetSystem.Create("ProPackage").Initialize(new()
        {
            PackagedFolder = System.IO.Path.Combine(Runtime.PackagedFolder, "packages"), BundleOffset = _ => TestPackage.Offset,
        });
        Until(() => opening.IsDone);
        _ = UIMgr.Instance;
        Until(() => SceneObject.Find("UITest") != null);
    }

    [Fact]
    public void A_form_is_one_until_it_is_closed()
    {
        MainThread.Adopt();
        Login form = null, again = null;
        UIMgr.Instance.OpenForm<Login>(callback: f => form = f);
        // Asked for again before the first load is awaited, the form is still made just once, and
        // both callbacks get it.
        UIMgr.Instance.OpenForm<Login>(callback: f => again = f);
        Until(() => form != null && again != null);
        Assert.Same(form, again);
        UIMgr.Instance.OpenForm<Login>(callback: f => again = f);
        Assert.Same(form, again);

        UIMgr.Instance.CloseForm<Login>(hide: true);
        int updates = form.Updates;
        Frame();
        // A hidden form is inactive but keeps getting OnUpdate, here once for one frame.
        Assert.Equal((false, updates + 1), (form.SceneObject.ActiveSelf, form.Updates));
        UIMgr.Instance.CloseForm<Login>();
        Frame();
        // The variable still holds the object, which is why Disposed can be read below; the
        // comparison is true because the engine object is destroyed.
        Assert.True(form == null);
        Assert.Equal(1, form.Disposed);
    }

    [Fact]
    public void A_pooled_window_comes_back()
    {
        MainThread.Adopt();
        Bar window = null, other = null, second = null;
        UIMgr.Instance.CreateWindow<Bar>(w => window = w, usePool: true);
        Until(() => window != null);
        Assert.Equal("UICommon", window.Transform.Parent.Name);
        window.Close();
        Frame();
        Assert.False(window.SceneObject.ActiveSelf);
        // The window already lies in the pool, and closing all windows must not take it from
        // there.
        UIMgr.Instance.CloseAllWindow();
        Frame();
        UIMgr.Instance.CreateWindow<Bar>(w => other = w, usePool: true);
        Assert.Same(window, other);
        // The same object is initialised once per showing, so Inits is 2 on its second use.
        Assert.Equal((true, 2, 1), (window.SceneObject.ActiveSelf, window.Inits, UIMgr.Instance.GetAllWindowCount()));
        // The pooled window is in use, so another one has to be loaded.
        UIMgr.Instance.CreateWindow<Bar>(w => second = w, usePool: true);
        Until(() => second != null);
        Assert.NotSame(window, second);

        // Destroyed behind the manager's back, both windows must still leave its count.
        EngineObject.DestroyNow(second.SceneObject);
        EngineObject.DestroyNow(window.SceneObject);
        Frame();
        Assert.Equal(0, UIMgr.Instance.GetAllWindowCount());
    }

    sealed class Login : UIForm
    {
        public int Updates, Disposed;
        public override void OnUpdate() => Updates++;
        public override void OnDispose() => Disposed++;
    }

    sealed class Bar : UIWindow
    {
        public int Inits;
        public override void OnInit() => Inits++;
    }
}
