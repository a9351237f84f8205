using Extension;
using Kivoro.Base.Protobuf;

/// <summary>One of those who have played.</summary>
public class LudoGameSettlementCard : Behaviour
{
    static readonly Color[] colours = [Color.Parse("#FDB0F6"), Color.Parse("#9BFFCB"), Color.Parse("#48C9F8"), Color.Parse("#FFF353")];

    public Label NumTxt, NameTxt, TitleContent;
    public Image Face, NameBg;

    public static Color ColourOf(int seat) => seat >= 0 && seat < colours.Length ? colours[seat] : Color.White;

    public void Show(int rank, int seat, UserInfo user, string title)
    {
        (NumTxt.Text, NameTxt.Text, TitleContent.Text) = (rank.ToString(), TextLooks.Plain(user.NickName), title);
        NameBg.Color = ColourOf(seat);
        if (user.Profile.Length > 0)
            _ = Face.LoadImageFromUrlAsync(user.Profile);
    }
}
