/// <summary>Quality that a page takes, and gives back.</summary>
public static class QualityLifetime
{
    static readonly Lent<int> frameRate = new(() => Runtime.TargetFrameRate, value => Runtime.TargetFrameRate = value);
    static readonly Lent<float> renderScale = new(() => Drawing.RenderScale, value => Drawing.RenderScale = value);

    extension(Lifetime life)
    {
        public void FrameRate(int perSecond) => frameRate.Take(life, perSecond);

        /// <summary>1 draws every pixel.</summary>
        public void RenderScale(float scale) => renderScale.Take(life, scale);
    }
}
