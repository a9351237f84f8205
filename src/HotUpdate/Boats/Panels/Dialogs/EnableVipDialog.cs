/*
 * Offers membership and shows the route count with it and without it, both from the first route of
 * the environment info. SetData takes that info and the action for BtnKivoro, and InitUI fills in
 * the texts and buttons. BtnKivoro only runs its action; the dialog closes through Cancel, or when
 * a subscription change finds the user a member.
 */
using System;
using System.Globalization;
using App.Common.Localization;
using static Boot.Module.Floating.MVC.Model.FloatingMsg;

namespace KivoroFramework;

/// <summary>Members meet more people a day. It stays until one is a member, or doesn't want to be one.</summary>
public class EnableVipDialog : UIPanelViewRef<APP.EnableVipDialogRef>
{
    FloatingEnvironmentInfo _floatingEnvironmentInfo;
    Action _callback;

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        // With other arguments both fields stay as they are, and without a route the template's
        // texts stay.
        if (args is [FloatingEnvironmentInfo environment, Action callback, ..])
            (_floatingEnvironmentInfo, _callback) = (environment, callback);
        InitUI();
        FloatingBusinessTrackHelper.ViewDialogEnableVipDialogInHomePage();
    }

    protected override void AddMessageHandlers()
    {
        base.AddMessageHandlers();
        Life.Hear(MsgType.OnMembershipSubscribeChange, OnMembershipSubscribeSuccess);
    }

    void InitUI()
    {
        if (_floatingEnvironmentInfo?.RouteList is [var route, ..])
        {
            viewRef.TBoxRouteDes.text = Text("world_floating_homepage_frequency_popup_content_vip", route.VipRouteCount);
            viewRef.TBoxState.text = Text("world_floating_homepage_frequency_popup_content_general", route.DefaultRouteCount);
        }
        viewRef.BtnKivoro.onClick = _callback;
        Get<CustomButton>().onClick = Cancel;

        static string Text(string key, int count) => LanguageManager.Instance.GetStringForKey(key).Replace("%s", count.ToString(CultureInfo.InvariantCulture));
    }

    public override bool OnEscape()
    {
        Cancel();
        return true;
    }

    void Cancel()
    {
        // A second tap while it closes would be tracked as another cancel.
        if (IsCloseing)
            return;
        FloatingBusinessTrackHelper.ClickDialogEnableVipDialogInHomePage("cancel");
        Close();
    }

    void OnMembershipSubscribeSuccess()
    {
        // A change alone isn't enough: if the user is no member after it, the dialog stays.
        if (DataManager.GetMyModel().GetUserIsVip(out _))
            Close();
    }
}
