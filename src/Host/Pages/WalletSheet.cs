/*
 * Opens a sheet with the coin balance and a button that asks the server for a top-up. Show returns
 * a finished task at once; whether coins were given is told only on dismissal, through an event.
 */
using System.Threading.Tasks;
using Host.Bridge;
using Host.Server;
using Host.Shell;
using Newtonsoft.Json.Linq;

namespace Host.Pages;

/// <summary>One's coins, and some more for whoever needs them today.</summary>
static class WalletSheet
{
    public static Task<JToken> Show(PhoneScreen screen, JObject _)
    {
        Popup popup = null;
        var coins = new Label(Say.Coins(screen.Me.Coins), Theme.Title, Theme.Ink, Align.Centre, 1);
        var isFilled = false;
        // Declared before it is built, since its own tap handler refers to it; the same goes for
        // popup.
        Button more = null;
        more = Buttons.Main(Say.Of("phone_wallet_more", Say.Coins(Purse.ATopUp)), () =>
        {
            more.Busy = true;
            screen.Ask("phone/purse/fill", null, answer =>
            {
                more.Busy = false;
                // A failed answer, one of another shape and one without a gift all end in the same
                // message.
                if (answer is not JObject filled || filled.Get("given", 0) == 0) screen.Toast(Say.Of("phone_wallet_tomorrow"));
                else
                {
                    isFilled = true;
                    // The gift is added to the known balance: 120 coins and 50 given show 170.
                    coins.Text = Say.Coins(screen.Me.Coins + filled.Get("given", 0));
                    screen.CountCoins();
                }
            });
        }, "TopUp");
        popup = new Popup(PhoneScreen.Sheet(Say.Of("phone_wallet"), coins, new Label(Say.Of("phone_wallet_line", Say.Coins(Purse.ADay)), Theme.Small, Theme.Quiet, Align.Centre, 3),
            Stack.Column(4, more, Buttons.Plain(Say.Of("phone_wallet_done"), () => popup.Dismiss(), "WalletBack"))), true);
        // Sent on each dismissal, with true once any top-up has succeeded.
        popup.Dismissed = () => screen.Tell("RechargeDialogDismissEvent", new JObject { ["rechargeResult"] = isFilled });
        screen.Show(popup);
        return Task.FromResult<JToken>(null);
    }
}
