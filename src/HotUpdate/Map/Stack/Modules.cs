/*
 * Turns what the map's tab can show into steps that ModulesMgr calls: OnEnter and then OnResume
 * when one is pushed, OnPause when it is covered or the page around it hides, OnExit when it
 * leaves the stack. The square modules share a base that makes a square under an id, hands resume
 * and pause on to it and disposes it by the same id. The other two open and close a world of the
 * game instead. Param comes as a plain object, and a module that needs more casts it itself.
 */
using System.Collections.Generic;

/// <summary>One thing that the map's tab shows.</summary>
public abstract class ModuleBase(ModulesMgr.ModuleType type, object param)
{
    public ModulesMgr.ModuleType Type { get; } = type;

    public object Param { get; } = param;

    /// <summary>
    /// Runs before the module is on the stack, so topModule is still another one here. A push or
    /// pop asked for from inside is refused.
    /// </summary>
    public abstract void OnEnter();

    /// <summary>
    /// The module is off the stack by now. OnPause comes first for the top one, but modules that
    /// PopAll or PopToSquare take from beneath it get no new pause.
    /// </summary>
    public abstract void OnExit();

    /// <summary>The host hears of it each time.</summary>
    /// <param name="paramFromLastPoppedModule">What the one above it leaves behind.</param>
    public virtual void OnResume(object paramFromLastPoppedModule) =>
        NativeManager.SendNativeEvent("XEventUnityInnerModuleChange", new Dictionary<string, string> { ["sceneName"] = Type.ToString() });

    /// <summary>
    /// Also comes when the page around the modules pauses or turns invisible, so it may come twice
    /// in a row and must bear that.
    /// </summary>
    public abstract void OnPause();

    /// <summary>
    /// Null means that the module has no camera to offer; GetCurrentCamera passes that on to its
    /// caller.
    /// </summary>
    public virtual Camera GetCamera() => null;
}

/// <summary>A newcomer's look.</summary>
public class CreateRoleModule(ModulesMgr.ModuleType type, object param) : ModuleBase(type, param)
{
    public override void OnEnter() => Game.SkinToneWorld.OpenWorld();

    public override void OnExit() => Game.SkinToneWorld.CloseWorld();

    public override void OnPause() { }
}

/// <summary>A square of its own.</summary>
public abstract class SquareModuleBase(ModulesMgr.ModuleType type, object param) : ModuleBase(type, param)
{
    /// <summary>
    /// The key under which the square was made, kept because OnExit has to dispose it by the same
    /// one.
    /// </summary>
    string id;

    protected SquareMdu Square { get; private set; }

    /// <summary>
    /// The id is stored while the arguments are worked out, before the square is made. Should
    /// making it throw, OnExit still has the id, since the manager keeps a module whose OnEnter
    /// failed.
    /// </summary>
    protected void Open(string id, SquareMduType kind, object parameters) => Square = SquareClusterMgr.Instance.CreateSquareMdu(this.id = id, kind, parameters);

    public override void OnExit()
    {
        SquareClusterMgr.Instance.DisposeSquareMdu(id);
        Square = null;
    }

    /// <summary>
    /// Square is null before Open has succeeded and after OnExit; the host's event and the render
    /// scale do not depend on it.
    /// </summary>
    public override void OnResume(object paramFromLastPoppedModule)
    {
        base.OnResume(paramFromLastPoppedModule);
        Square?.OnResume();
        SkinEntityMgr.Instance.ResetRenderScale();
    }

    public override void OnPause() => Square?.OnPause();
}

/// <summary>
/// The map's own square, the one of these square modules that may lie at the bottom of the stack.
/// </summary>
public class SquareModule(ModulesMgr.ModuleType type, object param) : SquareModuleBase(type, param)
{
    public override void OnEnter()
    {
        var parameters = Param as EnterMapSquareParameters;
        // The count of such squares goes into the id: with none open it ends in _0, with one open
        // in _1.
        Open($"{SquareConstant.MainSquareModuleFlag}_{SquareClusterMgr.Instance.GetCount(SquareMduType.MapSquare)}", SquareMduType.MapSquare, parameters);
        if (Square != null)
            Square.Model.EnterMapSquareParameters = parameters;
        // Comes after the square is made, and also when there is none.
        EnvSettingsLoader.instance.ChangeEnvSettings(CurrentScene.NativeMapScene);
    }

    public override Camera GetCamera() => Square?.ControllerGroup.SquareILCtrl.GetSquareMainCamera();
}

