/// <summary>
/// Sets a fixed loading text on its label at the start.
/// </summary>
public class LoadingPanel : Behaviour
{
    public Label _ProgressText;

    void Start() => _ProgressText.Text = "Loading......";
}
