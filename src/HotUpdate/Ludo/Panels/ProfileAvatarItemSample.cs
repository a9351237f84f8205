/*
 * Shows one seat as an avatar that can be picked as a target. SetData fills it and sends clicks on
 * with the seat; the mark changes only through ShowCircle, which the caller has to call, since a
 * click changes nothing here.
 */
using System;
using Extension;
using KivoroGame;

/// <summary>Somebody whom one may choose for a prop.</summary>
public class ProfileAvatarItemSample : Behaviour
{
    const float Bigger = 1.15f;

    static readonly Color plain = Color.Parse("#EFE7E2"), ring = Color.Parse("#F2776B");

    public Image RoundImage, CircleRoot;
    public Label NameText;
    public Button ProfilePicItemBtn;

    public int Seat { get; private set; }

    public void SetData(int seat, LdRoomUserInfo user, Action<int> clicked)
    {
        Seat = seat;
        // Without a user the name is empty and the picture stays as it was.
        NameText.Text = TextLooks.Plain(user?.NickName ?? "");
        if (user is { Profile.Length: > 0 })
            _ = RoundImage.LoadImageFromUrlAsync(user.Profile);
        ProfilePicItemBtn.OnClick.Add(() => clicked(Seat));
    }

    public void ShowCircle(bool isTarget)
    {
        CircleRoot.Color = isTarget ? ring : plain;
        CircleRoot.Transform.TweenScale(isTarget ? Bigger : 1, .167f).SetEase(Ease.OutBack);
    }
}
