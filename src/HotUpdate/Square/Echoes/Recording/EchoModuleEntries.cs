/*
 * Connects three ways into the echo pages with the module system: a post's own square, the
 * recorder, and the list opened from a chat. The first creates its square on enter and disposes it
 * on exit. The other two share a base that owns an EchoPage, starts its state machine on enter and
 * then calls Open, where each picks the state to go to. AskForPost fetches a post by its ids and
 * goes on in a callback, or pops the module when none comes.
 */
using System;
using System.Collections.Generic;

namespace HotUpdate.Application.NAModuleManage;

/// <summary>Serves the page of a post among those who answered it.</summary>
public class EchoSquareModuleEntry : NABaseModuleEntry
{
    const int OwnPage = 1;

    readonly EnterEchoSquareParameters _enterEchoSquareParameters;
    SquareMdu _mapSquareMdu;
    string _SquareUniqueId;

    public EchoSquareModuleEntry(string sceneName, string jsonParams, string containerId) : base(sceneName, jsonParams, containerId)
    {
        // Missing or empty params, or JSON that reads as null, end in default parameters, so the
        // field is not null. EntryMode is set after reading and overrides what the JSON held.
        _enterEchoSquareParameters = (string.IsNullOrEmpty(jsonParams) ? null : Json.Read<EnterEchoSquareParameters>(jsonParams)) ?? new();
        _enterEchoSquareParameters.EntryMode = OwnPage;
    }

    protected override string[] Templates => [SquareConstant.PrefabPath];

    public override void OnEnter()
    {
        int count = SquareClusterMgr.Instance.GetCount(SquareMduType.EchoSquare);
        // The count keeps ids of the same post apart: post 42 ends in _42_0 with a count of 0 and
        // in _42_1 with a count of 1. OnExit needs this very string, so it is kept and not built
        // again from a count that may have changed.
        _SquareUniqueId = $"{SquareConstant.EchoSquareModuleFlag}_{_enterEchoSquareParameters.ShowOffId}_{count}";
        _mapSquareMdu = SquareClusterMgr.Instance.CreateSquareMdu(_SquareUniqueId, SquareMduType.EchoSquare, _enterEchoSquareParameters);
        if (_mapSquareMdu != null)
            _mapSquareMdu.Model.EnterEchoSquareParameters = _enterEchoSquareParameters;
        EnvSettingsLoader.instance.ChangeEnvSettings(CurrentScene.NativeMapScene);
    }

    public override void OnResume()
    {
        _mapSquareMdu?.OnResume();
        SkinEntityMgr.Instance.ResetRenderScale();
        Messenger.Broadcast(MsgType.Performance_EnterBusinessModuleChange_Event, LogicMoudleType.echo_page);
    }

    public override void OnPause()
    {
        _mapSquareMdu?.OnPause();
        Messenger.Broadcast(MsgType.Performance_ExitBusinessModuleChange_Event, LogicMoudleType.echo_page);
    }

    public override void OnExit()
    {
        SquareClusterMgr.Instance.DisposeSquareMdu(_SquareUniqueId);
        _mapSquareMdu = null;
    }
}

/// <summary>Pages that last as long as their <see cref="EchoPage"/>.</summary>
public abstract class EchoPageModuleEntry(string sceneName, string jsonParams, string containerId) : NABaseModuleEntry(sceneName, jsonParams, containerId)
{
    const string post_showoff_detail = "api/proxy/moments-service/moments/showoff/batch_detail";
    const float LeaveDelay = 0.5f, Timeout = 10;

    protected EchoPage EchoPage { get; private set; }

    protected abstract void Open();

