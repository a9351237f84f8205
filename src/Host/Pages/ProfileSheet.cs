using System.Linq;
using System.Threading.Tasks;
using Host.Records;
using Host.Shell;
using Newtonsoft.Json.Linq;

namespace Host.Pages;

/// <summary>A friend's card: who they are, and what one can do together.</summary>
static class ProfileSheet
{
    public static Task<JToken> Show(PhoneScreen screen, string user)
    {
        var ended = new TaskCompletionSource<JToken>(TaskCreationOptions.RunContinuationsAsynchronously);
        var who = screen.Friends.FirstOrDefault(f => f.Id == user) ?? new Friend(user, user == screen.MyId ? screen.Me.Name : Say.Of("phone_someone"), user == screen.MyId ? screen.Me.Picture : null);
        Popup popup = null;
        var talking = screen.Top is ChatPage;
        popup = new Popup(PhoneScreen.Sheet(null,
            new Picture(who.Picture, 52) { Width = 104, Height = 104, Across = Align.Centre, Shadow = Theme.Soft },
            Stack.Column(2, new Label(who.Name, new TextStyle(22, 29, 600), align: Align.Centre, lines: 2), new Label(who.Brief, Theme.Body, Theme.Quiet, Align.Centre, 4)),
            Stack.Column(10,
                talking || user == screen.MyId ? null : Buttons.Main(Say.Of("phone_chat"), () => Leave(() => screen.Push(new ChatPage(who))), "ProfileChat"),
                user == screen.MyId ? null : Buttons.Quiet(Say.Of("phone_report"), () => Leave(() => _ = ReportSheet.Show(screen, new JObject { ["reportedUserId"] = user, ["reportedUserName"] = who.Name })), "ProfileReport"))), true)
        {
            Dismissed = () => ended.TrySetResult(null),
        };
        screen.Show(popup);
        return ended.Task;

        void Leave(System.Action then)
        {
            popup.Dismiss();
            then();
        }
    }
}
