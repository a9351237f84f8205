using System;
using System.Globalization;
using System.Linq;
using System.Threading.Tasks;
using Host.Bridge;
using Host.Server;

namespace Host.Services;

/// <summary>Who is signed in on this phone, and the phone's settings.</summary>
public sealed class Account(KeyValueStore preferences)
{
    public const string DemoUser = "20000000";

    /// <summary>Empty while nobody is signed in.</summary>
    public string UserId
    {
        get => preferences.GetString("account.user");
        set => preferences.SaveString("account.user", value);
    }

    /// <summary>Asks something for who is signed in. An answer that comes when they aren't any more is nobody's.</summary>
    public async Task<T> Within<T>(Func<string, Task<T>> ask)
    {
        var user = UserId;
        var answer = await ask(user);
        return user == "" || user == UserId ? answer : throw new ServerError(ServerError.SignedOut, "they have signed out");
    }

    /// <summary>The first step of the sign-up that the user hasn't done; 0 when it is over.</summary>
    public int Phase
    {
        get => preferences.GetInt("account.phase." + UserId);
        set => preferences.SaveInt("account.phase." + UserId, value);
    }

    /// <summary>Who has been signed in here and can be again, the latest first.</summary>
    public string[] Known
    {
        get => preferences.GetString("account.known").Split(' ', StringSplitOptions.RemoveEmptyEntries);
        private set => preferences.SaveString("account.known", string.Join(' ', value));
    }

    public void Remember() => Known = [UserId, .. Known.Where(id => id != UserId)];

    /// <summary>What the server last said of the user; empty until it has.</summary>
    public string Record
    {
        get => preferences.GetString("account.record", "{}");
        set => preferences.SaveString("account.record", value);
    }

    /// <summary>Language tag of the texts, such as "en-US". Until somebody chooses, the computer's own.</summary>
    public string Language
    {
        get => preferences.GetString("account.language", CultureInfo.InstalledUICulture.TwoLetterISOLanguageName == "zh" ? "zh-Hans-SG" : "en-US");
        set => preferences.SaveString("account.language", value);
    }
}
