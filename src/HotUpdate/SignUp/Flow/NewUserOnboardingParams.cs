namespace KivoroFramework;

/// <summary>What the phone app says when it opens the sign-up.</summary>
public class NewUserOnboardingParams
{
    public bool Mute;
    public string UserId = "";
}
