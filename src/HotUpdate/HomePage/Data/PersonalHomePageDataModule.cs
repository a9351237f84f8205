/*
 * Holds the state of the open home page in one object that DataManager keeps for its whole life.
 * Assigning EnterParams picks the entry style, and that style then decides which message, return
 * record and id list the getters use. Post lookups go through PersonalHomePagePlayer and answer
 * null, zero, false or empty text until it is set. SetPersonalHomePagePlayer and the two ReSetData
 * methods raise DataOk once a load has its result, and Clear lowers it again. Clear leaves the
 * entry style and message in place, so the same page can be loaded once more.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using App.Data.Models;
using ShowOffItem = ShowOffListURLMsg.ShowOffItem;

public enum LoadingStyle { Circle, Smile }

public class LoadingParams
{
    public bool NeedLoading;
    public LoadingStyle LoadingStyleEnum;
}

/// <summary>The phone hides or shows who is close to whom.</summary>
public class KIntimateRelationshipHideStateChangedMsgData
{
    public bool isHide;
}

/// <summary>What the open home page shows, and how it was opened.</summary>
public class PersonalHomePageDataModule : IDataModule
{
    const string DateFormat = "MM/dd", TimeFormat = "HH:mm";

    public enum EntryStyleEnum { None, PersonalHomePage, ShowOffHistoryDetail, RecommendDetail }

    /// <summary>Whether a post comes with its list, or the viewer went to it.</summary>
    public enum DataUpdateStyleEnum { None, InitLoad, Refresh }

    public class RecordParams
    {
        public string ShowOffId;
    }

    public class ShowOffDetailRecordParams
    {
        public ShowOffDetailList allList = new();
    }

    /// <summary>
    /// Changes only in the setter of EnterParams, together with the message of its kind, so a style
    /// other than None has a message that isn't null.
    /// </summary>
    public EntryStyleEnum EntryStyle { get; private set; }
    public bool DataOk { get; set; }

    /// <summary>The page stands and takes gestures.</summary>
    public bool InitPanelDone { get; set; }

    /// <summary>The viewer may not see this person's posts.</summary>
    public bool ShowUnKnown { get; set; }
    public bool IsRead { get; set; }

    /// <summary>The viewer has just featured the post, or taken that back.</summary>
    public bool IsOperationFeature { get; set; }
    public LoadingParams LoadingParams { get; private set; } = new();
    public RefreshShowOffBubbleParams RefreshShowOffBubbleParams { get; set; }

    /// <summary>Null until the posts are there.</summary>
    public PersonalHomePagePlayer PersonalHomePagePlayer { get; private set; }
    public PersonalHomePageNaMsg PersonalHomePageNaMsg { get; set; }
    public EnterPersonalHomePageSceneMsg EnterPersonalHomePageSceneMsg { get; private set; }
    public RecommendDetailEntryMsg RecommendDetailEntryMsg { get; private set; }
    public PersonalHomePageShowOffHistoryDetailModuleEntryMsg ShowOffHistoryDetailEnterParams { get; private set; }

    /// <summary>The last one decides how the page was opened.</summary>
    public IEnterMsg EnterParams
    {
        // Throws while the style is None, so a page has to be entered before anything reads this,
        // the screen type of an error panel included.
        get => EntryStyle switch
        {
            EntryStyleEnum.PersonalHomePage => EnterPersonalHomePageSceneMsg,
            EntryStyleEnum.ShowOffHistoryDetail => ShowOffHistoryDetailEnterParams,
            EntryStyleEnum.RecommendDetail => RecommendDetailEntryMsg,
            _ => throw new ArgumentOutOfRangeException(nameof(EntryStyle), EntryStyle, null),
        };
        set
        {
            // A type pattern doesn't match null, so null or a message of another type changes
            // nothing. Messages of the other two kinds stay held when a new one comes in.
            switch (value)
            {
                case EnterPersonalHomePageSceneMsg home:
                    (EnterPersonalHomePageSceneMsg, EntryStyle) = (home, EntryStyleEnum.PersonalHomePage);
                    break;
                case PersonalHomePageShowOffHistoryDetailModuleEntryMsg place:
                    (ShowOffHistoryDetailEnterParams, EntryStyle) = (place, EntryStyleEnum.ShowOffHistoryDetail);
                    break;
                case RecommendDetailEntryMsg list:
                    (RecommendDetailEntryMsg, EntryStyle) = (list, EntryStyleEnum.RecommendDetail);
                    break;
            }
        }
    }

    public void Init() => SetLoading(true, LoadingStyle.Smile);

    /// <summary>
    /// Runs when the page reloads or quits. EntryStyle, the entry messages and LoadingParams
    /// survive, because the init state reads them again after a reload.
    /// </summary>
    public void Clear()
    {
        DataOk = ShowUnKnown = false;
        PersonalHomePagePlayer = null;
        PersonalHomePageNaMsg = null;
        RefreshShowOffBubbleParams = null;
        ShowOffHistoryDetailEnterParams?.Clear();
    }

    /// <summary>
    /// Makes a new object each time, so whoever kept the earlier LoadingParams doesn't see the
    /// change.
    /// </summary>
    public void SetLoading(bool needLoading, LoadingStyle style) =>
        LoadingParams = new() { NeedLoading = needLoading, LoadingStyleEnum = style };

    /// <summary>The post that the page in front comes back to; null when another kind of page is in front.</summary>
    public RecordParams GetRecordData()
    {
        // The record comes from the module that is in front now, not from the message held here. A
        // missing module or message ends as null through the two null checks.
        var modules = NAModuleMgr.Instance;
        IEnterMsg message = EntryStyle switch
        {
            EntryStyleEnum.PersonalHomePage => modules.CurrentModule<PersonalHomePageModuleEntry>()?.EnterParams,
            EntryStyleEnum.ShowOffHistoryDetail => modules.CurrentModule<PersonalHomePageShowOffHistoryDetailModuleEntry>()?.EnterParams,
            EntryStyleEnum.RecommendDetail => modules.CurrentModule<RecommendDetailEntry>()?.EnterParams,
            _ => null,
        };
        return message?.RecordParams;
    }

    /// <summary>
    /// Without a record the id is dropped silently. The change lasts only if RecordParams hands out
    /// the held object itself, since nothing is written back.
    /// </summary>
    public void SaveRecordData(string showOffId)
    {
        if (GetRecordData() is { } record)
            record.ShowOffId = showOffId;
    }

    public void RemoveRecordData() => SaveRecordData(null);

    /// <summary>
    /// Needs a player, so SetPersonalHomePagePlayer has to come first. SetShowOff broadcasts before
    /// DataOk is raised, so listeners still see the earlier value of DataOk.
    /// </summary>
    public void ReSetData(ShowOffItem item)
    {
        PersonalHomePagePlayer.SetShowOff(DataUpdateStyleEnum.Refresh, item);
        DataOk = true;
    }

    public void ReSetData() => DataOk = true;

    public void SetPersonalHomePagePlayer(PersonalHomePagePlayer player)
    {
        PersonalHomePagePlayer = player;
        DataOk = true;
    }

    /// <summary>
    /// The item is set to null first because the right side of the &amp;&amp; doesn't run without a
    /// player, and an out parameter needs a value on every way out.
    /// </summary>
    public bool PreviousShowOff(out ShowOffItem item)
    {
        item = null;
        return PersonalHomePagePlayer != null && PersonalHomePagePlayer.GetPreviousShowOff(out item);
    }

    public bool NextShowOff(out ShowOffItem item)
    {
        item = null;
        return PersonalHomePagePlayer != null && PersonalHomePagePlayer.GetNextShowOff(out item);
    }

    List<ShowOffItem> Posts => PersonalHomePagePlayer?.GetShowOffList();

    public ShowOffItem GetShowOff(string showOffId) => PersonalHomePagePlayer?.GetShowOff(showOffId);
    /// <summary>
    /// A negative index or one past the end gives null instead of throwing. With three posts, index
    /// 3 gives null, and GetTitleData(3) turns that into empty text.
    /// </summary>
    public ShowOffItem GetShowOff(int index) => Posts?.ElementAtOrDefault(index);
    public int GetShowOffListCount() => Posts?.Count ?? 0;
    public bool NeedShowFootPrints() => PersonalHomePagePlayer?.GetShowOffMsg()?.ShowOffListURLMsg?.NeedShowFootPrint ?? false;
    /// <summary>
    /// Zero is also the answer without an entry style or a player, so it doesn't prove that the
    /// post is first, or there at all.
    /// </summary>
    public int GetShowOffIndex(string showOffId) =>
        EntryStyle == EntryStyleEnum.None ? 0 : PersonalHomePagePlayer?.GetShowOffIndex(showOffId) ?? 0;

    /// <summary>
    /// A place takes its ids from the list that its entry message gathers page by page. The player
    /// trims a separate list, so these ids can reach further than the posts it holds.
    /// </summary>
    public List<string> GetShowOffIdList() => EntryStyle switch
    {
        EntryStyleEnum.None => null,
        EntryStyleEnum.ShowOffHistoryDetail =>
            ShowOffHistoryDetailEnterParams?.ShowOffDetailRecordParams.allList.detail_list.ConvertAll(post => post.show_off_id),
        _ => Posts?.ConvertAll(post => post.ShowOffID),
    };

    /// <summary>
    /// A post made on 5 March at 14:07 gives "03/05" here and "14:07" from GetTitleTime.
    /// </summary>
    public string GetTitleData(int index) => Text(index, DateFormat);
    public string GetTitleTime(int index) => Text(index, TimeFormat);
    public string GetYear(int index) => GetShowOff(index)?.GetDateTime().Year.ToString(CultureInfo.InvariantCulture) ?? "";
    /// <summary>
    /// True only for a post from an earlier year than the current one in UTC: a post of 2023 shows
    /// its year in 2024, one of 2024 doesn't. A missing post gives false.
    /// </summary>
    public bool ShowYear(int index) => GetShowOff(index) is { } post && post.GetDateTime().Year < Time.Clock.GetUtcNow().Year;

    string Text(int index, string format) => GetShowOff(index) is { } post ? DateText(post.GetDateTime(), format) : "";

    /// <summary>
    /// In a date format "/" and ":" stand for the separators of the culture. The invariant culture
    /// keeps them as written, where a German one would print "03.05".
    /// </summary>
    static string DateText(DateTime at, string format) => at.ToString(format, CultureInfo.InvariantCulture);

    /// <summary>Of a post whose list isn't there yet.</summary>
    public static (string Date, string Time) Texts(DateTime at) => (DateText(at, DateFormat), DateText(at, TimeFormat));

    public bool TryGetNextPage(out List<string> ids)
    {
        ids = null;
        return ShowOffHistoryDetailEnterParams != null && ShowOffHistoryDetailEnterParams.TryGetNextPage(out ids);
    }

    /// <summary>
    /// Takes the post out of the gathered list, and so out of GetShowOffIdList for a place. The
    /// player's own list isn't touched.
    /// </summary>
    public void DeleteShowOffShowOffHistoryDetail(string showOffId) =>
        ShowOffHistoryDetailEnterParams?.ShowOffDetailRecordParams.allList.Remove(showOffId);
}

public partial class DataManager
{
    public PersonalHomePageDataModule PersonalHomePageDataModule { get; } = new();

    partial void InitPersonalHomePage() => PersonalHomePageDataModule.Init();
}
