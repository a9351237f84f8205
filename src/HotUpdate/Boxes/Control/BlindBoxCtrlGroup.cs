/*
 * Builds the controllers of a visit and passes lifecycle calls on to them one after another. The
 * properties give the controllers access to one another through mdu.CtrlGroup.
 */
using System;

/// <summary>All controllers of a visit, always called in this order.</summary>
public class BlindBoxCtrlGroup : BlindBoxBaseCtrl
{
    /// <summary>
    /// This order also holds for OnDispose, which isn't reversed. An exception in one controller
    /// keeps the call from those behind it.
    /// </summary>
    readonly BlindBoxBaseCtrl[] aryCtrl;

    public BlindBoxDataCtrl DataCtrl { get; }
    public BlindBoxAvatarCtrl AvatarCtrl { get; }
    public BlindBoxCharacterCtrl CharacterCtrl { get; }
    public BlindBoxNetCtrl NetCtrl { get; }
    public BlindBoxMapCtrl MapCtrl { get; }
    public BlindBoxGotchaCtrl GotchaCtrl { get; }
    public BlindBoxPayCtrl PayCtrl { get; }
    public BlindBoxResourceCtrl ResourceCtrl { get; }
    public BlindBoxSoundCtrl SoundCtrl { get; }
    public BlindBoxDressupCtrl DressupCtrl { get; }
    public BlindBoxBusinessTrackCtrl TrackCtrl { get; }

    /// <summary>
    /// Assigns a property and its place in the array together; a controller left out of the array
    /// would get no calls. Their constructors can't reach this group through mdu yet, so work that
    /// needs a sibling belongs in Init.
    /// </summary>
    public BlindBoxCtrlGroup(BlindBoxMdu mdu) : base(mdu) => aryCtrl =
    [
        DataCtrl = new(mdu), AvatarCtrl = new(mdu), CharacterCtrl = new(mdu), NetCtrl = new(mdu), MapCtrl = new(mdu), GotchaCtrl = new(mdu),
        PayCtrl = new(mdu), ResourceCtrl = new(mdu), SoundCtrl = new(mdu), DressupCtrl = new(mdu), TrackCtrl = new(mdu),
    ];

    public override void Init() => Array.ForEach(aryCtrl, c => c.Init());

    public override void OnUpdate()
    {
        foreach (var ctrl in aryCtrl)
            ctrl.OnUpdate();
    }

    public override void OnLateUpdate()
    {
        foreach (var ctrl in aryCtrl)
            ctrl.OnLateUpdate();
    }

    public override void OnPause() => Array.ForEach(aryCtrl, c => c.OnPause());

    public override void OnResume() => Array.ForEach(aryCtrl, c => c.OnResume());

    public override void OnDispose() => Array.ForEach(aryCtrl, c => c.OnDispose());
}
