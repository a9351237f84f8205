/// <summary>Two people beside each other. To come.</summary>
public class SquareCoupleCtrl(SquareMdu mdu) : SquareBaseCtrl(mdu)
{
    public override void Init() { }
    public override void OnDispose() { }
}
