/*
 * Holds the state of one cached file and derives from it whether the file is done and valid. A
 * file is queued with Wait, may be moved forward with Hasten, and loads while it has a webRequest.
 * PrepareLater makes a stored file count as loading again while a worker decodes it, and
 * TakePrepared hands out the result.
 */
using System;
using System.IO;
using System.Threading;
using System.Threading.Tasks;

public abstract partial class WebCacheBase
{
    /// <summary>One file of the cache. Done when it neither waits nor loads; valid when there is something on disk.</summary>
    public class WebResource : CallbackWait, IWebResource
    {
        const int TicketBits = 48, LowestPriority = -100;

        internal string Url = "", Version = "", diskFileName = "";
        internal IWebCacheMeta metaData;
        internal WebRequest webRequest;
        internal double webRequestStartTime;
        internal object prepared;
        bool preparing;

        /// <summary>Priority first, then ticket; -1 out of the queue.</summary>
        internal long waitDownload = -1;

        public override bool IsDone => waitDownload < 0 && webRequest == null && !preparing;
        /// <summary>
        /// True while loading as well, so it tells something only once IsDone is true.
        /// </summary>
        public override bool IsValid => !IsDone || metaData is { IsValid: true };
        public bool IsWaiting => waitDownload >= 0;
        public string DiskPath => diskFileName;
        public IWebCacheMeta MetaData => metaData;

        public void Cancel()
        {
            if (webRequest is not { IsDone: false } request)
                return;
            // Taken away before Clear runs, which therefore finds the file done, unless it waits
            // or prepares, and calls nobody.
            webRequest = null;
            request.Abort();
            Clear();
        }

        public bool NeedUpdate(ref string version)
        {
            if (metaData is not { IsValid: true } || !metaData.GreaterThan(Version, version))
                return false;
            version = Version;
            return true;
        }

        public void Complete() => CallAll();

        /// <summary>Counts as loading again until a worker has read the stored file.</summary>
        internal async void PrepareLater(Func<byte[], object> prepare)
        {
            // Set before the first await, so IsDone is false as soon as this call returns.
            preparing = true;
            string path = diskFileName;
            try
            {
                prepared = await Task.Run(() => prepare(File.ReadAllBytes(path)));
            }
            catch (Exception e)
            {
                // Whoever asks for the contents reads it anew, and hears it.
                YLog.Debug($"{path}: {e.Message}");
            }
            // Reached after a failure too, so those who wait are called either way. It comes
            // before Complete, so that they find the file done.
            preparing = false;
            Complete();
        }

        /// <summary>
        /// The first caller gets the object, the next one null until something is prepared again.
        /// </summary>
        public object TakePrepared() => Interlocked.Exchange(ref prepared, null);

        /// <summary>
        /// The smaller number is the more urgent. Priority 100 with ticket 5 becomes 200 &lt;&lt;
        /// 48 | 5. A priority below -100 would turn negative and read as not waiting.
        /// </summary>
        internal void Wait(int piority, long ticket) => waitDownload = (long)(piority - LowestPriority) << TicketBits | ticket;

        internal void Hasten(int piority)
        {
            long ticket = waitDownload & ((1L << TicketBits) - 1);
            // Only ever moves forward, and keeps the ticket. Out of the queue, -1 >> 48 is -1,
            // which no priority from -100 up undercuts.
            if (piority - LowestPriority < waitDownload >> TicketBits)
                Wait(piority, ticket);
        }

        internal void Clear()
        {
            // Read before the fields are emptied, since that changes the answer.
            bool wasDone = IsDone;
            Url = Version = "";
            waitDownload = -1;
            webRequest = null;
            metaData = null;
            if (!wasDone)
                CallAll();
        }
    }
}
