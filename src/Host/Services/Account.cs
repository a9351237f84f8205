using Host.Bridge;

namespace Host.Services;

/// <summary>Who is signed in on this phone, and the phone's settings.</summary>
public sealed class Account(KeyValueStore preferences)
{
    public const string DemoUser = "20000000";

    public string UserId
    {
        get => preferences.GetString("account.user", DemoUser);
        set => preferences.SaveString("account.user", value);
    }

    /// <summary>What the server last said of the user; empty until it has.</summary>
    public string Record
    {
        get => preferences.GetString("account.record", "{}");
        set => preferences.SaveString("account.record", value);
    }

    /// <summary>Language tag of the texts, such as "en-US".</summary>
    public string Language
    {
        get => preferences.GetString("account.language", "en-US");
        set => preferences.SaveString("account.language", value);
    }
}
