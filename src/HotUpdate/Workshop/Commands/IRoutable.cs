using System.Collections.Generic;
using System.Threading.Tasks;

/// <summary>A page that a <see cref="Router"/> shows. Its guards may answer with another target, or with null to stay.</summary>
public interface IRoutable
{
    RectTransform View { get; }
    void Show(Params parameters);
    void Hide();
    Task<NavTarget> BeforeRouteUpdate(NavTarget to, NavTarget from) => Task.FromResult(to);
    Task<NavTarget> BeforeRouteLeave(NavTarget to, NavTarget from) => Task.FromResult(to);
}

public class RoutePage
{
    /// <summary>Unique among all routes, also for children: "user/profile".</summary>
    public string Name;
    public IRoutable Component;
    public List<RoutePage> Children;
}

/// <summary>Marks where a router puts the page of one level.</summary>
public class RouterView : Behaviour;
