/// <summary>One saved copy of the scene's fog, ambient light and sky.</summary>
public static class RenderSettingRecorder
{
    static RenderEnvironment? saved;

    static RenderSettingRecorder() => TestReset.Register(static () => saved = null);

    public static void Input() => saved = RenderEnvironment.Current;

    public static void Output()
    {
        if (saved is { } settings)
            RenderEnvironment.Current = settings;
    }
}
