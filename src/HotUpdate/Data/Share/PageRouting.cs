/*
 * Holds the parameters for opening the host's share page and the answer of its album picker, as
 * plain fields whose names are the JSON keys.
 */
using System.Collections.Generic;

// What the host's pages are opened with, and what they answer.
namespace App.Data.Models;

public class SharePageRouterParams
{
    public string routePath = "share";
    /// <summary>
    /// The @ only lets C# use a keyword as a name; the field and its JSON key are "params". Null
    /// until somebody sets it.
    /// </summary>
    public Dictionary<string, object> @params;
}

/// <summary>The album picker's answer.</summary>
public class KivAlbumPageNABackVo
{
    public string titleText;
    public List<ImageVo> imageModels;
    public List<VideoVo> videoModels;
    public float ratio;

    public class ImageVo
    {
        public string compositedImagePath;
        /// <summary>
        /// Sizes are text here and in VideoVo, while duration and ratio are numbers, so they must
        /// be parsed before any reckoning.
        /// </summary>
        public string imageWidth;
        public string imageHeight;
        public string originImagePath;
        public string Url;
    }

    public class VideoVo
    {
        public string previewImagePath;
        public string compositedVideoPath;
        public string videoHeight;
        public string videoWidth;
        public string imageWidth;
        public string imageHeight;
        public string originVideoPath;
        public float duration;
        public string Url;
        public string ImageUrl;
    }
}
