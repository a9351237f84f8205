using System.Collections.Generic;
using Newtonsoft.Json;
using RecordParams = PersonalHomePageDataModule.RecordParams;

/// <summary>What opened the page.</summary>
public interface IEnterMsg
{
    /// <summary>Whose page it is.</summary>
    string UserId { get; }

    /// <summary>1 when it fills the screen.</summary>
    int CameraFovType { get; set; }

    /// <summary>The post to come back to.</summary>
    RecordParams RecordParams { get; set; }

    bool IsMe() => DataManager.IsMe(UserId);

    bool IsFullScreen();
}

/// <summary>A person's home page.</summary>
public class EnterPersonalHomePageSceneMsg : IEnterMsg
{
    public string userId;
    public int cameraFovType;

    [JsonIgnore] public string UserId => userId;

    [JsonIgnore]
    public int CameraFovType
    {
        get => cameraFovType;
        set => cameraFovType = value;
    }

    [JsonIgnore] public RecordParams RecordParams { get; set; } = new();

    public bool IsFullScreen() => cameraFovType == 1;
}

/// <summary>All posts that somebody made at one place.</summary>
public class PersonalHomePageShowOffHistoryDetailModuleEntryMsg : MapItem, IEnterMsg
{
    [JsonIgnore] public int CameraFovType { get; set; } = 1;
    [JsonIgnore] public RecordParams RecordParams { get; set; } = new();
    [JsonIgnore] public PersonalHomePageDataModule.ShowOffDetailRecordParams ShowOffDetailRecordParams { get; set; } = new();
    [JsonIgnore] public string UserId => show_off?.userid;

    public bool IsFullScreen() => true;

    public void Clear()
    {
        ShowOffDetailRecordParams.allList.detail_list.Clear();
        CurrentPage = 0;
    }
}

/// <summary>Posts that another page of the phone lists.</summary>
public class RecommendDetailEntryMsg : IEnterMsg
{
    /// <summary>What <see cref="open_type"/> means.</summary>
    public const int LastDay = 0, Featured = 1, All = 2, FootPrint = 3, Notice = 4, OtherNotice = 5;

    public int open_type;
    public string user_id, show_off_id;
    public List<string> show_off_list;
    public string create_time;
    public bool is_feature;
    public string from_page;
    public int is_follow_boop_head;
    public string original_show_off_id, original_create_time;
    public bool original_is_feature;
    public string first_showoff_id;

    /// <summary>The page has shown posts. When the one that it comes back to has gone, another one takes its place.</summary>
    [JsonIgnore] public bool HasStood;

    [JsonIgnore] public string UserId => user_id;
    [JsonIgnore] public int CameraFovType { get; set; } = 1;
    [JsonIgnore] public RecordParams RecordParams { get; set; } = new();

    public bool IsFullScreen() => true;
}
