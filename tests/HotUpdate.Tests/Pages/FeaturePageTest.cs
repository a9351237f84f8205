/*
 * Prepares a small-screen session in which feature pages can be opened and closed through the same
 * service calls the program receives. The constructor sets the screen and performance level,
 * starts the world updates, reports the engine as ready and waits for the texts. A test then calls
 * Open, reads panels with Panel, and may call Close before opening another page; Dispose closes
 * whatever is left.
 */
using App.Common.Localization;

namespace HotUpdate.Tests.Pages;

/// <summary>Pages of the features, each opened as the program does it.</summary>
public abstract class FeaturePageTest : JoinedPageTest
{
    protected const string Mina = "20000001";

    /// <summary>
    /// Container id of the page opened last, or null when there is none; Open uses the scene name
    /// for it.
    /// </summary>
    string open;

    protected FeaturePageTest()
    {
        Screen.Resize(540, 1170);
        // Fewer people stand behind the panels.
        SharePreference.SaveInt("key_performance_device_level", (int)DeviceLevel.Low);
        new SceneObject("worlds").Add<Worlds>();
        GameNAMgr.UnityEngineReady = true;
        Phone.Guest.PostEvent("EventUnityHoldMsgComplete");
        var texts = LanguageManager.Instance.GetLanguageJsonPath();
        Until(() => texts.IsDone);
    }

    /// <summary>
    /// Advances the feature worlds once a frame, so that tests which just wait for frames also move
    /// these worlds on.
    /// </summary>
    sealed class Worlds : Behaviour
    {
        void Update()
        {
            Game.HomePageWorld.DoUpdate(Time.Delta);
            Game.ShowOffWorld.DoUpdate(Time.Delta);
            Game.ItemShopWorld.DoUpdate(Time.Delta);
            Game.ImBackgroundWorld.DoUpdate(Time.Delta);
        }
    }

    public override void Dispose()
    {
        Close();
        // What still loads would look for its parts in the next run.
        Frame(30);
        base.Dispose();
    }

    protected void Close()
    {
        // Without an open page there is nothing to finish, so Dispose may call this after a test
        // has closed its page itself.
        if (open != null)
            Call("UnitySceneStackService", "onFinish", new { ContainerId = open, PreviousContainerId = "" });
        open = null;
    }

    protected static T Panel<T>(UIType type) where T : UIBasePanel => UIManager.Instance.GetUI<T>(type);

    protected void Open(string scene, object parameters)
    {
        // Remembered before the calls, so Dispose still finishes the page if one of them throws.
        open = scene;
        Call("UnitySceneStackService", "onCreate", new { SceneName = scene, ContainerId = scene, Params = Json.Write(parameters) });
        Call("UnitySceneStackService", "onResume", new { ContainerId = scene });
    }

    /// <summary>
    /// Publishes a post as the given user through the server and returns its id, for pages that
    /// need a post to show.
    /// </summary>
    protected string Tell(string user, string text) => (string)As(user, "api/proxy/moments/showoff/publish", new
    {
        show_data = new { final_text = text },
        action_data = new { new_version = true, resident_actions = new[] { new { asset_id = "post_sway", node_id = "0" } } },
    })["show_off_list"][0]["show_off_id"];
}
