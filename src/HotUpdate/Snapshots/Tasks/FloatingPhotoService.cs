using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Newtonsoft.Json.Linq;

/// <summary>Takes the pictures of those who have met on boats before anybody asks for them: one after the other, and each once.</summary>
public class FloatingPhotoService : Singleton<FloatingPhotoService>
{
    readonly Queue<FloatingPhotoLocalData> _queue = new();
    bool isPhotoing;

    /// <summary>The meeting names a photo that has no id of its own. An id from elsewhere is no path.</summary>
    public static string IdOf(FloatingGeneratePhotoData photo) =>
        string.Concat((string.IsNullOrEmpty(photo.photo?.photo_id) ? photo.FloatingId ?? "" : photo.photo.photo_id).Where(char.IsAsciiLetterOrDigit));

    public static string GetFloatingPhotoPath(string photoId) => SnapshotUtility.GetImgSavePath("Screenshot", ImageRequest.GetFloatingPath(photoId));

    /// <param name="callback">Told the photo's id, whatever came of it: whoever wants the picture looks for its file.</param>
    public void HandleMessage(FloatingGeneratePhotoData photoData, Action<string> callback = null)
    {
        if (File.Exists(GetFloatingPhotoPath(IdOf(photoData))))
        {
            callback?.Invoke(IdOf(photoData));
            return;
        }
        _queue.Enqueue(new() { photoData = photoData, callback = callback });
        if (!isPhotoing)
            Execute();
    }

    async void Execute()
    {
        isPhotoing = true;
        while (_queue.TryDequeue(out var next))
        {
            await SnapshotTaskManager.Instance.StartSnapshotTask(new() { action = FloatingSnapshotTask.Action, param = JObject.FromObject(next.photoData) }, new());
            next.callback?.Invoke(IdOf(next.photoData));
        }
        isPhotoing = false;
    }
}
