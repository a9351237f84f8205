namespace KivoroFramework;

/// <summary>How a new panel opens; features add their own fields.</summary>
public class OpenUIParams
{
    public bool isPlayAni = true;
}
