/*
 * Adds the shared picture handles to the pool. LoadWebImage looks for a living handle under the
 * url, or else asks the file cache for the file and wraps it in a new ImageResource. That handle
 * decodes when the file completes and then tells its own listeners. Refrence and Release count the
 * users of a handle in a static table, which keeps it from being collected while the count is
 * above zero.
 */
using System;
using System.Collections.Generic;

public partial class WebImagePool
{
    /// <summary>
    /// Keyed by the url as the caller gave it, not by the tagged one. An entry whose handle was
    /// collected stays until the same url is loaded again and overwrites it.
    /// </summary>
    readonly Dictionary<string, WeakReference<ImageResource>> images = [];

    // Kept alive until their callback has run.
    static readonly Dictionary<ImageResource, int> refrence = [];
    static readonly HashSet<ImageRCResource> refrence_ImageRCData = [];

    /// <summary>The older kind of handle: decodes at once, is shared while somebody holds it, and needs no dispose.</summary>
    public ImageResource LoadWebImage(string url)
    {
        // One that couldn't be had is tried again.
        if (images.TryGetValue(url, out var known) && known.TryGetTarget(out var image) && image.IsValid)
            return image;
        string tagged = Tag(url);
        image = new ImageResource(this, GetWebResource(Version, tagged, PictureNames.OfPicture(url), Priority), tagged);
        images[url] = new(image);
        return image;
    }

    internal static void Refrence(ImageResource res) => refrence[res] = refrence.GetValueOrDefault(res) + 1;

    /// <summary>
    /// Undoes one Refrence. A handle that isn't in the table is ignored, so a surplus call does no
    /// harm.
    /// </summary>
    internal static void Release(ImageResource res)
    {
        if (!refrence.TryGetValue(res, out int count))
            return;
        if (count > 1)
            refrence[res] = count - 1;
        else
            refrence.Remove(res);
    }

    public class ImageResource : CallbackWaitResultBase<Texture2D>, IImageResource
    {
        readonly WebImagePool pool;
        readonly WebResource file;
        Texture2D image;

        internal ImageResource(WebImagePool pool, WebResource file, string address)
        {
            this.pool = pool;
            this.file = file;
            // The picture is decoded before CallAll, so listeners find it ready.
            file.completed += () =>
            {
                ReportFailure(file, address);
                if (file.IsValid)
                    image = pool.Decode(file);
                CallAll();
            };
        }

        public override bool IsDone => file.IsDone;
        /// <summary>
        /// True while the file is on its way, so that LoadWebImage shares a pending handle. Once
        /// done, only a decoded picture counts, and a failed handle is replaced at the next load.
        /// </summary>
        public override bool IsValid => !IsDone || image != null;
        public override Texture2D Result => Target;
        public override string Error => null;
        public string Name => image == null ? null : image.Name;

        public Texture2D Target
        {
            get
            {
                // Covers a reader that comes when the file is done but no picture has been decoded
                // yet. Asked before that, the getter logs an error and returns null.
                if (image == null && file.IsDone && file.IsValid)
                    image = pool.Decode(file);
                if (image == null)
                    YLog.Error("Get iamge failed");
                return image;
            }
        }

        /// <summary>
        /// Only looks: unlike Target it neither decodes nor logs.
        /// </summary>
        public bool TryGetTarget(out Texture2D target) => (target = image) != null;

        /// <summary>
        /// Other callers may hold the same handle, so one holder's dispose leaves the picture
        /// alone.
        /// </summary>
        public void Dispose() { }
    }
}
