/*
 * Fills the square with a post and those who go with it. LoadOwn puts the post down at once and
 * asks the server for the others; the answer arrives in OnEchoSquareData, which either merges it
 * or falls back to the post alone. Each further load continues from Model.nextEchoId and replaces
 * those shown before. _tempSpaceList holds the present set and is shared with UpdateLocation, and
 * isAskingForEchoes keeps loads from overlapping.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using App.Common.Localization;
using Node = SquareBusinessNodeType;

// A few who answered a post, or said something alike, around its writer.
public partial class SquareDataCtr
{
    const int FirstPost = 1, MyEcho = 3, MostEchoes = 6, UnloadSeconds = 10;
    const float NobodyStays = 5, BeforeSign = 0.5f;

    /// <summary>
    /// Cleared and refilled in place, so others are handed copies of it.
    /// </summary>
    readonly List<EchoListInfo> _tempSpaceList = [];
    Lifetime postEchoesAsked;
    /// <summary>
    /// True from the request until its answer is handled. It blocks a second load and tells the
    /// delayed step in LoadOwn that nothing has come yet.
    /// </summary>
    bool isAskingForEchoes;

    ShowoffRetOfSingleShowoff Shown => Model?.showOffInfo;
    SingleShowOffData HostPost => Shown?.show_off_list?.FirstOrDefault();
    bool IsLeaving => SquareMdu.BusinessNodeManager?.GetCurrentNode()?.NodeType == Node.ShowOffSquareQuitNode;

    /// <summary>Puts the post there, and asks who answered it. Its writer waits for them when they take their time.</summary>
    public EchoListInfo LoadOwn()
    {
        // Everything after this reads HostPost and Shown without a check.
        if (HostPost == null)
            return null;
        PutPosts();
        Model.listNeedShow = [];
        if (Shown.echo_type == EchoType.showoff)
            UIManager.Instance.ShowUI(UIType.ShowOffSquareTipPanel, true, LanguageManager.Instance.GetStringForKey("map_showoff_echo_finding"));
        LoadEchoData();
        // If the answer takes longer than half a second, the post is created without it; a quicker
        // answer creates the items itself.
        life.After(BeforeSign, () =>
        {
            if (isAskingForEchoes && !IsLeaving)
                CreateSquareItems();
        });
        return (EchoListInfo)Model.squareShowOffInfoOwn;
    }

    void PutPosts()
    {
        _tempSpaceList.Clear();
        _tempSpaceList.Add(CreateOwnInfo());
        if (CreateSecondInfo() is { } second)
            _tempSpaceList.Add(second);
        // The old items are dropped before the merge, so that the post and its second are the only
        // ones left.
        Model.SquareItemsDataDic.Clear();
        _ResetView();
        // The post gets index 0 and the second, if there is one, index 1.
        foreach (var (index, post) in _tempSpaceList.Index())
            (post.Index, post.IsHostShowOff, post.TODO_show_off_id) = (index, true, post.UniqueId);
        MergeSquareItems([.. _tempSpaceList], false);
    }

    public EchoListInfo CreateOwnInfo()
    {
        // Kept in the model too, where place texts and tracking look for it.
        var mine = ItemOf(HostPost, FirstPost);
        Model.squareShowOffInfoOwn = mine;
        return mine;
    }

    /// <summary>Null without one.</summary>
    public EchoListInfo CreateSecondInfo() => Shown.show_off_list is [_, { } second, ..] ? ItemOf(second, MyEcho) : null;

    EchoListInfo ItemOf(SingleShowOffData post, int kind) => new()
    {
        ShowOffId = post.show_off_id, UserId = post.userid, NickName = post.nickname, Profile = post.profile,
        _ActionDataStr = post.action_data, _DressDataStr = post.dress_data, _ShowDataStr = post.show_data,
        CreateTime = Shown.echo_type == EchoType.showoff ? "0" : post.create_time,
        Lat = post.lat, Lon = post.lon, PrivacyStatus = post.privacy_status, echo_type = kind,
    };

    public void LoadEchoData()
    {
        // An id left from the last answer means this load replaces people already shown, so the
        // pool is unloaded first.
        if (!string.IsNullOrEmpty(Model.nextEchoId))
            SquareMdu.ControllerGroup.SquareILCtrl.ForceUnLoadAssetForUserPool(UnloadSeconds);
        if (isAskingForEchoes)
            return;
        isAskingForEchoes = true;
        var asked = life.Instead(ref postEchoesAsked);
        // The id of the last answer tells the server where to go on; it is empty on a first load.
        SquareMdu.SquareNetGroup.MapSquareNet.GetEchoSquareData(asked, HostPost.show_off_id, HostPost.userid, Model.imInfo?.echo_id ?? "", Model.nextEchoId,
            Shown.echo_type == EchoType.showoff, Model.imInfo?.scene ?? 0, answer => WhenNobodyIsLookedAt(asked, () => OnEchoSquareData(answer)));
    }

    void OnEchoSquareData(Answer<EchoSquareMsg> answer)
    {
        // An answer that comes while the square is being left, or after its list is gone, is
        // dropped.
        if (Shown == null || IsLeaving)
            return;
        isAskingForEchoes = false;
        SquareDataServerReplied = true;
        // An empty list is a failure only in a showoff square. In an echo square it is a valid
        // answer and is merged like any other.
        if (answer.Value is not { } message || message.echo_list is not { Count: > 0 } && Shown.echo_type == EchoType.showoff)
        {
            OnErrorProcess(answer.IsUnknown);
            return;
        }
        (Model.GetShowOffSquareDataDone, Model.LoadOk, Model.isError) = (true, true, false);
        _lastMergeSquareDataTime = Time.Local;
        MergeEchoSquareData(message);
    }

    /// <summary>The post stands alone; for good when nobody has said anything alike.</summary>
    void OnErrorProcess(bool isUnknown)
    {
        // Emptied so that a refresh reports that there is nothing more, and a later answer counts
        // as a first one.
        Model.nextEchoId = "";
        PutPosts();
        Model.GetShowOffSquareDataDone = Model.isError = Model.LoadOk = true;
        CreateSquareItems();
        UIManager.Instance.ShowBusinessNodeBindUI(UIType.ShowOffSquareUnselectedPanel, SquareMdu);
        // Someone in an echo square, or without a proper answer, gets the network message and
        // stays. Only a showoff square known to be empty goes on to close itself.
        if (isUnknown || Shown.echo_type != EchoType.showoff)
        {
            UIManager.Instance.ShowMessageWithKey("global_networkerrorpage_network_popup_error");
            return;
        }
        // The user may leave during these five seconds, so leaving is tested again before the quit
        // node is pushed.
        life.After(NobodyStays, () =>
        {
            UIManager.Instance.ShowMessageWithKey("map_showoff_echo_toast_noecho");
            if (!IsLeaving)
                SquareMdu.BusinessNodeManager.Push(Node.ShowOffSquareQuitNode, null);
        });
    }

    public void MergeEchoSquareData(EchoSquareMsg message)
    {
        Model.EchoTotalNum = message.echo_total;
        // Must be read before the next line overwrites the id: the faces are taken from a first
        // answer only, and later ones leave them alone.
        if (string.IsNullOrEmpty(Model.nextEchoId))
            Model.LatestProfileList = message.latest_profile_list ?? [];
        Model.nextEchoId = message.next_id;
        // The user's own new answer keeps its place beside the post.
        int first = Shown.echo_type == EchoType.echofinish && Shown.m_nBornCount == 0 ? 2 : 1;
        // Asks the previous set, so it has to come before the list is cleared.
        bool isMine = _tempSpaceList.Exists(post => DataManager.IsMe(post.UserId));
        // Starting at 1 there is room for 6, at indices 1 to 6. Starting at 2 the user's own
        // answers are left out and 5 fit, at 2 to 6.
        var echoes = (message.echo_list ?? []).Where(echo => first == 1 || !DataManager.IsMe(echo.user_id)).Take(MostEchoes + 1 - first).ToList();
        _tempSpaceList.Clear();
        _tempSpaceList.AddRange(echoes.Select((echo, index) => ItemOf(echo, first + index, isMine)));
        Model.EchoShowOffs = [.. _tempSpaceList];
        _ResetView();
        MergeSquareItems([.. _tempSpaceList], false);
        // Needs the merged count, which includes the post itself.
        Model.listNeedShow = Pick(Model.SquareItemsDataDic.Count);
        // Raised only after the first index was chosen, so the place beside the post is no longer
        // kept free at the next merge.
        Shown.m_nBornCount++;
        CreateSquareItems();
        // Matches these same messages against the list filled above, so both must still belong
        // together.
        UpdateLocation(echoes);
        UIManager.Instance.ShowBusinessNodeBindUI(UIType.ShowOffSquareUnselectedPanel, SquareMdu);
        if (Shown.echo_type == EchoType.showoff)
        {
            // The total from the server goes into the text, which can be more than the few shown.
            string found = LanguageManager.Instance.GetStringForKey("map_showoff_echo_found");
            UIManager.Instance.ShowUI(UIType.ShowOffSquareTipPanel, false, found.Replace("%s", FormatUtil.Instance.GetNumberFormat(message.echo_total, true, 0)));
        }
        AddBusinessTrack();
    }

    EchoListInfo ItemOf(EchoListMsg echo, int index, bool isMine)
    {
        bool isAlike = Shown.echo_type == EchoType.showoff;
        var item = new EchoListInfo
        {
            ShowOffId = isAlike ? echo.echo_show_off_id : echo.echo_id, UserId = echo.user_id, NickName = echo.nick_name, Profile = echo.profile,
            _ActionDataStr = echo.action_data, _DressDataStr = echo.dress_data, _ShowDataStr = echo.show_data, CreateTime = echo.create_time,
            IsHostShowOff = isMine, echo_type = echo.echo_type, Index = index,
        };
        // Kept apart because reporting and deleting need the answer's id and its post's id
        // separately.
        if (!isAlike)
            (item.TODO_show_off_id, item.echo_id, item.echo_show_off_id) = (echo.show_off_id, echo.echo_id, echo.echo_show_off_id);
        // Without a readable place the coordinates keep their default of 0.
        if (Place(echo) is { } at)
            (item.Lat, item.Lon) = at;
        return item;
    }

    /// <summary>Who shows what they say at first: about every second one, never the post itself.</summary>
    internal static List<int> Pick(int count)
    {
        // Index 0 is the post and is left out. The lower bound of 0 matters for an empty square,
        // as Range throws on a negative count.
        int[] others = [.. Enumerable.Range(1, Math.Max(count - 1, 0))];
        // Shuffled first, so that taking from the front is a random choice: of 5 on the square 2
        // are taken, of 10 only 3.
        Random.Shared.Shuffle(others);
        return [.. others.Take(Math.Min(count / 2, 3))];
    }

    /// <summary>As which page the square counts.</summary>
    internal string TrackedPage => Shown is not { echo_type: not EchoType.showoff } ? "PageAutoFeedback"
        : DataManager.IsMe(HostPost?.userid) ? "PageEchoListHost" : "PageEchoListFriend";

    /// <summary>
    /// Counts one showing of the post; without an own post in the model both ids are sent as null.
    /// </summary>
    public void AddBusinessTrack() => BusinessTrackHelper.ClickCard(new BusinessTrackHelper.Builder().SetPage(TrackedPage).SetCard("show_off_icon_card")
        .SetParam("friend_id", Model.squareShowOffInfoOwn?.UserId).SetParam("show_off_id", Model.squareShowOffInfoOwn?.ShowOffId));
}
