/*
 * Holds the close button, which asks the module to quit, and the music button, which flips the
 * sound controller's setting and swaps the icon. SetData picks the first icon from the stored
 * setting.
 */
namespace KivoroFramework;

/// <summary>The way out, and the switch for the music.</summary>
public class BlindBoxMenuPanel : BlindBoxBasePanel<APP.BlindBoxMenuPanelRef, BlindBoxBaseBusinessNode>
{
    BlindBoxSoundCtrl Sound => BlindBoxMdu.CtrlGroup.SoundCtrl;

    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.ButtonClose.OnClick.Add(() => BlindBoxMdu.SendQuit());
        viewRef.ButtonMusic.OnClick.Add(() =>
        {
            Sound.IsPlayMusic = !Sound.IsPlayBGM;
            // Read back from the controller, so the icon follows what it now reports.
            SetMusic(Sound.IsPlayBGM);
        });
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        viewRef.Empty.SetActive(false);
        // The stored flag means muted: with nothing stored, the icon shows music on.
        SetMusic(!CacheStorageUtil.Load(BlindBoxSoundCtrl.MusicKey, false));
    }

    public void SetMusic(bool isOn)
    {
        var icon = viewRef.ButtonMusic.GetInChildren<Image>();
        // A live image on the child named Icon is preferred to the first image found.
        if (viewRef.ButtonMusic.Transform.Find("Icon").Alive()?.Get<Image>() is { IsDestroyed: false } sign)
            icon = sign;
        icon.Sprite = (isOn ? viewRef.ImageIconMusicOn : viewRef.ImageIconMusicOff).Sprite;
    }
}
