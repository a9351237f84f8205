using System.Collections.Generic;
using Newtonsoft.Json.Linq;

/// <summary>What the card of the one in the other boat shows; asked for as soon as somebody comes, so that the card opens at once.</summary>
public class FloatingUserCtrl(FloatingMdu mdu) : FloatingBaseCtrl(mdu)
{
    public const string XEventFloatProfileCardClose = "XEventFloatProfileCardClose";

    const string Pictures = "image_wall";

    /// <summary>By user: what they show of themselves, and their profile.</summary>
    readonly Dictionary<string, JObject> _userDataDic = [], _userInfoDic = [];

    public override void Init()
    {
        FloatingMdu.FloatingNet.GetGreetingKeys(Life);
        Life.Hear(Ctrls.FloatingMessageCtrl.OnFloatingMatchSuccess, state => Fetch(state?.OtherInfo?.Uid));
        Life.HearHost(XEventFloatProfileCardClose, OnCardClosed);
    }

    void Fetch(string uid)
    {
        if (string.IsNullOrEmpty(uid))
            return;
        FloatingMdu.FloatingNet.GetUserContentData(Life, uid, answer =>
        {
            if (!answer.IsGood)
                return;
            answer.Value[Pictures] = (answer.Value[Pictures] as JObject)?["user_visions"];
            _userDataDic[uid] = answer.Value;
        });
        FloatingMdu.FloatingNet.GetUserInfo(Life, uid, answer =>
        {
            if (answer.IsGood)
                _userInfoDic[uid] = answer.Value;
        });
    }

    /// <summary>The card knows the latest.</summary>
    void OnCardClosed(JToken body)
    {
        string uid = (string)body?["user_id"] ?? "";
        if (_userInfoDic.ContainsKey(uid) && body["profile"] is JObject profile)
            _userInfoDic[uid] = profile;
        if (_userDataDic.TryGetValue(uid, out var data))
            data[Pictures] = body[Pictures];
    }

    /// <returns>False when not all of it is known.</returns>
    public bool GetUserData(string uid, out JObject data, out JObject info) => _userDataDic.TryGetValue(uid, out data) & _userInfoDic.TryGetValue(uid, out info);
}
