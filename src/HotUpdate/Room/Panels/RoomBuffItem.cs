/*
 * Fills one row of the boost panel and carries out its two buttons. SetData stores the boost,
 * binds the buttons and draws the row; the icon comes later, when its download completes. Using a
 * boost reports the click, opens the toy page for its kind and closes the panel, while cancelling
 * asks for confirmation before the weather stick is removed. The row owns its image resource and
 * gives it back in OnDestroy.
 */
using System;
using App.Common.Localization;
using static RoomBusinessTrackHelper;
using ImageRCResource = WebImagePool.ImageRCResource;

namespace KivoroFramework;

/// <summary>One boost, and the way to use what brings it.</summary>
public class RoomBuffItem : UIItemViewRef<APP.RoomBuffItemRef>
{
    /// <summary>The texts have what the button leaves.</summary>
    const float Wide = 558, AroundUse = 32 + 32 + 16;

    [Runtime] BuffItemInfo _buffItemInfo;
    [Runtime] bool _isProp;
    [Runtime] ImageRCResource _imageResource;

    static RoomDataModule Room => DataManager.Instance.RoomDataModule;
    static LanguageManager Texts => LanguageManager.Instance;

    /// <summary>Null when none is in effect.</summary>
    static WeatherStickInfo Stick =>
        Room.PersonalRoomData is { current_server_time: > 0 } && Room.GetRoomInfo<RoomInfoNew>()?.weather_stick is { expire_time: > 0 } stick ? stick : null;

    /// <summary>
    /// Call it once for each row: the click handlers are added without removing earlier ones, so a
    /// second call would add them again.
    /// </summary>
    public void SetData(BuffItemInfo boost, bool isProp)
    {
        (_buffItemInfo, _isProp) = (boost, isProp);
        viewRef.BtnUse.OnClick.Add(OnClickUseBtn);
        viewRef.BtnCancel.OnClick.Add(OnClickCancelBtn);
        InitUI();
    }

    void InitUI()
    {
        // Only the weather stick can be shown as in effect and be cancelled, and only in one's own
        // room. For other boosts stick is null, which hides both the text and the cancel button.
        var stick = _buffItemInfo.Name == nameof(BuffType.weather_stick) && Room.IsMeRoom ? Stick : null;
        viewRef.TxtBuff.SceneObject.SetActive(stick != null);
        viewRef.BtnCancel.SceneObject.SetActive(stick != null);
        if (stick != null)
            viewRef.TxtBuff.Text = Texts.GetStringForKey("mine_kzone_weather_ineffect").Replace("%s", Texts.GetStringForKey(stick.asset_name_key));
        LoadIcon();
        CheckButtonLength();
        viewRef.TxtTitle.Text = Texts.GetX7FStringForKeyForJava(_buffItemInfo.Title);
        viewRef.TxtDes.Text = Texts.GetX7FStringForKeyForJava(_buffItemInfo.Text);
        viewRef.BtnUse.SceneObject.SetActive(_isProp);
    }

    void LoadIcon()
    {
        // Without an address nothing is loaded, and the image keeps what it had.
        if (string.IsNullOrEmpty(_buffItemInfo.Icon))
            return;
        var picture = _imageResource = ImageCache.Instance.LoadWebRCImage(_buffItemInfo.Icon, viewRef.ImgBuff.Rect.Rect.Size);
        // The row may be destroyed before the picture arrives, and a failed load has no result; in
        // both cases the sprite isn't touched.
        picture.completed += () =>
        {
            if (this != null && picture.Result != null)
                viewRef.ImgBuff.Sprite = new(picture.Result);
        };
    }

    void CheckButtonLength()
    {
        // Takes the use button's label and the space around it off the full width. A label 78 wide
        // leaves 558 - (78 + 80) = 400. The width is taken off for rows without a use button, too.
        float width = Wide - (viewRef.TxtUse.PreferredWidth + AroundUse);
        foreach (var text in (Graphic[])[viewRef.TxtTitle, viewRef.TxtDes, viewRef.TxtBuff])
            text.Rect.SizeDelta = text.Rect.SizeDelta with { X = width };
    }

    void OnClickUseBtn()
    {
        // A name that is no BuffType opens nothing, but the panel still closes.
        if (Enum.TryParse(_buffItemInfo.Name, out BuffType kind))
            Use(kind);
        UIManager.Instance.CloseUI(UIType.RoomBuffPanel);
    }

    static void Use(BuffType kind)
    {
        // Visitor and roommate have no case, as there is no toy page to open for them here.
        switch (kind)
        {
            case BuffType.weather_stick:
                ClickAtmosphereUse();
                RoomTool.OpenToyPage(KnapsackMenuType.weather_stick);
                break;
            case BuffType.firework:
                ClickFireworksUse();
                RoomTool.OpenToyPage(KnapsackMenuType.firework);
                break;
            case BuffType.fertilizer:
                ClickFlowerSoilUse();
                RoomTool.OpenToyPage(KnapsackMenuType.fertilizer);
                break;
        }
    }

    void OnClickCancelBtn()
    {
        ClickRelieveEffect();
        // The stick is read again at the click, since it may have gone since the row was drawn;
        // the title is then empty.
        string title = Stick is { } stick
            ? Texts.GetStringForKey("mine_kzone_weather_popup_remove").Replace("%s", Texts.GetStringForKey(stick.asset_name_key)) : "";
        // The removal is handed over as an action and isn't run here, so it depends on the answer
        // in the dialog.
        UIManager.Instance.ShowUI(UIType.CommonConfirmPanel2, CommonConfirmPanel2.PanelType.OK_CANCEL, title, "mine_kzone_weather_popup_remove_content",
            (Action)RoomUtil.RemoveWeatherStick, null, Texts.GetStringForKey("mine_kzone_weather_popup_remove_button"),
            Texts.GetStringForKey("global_popupbutton_general_center_think"));
    }

    /// <summary>
    /// Null when the boost had no icon, and then there is nothing to release.
    /// </summary>
    void OnDestroy() => _imageResource?.Dispose();
}

/// <summary>
/// The names are matched against BuffItemInfo.Name, by parsing and by nameof, so renaming a member
/// breaks the match with the data.
/// </summary>
public enum BuffType { weather_stick, firework, fertilizer, visitor, roommate }
