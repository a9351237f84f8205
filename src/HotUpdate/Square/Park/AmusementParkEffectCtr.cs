/// <summary>Rings on the ground where somebody will stand.</summary>
public class AmusementParkEffectCtr(SquareMdu mdu) : SquareBaseCtrl(mdu)
{
    public override void Init() { }
    public override void OnDispose() { }

    public void CreateRippleEffect() { }
    public void DestroyTheFirstEffect() { }
    public void DestroyTheSecondEffect() { }
    public void DestroyTheThirdEffect() { }
}
