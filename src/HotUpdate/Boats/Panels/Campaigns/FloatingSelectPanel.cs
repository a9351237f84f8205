using System;
using System.Collections.Generic;
using System.Linq;
using App.Common.Localization;
using Extension;
using HotUpdate.Application.Module.Floating.MVC.Model;

namespace KivoroFramework;

/// <summary>Shows what can be drawn, and which of it one got. Whoever opened it closes it when both have drawn.</summary>
public abstract class FloatingSelectPanel<TRef, T> : UIPanelViewRef<TRef> where TRef : IPrefabRef where T : class
{
    const int Tries = 3;
    const float BetweenTries = 1;

    List<T> candidates = [];
    T drawn;

    protected FloatingMdu FloatingMdu { get; private set; }
    protected FloatingModel Model => FloatingMdu.Model;
    protected string FloatingId => Model.CurrentFloatingStateInfo?.FloatingId;
    protected string CampaignId => Model.FloatingEnvironmentInfo?.FloatingCampaignInfo?.CampaignId;

    protected abstract Label Description { get; }
    protected abstract Image[] Pictures { get; }
    protected abstract FloatingSelectAnim Wheel { get; }

    /// <summary>Texts while it turns, and of the result.</summary>
    protected abstract (string Turning, string Result) Keys { get; }

    /// <summary>What one has got by agreeing to draw; else the server draws now.</summary>
    protected abstract T Given { get; }
    protected abstract void Draw(Action<Answer<T>> then);
    protected abstract (string Id, string Name, string Picture) Describe(T one);
    protected abstract void Select(T drawn);
    protected abstract void Finish();

    static string Text(string key) => LanguageManager.Instance.GetStringForKey(key);

    public override void OnAwake()
    {
        base.OnAwake();
        Wheel.OnAnimationEnd += OnAnimationEnd;
    }

    /// <summary>The module, what can be drawn, and whether one was invited to it.</summary>
    public override void SetData(params object[] args)
    {
        base.SetData(args);
        (FloatingMdu, candidates) = ((FloatingMdu)args[0], [.. (IEnumerable<T>)args[1]]);
        Description.Text = Text(Keys.Turning);
        foreach (var (picture, one) in Pictures.Zip(candidates))
            _ = picture.LoadImageFromUrlAsync(Describe(one).Picture, isShowDefaultImage: false);
        Wheel.StartPick();
        if ((bool)args[2] && Given is { } given)
            Take(given);
        else
            Draw(1);
    }

    void Draw(int tries) => Draw(answer =>
    {
        if (answer.IsGood)
        {
            Take(answer.Value);
        }
        else if (tries < Tries)
        {
            Life.After(BetweenTries, () => Draw(tries + 1));
        }
        else
        {
            FloatingNet.ShowWhy(answer);
            Close();
        }
    });

    void Take(T one)
    {
        drawn = one;
        Select(one);
        Wheel.ChangeFinalIndex(candidates.FindIndex(other => Describe(other).Id == Describe(one).Id));
    }

    void OnAnimationEnd()
    {
        Description.Text = Text(Keys.Result).Replace("%s", Text(Describe(drawn).Name));
        Finish();
    }

    /// <summary>Who leaves it early has no part, and the other one waits.</summary>
    public override bool OnEscape() => true;
}
