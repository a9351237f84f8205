/*
 * Shows one picture in a bubble, fetched from the web or read from a local file. Init finds the
 * images and sets the clicks, so it comes before either setter. The base class holds a web
 * picture's resource and _localTexture a local one.
 */
using System;

namespace App.Modules.Common.Player.Bubble;

public class BubblePictureMono : RoundPicture
{
    const int Width = 284;

    public Button theShowBtn;

    Texture2D _localTexture;

    public void Init(Action clickBack, Action showBtnClickAction)
    {
        _bgImage = _bgImage != null ? _bgImage : Transform.FindDeep("BgImage").SceneObject.Get<Image>();
        _activeImage = _activeImage != null ? _activeImage : Transform.FindDeep("ActiveImage").SceneObject.Get<Image>();
        EventTriggerListener.Get(_bgImage.SceneObject).onClick = () => clickBack?.Invoke();
        SetClick(theShowBtn, showBtnClickAction);
    }

    public void SetImage(string url) => Load(url, texture =>
    {
        // The local picture stays up while the web one loads, so its texture goes only now.
        DropLocal();
        Show(texture);
    });

    /// <summary>Only from the app's own folders.</summary>
    public void SetImageFromLocalPath(string localPath)
    {
        // Also drops a pending web load, which could otherwise replace the local picture later.
        Dispose();
        string path = LocalPictures.Own(localPath);
        _localTexture = path == null ? null : MonoUtility.LoadTextureFromFile(path);
        if (_localTexture != null)
            Show(_localTexture);
        else
            _activeImage.Sprite = null;
    }

    /// <summary>
    /// An 800 by 400 texture becomes 142 high and gets 0.12; a square one gets 0.086.
    /// </summary>
    void Show(Texture2D texture) => Show(texture, Width, height => height < Width ? 0.12f : 0.086f);

    void DropLocal()
    {
        EngineObject.Destroy(_localTexture);
        _localTexture = null;
    }

    public void Dispose()
    {
        Release();
        DropLocal();
    }

    void OnDestroy() => Dispose();
}
