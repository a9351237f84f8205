using System;
using System.Collections;
using System.IO;
using System.Linq;
using System.Text;

/// <summary>Where an uploaded file can be reached.</summary>
public class NartiveUrlResult
{
    public string nativeUrl;
}

/// <summary>The development machine's answer.</summary>
public class HttpData
{
    public int code;
    public string result, msg, tips;
}

// Copies of pictures and sounds for a developer's machine. Nothing leaves the device in the online environment.
public static partial class NativeUtil
{
    static readonly string[] pictureFields =
    [
        nameof(SnapshotResponseBean.a_pose_path), nameof(SnapshotResponseBean.empty_state_path), nameof(SnapshotResponseBean.has_state_path),
        nameof(SnapshotResponseBean.head_path), nameof(SnapshotResponseBean.toy_card_path), nameof(SnapshotResponseBean.group_chat_path),
        nameof(SnapshotResponseBean.collocation_path), nameof(SnapshotResponseBean.sit_state_path),
    ];

    static bool CanUpload => EditorDebugController.Instance != null && EditorDebugController.Instance.isDebug && !APIEnvironmentUtility.IsOnlineEnvironment();

    public static IEnumerator UploadPictureToNative(ServiceBusCaller.Result result, SnapshotResponseBean response, Action callback = null)
    {
        foreach (var field in pictureFields.Select(typeof(SnapshotResponseBean).GetField))
        {
            if (field.GetValue(response) is string path)
                yield return UploadPicture(path, url => field.SetValue(response, url));
        }
        if (result != null)
            result.Value = response;
        callback?.Invoke();
    }

    /// <param name="done">Gets the address; it isn't run when there is none.</param>
    public static IEnumerator UploadPicture(string path, Action<string> done)
    {
        if (!CanUpload)
            yield break;
        var bytes = Encoding.UTF8.GetBytes(Convert.ToBase64String(File.ReadAllBytes(path)));
        yield return Upload(bytes, "text/plain", Path.GetFileName(path), "Screenshot", done);
    }

    public static IEnumerator UploadAudioClipToNative(string fileName, byte[] bytes, NartiveUrlResult nativeUrl, string filePath)
    {
        if (CanUpload)
            yield return Upload(bytes, "application/octet-stream", fileName, filePath, url => nativeUrl.nativeUrl = url);
    }

    static IEnumerator Upload(byte[] bytes, string type, string fileName, string filePath, Action<string> done)
    {
        using var request = new WebRequest(EditorDebugController.Instance.debugIp + "/uploadFiles", "POST")
            .SetBody(bytes, type).SetHeader("file_name", fileName).SetHeader("file_path", filePath).Send();
        yield return request;
        if (request.Result == WebResult.Success)
            done(Json.Read<HttpData>(request.Text).result);
        else
            yield return null;
    }
}
