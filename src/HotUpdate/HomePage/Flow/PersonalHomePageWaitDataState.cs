/*
 * Loads the posts of a personal home page and the dress of its avatar, then hands over to the load
 * state. Enter sends the request that fits the entry style, and the answer's handler keeps the
 * posts in _s. If they are ready to be dressed it raises _haveShowOffData, and Update waits until
 * the viewer's own avatar info is there too before SetMyDress finds the equipments and SetData
 * builds the player. A list that holds fewer posts than the server counted goes straight to
 * SetData without equipments. The state changes only in Update, once Data.DataOk is true.
 */
using System.Collections.Generic;
using System.Linq;
using App.Data.Models;
using static PersonalHomePageStateMachine;
using EntryStyle = PersonalHomePageDataModule.EntryStyleEnum;
using ShowOffItem = ShowOffListURLMsg.ShowOffItem;

/// <summary>Asks for the posts that the page was opened for.</summary>
public class PersonalHomePageWaitDataState(PersonalHomePageStateMachine machine) : PersonalHomePageState(machine)
{
    /// <summary>
    /// Update needs both flags before it dresses the avatar. The first is cleared on Exit and
    /// latched by Update, the second is cleared on Enter and raised by the answer handlers.
    /// </summary>
    bool _haveMeData, _haveShowOffData;
    /// <summary>
    /// Posts of the last answer, kept here until Update passes them to SetMyDress.
    /// </summary>
    ShowOffListURLMsg _s;

    static PersonalHomePageNet Net => PersonalHomePageNet.Instance;

    public override void Enter(params object[] args)
    {
        _haveShowOffData = false;
        // An entry from the map must bring its own post data. Without it the state ends its entry
        // here, with no progress reported and no request sent.
        if (Data.EnterParams is PersonalHomePageShowOffHistoryDetailModuleEntryMsg place && !ShowAhead(place))
            return;
        Progress(PersonalHomePageConst.LoadDataProgressValue);
        Request();
    }

    public override void Exit() => _haveMeData = false;

    public override void Update()
    {
        _haveMeData |= DataManager.GetMyAvatarInfo() != null;
        if (_haveShowOffData && _haveMeData)
        {
            // Lowered before the call, so that the following frames don't dress the same posts
            // again while a profile request is still under way.
            _haveShowOffData = false;
            SetMyDress(Data.EnterParams.UserId, _s);
        }
        if (Data.DataOk)
            stateMachine.Enter(StateType.PersonalHomePageLoadState);
    }

    /// <summary>What the map knows already can be seen at once.</summary>
    static bool ShowAhead(PersonalHomePageShowOffHistoryDetailModuleEntryMsg place)
    {
        // Both a missing post and empty show data fail this pattern, so Json.Read gets only text
        // with at least one character.
        if (place.show_off is not { show_data.Length: > 0 } post)
        {
            YLog.Error("ShowOffDetail Native ShowData Is Null");
            return false;
        }
        Messenger.Broadcast(MsgType.ShowOffDetailPreLoadUI, new ShowOffItem
        {
            ShowOffID = post.show_off_id, Userid = post.userid, ShowData = Json.Read<ShowData>(post.show_data),
            CreateTime = post.create_time,
        });
        return true;
    }

    void Request()
    {
        switch (Data.EntryStyle)
        {
            case EntryStyle.PersonalHomePage:
                Net.ShowOffList.Fetch(Opening, new() { content_userid = Data.EnterParams.UserId }, When<ShowOffListURLMsg>(OnHomePage));
                break;
            // The guard also yields the ids to fetch. When there is no next page, no case matches
            // and nothing is requested.
            case EntryStyle.ShowOffHistoryDetail when Data.TryGetNextPage(out var ids):
                Net.FetchShowOffs(Opening, ids, Data.EnterParams.UserId, When<ShowOffDetailList>(OnPlace));
                break;
            case EntryStyle.RecommendDetail when Data.EnterParams is RecommendDetailEntryMsg list:
                RequestList(list);
                break;
        }
    }

