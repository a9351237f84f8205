/*
 * Keeps the user's own status on the square in step with the server, with their clothes and with
 * their partner. LoadIntimateSquareData fetches the status into Model.CachedStatePostInfo and the
 * item dictionary, then broadcasts how it went. Messages about the couple lead to
 * RefreshViewByCouple, which fetches again and replaces only what differs from the cached post.
 * Posting or deleting a status goes through ForgetStatus, which empties the cache and leaves a
 * flag for IntimateSquareResume to fetch anew.
 */
using System;
using System.Collections;
using Newtonsoft.Json.Linq;

// The user's status, and who belongs to them.
public partial class SquareDataCtr
{
    const string BreakRelation = "QV:BreakIntimateRelation", SigningToken = "QV:SigningToken", Signed = "6";

    /// <summary>
    /// Each kind of request has its own slot, so a question about changes doesn't take the place of
    /// one for the status.
    /// </summary>
    Lifetime statusAsked, changesAsked;
    bool _isIntimateSquareDataAsked, _intimateSquareDataNeedRefreshFlag;

    /// <summary>Somebody has come or gone.</summary>
    public Action<SquareStatePostInfo> OnReceiveIntimateSquareData { get; set; }

    void FollowStatus()
    {
        life.Hear<SingleShowOffData>(MsgType.PostStatusSuccess, OnReceivePostStatusSuccess);
        life.Hear<string>(MsgType.ShowOffDeleteCompleted, OnReceiveShowOffDeleteCompleted);
        life.Hear(MsgType.DressUpCompleted, OnDressUpCompletedToRefresh);
        life.HearMessages(ImType.Couple, OnIMReceive);
    }

    public void IntimateSquareResume()
    {
        if (!_intimateSquareDataNeedRefreshFlag)
            return;
        // Cleared before loading, so that another resume doesn't fetch once more.
        _intimateSquareDataNeedRefreshFlag = false;
        LoadIntimateSquareData();
    }

    /// <summary>One question at a time. After a failure it goes on being asked, and at once when somebody wants it.</summary>
    public void LoadIntimateSquareData()
    {
        if (_isIntimateSquareDataAsked)
            return;
        _isIntimateSquareDataAsked = true;
        SquareMdu.SquareNetGroup.IntimateSquareNet.FetchIntimateSquareInfo(life.Instead(ref statusAsked), OnIntimateSquareDataLoaded);
    }

    void OnIntimateSquareDataLoaded(Answer<SquareStatePostInfo> answer)
    {
        // Cleared for good and bad answers alike; otherwise one failure would block later calls.
        _isIntimateSquareDataAsked = false;
        int message = MsgType.IntimateSquareDataLoadedFailed;
        // A good answer without a user id counts as a failure: the cached post stays and the
        // failed message goes out.
        if (answer is { IsGood: true, Value: { UserId.Length: > 0 } post })
        {
            Model.CachedStatePostInfo = post;
            // The random action has to be chosen before the items are created from this post.
            HandleSingle(post);
            Model.AddToSquareItemsDataDic(post);
            CreateSquareItems();
            message = MsgType.IntimateSquareDataLoadedSuccess;
        }
        if (SquareMdu.MduRunning)
            Messenger.Broadcast(message);
    }

    /// <summary>Who has nothing to say does what fits the time of day.</summary>
    void HandleSingle(SquareStatePostInfo post)
    {
        // When no random animation is found, the post keeps the one it had.
        if (!post.HasState || string.IsNullOrEmpty(post.ActionAssetId))
            post._randomAction = SquareMdu.ControllerGroup.SquareRandomAnimCtr.GetRandomAnim(false) ?? post._randomAction;
    }

    void HandleCouple(SquareStatePostInfo post) => HandleSingle(post);

    IEnumerator OnIMReceive(string action, JToken message, ServiceBusCaller.Result result)
    {
        if (IsAboutCouple(message))
            RefreshViewByCouple();
        yield break;
    }

