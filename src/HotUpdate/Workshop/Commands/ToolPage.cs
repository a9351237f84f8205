/// <summary>A page of the command window: a column of controls, made when it is first shown.</summary>
public abstract class ToolPage : IRoutable
{
    public RectTransform View { get; private set; }

    protected ToolPanel Panel { get; private set; }

    protected abstract void Build();

    public virtual void Show(Params parameters)
    {
        if (View != null)
            return;
        View = (RectTransform)new SceneObject(GetType().Name, ui: true).Transform;
        View.Stretch();
        Panel = new ToolPanel(View);
        Build();
    }

    public virtual void Hide() { }
}
