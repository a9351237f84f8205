/*
 * Holds a user's card as read from JSON, with its tags and the effects that lie on the user. After
 * reading, Complete tidies the two lists; IsFrozen and IsGlitch then look through the effects by
 * name. asset_user_info passes both answers on.
 */
using System.Collections.Generic;
using System.Runtime.Serialization;
using Newtonsoft.Json;

namespace App.Data.Models;

/// <summary>A user's card as the servers write it.</summary>
public class user_info
{
    public string user_id;
    public string nickname;
    public string avatar;
    public int status;
    public string notename_native;
    public string true_nickname;
    public string audit_nickname;
    public string brief_describe;
    public int vip_type;
    public int is_bff;
    public List<Tag> tags;
    public int privacy_area_status;
    [JsonProperty("effect_stack")] public List<EffectStackItem> EffectItems;

    /// <summary>
    /// Called by the JSON reader once the card is filled. Has reads the entries without a null
    /// check, so it relies on lists without null entries.
    /// </summary>
    [OnDeserialized] void Complete(StreamingContext context) => (tags, EffectItems) = (tags.WithoutGaps(), EffectItems.WithoutGaps());

    public bool IsFrozen => Has("frozen");
    public bool IsGlitch => Has("glitch");

    /// <summary>
    /// An effect counts while its state is 1: "frozen" with state 0 is not frozen. Without a list
    /// the answer is false.
    /// </summary>
    bool Has(string effect) => EffectItems?.Exists(e => e.EffectName == effect && e.State == 1) == true;

    public class Tag
    {
        public string tag_name_key;
        [JsonProperty("tag_name")] public string _tag_name;
        public string tag_id;

        /// <summary>
        /// Worked out, not stored. It has to be ignored because its name would clash with the JSON
        /// name of _tag_name.
        /// </summary>
        [JsonIgnore]
        public string tag_name => string.IsNullOrEmpty(tag_name_key) ? _tag_name : Common.Localization.LanguageManager.Instance.GetStringForKey(tag_name_key);
    }

    public class EffectStackItem
    {
        [JsonProperty("name")] public string EffectName;
        [JsonProperty("state")] public int State;

        [JsonIgnore] public bool IsFrozen => EffectName == "frozen" && State == 1;
    }
}