    /// <summary>The page closes when the post is gone, or can't be had.</summary>
    protected void AskForPost(EchoSquareImModuleEntry.EchoSquare2 asked, Action<SquareShowOffInfo> found)
    {
        var call = HttpRequest.HttpPostRequest(post_showoff_detail, new Dictionary<string, object>
        {
            ["show_off_list"] = new[] { new MapSquareNet.ShowOffDetailReqParams { show_off_id = asked.show_off_id, user_id = asked.content_user_id } },
            ["user_id"] = DataManager.GetMyUid(),
        }, Timeout);
        // Reads call, so that the message tells a valid answer without a post from a request that
        // failed or never started.
        void Leave()
        {
            UIManager.Instance.ShowMessageWithKey(call is { IsValid: true } ? "map_showoff_toast_success" : "global_networkerrorpage_network_popup_error");
            Life.After(LeaveDelay, () => NAModuleMgr.Instance.PopModule(null));
        }
        if (call == null)
        {
            Leave();
            return;
        }
        call.completed += Life.Guard(() =>
        {
            // Matches only a list whose first entry is there; a null or empty list and a null
            // first entry go to Leave.
            if (call.IsValid && Json.Read<MapSquareNet.ShowOffDetailList>(Json.TextOf(call.Result))?.DetailList is [{ } post, ..])
            {
                // Publishing sends UserId as content_user_id and builds ids from it, so a gap in
                // the answer is filled with the id that was asked for.
                post.UserId ??= asked.content_user_id;
                found(post);
            }
            else
                Leave();
        });
    }

    public override void OnEnter()
    {
        EchoPage = EchoPage.CacheEchoPageForRecord = new();
        EchoPage.OnEnter();
        EnvSettingsLoader.instance.ChangeEnvSettings(CurrentScene.NativeMapScene);
        // Open comes last: it enters a state through EchoPage, whose machine must be running by
        // then, and OpenEchoList doesn't start it itself.
        Open();
    }

    public override void OnResume() => EchoPage.OnResume();

    public override void OnPause() => EchoPage.OnPause();

    public override void OnExit()
    {
        // It may have begun to listen already.
        Game.EchoRecordWorld.CloseWorld();
        EchoPage.OnExit();
        // A later page may have taken the static by now: if A opens, then B, and A exits, it
        // points to B and must stay.
        if (EchoPage.CacheEchoPageForRecord == EchoPage)
            EchoPage.CacheEchoPageForRecord = null;
    }
}

/// <summary>Serves the page on which a post is answered with words. It may come with the post, or with its id only.</summary>
public class EchoBornModuleEntry(string sceneName, string jsonParams, string containerId) : EchoPageModuleEntry(sceneName, jsonParams, containerId)
{
    protected override string[] Templates => [Game.EchoRecordWorld.Template];

    protected override void Open()
    {
        // The same JSON is read as CreateParam and, if that has no post, once more as EchoSquare2
        // for its ids. param is kept through the request, so echoRecordType and type still reach
        // the recorder.
        var param = Json.Read<EchoRecordModule.CreateParam>(JsonParams ?? "") ?? new();
        if (param.squareShowOffInfo != null)
            EchoPage.OpenEchoBorn(param);
        else
            AskForPost(Json.Read<EchoSquareImModuleEntry.EchoSquare2>(JsonParams ?? "") ?? new(), post =>
            {
                param.squareShowOffInfo = post;
                EchoPage.OpenEchoBorn(param);
            });
    }
}

/// <summary>Serves the page to which an answer in a chat leads: the post, and that answer first.</summary>
public class EchoSquareImModuleEntry(string sceneName, string jsonParams, string containerId) : EchoPageModuleEntry(sceneName, jsonParams, containerId)
{
    public class EchoSquare2
    {
        public string show_off_id, content_user_id;
        public int scene;
        public string echo_id;
    }

    protected override void Open()
    {
        var asked = Json.Read<EchoSquare2>(JsonParams ?? "") ?? new();
        AskForPost(asked, post =>
        {
            // The list is entered before SetImInfo, because that writes to the model of the square
            // which Enter creates; without a square it does nothing.
            EchoPage.OpenEchoList(new()
            {
                type = 1, echo_type = EchoType.echolist, _isIMfirsh = true, _isFromIM = true,
                show_off_list =
                [
                    new()
                    {
                        userid = post.UserId, nickname = post.NickName, profile = post.Profile, dress_data = post._DressDataStr,
                        action_data = post._ActionDataStr, show_data = post._ShowDataStr, create_time = post.CreateTime, privacy_status = post.PrivacyStatus,
                        show_off_id = post.ShowOffId, uniquely_id = post.ShowOffId, lon = post.Lon, lat = post.Lat,
                    },
                ],
            });
            (EchoPage.EchoMachine.CurrentState as EchoListState)?.SetImInfo(asked);
        });
    }
}
