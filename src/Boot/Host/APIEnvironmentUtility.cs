/// <summary>Which servers the program runs against: preference "serverEnv".</summary>
public static class APIEnvironmentUtility
{
    public enum APIEnvironment { Online, PreOnline, Qa, Dev }

    /// <summary>
    /// Reads the preference anew at each call. The match is exact, so "QA" in capitals counts as
    /// Online like any other unlisted text, and so does a missing key through "prod".
    /// </summary>
    public static APIEnvironment GetAPIEnvironment() => SharePreference.GetString("serverEnv", "prod") switch
    {
        "pre" => APIEnvironment.PreOnline,
        "test" or "qa" => APIEnvironment.Qa,
        "dev" => APIEnvironment.Dev,
        _ => APIEnvironment.Online,
    };

    public static bool IsOnlineEnvironment() => GetAPIEnvironment() == APIEnvironment.Online;

    /// <summary>
    /// The stored text without any mapping; for a missing key it doesn't fall back to "prod".
    /// </summary>
    public static string GetRawEnv() => SharePreference.GetString("serverEnv");
}
