using System;
using System.Collections.Generic;
using App.Common.Localization;
using Boot.Module.Floating.MVC.Model;
using Newtonsoft.Json.Linq;

/// <summary>How many people are out on the water.</summary>
public class FloatingOnlineNumManager : Singleton<FloatingOnlineNumManager>
{
    const string FloatingNumUrl = "matching/api/v1/floating/num";
    const int Exactly = 9999;

    readonly List<(Label Label, string Key)> _tmpTexts = [];
    readonly Lifetime life = new();
    Lifetime polling;
    bool _isUserLogOut;

    /// <summary>Told a number that is another one than before.</summary>
    public Action<int> OnOnlineNumChange { get; set; }
    public int LastOnlineNum { get; set; }
    public int CurrentOnlineNum { get; set; }

    /// <summary>From the program's beginning on, for whoever shows the number.</summary>
    public void Init()
    {
        life.Instead(ref polling);
        var mine = polling;
        mine.Hear(MsgType.UserLogInEvent, () => _isUserLogOut = false);
        mine.Hear(MsgType.UserLogOutEvent, () => _isUserLogOut = true);
        mine.After(1, () =>
        {
            Poll();
            mine.Every(FloatingConst.GetOnlineNumInterval, Poll);
        });
    }

    void Poll()
    {
        if (NAModuleMgr.Instance.CurrentModule<NABaseModuleEntry>() is not (null or NewUserOnboardingModuleEntry or AppBootModuleEntry or EmptyModuleEntry))
            GetFloatingNum();
    }

    /// <summary>Asks for the present number; the old one stays when there is no answer.</summary>
    public void GetFloatingNum()
    {
        if (_isUserLogOut)
            return;
        life.Ask<JObject>(FloatingNumUrl, new { }, answer =>
        {
            if (answer.IsGood && (int?)answer.Value["num"] is { } num && num != LastOnlineNum)
                Change(num);
            else if (!answer.IsGood && !answer.IsUnknown)
                YLog.Error("GetFloatingNum Error" + answer.Error.msg);
        }, again: true);
    }

    void Change(int num)
    {
        LastOnlineNum = CurrentOnlineNum = num;
        OnOnlineNumChange?.Invoke(num);
        _tmpTexts.RemoveAll(static one => one.Label == null);
        foreach (var (label, key) in _tmpTexts)
            Write(label, key);
    }

    /// <summary>Keeps the number in a label.</summary>
    public void RegisterOnlineNumChangeByTMP(Label label, string key)
    {
        Write(label, key);
        if (!_tmpTexts.Exists(one => one.Label == label))
            _tmpTexts.Add((label, key));
    }

    public void UnRegisterOnlineNumChangeByTMP(Label label) => _tmpTexts.RemoveAll(one => one.Label == label);

    void Write(Label label, string key) => label.Text = Tell(key);

    /// <summary>A text with the number in it.</summary>
    public string Tell(string key) =>
        LanguageManager.Instance.GetStringForKey(key).Replace("%s", FormatUtil.Instance.GetNumberFormat(CurrentOnlineNum, false, CurrentOnlineNum > Exactly ? 1 : 0, 0, "+"));
}
