/*
 * Copies changes of the profile's tags and of the location's visibility from events of the host
 * into the user's MeModel. Init subscribes both handlers through one Lifetime, which OnDispose
 * ends. Each handler reads its body with SquarePositionCtr.Read and changes nothing unless the
 * body names the user and carries a value.
 */
using System.Collections.Generic;
using Newtonsoft.Json.Linq;

/// <summary>Keeps up with what the user changes in their profile.</summary>
public class SquareMyUserInfoCtr(SquareMdu mdu) : SquareBaseCtrl(mdu)
{
    const string kProfileTagsUpdated = "kProfileTagsUpdated";
    const string kProfileLocationVisiblePermissionUpdated = "kProfileLocationVisiblePermissionUpdated";

    Lifetime life;

    public override void Init()
    {
        life = new();
        life.HearHost(kProfileTagsUpdated, ProfileTagsUpdated);
        life.HearHost(kProfileLocationVisiblePermissionUpdated, ProfileLocationVisiblePermissionUpdated);
    }

    public override void OnDispose()
    {
        life.End();
    }

    public void ProfileTagsUpdated(JToken body)
    {
        // A body without tags leaves the old ones, while an empty list replaces them.
        if (SquarePositionCtr.Read<TagsUpdate>(body) is { tags: { } tags } update && DataManager.IsMe(update.userid))
            DataManager.Instance.MeModel.tags = tags;
    }

    public void ProfileLocationVisiblePermissionUpdated(JToken body)
    {
        var update = SquarePositionCtr.Read<JObject>(body);
        // The cast to a nullable number gives null only for a missing or null status, so 0 is
        // stored like other values.
        if ((int?)update?["privacy_area_status"] is { } status && DataManager.IsMe((string)update["user_id"]))
            DataManager.Instance.MeModel.privacy_area_status = status;
    }

    class TagsUpdate
    {
        public string userid;
        public List<user_info.Tag> tags;
    }
}
