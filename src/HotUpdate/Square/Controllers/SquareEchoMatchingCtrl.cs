/// <summary>Shows who says something alike. To come.</summary>
public class SquareEchoMatchingCtrl(SquareMdu mdu) : SquareBaseCtrl(mdu)
{
    public override void Init() { }
    public override void OnDispose() { }
}
