/// <summary>
/// Finds a single image at its path and listens to no button.
/// </summary>
public class UITest : GameForm<UITest>
{
    public const string PrefabName = "UITest";

    [Runtime] public Image EImageImage;

    public override void InitEntity() => EImageImage = Find<Image>("Image");
}
