using HotUpdate.Application.Module.Floating.MVC.Model;

/// <summary>One thing that the boats do, from the page's opening to its end.</summary>
public abstract class FloatingBaseCtrl(FloatingMdu mdu)
{
    protected FloatingMdu FloatingMdu => mdu;
    protected FloatingModel Model => mdu.Model;
    protected FloatingCtrlGroup Ctrls => mdu.FloatingCtrlGroup;

    /// <summary>Until the page closes.</summary>
    protected Lifetime Life { get; } = new();

    /// <summary>In front.</summary>
    public bool Running { get; private set; } = true;

    public virtual void Init() { }
    public virtual void OnUpdate() { }
    public virtual void OnPause() => Running = false;
    public virtual void OnResume() => Running = true;

    public virtual void OnDispose()
    {
        Running = false;
        Life.End();
    }
}

public class FloatingCtrlGroup
{
    readonly FloatingBaseCtrl[] all;

    public FloatingCtrlGroup(FloatingMdu mdu) => all =
    [
        FloatingMessageCtrl = new(mdu), FloatingChatCtrl = new(mdu), FloatingDataCtrl = new(mdu), FloatingInputCtrl = new(mdu), FloatingAvatarComponentCtrl = new(mdu),
        FloatingSoundCtrl = new(mdu), FloatingSceneryCtrl = new(mdu), FloatingRecoveryCtrl = new(mdu), FloatingWeatherCtrl = new(mdu), FloatingNpcCtrl = new(mdu),
        FloatingCampaignCtrl = new(mdu),
    ];

    public FloatingMessageCtrl FloatingMessageCtrl { get; }
    public FloatingChatCtrl FloatingChatCtrl { get; }
    public FloatingDataCtrl FloatingDataCtrl { get; }
    public FloatingInputCtrl FloatingInputCtrl { get; }
    public FloatingAvatarComponentCtrl FloatingAvatarComponentCtrl { get; }
    public FloatingSoundCtrl FloatingSoundCtrl { get; }
    public FloatingSceneryCtrl FloatingSceneryCtrl { get; }
    public FloatingRecoveryCtrl FloatingRecoveryCtrl { get; }
    public FloatingWeatherCtrl FloatingWeatherCtrl { get; }
    public FloatingNpcCtrl FloatingNpcCtrl { get; }
    public FloatingCampaignCtrl FloatingCampaignCtrl { get; }

    public void Init()
    {
        foreach (var one in all)
            one.Init();
    }

    public void OnUpdate()
    {
        foreach (var one in all)
            one.OnUpdate();
    }

    public void OnPause()
    {
        foreach (var one in all)
            one.OnPause();
    }

    public void OnResume()
    {
        foreach (var one in all)
            one.OnResume();
    }

    public void OnDispose()
    {
        foreach (var one in all)
            one.OnDispose();
    }
}