public class EchoSquareModule(ModulesMgr.ModuleType type, object param) : SquareModuleBase(type, param)
{
    public override void OnEnter()
    {
        var parameters = Param as EnterEchoSquareParameters;
        // Without parameters the middle of the id stays empty, as in flag__0, rather than
        // throwing.
        Open($"{SquareConstant.EchoSquareModuleFlag}_{parameters?.ShowOffId}_{SquareClusterMgr.Instance.GetCount(SquareMduType.EchoSquare)}", SquareMduType.EchoSquare, parameters);
        if (Square != null)
            Square.Model.EnterEchoSquareParameters = parameters;
    }

    public override void OnResume(object paramFromLastPoppedModule)
    {
        base.OnResume(paramFromLastPoppedModule);
        // Goes out on entering too, because a push calls OnResume right after OnEnter. OnPause
        // sends its counterpart, so whoever overrides one must keep the pair.
        Messenger.Broadcast(MsgType.Performance_EnterBusinessModuleChange_Event, LogicMoudleType.echo_page);
    }

    public override void OnPause()
    {
        base.OnPause();
        Messenger.Broadcast(MsgType.Performance_ExitBusinessModuleChange_Event, LogicMoudleType.echo_page);
    }
}

/// <summary>The newest echoes. Nothing opens it.</summary>
public class NewEchoSquareModule(ModulesMgr.ModuleType type, object param) : SquareModuleBase(type, param)
{
    public override void OnEnter() => Open(SquareConstant.NewEchoSquareModuleFlag, SquareMduType.EchoSquare, Param);
}

/// <summary>A post of the map among its echoes. Nothing opens it: the page of echoes has such a square of its own.</summary>
public class ShowOffSquareModule(ModulesMgr.ModuleType type, object param) : SquareModuleBase(type, param)
{
    public override void OnEnter()
    {
        UIManager.Instance.CloseUI(UIType.ShowOffSquarePanel, immediately: true);
        UIManager.Instance.CloseUI(UIType.ShowOffSquareTipPanel, immediately: true);
        // Param must be a string of JSON whose list begins with a post. An empty list or a null
        // first entry ends here, before a square is made.
        if (Json.Read<ShowoffRetOfSingleShowoff>(Param as string ?? "") is not { show_off_list: [{ } post, ..] } shown)
        {
            YLog.Error("There is no post to show with its echoes");
            return;
        }
        Open(SquareConstant.ShowOffSquareModuleFlag + post.show_off_id + SquareClusterMgr.Instance.GetCount(SquareMduType.ShowOffSquare), SquareMduType.ShowOffSquare, shown);
        if (Square != null)
            (Square.Model.showOffInfo, Square.Model.fromMap) = (shown, true);
    }
}

/// <summary>A new post.</summary>
public class ShowOffModule(ModulesMgr.ModuleType type, object param) : ModuleBase(type, param)
{
    const int FromHomeTab = 1;

    public class CreateParam
    {
        public bool IsLongTap;
        public string ActivityId;
        public object OtherParams;
        public System.Action FullScreenCallback;
    }

    public override void OnEnter()
    {
        // Null when Param is missing or of another type; the post then opens as no long tap and
        // with no activity.
        var wish = Param as CreateParam;
        Messenger.Broadcast(MsgType.OnConversationShow, false);
        // Set before OpenWorld, so that the world finds it while it opens.
        Game.ShowOffWorld.openParam = new(FromHomeTab, wish?.IsLongTap == true, wish?.ActivityId ?? "");
        Game.ShowOffWorld.OpenWorld();
        UnityInAppBannerManager.Instance.AddHandleAction(UnityInAppBannerManager.InAppBannerHandleType.Show, KeepBannersAway);
    }

    /// <summary>
    /// A named method rather than a lambda at both places: removing a handler goes by equal
    /// delegates, and two lambdas would not be equal.
    /// </summary>
    static bool KeepBannersAway() => true;

    public override void OnExit()
    {
        Game.ShowOffWorld.CloseWorld();
        UnityInAppBannerManager.Instance.RemoveHandleAction(UnityInAppBannerManager.InAppBannerHandleType.Show, KeepBannersAway);
    }

    public override void OnResume(object paramFromLastPoppedModule)
    {
        base.OnResume(paramFromLastPoppedModule);
        Game.ShowOffWorld.OnResume();
    }

    /// <summary>
    /// Covered by another module, this one is paused and then exits, by its entry in the manager's
    /// table. When just the page pauses, it stays and can resume.
    /// </summary>
    public override void OnPause() => Game.ShowOffWorld.OnPause();
}
