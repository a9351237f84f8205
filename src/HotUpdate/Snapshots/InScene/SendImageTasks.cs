/*
 * Sends the written picture on and puts the address that comes back into the shared data and the
 * response. SendImageToNaByQuarnTask stands before the other uploads in the lists and may replace
 * LocalImagePath, which SendImageTask then reads. The subclasses of SendImageTask differ in the
 * store they name. A reply without an address still finishes the step, so the picture isn't lost
 * to the caller.
 */
using System.Collections;
using Newtonsoft.Json;

/// <summary>Hands the picture to the phone app's upload. Without an address it still ends well.</summary>
public abstract class SendImageTask : SnapshotStep
{
    protected abstract string Store { get; }

    protected override void Run()
    {
        var call = NativeManager.SendNativeService(ServiceConstant.ImageService, ServiceConstant.UploadImageAction, new UploadImageClass { path = ShareData.LocalImagePath, type = Store });
        if (call == null)
            FillImageUrl("", "");
        else
            call.completed += () =>
            {
                // An invalid call, unreadable JSON and a reply without url all end in the same
                // empty address.
                var reply = call.IsValid ? Read(Json.TextOf(call.Result)) : null;
                if (string.IsNullOrEmpty(reply?.url))
                    FillImageUrl("", "");
                else
                    FillImageUrl(reply.url, reply.remoteUrl);
            };
    }

    static UploadImageResultDataClass Read(string text)
    {
        try
        {
            return Json.Read<UploadImageResultDataClass>(text);
        }
        catch (JsonException e)
        {
            YLog.Error(e, nameof(SendImageTask));
            return null;
        }
    }

    /// <summary>
    /// Replaces the local path that ServerImagePath held since the picture was taken, even when url
    /// is empty. Finish comes last, so what follows sees the new values.
    /// </summary>
    void FillImageUrl(string url, string remoteUrl)
    {
        ShareData.ServerImagePath = Request.ImageResponse.ServerImagePath = url;
        Request.ImageResponse.RemoteUrl = remoteUrl;
        Finish();
    }
}

public partial class SendImageToUserSpaceTask : SendImageTask
{
    // Written where the kinds of rooms are.
    static partial void AskIsPlace(ref bool isPlace);

    protected override string Store
    {
        get
        {
            bool isPlace = false;
            // Without a body for the partial method the call vanishes and isPlace stays false,
            // which gives "userspace".
            AskIsPlace(ref isPlace);
            return isPlace ? "poi" : "userspace";
        }
    }
}

public class SendImageToHomePageTask : SendImageTask
{
    /// <summary>
    /// The four letters as text, not a missing value.
    /// </summary>
    protected override string Store => "null";
}

/// <summary>On a developer's machine, the picture's address there.</summary>
public class SendImageToNaByQuarnTask : SnapshotStep
{
    protected override void Run() => CoroutineUtility.StartCoroutine(Send());

    IEnumerator Send()
    {
        yield return NativeUtil.UploadPicture(ShareData.LocalImagePath, url =>
        {
            // With an empty url the paths stay those of the file on disk.
            if (!string.IsNullOrEmpty(url))
                ShareData.LocalImagePath = Request.ImageResponse.LocalImagePath = Request.ImageResponse.ServerImagePath = url;
        });
        // Reached after the upload has been waited for, whether or not it gave an address.
        Finish();
    }
}
