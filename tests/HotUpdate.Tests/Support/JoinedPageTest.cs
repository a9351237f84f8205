/*
 * Puts the features' user interface on top of the phone and server that the base constructor has
 * already connected. The constructor creates the panels' root, adds an object whose Update drives
 * the application and several worlds in each frame, then asks for the user's own info and runs
 * frames until the answer has come. A derived test therefore begins with a known user and needs no
 * loop of its own for these worlds.
 */
using System.IO;
using Host.Server;
using Newtonsoft.Json.Linq;

namespace HotUpdate.Tests;

/// <summary>Pages of the features with their panels, for a user who is known.</summary>
public abstract class JoinedPageTest : JoinedTest, IClassFixture<HiddenWindow>
{
    protected JoinedPageTest()
    {
        ResourcesMgr.InstantiateSync(UITypeConst.Folder + "UIManager.prefab");
        new SceneObject("EnvSettingsLoader").Add<EnvSettingsLoader>();
        new SceneObject("features").Add<Features>();
        GameNAMgr.InitByReflection();
        SystemEventManager.Instance.Init();
        // The listener is registered before the request starts, so that the answer cannot be
        // missed.
        bool isKnown = false;
        Messenger.AddListener(MsgType.RequestMyInfoFinish, () => isKnown = true);
        new GetMyInfoTask().OnStart();
        Until(() => isKnown);
    }

    /// <summary>Somebody changes into a suit that brings its own way to stand.</summary>
    protected void WearSuit(string user)
    {
        const string suit = "suit_bear_onesie_panda";
        using (var store = new Store(Path.Combine(Options.DataFolder, "server.db")))
            store.Run($"insert into owned(user, asset, at) values({user}, {suit}, 0)");
        // The outfit is read back from the server and only its normal items are replaced, so the
        // rest of the profile stays as it was.
        var outfit = JObject.Parse(As(user, "api/proxy/user/info/getloginuserdress")["user_asset"].ToString());
        outfit["dress"]["normal"]["item"] = new JArray(suit);
        As(user, "user/user/info/saveprofile", new { user_profile = new { uid = "", profile = Json.Write(new { user_profile = outfit }) } });
    }

    sealed class Features : Behaviour
    {
        void Update()
        {
            AppEntry.Update(Time.Delta);
            Game.MapSquareWorld.DoUpdate(Time.Delta);
            Game.EchoRecordWorld.DoUpdate(Time.Delta);
            Game.StatusPostWorld.DoUpdate(Time.Delta);
            Game.BasicWorld.DoUpdate(Time.Delta);
            Game.FloatingWorld.DoUpdate(Time.Delta);
        }
    }
}
