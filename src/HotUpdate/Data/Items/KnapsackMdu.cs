/*
 * Creates the backpack's four groups and offers them through static properties of one shared
 * instance. InitInstance runs the base step and then Init, which makes and starts control,
 * display, net and model in that order. Dispose needs Init to have run, since it calls the groups
 * without a null check.
 */
namespace App.Data.Models;

public partial class KnapsackCtrlGroup
{
    public void Init() { }
    public void Dispose() { }
}

public partial class KnapsackDisplayGroup
{
    public void Init() { }
    public void Dispose() { }
}

public partial class KnapsackModelGroup
{
    public void Init() { }
    public void Dispose() { }
}

public partial class KnapsackNetGroup
{
    public void Init() { }
    public void Dispose() { }
}

/// <summary>The backpack's parts.</summary>
public class KnapsackMdu : Singleton<KnapsackMdu>
{
    KnapsackCtrlGroup _ctrl;
    KnapsackDisplayGroup _display;
    KnapsackModelGroup _model;
    KnapsackNetGroup _net;

    /// <summary>
    /// The fields are filled one after another, so a group's Init can't count on those that are
    /// created after it.
    /// </summary>
    public static KnapsackCtrlGroup Ctrl => Instance._ctrl;
    public static KnapsackDisplayGroup Display => Instance._display;
    public static KnapsackModelGroup Model => Instance._model;
    public static KnapsackNetGroup Net => Instance._net;

    protected override void InitInstance()
    {
        base.InitInstance();
        Init();
    }

    /// <summary>
    /// Another call makes four new groups, while references taken earlier still point to the old
    /// ones.
    /// </summary>
    public void Init()
    {
        (_ctrl = new()).Init();
        (_display = new()).Init();
        (_net = new()).Init();
        (_model = new()).Init();
    }

    /// <summary>
    /// Takes off the update callback and leaves the groups in place.
    /// </summary>
    public void Clear() => AppEntry.UnRegisterUpdate(Update);

    public void Dispose()
    {
        _net.Dispose();
        _ctrl.Dispose();
        _display.Dispose();
        _model.Dispose();
    }

    static void Update() { }
}

/// <summary>What of the bag is still on its way.</summary>
public class KnapsackRes
{
    CallbackWaitList<CallbackWaitBase> _loadRoomCallbackList;

    public void Init() { }

    public void Clear()
    {
        // A second call does nothing, as the list is null by then.
        _loadRoomCallbackList?.Clear();
        _loadRoomCallbackList = null;
    }
}

public class KnapsackBusiness;

public static class AssetUnlockConst
{
    public const double ApproachRelativeScale = 50;
}
