/// <summary>Holds what a feature puts into it; has no scene of its own.</summary>
public abstract class HolderWorld : LogicWorld
{
    /// <summary>
    /// Empty because there is no scene to load; worlds that need a setting or a message on opening
    /// override it.
    /// </summary>
    public override void OpenWorld() { }

    public void HideStart() { }

    public void HideEnd() { }
}

/// <summary>
/// Adds nothing to HolderWorld; the separate type is what tells this world apart in
/// World&lt;T&gt;().
/// </summary>
public class BasicWorld : HolderWorld;

public class BlindBoxWorld : HolderWorld;

public class GeneralVoiceRoomWorld : HolderWorld;

public class MapSquareWorld : HolderWorld
{
    /// <summary>
    /// The only holder world here with its own head size; the others keep the inherited one.
    /// </summary>
    public override float HeadSize => 1.3f;
}

public class ItemShopWorld : HolderWorld
{
    /// <summary>
    /// Only the environment changes on opening; CloseWorld is inherited and sets no other
    /// environment here.
    /// </summary>
    public override void OpenWorld() => EnvSettingsLoader.instance.ChangeEnvSettings(CurrentScene.ShopScene);
}

public class KTVGameWorld : HolderWorld
{
    public override void CloseWorld()
    {
        // Sent before the base closes, so listeners hear of the exit while the world is still
        // open.
        Messenger.Broadcast(MsgType.Performance_ExitBusinessModuleChange_Event, LogicMoudleType.ktv);
        base.CloseWorld();
    }
}

public partial class HomePageWorld : HolderWorld
{
    public override void OpenWorld()
    {
        EnvSettingsLoader.instance.ChangeEnvSettings(CurrentScene.PoiSpace);
        // Pairs with the exit message in CloseWorld; both must name the same module,
        // personal_page.
        Messenger.Broadcast(MsgType.Performance_EnterBusinessModuleChange_Event, LogicMoudleType.personal_page);
        // Vanishes at compile time if no part of the class gives it a body.
        StartTrace();
    }

    public override void CloseWorld()
    {
        Messenger.Broadcast(MsgType.Performance_ExitBusinessModuleChange_Event, LogicMoudleType.personal_page);
        base.CloseWorld();
    }

    // Written where home pages are.
    partial void StartTrace();

    /// <summary>While it is open, nothing of the phone app shows through.</summary>
    public void EnvSetting(bool isOpen) => ShaderGlobals.SetFloat("_NativeBlitToggle", isOpen ? 0 : 1);

    public void AlphaMultiSetting(bool isOpen) => ShaderGlobals.SetFloat("_AlphaMultiOff", 0);
}

public class NewUserOnBoardingWorld : HolderWorld
{
    /// <summary>
    /// True from OpenWorld until the first CloseWorld after it.
    /// </summary>
    bool _isAvtive;

    public bool IsAvtive() => _isAvtive;

    public override void OpenWorld()
    {
        _isAvtive = true;
        EnvSettingsLoader.instance.ChangeEnvSettings(CurrentScene.SkinToneScene);
    }

    public override void CloseWorld()
    {
        // Closing a world that was never opened, or closing it twice, does nothing, not even in
        // the base.
        if (!_isAvtive)
            return;
        // Cleared before the entities go, so a CloseWorld called again during the clean-up returns
        // at once.
        _isAvtive = false;
        // The entities are removed while the world is still open, before the base closes it.
        KillAllEntity(true);
        base.CloseWorld();
    }
}

public partial class Game
{
    /// <summary>
    /// These properties ask World&lt;T&gt;() at every access and keep no reference themselves.
    /// </summary>
    public static BasicWorld BasicWorld => World<BasicWorld>();
    public static BlindBoxWorld BlindBoxWorld => World<BlindBoxWorld>();
    public static GeneralVoiceRoomWorld GeneralVoiceRoomWorld => World<GeneralVoiceRoomWorld>();
    public static MapSquareWorld MapSquareWorld => World<MapSquareWorld>();
    public static ItemShopWorld ItemShopWorld => World<ItemShopWorld>();
    public static KTVGameWorld KTVGameWorld => World<KTVGameWorld>();
    public static HomePageWorld HomePageWorld => World<HomePageWorld>();
    public static NewUserOnBoardingWorld NewUserOnBoardingWorld => World<NewUserOnBoardingWorld>();
}
