/*
 * Requests the user's record until one is accepted, going from Pending while a request runs to
 * Waiting between two. Update counts the wait, starts the next request and finishes the task; the
 * answer itself only sets the state. The notice can cut a wait short through RequestNow. SetMyInfo
 * hands an accepted record to the data hub, and a fetched one is then saved for later runs.
 */
using KivoroFramework.Task;

/// <summary>Loads the signed-in user's own record and doesn't give up; after many failures the copy of the last run will do.</summary>
public class GetMyInfoTask : BaseTask
{
    public const int MaxRetryCount = 500;
    const float RetrySeconds = 10;
    const string SelfInfo = "SelfInfo";

    /// <summary>
    /// Failed is an end too: the requests failed, but the kept copy was accepted. A single failed
    /// request leads back to Waiting.
    /// </summary>
    public enum State { Init, Pending, Waiting, Success, Failed }

    int _retryCount;
    float _requestDuration;
    State _currentState;
    Promise<RequestUserDetailInfosResult> _promise;
    OfflineNotice _notice;

    public override void OnStart()
    {
        _retryCount = 0;
        _currentState = State.Init;
        _notice = new OfflineNotice(RequestNow);
        RequestMyInfo();
    }

    public override void OnStop()
    {
        // A late answer must not change a task that has stopped.
        if (_promise != null)
            _promise.completed -= OnRequestMyInfoResult;
        _promise = null;
        _notice?.Hide();
    }

    public override void Update()
    {
        if (_currentState is State.Success or State.Failed)
        {
            _notice.Hide();
            Finish();
            return;
        }
        if (_currentState != State.Waiting)
            return;
        _requestDuration += Time.Delta;
        if (_requestDuration >= RetrySeconds)
            RequestMyInfo();
    }

    void RequestNow()
    {
        // Keeps the notice's button from starting a second request beside a running one.
        if (_currentState == State.Waiting)
            RequestMyInfo();
    }

    public void RequestMyInfo()
    {
        _requestDuration = 0;
        _currentState = State.Pending;
        if (_retryCount > 0)
            YLog.Debug($"GetMyInfoTask retryCount => {_retryCount}");
        _promise = NetManager.Instance.GlobalNet.RequestMyInfo();
        _promise.completed += OnRequestMyInfoResult;
    }

    void OnRequestMyInfoResult(bool success, RequestUserDetailInfosResult result)
    {
        if (success)
        {
            _currentState = State.Success;
            // Saved only once accepted. A refused record waits another 10 s and doesn't count as a
            // failure.
            if (SetMyInfo(result.userDetailInfos))
                CacheStorageUtil.Save(SelfInfo, result.userDetailInfos);
            else
                _currentState = State.Waiting;
            return;
        }
        _retryCount++;
        _requestDuration = 0;
        _currentState = State.Waiting;
        // Reached with the 500th failure: 499 full waits of 10 s make 4990 s, some 83 minutes,
        // unless the user tries sooner. Without a usable copy the requests go on.
        if (_retryCount >= MaxRetryCount && CacheStorageUtil.Load<RequestUserDetailInfosMsg>(SelfInfo) is { } kept && SetMyInfo(kept))
            _currentState = State.Failed;
        else
            _notice.Show();
    }

    public static bool SetMyInfo(asset_user_info record)
    {
        if (!record.TryGetAvatarInfo(out var me))
        {
            YLog.Error("SetMyInfo---failed");
            return false;
        }
        var hub = DataManager.Instance;
        hub.SetToTalAvatarInfo([me]);
        hub.MeModel.privacy_area_status = record.user_info?.privacy_area_status ?? 0;
        hub.MeModel.tags = record.user_info?.tags;
        DataManager.SetMe(me.uid);
        YLog.Debug("SetMyInfo---success");
        // Comes last, so that listeners find the record and the uid in place.
        Messenger.Broadcast(MsgType.RequestMyInfoFinish);
        return true;
    }
}
