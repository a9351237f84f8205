using KivoroFramework.RoomECS;

public class SLightView(WorldBase world) : RoomSystemBase(world)
{
    public override void InitComponnentTypes() => _componenttypes = [nameof(CLightView)];
}
