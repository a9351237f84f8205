using App.Common.Localization;

/// <summary>What came of a question. The value counts only when it is good, else the error says why there is none.</summary>
public readonly record struct Answer<T>(T Value, ServiceBusCaller.RemoteError Error, bool IsGood)
{
    /// <summary>Nobody knows: the server wasn't reached or couldn't answer. Not the same as none, and not a refusal.</summary>
    public bool IsUnknown => !IsGood && PatientCall.IsPassing(Error);

    /// <summary>What the server wants people to know when it refuses; it says so only in protobuf.</summary>
    public void ShowReason()
    {
        if (!IsGood && !string.IsNullOrEmpty(Error.tips))
            UIManager.Instance.ShowMessage(LanguageManager.Instance.GetX7FLanguage(Error.tips));
    }
}
