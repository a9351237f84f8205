/*
 * Builds the fifteen controllers of one page and passes the page's calls on to them, so that
 * FloatingMdu deals with a single controller. The constructor fills the named properties and the
 * array in one go, hence both hold the same objects. Init, update, pause, resume and dispose then
 * walk the array from front to back, in the same direction even at the end.
 */
using System;

/// <summary>All of them, in the order in which they begin, work and end.</summary>
public class FloatingCtrlGroup : FloatingBaseCtrl
{
    readonly FloatingBaseCtrl[] all;

    /// <summary>
    /// The place in the list is the order of calls: with messages first, their Init has run before
    /// chat, scenery and users subscribe to their signals. FloatingMdu.FloatingCtrlGroup is
    /// assigned after this returns, so a controller's constructor can't find its siblings there
    /// yet.
    /// </summary>
    public FloatingCtrlGroup(FloatingMdu mdu) : base(mdu) => all =
    [
        FloatingMessageCtrl = new(mdu), FloatingChatCtrl = new(mdu), FloatingOnlineCtrl = new(mdu), FloatingDataCtrl = new(mdu), FloatingInputCtrl = new(mdu),
        FloatingAvatarComponentCtrl = new(mdu), FloatingSoundCtrl = new(mdu), FloatingWeatherCtrl = new(mdu), FloatingSceneryCtrl = new(mdu), FloatingChatBubbleCtrl = new(mdu),
        FloatingRecoveryCtrl = new(mdu), FloatingUserCtrl = new(mdu), FloatingNpcCtrl = new(mdu), FloatingCampaignScriptCtrl = new(mdu), FloatingVoiceActivityCtrl = new(mdu),
    ];

    public FloatingMessageCtrl FloatingMessageCtrl { get; }
    public FloatingChatCtrl FloatingChatCtrl { get; }
    public FloatingOnlineCtrl FloatingOnlineCtrl { get; }
    public FloatingDataCtrl FloatingDataCtrl { get; }
    public FloatingInputCtrl FloatingInputCtrl { get; }
    public FloatingAvatarComponentCtrl FloatingAvatarComponentCtrl { get; }
    public FloatingSoundCtrl FloatingSoundCtrl { get; }
    public FloatingWeatherCtrl FloatingWeatherCtrl { get; }
    public FloatingSceneryCtrl FloatingSceneryCtrl { get; }
    public FloatingChatBubbleCtrl FloatingChatBubbleCtrl { get; }
    public FloatingRecoveryCtrl FloatingRecoveryCtrl { get; }
    public FloatingUserCtrl FloatingUserCtrl { get; }
    public FloatingNpcCtrl FloatingNpcCtrl { get; }
    public FloatingCampaignScriptCtrl FloatingCampaignScriptCtrl { get; }
    public FloatingVoiceActivityCtrl FloatingVoiceActivityCtrl { get; }

    /// <summary>
    /// An exception from one ends the walk, and those behind it aren't called.
    /// </summary>
    public override void Init() => Array.ForEach(all, static one => one.Init());
    public override void OnUpdate() => Array.ForEach(all, static one => one.OnUpdate());
    public override void OnPause() => Array.ForEach(all, static one => one.OnPause());
    public override void OnResume() => Array.ForEach(all, static one => one.OnResume());
    public override void OnDispose() => Array.ForEach(all, static one => one.OnDispose());
}
