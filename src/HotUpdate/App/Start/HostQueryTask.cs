/*
 * Start-up steps that each send one query and finish when it has succeeded. OnStart hands the task
 * itself to the query as an IHostQuery, whose Success flag Update watches. The callbacks store
 * what the answer holds, and a null answer leaves the earlier values in place.
 */
using KivoroFramework.Task;

/// <summary>A step of the start that waits for one answer of the host. Once stopped, a late answer is ignored.</summary>
public abstract class HostQueryTask : BaseTask, IHostQuery
{
    public bool Success { get; set; }
    public bool IsStopRequested { get; private set; }

    /// <summary>
    /// Only raises the flag; the query can read it through IHostQuery to drop a late answer.
    /// </summary>
    public override void OnStop() => IsStopRequested = true;

    public override void Update()
    {
        // Finishing waits for the next Update, so an answer never ends the task from inside its
        // own callback.
        if (Success)
            Finish();
    }
}

public class GetMyAccountStateTask : HostQueryTask
{
    public override void OnStart() => NetManager.Instance.FriendsNet.GetMyAccountState(this);
}

public partial class GetGlobalConfigTask : HostQueryTask
{
    public override void OnStart() => NativeServiceUtil.GetGlobalConfig(this, config =>
    {
        // A missing config or a count of zero or less leaves the limit as it is.
        if (config?.global is { enterShowoffMaxCount: > 0 } global)
            SetDailyCountLimit(global.enterShowoffMaxCount);
    });

    // Written where the posting world is.
    static partial void SetDailyCountLimit(int count);
}

public class GetVipInformationTask : HostQueryTask
{
    public override void OnStart() => NativeServiceUtil.GetVipQueryInfo(this, info =>
    {
        if (info != null)
            DataManager.GetMyModel().SetVipType(info.vipType);
    });
}

public class GetVipSwitchTask : HostQueryTask
{
    public override void OnStart() => NativeServiceUtil.GetVipQuerySwitch(this, info =>
    {
        if (info != null)
            DataManager.GetMyModel().SetIsInVipArea(info.vipSwitch);
    });
}

public class GetEcoSystemStateTask : HostQueryTask
{
    public override void OnStart() => NativeServiceUtil.QueryEcoSystemState(this, info =>
    {
        if (info != null)
            DataManager.GetMyModel().SetEcoSystemEnable(info.ecoSystemEnable);
    });
}
