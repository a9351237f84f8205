using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;

// A post in the middle of its answers.
public partial class SquareDataCtr
{
    const int MostToCompare = 60;

    Lifetime echoesAsked, newEchoesAsked;

    /// <summary>When the latest answer came that is known here, whatever page it stands on.</summary>
    long newestEcho;

    /// <summary>Until the first answer, whatever it is.</summary>
    public bool IsEchoSquareDataLoading { get; private set; }

    /// <summary>Clears the square but for the post itself.</summary>
    public void CreateEchoHost(bool isClickBtnRefreshData)
    {
        if ((Model.EnterEchoSquareParameters?.EchoSquareShowOffInfo ?? Model.EchoHostShowOffInfo) is not { } host)
            return;
        if (!isClickBtnRefreshData)
            Model.EchoHostShowOffInfo = host;
        Model.SquareItemsDataDic.Clear();
        _ResetView();
        MergeSquareItems([host], false);
    }

    /// <summary>One question at a time. The first ones are asked for until they are there.</summary>
    /// <param name="isClickRefreshBtn">The next ones who answered, not the first.</param>
    public void LoadNewEchoSquareData(string showOffId, string userId, string nextId, string lastReadTime, bool isClickRefreshBtn)
    {
        if (IsEchoSquareDataLoading)
            return;
        IsEchoSquareDataLoading = true;
        var asked = life.Instead(ref echoesAsked);
        SquareMdu.SquareNetGroup.MapSquareNet.GetNewEchoSquareData(asked, showOffId, userId, nextId, lastReadTime, isClickRefreshBtn, answer =>
        {
            if (answer.Value is { } message)
            {
                WhenNobodyIsLookedAt(asked, () => LoadNewEchoSquareDataSuccess(message, isClickRefreshBtn));
                return;
            }
            IsEchoSquareDataLoading = false;
            YLog.Notice($"Nobody was found who answered the post: {answer.Error.msg}");
            if (isClickRefreshBtn)
                // Whoever wants others than those who are there taps again.
                asked.End();
            else
            {
                CreateEchoHost(false);
                CreateSquareItems();
            }
            UIManager.Instance.ShowMessageWithKey("global_networkerrorpage_network_popup_error");
        });
    }

    /// <summary>Nobody comes or goes while one looks at somebody.</summary>
    void WhenNobodyIsLookedAt(Lifetime asked, Action then) => asked.Play(async () =>
    {
        await asked.Until(() => SquareMdu.BusinessNodeManager.GetCurrentNode() is not (EchoSquareFocusNode or ShowOffSquareFocusNode), int.MaxValue);
        then();
    });

    void LoadNewEchoSquareDataSuccess(NewEchoSquareMsg message, bool isClickBtnRefreshData)
    {
        IsEchoSquareDataLoading = false;
        (Model.EchoTotalNum, Model.NextId, Model.LastReadTime) = (message.EchoTotal, message.NextId, message.LastReadTime);
        Model.EchoShowOffList = message.EchoList ?? [];
        if (!isClickBtnRefreshData)
        {
            Model.EchoSquarePlimmoInfo = message.SquarePlimmoInfo;
            // Not even the post itself.
            if (message.EchoList is not { Count: > 0 })
                UIManager.Instance.ShowMessageWithKey("echo_post_gone");
            CompareTheNumberOfNewEchoes(message);
        }
        if ((!isClickBtnRefreshData || Model.EchoHostShowOffInfo == null) && message.EchoList is [{ } host, ..])
            Model.EchoHostShowOffInfo = host;
        Model.LatestProfileList = message.LatestProfileList ?? [];
        if (isClickBtnRefreshData)
            CreateEchoHost(true);
        MergeNewEchoSquareData(message);
    }

    /// <summary>Says so when more were announced than came.</summary>
    public void CompareTheNumberOfNewEchoes(NewEchoSquareMsg message)
    {
        if (Model.EnterEchoSquareParameters?.NewEchoNum is { } announced and >= 1 and <= MostToCompare && message.EchoList is { Count: > 0 } echoes
            && echoes.Count(echo => echo.Unread) != announced)
            UIManager.Instance.ShowMessageWithKey("map_echo_echolistpage_toast_all");
    }

