using System.Collections.Generic;
using Newtonsoft.Json;

/// <summary>A post as publishing answers it and as the map shows it.</summary>
public class SingleShowOffData
{
    public string userid, nickname, profile, dress_data, action_data, show_data, create_time;
    public int follow_status;
    public string show_off_id, uniquely_id;
    public double lon, lat;
    public int privacy_status, user_type, num;
    public string desc_key;
    public bool IsQuicklyShowOff;

    /// <summary>The square reads only this one.</summary>
    [JsonProperty] public string nick_name { get => nickname; set => nickname = value; }

    public SquareShowOffInfo ToSquare() => Json.Read<SquareShowOffInfo>(Json.Write(this));
}

public enum EchoType { showoff, echolist, echofinish }

public class ShowoffRetOfSingleShowoff
{
    public List<SingleShowOffData> show_off_list;
    public int type;
    public EchoType echo_type;
    public int m_nBornCount;
    public bool _isIMfirsh, _isFromIM;
}
