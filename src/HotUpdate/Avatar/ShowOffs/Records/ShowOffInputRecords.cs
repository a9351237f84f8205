/*
 * Plain data objects with public fields and hardly any logic, filled and read directly by whoever
 * exchanges them. JsonProperty gives the snake_case key where it differs from the field name;
 * other fields go by their own names, so renaming one changes the JSON. ShowOffInputAreaInfo also
 * works out the height of the input area, and ShowoffEnterMsg leaves isQuick out of the JSON while
 * it is false.
 */
using Newtonsoft.Json;

// What the phone app's text and speech input tells the post editor.
namespace App.Data.Models;

public class KeyBoardInputSyncInfo
{
    public string id, inputText, textLanguage;
    public int textCount;
}

public class KeyboardCursorSyncInfo
{
    public string id, changeText;
    public int changeTextCount;
    public float cursorPositionX, cursorPositionY;
}

public class VolumeIntensitySyncInfo
{
    public string id;
    public float intensity;
}

public class SpeechInputSyncInfo
{
    public string id, inputText;
}

public class KeyBoardCloseSyncInfo
{
    public string id;
    public bool isCancel;
    public string inputText;
    public int textCount;
    public string textLanguage;
}

public class ShowOffInputAreaInfo
{
    const int Usual = 360;

    public int navigateHeight, inputHeight;

    /// <summary>
    /// The sum is used unless it is exactly 0, when 360 stands in: 80 and 300 give 380, 0 and 0
    /// give 360.
    /// </summary>
    public int GetInputAreaInfo() => navigateHeight + inputHeight is var height and not 0 ? height : Usual;
}

public class ShowOffKeyBoardNextBtnInfo
{
    public bool show;
}

public class ShowOffSyncAudioInfo
{
    public float intensity;
}

public class ShowOffKeyBoardInputInfo
{
    public string text;
}

/// <summary>One voice of the list.</summary>
public class ShowOffVoiceInfoMsg
{
    [JsonProperty("timbre_id")] public int timbreID;
    public string name, icon;
    [JsonProperty("selected_icon")] public string selectedIcon;
    [JsonProperty("voice_is_selected")] public int voiceIsSelected;
    [JsonProperty("text_is_selected")] public int textIsSelected;
}

public class NAChangeVoiceId
{
    public int audioId;
}

public class ShowOffPrivacySettingsInfo
{
    public int id;
    public string name, icon, outIcon;
}

/// <summary>How the page for a new post is opened.</summary>
public class ShowoffEnterMsg : BaseEnterSceneMsg
{
    public int sourceType;
    public string activityId;

    /// <summary>With the ready-made posts.</summary>
    [JsonProperty(DefaultValueHandling = DefaultValueHandling.Ignore)] public bool isQuick;
}

public class ShowOffOpenParam(int flag, bool isLongTap, string activityId)
{
    public int flag = flag;
    public bool isLongTap = isLongTap;
    public string activityId = activityId;
    /// <summary>
    /// Not a constructor parameter, so it stays false unless it is set afterwards.
    /// </summary>
    public bool isQuick;
}