    public void MergeNewEchoSquareData(NewEchoSquareMsg message)
    {
        var echoes = message.EchoList ?? [];
        GiveTheirIds(echoes);
        KeepNewest(echoes);
        OnlineStatusManager.Instance.UpdateOnlineStatus([.. echoes.Select(echo => StatusOf(echo.UserId, echo.OnlineStatus)).Where(status => status != null)]);
        _ResetView();
        List<ISquareItemBase> items = [.. echoes];
        if (message.SquarePlimmoInfo is { } creature)
            items.Add(creature);
        MergeSquareItems(items, false);
        Model.GetEchoSquareDataFinish = true;
        // Without answers the post stands alone.
        CreateSquareItems();
    }

    /// <summary>An answer is a post of its own here.</summary>
    static void GiveTheirIds(List<EchoSquareShowOffInfo> echoes)
    {
        foreach (var echo in echoes)
            if (!string.IsNullOrEmpty(echo.EchoShowOffId))
                echo.ShowOffId = echo.EchoShowOffId;
    }

    static long TimeOf(SquareShowOffInfo echo) => long.TryParse(echo.CreateTime, CultureInfo.InvariantCulture, out long time) ? time : 0;

    /// <summary>Tells a screen's square of each new answer to its post.</summary>
    public void HearNewEchoes(Lifetime screen) => EchoNumbers.Hear(screen, (post, _) =>
    {
        if (post == Model.EnterEchoSquareParameters?.ShowOffId)
            LetNewEchoesCome();
    });

    /// <summary>Whoever has answered since comes to the others; the user, too.</summary>
    public void LetNewEchoesCome()
    {
        if (Model.EnterEchoSquareParameters is not { } entered || IsEchoSquareDataLoading)
            return;
        SquareMdu.SquareNetGroup.MapSquareNet.GetNewEchoSquareData(life.Instead(ref newEchoesAsked), entered.ShowOffId, entered.UserId, "", Model.LastReadTime, true, answer =>
        {
            if (answer.Value is not { EchoList: { } echoes } message || IsEchoSquareDataLoading)
                return;
            (Model.EchoTotalNum, Model.LatestProfileList) = (message.EchoTotal, message.LatestProfileList ?? []);
            // Nobody moves while one looks at somebody: they come when one is back.
            if (SquareMdu.BusinessNodeManager.GetCurrentNode() is not EchoSquareWaitInputNode)
                return;
            GiveTheirIds(echoes);
            foreach (var echo in echoes.Where(echo => TimeOf(echo) > newestEcho && !string.IsNullOrEmpty(echo.UniqueId)).ToList())
                LetCome(echo);
            KeepNewest(echoes);
        });
    }

    /// <summary>Whoever has answered before takes their old place.</summary>
    void LetCome(EchoSquareShowOffInfo echo)
    {
        var old = Model.SquareItemsDataDic.Values.OfType<EchoSquareShowOffInfo>().FirstOrDefault(one => one.UserId == echo.UserId);
        Model.SetSquareItemDispose(old);
        Model.EchoShowOffList?.Remove(old);
        Model.EchoShowOffList?.Add(echo);
        Model.AddToSquareItemsDataDic(echo);
        SquareMdu.ControllerGroup.SquarePatrolCtr.TryReplaceSquareItem(old?.UniqueId, echo);
        if (DataManager.IsMe(echo.UserId))
            SquareMdu.ControllerGroup.SquareCameraCtrl.FocusToSquareItem(echo.UniqueId, CameraZoomGear.Far, false, default);
    }

    void KeepNewest(List<EchoSquareShowOffInfo> echoes) => newestEcho = echoes.Select(TimeOf).Append(newestEcho).Max();

    /// <summary>The places to the right and left of the first lie outside a phone's picture: a few people stand before and behind them.</summary>
    void KeepAsideFree(List<ISquareItemBase> items)
    {
        const int right = 1, left = 4, few = 5;
        if (items.Count is < 2 or > few)
            return;
        foreach (int place in new[] { right, left }.Where(place => place < items.Count))
        {
            var free = new SquareEmptyItemInfo { UniqueId = EmptySlot + place };
            items.Insert(place, free);
            Model.AddToSquareItemsDataDic(free);
        }
    }
}