    /// <summary>Two have signed, or one has left.</summary>
    internal static bool IsAboutCouple(JToken message)
    {
        // A message that isn't a JSON object, or has no content, isn't about the couple.
        if ((message as JObject)?["content"] is not { } content)
            return false;
        // The content may be an object or a string that holds JSON. For "QV:SigningToken" the
        // string {"status":"6"} gives true and {"status":"5"} gives false.
        if (content.Type == JTokenType.String)
            content = Json.Parse((string)content);
        return (string)message["objectName"] switch
        {
            BreakRelation => (bool?)content?["is_breakup"] == true,
            SigningToken => (string)content?["status"] == Signed,
            _ => false,
        };
    }

    /// <summary>Shows what has changed elsewhere: the status, the partner, their clothes, or only what the two have counted.</summary>
    public void RefreshViewByCouple()
    {
        SquareMdu.SquareNetGroup.IntimateSquareNet.FetchIntimateSquareInfo(life.Instead(ref changesAsked), answer =>
        {
            if (answer.Value is not { } post)
            {
                YLog.Error("RefreshViewByCouple failed");
                return;
            }
            if (Model.CachedStatePostInfo is not { } shown)
                return;
            // When ids and clothes are the same, the shown post stays the same object and takes
            // over only the couple's figures.
            if (Sight(shown) == Sight(post))
            {
                // Compared before CoupleInfo is replaced, since afterwards both sides would be
                // equal.
                bool hasCounted = Counted(shown) != Counted(post);
                shown.CoupleInfo = post.CoupleInfo;
                if (hasCounted && SquareMdu.MduRunning)
                    Messenger.Broadcast(MsgType.IntimateSquareDataLoadedSuccess);
                return;
            }
            HandleCouple(post);
            Model.CachedStatePostInfo = post;
            Model.AddToSquareItemsDataDic(post);
            SquareMdu.ControllerGroup.SquareAgentCtr.GetSquareAgentFirst<SquareStatePostAgent>()?.UpdateSquareItemBase(post);
            OnReceiveIntimateSquareData?.Invoke(post);
        });

        // A post without a state counts as "", so a status that has run out differs from the shown
        // one even if its id is unchanged.
        static (string, string, string, string) Sight(SquareStatePostInfo post) =>
            (post.HasState ? post.ShowOffId : "", post.PartnerId, post.Partner is { HasState: true } partner ? partner.ShowOffID : "", post.Partner?.DressData);

        // Without a couple the three values are null. A change from (10, 500, 3) to (11, 500, 3)
        // is enough for a broadcast.
        static (int?, long?, int?) Counted(SquareStatePostInfo post) =>
            post.CoupleInfo?.Couple is { } couple ? (couple.CoupleDays, couple.CoupleScore, couple.CoupleRank) : default;
    }

    void OnReceivePostStatusSuccess(SingleShowOffData post) => ForgetStatus();

    void OnReceiveShowOffDeleteCompleted(string postId)
    {
        // ForgetStatus removes an entry from the dictionary being walked, so the loop ends right
        // after it.
        foreach (var item in Model.SquareItemsDataDic.Values)
            if (item is SquareStatePostInfo post && post.ShowOffId == postId)
            {
                ForgetStatus();
                return;
            }
    }

    /// <summary>Another one is fetched when the square shows again.</summary>
    void ForgetStatus()
    {
        // Set first, because IntimateSquareResume does nothing without it. If the square isn't
        // running, the flag waits for the next resume.
        _intimateSquareDataNeedRefreshFlag = true;
        string me = DataManager.GetMyUid();
        Model.SquareItemsDataDic.Remove(me);
        SquareMdu.ControllerGroup.SquarePatrolCtr.RemoveSquareActorByUniqueId(me);
        Model.CachedStatePostInfo = null;
        if (SquareMdu.MduRunning)
            IntimateSquareResume();
    }

    void OnDressUpCompletedToRefresh()
    {
        if (DataManager.GetMyAvatarInfo()?.assetInfo?.user_asset is not { } outfit || Model.CachedStatePostInfo is not { } post)
            return;
        // A view gets the clothes directly if there is one; the cached post and the dictionary get
        // them in either case.
        if (SquareMdu.ControllerGroup.SquareAgentCtr.GetSquareAgent<SquareStatePostAgent>(DataManager.GetMyUid())?.View is SquareStatePostView view)
            view.RefreshDressUpImmediately(outfit);
        post.DressData = outfit;
        Model.AddToSquareItemsDataDic(post);
    }
}
