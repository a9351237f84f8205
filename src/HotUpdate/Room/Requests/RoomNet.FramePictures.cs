/*
 * Finds the picture in a photo frame in two steps, from object id to address and from address to
 * texture, and keeps the result of each. StartGetPhoteFramIconFromServer asks the server and
 * stores the address in the global cache; GetPhoteFrameIconFromServer needs an address stored
 * there unless the texture is already kept. Both load through ShowFramePicture, which fills the
 * dictionary of textures.
 */
using System;
using System.Collections.Generic;
using System.Linq;

// What hangs in a photo frame, as a small picture for lists.
public partial class RoomNet
{
    readonly Dictionary<string, Texture2D> photoFrameTexDic = [];

    static GlobalCacheModule Known => DataManager.Instance.GlobalCacheModule;
    static string FrameKey(string objectId) => GetCacheKey(DataManager.Instance.CurRoomSpaceId, objectId);

    /// <summary>Asks nobody: what <see cref="StartGetPhoteFramIconFromServer"/> hasn't found yet isn't called back.</summary>
    public void GetPhoteFrameIconFromServer(string objectId, Action<string, Texture2D> callback, bool isForceRefresh)
    {
        // The second null test is Unity's: a destroyed texture still matches the pattern but
        // equals null, and is then loaded again from its address.
        if (!isForceRefresh && photoFrameTexDic.GetValueOrDefault(objectId) is { } kept && kept != null)
            callback?.Invoke(objectId, kept);
        else if (Known.Get<string>(FrameKey(objectId)) is { Length: > 0 } address)
            ShowFramePicture(objectId, address, callback);
    }

    public void StartGetPhoteFramIconFromServer(string objectId, Action<string, Texture2D> callback)
    {
        // Taken before asking, so the answer is stored for the room it was asked about even if the
        // user has moved on by then.
        string key = FrameKey(objectId);
        visit.Fetch<ServerCommonItemGetResultClass>(Contents + "list", new { object_id = objectId, space_id = DataManager.Instance.CurRoomSpaceId }, answer =>
        {
            if (!answer.IsGood)
            {
                UIManager.Instance.ShowMessageWithKey("global_networkerrorpage_network_popup_error");
                return;
            }
            // No entry or no content is stored as "", which the getter's length test takes for no
            // address; the callback isn't called then.
            string address = answer.Value?.list?.FirstOrDefault()?.content ?? "";
            Known.Add(key, address);
            if (address != "")
                ShowFramePicture(objectId, address, callback);
        });
    }

    void ShowFramePicture(string objectId, string address, Action<string, Texture2D> callback) => WebImagePool.SetImage(address, picture =>
    {
        photoFrameTexDic[objectId] = picture;
        callback?.Invoke(objectId, picture);
    }, () => callback?.Invoke(objectId, null));

    /// <summary>
    /// Drops only the texture. The address stays cached, so the next get loads the picture from it
    /// again.
    /// </summary>
    public void RemovePicCache(string objectId) => photoFrameTexDic.Remove(objectId);
}
