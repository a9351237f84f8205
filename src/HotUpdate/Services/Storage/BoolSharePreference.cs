/// <summary>One switch on the device; its key can get an ending, a user's id say.</summary>
public class BoolSharePreference(string key)
{
    readonly string _key = key;
    string _currentKey = key;

    /// <summary>Replaces an earlier one.</summary>
    public void SetKeyPostfix(string postfix) => _currentKey = _key + postfix;

    public bool GetValue(bool defaultValue = false) => SharePreference.GetBoolean(_currentKey, defaultValue);
    public void SaveValue(bool value) => SharePreference.SaveBoolean(_currentKey, value);
    public void DeleteValue() => SharePreference.DeleteValue(_currentKey);
}
