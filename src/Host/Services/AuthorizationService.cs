/*
 * Tells the 3D part what it may use, and asks the user where the place is concerned. A query only
 * reports; a request may open a dialog, changes the phone's location state if the user agrees, and
 * announces the outcome before it is returned. Other kinds of access are granted without asking.
 */
using System;
using System.Threading.Tasks;
using Host.Bridge;
using Host.Pages;
using Newtonsoft.Json.Linq;

namespace Host.Services;

/// <summary>What the 3D part may use. Only the place is a question on a desktop.</summary>
sealed class AuthorizationService : HostService
{
    const int Granted = 1, Denied = 3;

    readonly PhoneLocation location;
    readonly IPhoneUi ui;
    readonly Action<string, JObject> tell;

    /// <param name="tell">Announces an event to the 3D part.</param>
    public AuthorizationService(PhoneLocation location, IPhoneUi ui, Action<string, JObject> tell) : base("AuthorizationService")
    {
        (this.location, this.ui, this.tell) = (location, ui, tell);
        On("queryAuthorization", p => Status(!IsAboutPlace(p) || location.IsKnown));
        On("requestAuthorization", p => IsAboutPlace(p) ? Ask() : Task.FromResult<JToken>(Status(true)));
    }

    static bool IsAboutPlace(JObject request) => request.Get("authType", "") == "location";

    static JObject Status(bool isGranted) => new() { ["authorizationStatus"] = isGranted ? Granted : Denied };

    async Task<JToken> Ask()
    {
        if (!location.IsKnown)
        {
            // A switched-off location gets other words than one not yet allowed, but agreeing
            // leads to the same state.
            var isOff = location.State == PhoneLocation.Access.SwitchedOff;
            var chosen = await ui.Dialog(new JObject
            {
                ["title"] = Say.Of(isOff ? "phone_location_off" : "phone_location_ask"), ["content"] = Say.Of("phone_location_why"), ["showCancel"] = false,
                ["positive"] = Say.Of(isOff ? "phone_location_switch" : "phone_location_allow"), ["negative"] = Say.Of("phone_location_refuse"),
            });
            // Another answer leaves the state as it was, so the next request asks again while the
            // place is unknown.
            if (chosen == "positive") location.State = PhoneLocation.Access.Allowed;
        }
        // Sent also when no question was needed. The result is read from the location afresh, not
        // from the button.
        tell("EventFinishLocationGuide", new JObject { ["permission"] = location.IsKnown });
        return Status(location.IsKnown);
    }
}