    /// <summary>The page says that it can't be shown yet, and begins anew as soon as the server can tell.</summary>
    static System.Action<Answer<T>> When<T>(System.Action<T> take, System.Action<ServiceBusCaller.RemoteError> failed = null) => answer =>
    {
        if (answer.IsGood)
        {
            // When ReloadAfterTrouble returns true the good answer is dropped, and take never sees
            // it.
            if (!Views.ReloadAfterTrouble())
                take(answer.Value);
        }
        else if (failed != null)
            failed(answer.Error);
        else
            PersonalHomePageHelper.LoadFailed();
    };

    /// <summary>Nothing can be tried again with a post that has gone.</summary>
    static void OnPostFailed(ServiceBusCaller.RemoteError error)
    {
        const int gone = 404;
        if ((int)error.code == gone)
            PersonalHomePageHelper.ShowOffIsDelete();
        else
            PersonalHomePageHelper.LoadFailed();
    }

    void RequestList(RecommendDetailEntryMsg list)
    {
        // These three lists record the post they were opened with. FirstOf reads the record back
        // when an entry names no post.
        if (list.open_type is RecommendDetailEntryMsg.Featured or RecommendDetailEntryMsg.All or RecommendDetailEntryMsg.FootPrint)
            Data.SaveRecordData(list.show_off_id);
        var net = Net.RecommendDetail;
        switch (list.open_type)
        {
            case RecommendDetailEntryMsg.LastDay:
                net.FetchTwentyFourHour(Opening, new() { target_userid = list.user_id }, When<ShowOffListURLMsg>(OnLastDay));
                break;
            case RecommendDetailEntryMsg.Featured:
                net.FetchFeaturedShowOff(Opening, new() { target_userid = list.user_id }, When<ShowOffListURLMsg>(OnList));
                break;
            case RecommendDetailEntryMsg.All:
                net.FetchAllShowOff(
                    Opening, new() { show_off_id = list.show_off_id, is_featured = list.is_feature, create_time = list.create_time, is_first = true },
                    When<ShowOffListURLMsg>(OnList, OnPostFailed));
                break;
            case RecommendDetailEntryMsg.FootPrint:
                Details(list.show_off_list, false);
                break;
            case RecommendDetailEntryMsg.Notice or RecommendDetailEntryMsg.OtherNotice:
                Details([list.show_off_id], true);
                break;
            default:
                YLog.Error("RecommendDetailEntryMsg open_type is error");
                break;
        }

        // Fetches posts by id and turns the reply into the same message type as the lists, so that
        // Take can handle both. Notices skip the preloading of resources.
        void Details(List<string> ids, bool isNotice) => Net.FetchShowOffs(Opening, ids, list.user_id, When<ShowOffDetailList>(posts =>
        {
            HideBar();
            Take(PersonalHomePageHelper.GetShowOffListURLMsg(posts, isNotice), !isNotice);
        }));
    }

    void OnHomePage(ShowOffListURLMsg posts)
    {
        _s = posts;
        posts.ShowOffList ??= [];
        PersonalHomePageHelper.PreLoadRes(posts);
        if (!PersonalHomePageMgr.Instance.CheckNaMsg(posts.GetNaMsg(), false))
            return;
        // With 5 posts counted and 3 delivered, the player is built at once without equipments.
        // With 3 of 3, or a count of 0, the flag goes up and Update sees to the dress first.
        if (posts.ShowOffNum != 0 && posts.ShowOffNum != posts.ShowOffList.Count)
            SetData(posts, null);
        else
            _haveShowOffData = true;
    }

