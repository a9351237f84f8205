/// <summary>
/// Holds the data of image and video uploads and of their results; only the video pair carries a
/// taskId.
/// </summary>
public class UploadImageClass
{
    public string path, type;
}

public class UploadImageResultDataClass
{
    public string url, remoteUrl;
}

public class UploadVideoClass
{
    public string path, type, taskId;
}

public class UploadVideoResultDataClass
{
    public string url, urlForAccess, taskId;
}
