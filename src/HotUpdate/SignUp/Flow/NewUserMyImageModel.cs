using System.Collections.Generic;
using App.Common.Localization;
using Newtonsoft.Json;

namespace KivoroFramework;

/// <summary>The questions about a new person. Each text is there in words, or as a key of one.</summary>
public class NewUserMyImageModel
{
    public class OptionsItem
    {
        public string option_letter;
        [JsonProperty("option_text")] public string _option_text;
        public string option_key;

        [JsonIgnore] public string option_text => Text(_option_text, option_key);
    }

    public class ResultItem
    {
        [JsonProperty("question_text")] public string _question_text;
        public string question_key;
        public string question_id;
        [JsonProperty("options")] public List<OptionsItem> _options;
        public List<OptionsItem> option;

        [JsonIgnore] public string question_text => Text(_question_text, question_key);
        [JsonIgnore] public List<OptionsItem> options => _options is { Count: > 0 } ? _options : option;
    }

    static string Text(string words, string key) => string.IsNullOrEmpty(words) ? LanguageManager.Instance.GetStringForKey(key) : words;
}

public static class MyImageNetModel
{
    /// <summary>The first step that a new person hasn't done.</summary>
    public enum RegisterFlowBlockingProgress
    {
        CompleteRegister, UnCompleteGender, UnCompleteAnswer, UnCompleteDressUp, UnCompleteSkinColor,
    }
}

/// <summary>What the server makes of the answers.</summary>
public class AssetListModel
{
    public class Tag_listItem
    {
        public string tag_id, tag_name;
    }

    public List<string> asset_list;
    public List<Tag_listItem> tag_list;

    /// <summary>Of hair, brows and eyes; may be missing.</summary>
    public List<Color_info> color_info;
}
