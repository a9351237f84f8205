/*
 * Shows a web picture 50 units wide with one corner radius for all heights; a new load releases
 * the last.
 */
namespace App.Modules.Common.Player.Bubble;

public class BubbleSmallPictureMono : RoundPicture
{
    const int Width = 50;

    public void Init() { }
    public void SetImage(string url) => Load(url, texture => Show(texture, Width, _ => 0.064f));
    public void SetImageColor(Color color) => _activeImage.Color = color;
    public void Dispose() => Release();

    void OnDestroy() => Dispose();
}
