/*
 * Shows an avatar's frozen or glitch effect once, as soon as its view is complete. IsEffect
 * carries the state between updates and keeps the effect from being started again.
 */
using KivoroFramework.RoomECS;

public class SRoomAvatarView(WorldBase world) : RoomSystemBase(world)
{
    const int Frozen = 1, Glitching = 2;

    public override void InitComponnentTypes() =>
        _componenttypes = [nameof(CRoomAvatarView), nameof(CAvatarFrozenEffect), nameof(CRoomAvatarData)];

    public override void OnUpdate(ComponentGroup group) =>
        ECSUtil.ForEach(group.MetaGroupIndex, group.Types, World,
            static (string _, CRoomAvatarView view, CAvatarFrozenEffect effect, CRoomAvatarData _) =>
            {
                if (effect.IsEffect || !view.IsComplete())
                    return;
                // Set for other effect types too; they show nothing and aren't looked at again
                // until the flag is cleared.
                effect.IsEffect = true;
                if (effect.EffectType == Frozen)
                    view.avatar.ShowFrozenEffect();
                else if (effect.EffectType == Glitching)
                    view.avatar.ShowGlitchEffect();
            });
}
