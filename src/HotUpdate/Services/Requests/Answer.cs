/// <summary>What came of a question. The value counts only when it is good, else the error says why there is none.</summary>
public readonly record struct Answer<T>(T Value, ServiceBusCaller.RemoteError Error, bool IsGood)
{
    /// <summary>Nobody knows: the server wasn't reached or couldn't answer. Not the same as none, and not a refusal.</summary>
    public bool IsUnknown => !IsGood && PatientCall.IsPassing(Error);
}
