namespace App.Data.Models;

/// <summary>A post in the form that avatars and bubbles use.</summary>
public class PostModelProxy
{
    /// <summary>Stands for "no animation".</summary>
    public const string DefaultAnimation = "22092821120901010000015";

    public PostDataType ContentType { get; set; } = PostDataType.NoText;

    public PostKivInfo KivInfo { get; set; } = new();

    public void SetStateInfo(state_info info)
    {
        ContentType = info.ContentType;
        KivInfo = new PostKivInfo
        {
            KivIndexType = (PostKivIndexType)info.kiv_index_type,
            KivIndexId = info.kiv_index_id,
            KivIndexUserId = info.UserId,
            PrivilegeType = (PrivilegeType)info.privacy_status,
        };
    }

    public void CopyFrom(PostModelProxy other)
    {
        ContentType = other.ContentType;
        KivInfo = other.KivInfo;
    }
}