    void OnPlace(ShowOffDetailList posts)
    {
        if (posts == null)
        {
            YLog.Error("Footprint focus state, the next page is empty");
            PersonalHomePageHelper.LoadFailed();
            return;
        }
        // A reply that came but holds no details means that the post is gone, while a null reply
        // above counts as a failed load.
        if (posts.DetailListIsNull)
        {
            PersonalHomePageHelper.ShowOffIsDelete();
            return;
        }
        _s = PersonalHomePageHelper.MergeShowOffData(posts, Data.ShowOffHistoryDetailEnterParams);
        // The posts are merged into _s first because the check reads its message. If the check
        // fails, the flag stays down and Update doesn't go on.
        _haveShowOffData = PersonalHomePageMgr.Instance.CheckNaMsg(_s.GetNaMsg(), false);
    }

    static void HideBar() => Net.SetBarActive(false, true);

    void OnList(ShowOffListURLMsg posts)
    {
        HideBar();
        Take(posts, true);
    }

    /// <summary>What the viewer hasn't seen comes first.</summary>
    void OnLastDay(ShowOffListURLMsg posts)
    {
        // False sorts before true and OrderBy is stable, so unread posts lead and each group keeps
        // its order: A read, B unread, C read, D unread becomes B, D, A, C.
        posts.ShowOffList = [.. (posts.ShowOffList ?? []).OrderBy(post => post.IsRead)];
        posts.isNeedSendReadAll = posts.ShowOffList.Exists(post => !post.IsRead);
        OnList(posts);
        // Taken after sorting, so this is the first unread post if there is one. An empty list
        // leaves the id as it was.
        if (posts.ShowOffList is [var first, ..])
            Data.RecommendDetailEntryMsg.first_showoff_id = first.ShowOffID;
    }

    void Take(ShowOffListURLMsg posts, bool preload)
    {
        _s = posts;
        posts.ShowOffList ??= [];
        if (preload)
            PersonalHomePageHelper.PreLoadRes(posts);
        // Unlike OnHomePage this tests the delivered posts, not the count: an empty list raises
        // the flag even when the server counted 5.
        if (posts.ShowOffList.Count != 0 && posts.ShowOffNum != posts.ShowOffList.Count)
            SetData(posts, null);
        else
            _haveShowOffData = true;
    }

    void SetMyDress(string userId, ShowOffListURLMsg posts)
    {
        // The own avatar info is read without a null check, relying on Update having seen it.
        // Anyone else's dress needs a profile request, and a reply without profiles gives null
        // equipments.
        if (DataManager.IsMe(userId))
            SetData(posts, DataManager.GetMyAvatarInfo().assetInfo?.GetEquipments());
        else
            Opening.Fetch(RequestUsers.GetProfileByIdUrl, new { user_id = userId },
                When<UsersInfoMsg>(reply => SetData(posts, reply.user_profile_list?.FirstOrDefault()?.user_asset)));
    }

    void SetData(ShowOffListURLMsg posts, Equipments equipments)
    {
        var message = new ShowOffMsg { ShowOffListURLMsg = posts };
        var player = new PersonalHomePagePlayer();
        player.SetShowOffMsg(message);
        player.SetUserEquipments(equipments);
        // The player gets its posts and equipments before Data receives it, and the first post is
        // chosen last.
        Data.SetPersonalHomePagePlayer(player);
        player.SetShowOff(PersonalHomePageDataModule.DataUpdateStyleEnum.InitLoad, FirstOf(message));
    }

    /// <summary>The post that was asked for, or the one where the viewer was before.</summary>
    static ShowOffItem FirstOf(ShowOffMsg posts)
    {
        if (Data.EnterParams is not RecommendDetailEntryMsg { show_off_id.Length: > 0 } list)
            return posts.GetShowOff(Data.GetRecordData()?.ShowOffId) ?? posts.GetDefaultShowOff();
        // A named post that isn't found gives null on the first load. Once a post has been found,
        // HasStood stays set on the entry message, so a later load without that post falls back to
        // the default one.
        var wanted = posts.GetShowOff(list.show_off_id) ?? (list.HasStood ? posts.GetDefaultShowOff() : null);
        list.HasStood |= wanted != null;
        return wanted;
    }
}
