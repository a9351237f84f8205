/*
 * Fills the head of a focus page and animates it. A caller sets the fields, calls Hide so that the
 * head is narrow, then Show, which writes the texts and lets it pop up; Open follows when that
 * animation ends and widens it. The online state is shown twice, first as the square knew it and
 * then as the server answers. The static methods serve the rest of the page: the place title, the
 * distance and the report sheet.
 */
using System;
using Extension;

namespace KivoroFramework;

/// <summary>Who one looks at: face, name, when they were here, and how far they are. It pops up, then opens to the right.</summary>
public class SquareFocusHead
{
    const int Official = 9;
    const float WidestName = 322, WidestOnline = 294, WidestPlace = 400;

    public SceneObject Bg, NameArea, Line, OnlineIcon, OnlineState;
    public Image HeadPortrait, ImgOperationIcon;
    public EmojiLabel TxtName;
    public Label TxtDistance, TxtOnlineState;

    /// <summary>
    /// Has to come before Show, since Open takes the width it finds as the closed one.
    /// </summary>
    public void Hide()
    {
        foreach (var part in new[] { NameArea, Line, TxtDistance.SceneObject })
            part.SetActive(false);
    }

    /// <param name="distance">Empty for nobody's business.</param>
    public void Show(string userId, string name, string picture, int userType, OnlineStatus online, string distance, Action opened = null)
    {
        bool isMe = DataManager.IsMe(userId);
        if (string.IsNullOrEmpty(name) && DataManager.GetMyAvatarInfo() is { } me)
            (name, picture) = (me.name, me.avatarUrl);
        // A name is text somebody chose; with markup off, tags in it appear as plain characters.
        TxtName.Markup = false;
        TxtName.Text = name;
        ImgOperationIcon.SceneObject.SetActive(userType == Official);
        // Not awaited, so the head pops up without waiting for the picture.
        _ = HeadPortrait.LoadImageFromUrlAsync(picture);
        ShowOnline(isMe, userId, online);
        AskOnline(isMe, userId);
        TxtDistance.Text = distance;
        // Scale zero, from which the pop-up grows.
        Bg.Transform.LocalScale = default;
        SquareAnimHelper.PlayHeadScaleAnimation(Bg.Transform, null, null, null, () => Open(distance, opened));
    }

    void Open(string distance, Action opened)
    {
        // Measured before the parts are switched on, for the padding below.
        float closed = Bg.Rect.Rect.Width;
        foreach (var part in new[] { NameArea, Line, TxtDistance.SceneObject })
        {
            // The name opens in any case, the line and the distance only if there is a distance to
            // show.
            part.SetActive(part == NameArea || !string.IsNullOrEmpty(distance));
            SquareAnimHelper.PlayOpacityAnimation(part.Transform, null, null);
        }
        SquareHelper.AdjustTextLayout(TxtName, WidestName);
        SquareHelper.AdjustTextLayout(TxtOnlineState, WidestOnline);
        // Runs before the layout is rebuilt, so whatever it changes in the head counts towards the
        // new width. It also runs when there is no row to animate.
        opened?.Invoke();
        if (Bg.Get<HorizontalLayout>() is not { } row)
            return;
        Layout.Rebuild(Bg.Rect);
        float right = row.Padding.Right;
        // Takes the growth off the right padding, so the head starts at its closed width. If it
        // grows from 100 to 260 with a padding of 12, the padding starts at 12 - 160 = -148 and
        // runs back to 12 while the head opens.
        row.Padding = row.Padding with { Right = right - (Bg.Rect.Rect.Width - closed) };
        SquareAnimHelper.PlayRightPaddingAnimation(row, null, null, null, (int)right);
    }

    /// <summary>What the square knew may be old by now.</summary>
    void AskOnline(bool isMe, string userId)
    {
        if (isMe || OnlineStatusManager.Instance.GetOnlineStatus(userId) is not { } wait)
            return;
        wait.completed += () =>
        {
            // The answer may come after the head is gone, and it may be empty; in both cases the
            // first state is left alone.
            if (wait.IsValid && wait.Result is { } now && OnlineIcon != null)
                ShowOnline(false, userId, now);
        };
    }

    void ShowOnline(bool isMe, string userId, OnlineStatus online)
    {
        // The icon needs somebody else with a status above 0. The text does not depend on that, so
        // with status 0 it can stand without the icon.
        OnlineIcon.SetActive(!isMe && online is { Status: > 0 });
        string text = online == null ? null : SquareHelper.GetOnlineStatusText(online, userId);
        TxtOnlineState.Text = text;
        OnlineState.SetActive(!string.IsNullOrEmpty(text));
    }

    /// <summary>Between the buttons.</summary>
    public static void ShowPlace(Label title, SquareMdu mdu)
    {
        title.Markup = false;
        title.Text = SquareMainPanel.TitleOf(mdu.Model.PlaceInfo);
        SquareHelper.AdjustTextLayout(title, WidestPlace);
    }

    /// <summary>On a square that shows another place nobody is far or near.</summary>
    public static string DistanceTo(SquareMdu mdu, string userId, double latitude, double longitude) =>
        mdu is { MduType: SquareMduType.MapSquare, Model.PlaceInfo.PresentPlace: true } && !DataManager.IsMe(userId)
            && DataManager.Instance.MeModel.privacy_area_status == 0
            ? SquareLocationStringHelper.GetMapSquareDistanceStr(latitude, longitude)
            : "";

    /// <summary>Asks before somebody is reported.</summary>
    public static void AskReport(Action report, Action gone = null)
    {
        // The sheet only asks; report runs when its button is chosen.
        SayHiGuidePanel.CloseMySelf();
        UIManager.Instance.ShowUI(UIType.CommonHandlePanel2, new ActionParam
        {
            Key = "global_sheetbutton_general_bottom_report", TextColor = new(238 / 255f, 111 / 255f, 67 / 255f), Action = report, OnDismissAction = gone,
        });
    }
}
