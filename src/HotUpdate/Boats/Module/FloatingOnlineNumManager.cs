using System.Collections.Generic;
using System.Globalization;
using App.Common.Localization;
using Newtonsoft.Json.Linq;

/// <summary>How many people are out on the water.</summary>
public class FloatingOnlineNumManager : Singleton<FloatingOnlineNumManager>
{
    const string FloatingNumUrl = "matching/api/v1/floating/num";
    const float PollSeconds = 300;

    readonly List<(Label Label, string Key)> labels = [];

    readonly Lifetime life = new();
    Lifetime polling;

    public int CurrentOnlineNum { get; private set; }

    /// <summary>From the program's beginning on, for whoever shows the number.</summary>
    public void Init()
    {
        life.Instead(ref polling);
        var mine = polling;
        mine.After(1, () =>
        {
            Poll();
            mine.Every(PollSeconds, Poll);
        });
    }

    void Poll()
    {
        if (NAModuleMgr.Instance.CurrentModule<NABaseModuleEntry>() is not (null or NewUserOnboardingModuleEntry or AppBootModuleEntry or EmptyModuleEntry))
            GetFloatingNum();
    }

    /// <summary>Asks for the present number.</summary>
    public void GetFloatingNum()
    {
        new Lifetime().Ask<JObject>(FloatingNumUrl, new { }, answer =>
        {
            if (!answer.IsGood)
                return;
            CurrentOnlineNum = (int?)answer.Value["num"] ?? 0;
            foreach (var (label, key) in labels)
                Write(label, key);
        }, again: true);
    }

    /// <summary>Keeps the number in a label.</summary>
    public void Show(Lifetime life, Label label, string key)
    {
        Write(label, key);
        life.Pair(() => labels.Add((label, key)), () => labels.RemoveAll(one => one.Label == label));
    }

    void Write(Label label, string key) =>
        label.Text = LanguageManager.Instance.GetStringForKey(key).Replace("%s", CurrentOnlineNum.ToString(CultureInfo.InvariantCulture));
}
