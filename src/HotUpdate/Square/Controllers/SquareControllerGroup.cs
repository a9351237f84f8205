/*
 * Makes the controllers of one square and passes its life on to them. The constructor creates them
 * and fills four lists; Init and OnDispose walk _all, while OnUpdate, OnPause and OnResume walk
 * shorter lists of their own. The order in a list is the order of the calls, so a controller can
 * count on those before it having had their turn. The camera controller is in none of the lists:
 * Init starts it just before SquarePositionCtr. Controllers reach each other through the
 * properties of this group.
 */
using System.Numerics;

/// <summary>All controllers of one square. Every kind of square has them all; each does what its kind needs.</summary>
public class SquareControllerGroup : SquareBaseCtrl
{
    const float CenterHeight = 20;

    // Who is told of what, in this order.
    readonly SquareBaseCtrl[] _all, _updated, _paused, _resumed;

    public SquareControllerGroup(SquareMdu mdu) : base(mdu)
    {
        // A controller's constructor can't use the others, since those below it don't exist yet;
        // such work belongs in Init or later.
        SquareILCtrl = new(mdu);
        SquarePatrolCtr = new(mdu);
        SquareInputCtr = new(mdu);
        SquareAgentCtr = new(mdu);
        SquareSelectCtr = new(mdu);
        SquareDataCtr = new(mdu);
        SquareAgentActorBoundsCtrl = new(mdu);
        SquareCameraCtrl = mdu.Camera.SceneObject.GetOrAdd<SquareCameraController>();
        SquarePositionCtr = new(mdu);
        SquareLoadSortCtrl = new(mdu);
        SquareEchoMatchingCtrl = new(mdu);
        SquareMyUserInfoCtr = new(mdu);
        AmusementParkEffectCtr = new(mdu);
        SquareRandomAnimCtr = new(mdu);
        SquareGroundCtrl = new(mdu);
        SquareCoupleCtrl = new(mdu);
        SquareSoundCtr = new(mdu);
        SquareWeatherCtr = new(mdu);
        // A new controller must be entered here to be started and disposed of, and in the lists
        // below for the calls it handles. A property alone brings it no calls.
        _all =
        [
            SquareILCtrl, SquarePatrolCtr, SquareInputCtr, SquareAgentCtr, SquareSelectCtr, SquareDataCtr, SquareAgentActorBoundsCtrl,
            SquarePositionCtr, SquareLoadSortCtrl, SquareEchoMatchingCtrl, SquareMyUserInfoCtr, AmusementParkEffectCtr, SquareRandomAnimCtr,
            SquareGroundCtrl, SquareCoupleCtrl, SquareSoundCtr, SquareWeatherCtr,
        ];
        // SquareSelectCtr, SquareRandomAnimCtr and SquareCoupleCtrl are left out, so an OnUpdate
        // added to one of them needs an entry here as well.
        _updated =
        [
            SquareILCtrl, SquarePatrolCtr, SquareInputCtr, SquareAgentCtr, SquareDataCtr, SquareAgentActorBoundsCtrl,
            SquarePositionCtr, SquareLoadSortCtrl, SquareEchoMatchingCtrl, SquareMyUserInfoCtr, AmusementParkEffectCtr, SquareGroundCtrl, SquareSoundCtr, SquareWeatherCtr,
        ];
        _paused =
        [
            SquareILCtrl, SquarePatrolCtr, SquareInputCtr, SquareAgentCtr, SquareSelectCtr, SquareDataCtr, SquareAgentActorBoundsCtrl,
            SquarePositionCtr, SquareLoadSortCtrl, SquareEchoMatchingCtrl, SquareMyUserInfoCtr, AmusementParkEffectCtr,
            SquareGroundCtrl, SquareCoupleCtrl, SquareSoundCtr,
        ];
        // SquareAgentCtr comes before SquareAgentActorBoundsCtrl, so agents are made again and
        // resumed before range changes are heard.
        _resumed =
        [
            SquareILCtrl, SquarePatrolCtr, SquareInputCtr, SquareAgentCtr, SquareSelectCtr, SquareDataCtr, SquareAgentActorBoundsCtrl,
            SquarePositionCtr, SquareLoadSortCtrl, SquareEchoMatchingCtrl, SquareMyUserInfoCtr, SquareGroundCtrl, SquareCoupleCtrl,
        ];
    }

    public SquareILCtrl SquareILCtrl { get; }
    public SquarePatrolCtr SquarePatrolCtr { get; }
    public SquareInputCtr SquareInputCtr { get; }
    public SquareAgentCtr SquareAgentCtr { get; }
    public SquareSelectCtr SquareSelectCtr { get; }
    public SquareDataCtr SquareDataCtr { get; }
    public SquareAgentActorBoundsCtrl SquareAgentActorBoundsCtrl { get; }

    /// <summary>Lives on the camera.</summary>
    public SquareCameraController SquareCameraCtrl { get; }

    public SquarePositionCtr SquarePositionCtr { get; }
    public SquareLoadSortCtrl SquareLoadSortCtrl { get; }
    public SquareEchoMatchingCtrl SquareEchoMatchingCtrl { get; }
    public SquareMyUserInfoCtr SquareMyUserInfoCtr { get; }
    public AmusementParkEffectCtr AmusementParkEffectCtr { get; }
    public SquareRandomAnimCtr SquareRandomAnimCtr { get; }
    public SquareGroundCtrl SquareGroundCtrl { get; }
    public SquareCoupleCtrl SquareCoupleCtrl { get; }
    public SquareSoundCtr SquareSoundCtr { get; }
    public SquareWeatherCtr SquareWeatherCtr { get; }

    public override void Init()
    {
        foreach (var controller in _all)
        {
            // The seven controllers ahead of SquarePositionCtr, from SquareILCtrl to
            // SquareAgentActorBoundsCtrl, run their Init before the camera is set up and can't
            // count on it there.
            if (controller == SquarePositionCtr)
                InitCamera();
            controller.Init();
        }
    }

    void InitCamera()
    {
        // TransformNormal turns and scales the direction without adding the root's position, so
        // the result is an offset. With an unturned, unscaled root the camera gets (0, 20, 0); a
        // root of scale 2 would make it 40.
        var up = Vector3.TransformNormal(Vector3.UnitY, SquareMdu.ItemRootRootTrans.LocalToWorld);
        SquareCameraCtrl.Init(SquareMdu, CameraZoomGear.Far, up * CenterHeight, false);
    }

    public override void OnUpdate()
    {
        foreach (var controller in _updated)
            controller.OnUpdate();
    }

    public override void OnPause()
    {
        base.OnPause();
        foreach (var controller in _paused)
            controller.OnPause();
    }

    public override void OnResume()
    {
        base.OnResume();
        foreach (var controller in _resumed)
            controller.OnResume();
    }

    public override void OnDispose()
    {
        // The same order as Init, not the reverse: in its OnDispose a controller finds those
        // before it already disposed of.
        foreach (var controller in _all)
            controller.OnDispose();
    }
}
