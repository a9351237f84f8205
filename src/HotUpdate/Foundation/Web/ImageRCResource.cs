using System;

public partial class WebImagePool
{
    void Release(ImageRCData data)
    {
        if (--data.count > 0)
            return;
        EngineObject.Destroy(data.texture);
        data.texture = null;
        textures.Remove(data.res);
    }

    /// <summary>One holder's claim on a shared picture; without a picture once it is disposed, and as the clone of such a one.</summary>
    public class ImageRCResource : CallbackWaitBase, IImageResource
    {
        readonly int run = TestReset.Run;
        readonly WebImagePool pool;
        readonly string url_path;
        ImageRCData data;
        Action<ICallbackWaitResult<Texture2D>> _completedResult;
        bool _completedResultSet;

        internal ImageRCResource(WebImagePool pool, ImageRCData data, string address)
        {
            this.pool = pool;
            this.data = data;
            url_path = address;
            if (data != null)
                data.count++;
        }

        ~ImageRCResource()
        {
            if (data is not { } forgotten || run != TestReset.Run)
                return;
            var owner = pool;
            AppBoot.MainThreadCaller.Put(() =>
            {
                YLog.Error("~ImageRCResource: " + forgotten.res.DiskPath);
                owner.Release(forgotten);
            });
        }

        public override bool IsDone => data == null || data.res.IsDone;
        public override bool IsValid => data != null && data.res.IsValid;
        public string Error => null;
        public string Name => data?.res.DiskPath;
        public string ImageLocalFilePath => Name;

        /// <summary>Null until the file is there, and for a file that isn't a picture.</summary>
        public Texture2D Result
        {
            get
            {
                // One that is there stays, also when its file was cleaned away and is on its way again.
                if (data != null && data.texture == null && data.res is { IsDone: true, IsValid: true })
                    data.texture = pool.Decode(data.res);
                return data?.texture;
            }
        }

        /// <summary>Also told when the download fails, and after the handle was disposed.</summary>
        public override event Action completed
        {
            add
            {
                if (data == null)
                    value?.Invoke();
                else
                    data.res.completed += value;
            }
            remove
            {
                if (data != null)
                    data.res.completed -= value;
            }
        }

        public event Action<ICallbackWaitResult<Texture2D>> completedResult
        {
            add
            {
                if (IsDone)
                {
                    value?.Invoke(this);
                    return;
                }
                _completedResult += value;
                if (_completedResultSet)
                    return;
                _completedResultSet = true;
                completed += () =>
                {
                    var callbacks = _completedResult;
                    _completedResult = null;
                    callbacks?.Invoke(this);
                };
            }
            remove => _completedResult -= value;
        }

        public ImageRCResource Clone() => new(pool, data, url_path);

        public void Dispose()
        {
            if (data is not { } held)
                return;
            data = null;
            GC.SuppressFinalize(this);
            pool.Release(held);
            if (held.count <= 0)
                _completedResult = null;
        }
    }
}
