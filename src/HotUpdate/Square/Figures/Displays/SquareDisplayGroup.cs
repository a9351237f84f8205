/// <summary>All views of one square.</summary>
public class SquareDisplayGroup : SquareDisplayBaseGroup
{
    public readonly SquareDisplay SquareDisplay;
    public readonly SquareShowOffDisplay SquareShowOffDisplay;
    public readonly SquareUserDisplay SquareUserDisplay;
    public readonly SquareFloatingDisplay SquareFloatingDisplay;
    public readonly SquarePlimmoDisplay SquarePlimmoDisplay;
    public readonly SquareStatePostDisplay SquareStatePostDisplay;

    readonly SquareDisplayBaseGroup[] all;

    public SquareDisplayGroup(SquareMdu squareMdu) : base(squareMdu) => all =
    [
        SquareDisplay = new(squareMdu), SquareShowOffDisplay = new(squareMdu), SquareUserDisplay = new(squareMdu),
        SquareFloatingDisplay = new(squareMdu), SquarePlimmoDisplay = new(squareMdu), SquareStatePostDisplay = new(squareMdu),
    ];

    public override void Init()
    {
        foreach (var display in all)
            display.Init();
    }

    public override void OnPause()
    {
        foreach (var display in all)
            display.OnPause();
    }

    public override void OnResume()
    {
        foreach (var display in all)
            display.OnResume();
    }

    public override void Dispose()
    {
        foreach (var display in all)
            display.Dispose();
    }

    public void OnUpdate() { }
}

public abstract class SquareDisplayBaseGroup(SquareMdu squareMdu) : IGroup
{
    public readonly SquareMdu SquareMdu = squareMdu;

    public virtual void OnPause() { }
    public virtual void OnResume() { }
}

public class SquareDisplay(SquareMdu squareMdu) : SquareDisplayBaseGroup(squareMdu)
{
    public SquareShowOffDisplay SquareShowOffDisplay => SquareMdu.SquareDisplayGroup.SquareShowOffDisplay;

    public override void Init() { }
    public override void Dispose() { }
    public void Reset() { }
}
