/// <summary>
/// What somebody types into a panel stays theirs until it has arrived: it is back in its field after a refusal, when the panel opens again,
/// and after a new start.
/// </summary>
/// <param name="place">What the words are for, such as "notice 1001".</param>
public sealed class TypedWords(string place)
{
    readonly string key = $"typed.{DataManager.GetMyUid()}.{place}";

    public string Text
    {
        get => LocalStorage.GetString(key);
        set
        {
            if (value == Text)
                return;
            if (string.IsNullOrWhiteSpace(value))
                Forget();
            else
                LocalStorage.SetString(key, value);
        }
    }

    /// <summary>They have arrived, or aren't wanted any more.</summary>
    public void Forget() => LocalStorage.Delete(key);
}
