using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Host.Records;
using Newtonsoft.Json.Linq;

namespace Host.Pages;

public sealed partial class PhoneScreen
{
    const string SignUpScene = "NewUserOnboardingScene";

    /// <summary>Signs in who is named; nobody for an empty id.</summary>
    public Action<string> SignIn;

    /// <summary>Makes an account for somebody new and signs it in.</summary>
    public Func<Task<bool>> Register;

    /// <summary>Signs in somebody who doesn't want to sign up.</summary>
    public Func<Task<bool>> LookAround;

    public Func<Task<IReadOnlyList<Person>>> KnownPeople;

    /// <summary>Shows the home page of who is signed in now, or how they get there.</summary>
    /// <param name="atOnce">Nothing was there before.</param>
    public void Arrive(string user, bool isNew, bool atOnce = false)
    {
        Containers.Forget();
        (Friends, HasPosted) = ([], false);
        // Nobody answers what somebody else was asked.
        foreach (var popup in popups.Children.OfType<Popup>().ToList()) popup.Dismiss();
        if (user == "" || isNew)
        {
            ShowPerson(new Person(user, ""));
            if (Top is not WelcomePage)
            {
                GoHome();
                Push(new WelcomePage(), atOnce);
            }
            var data = new JObject { ["Mute"] = false, ["UserId"] = user };
            if (isNew) Push(new ScenePage("", SignUpScene, data) { ClosesItself = true }, atOnce);
            return;
        }
        GoHome();
        Greet();
        Unfinished.Offer(this);
    }

    /// <summary>The avatar of a new person is ready.</summary>
    async Task<JToken> Dressed(JObject pictures)
    {
        await KeepPictures(pictures);
        Greet();
        return null;
    }
}
