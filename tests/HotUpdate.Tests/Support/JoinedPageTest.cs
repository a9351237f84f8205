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
        bool isKnown = false;
        Messenger.AddListener(MsgType.RequestMyInfoFinish, () => isKnown = true);
        new GetMyInfoTask().OnStart();
        Until(() => isKnown);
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
