/*
 * Keeps named pages, some nested in others, and shows one chain of them at a time inside
 * RouterViews. Push and Back both ask DoRoute, which runs the guards and may be led to another
 * target, before Show swaps the views. _currentRoute and _currTarget describe what shows, and
 * _history holds the way there with the present target on top. The constructor registers the
 * routes, so the view must already contain a RouterView.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;

/// <summary>Shows pages by name, asks guards before it leaves one, and finds back.</summary>
public class Router
{
    public delegate Task<NavTarget> BeforeEachDel(NavTarget to, NavTarget from);

    /// <summary>A page with those around it, the outermost first.</summary>
    sealed record NestedRoute(RoutePage Page, List<NestedRoute> Hierarchy);

    readonly RouterView _routerView;
    readonly Dictionary<string, NestedRoute> _routesDict = [];
    readonly Stack<NavTarget> _history = [];
    NestedRoute _currentRoute;
    NavTarget _currTarget;
    BeforeEachDel _beforeEach = static (to, _) => Task.FromResult(to);

    public Router(Transform view, List<RoutePage> routes)
    {
        _routerView = view.GetInChildren<RouterView>(includeInactive: true);
        // Without one no route is registered, and every later Push finds its name unknown.
        if (_routerView == null)
            Log.Warning("View without RouterView");
        else
            routes.ForEach(page => Register(page, []));
    }

    void Register(RoutePage page, List<NestedRoute> around)
    {
        // The list is copied so that siblings don't end up in each other's chain. A child
        // "user/profile" of "user" gets [user, user/profile].
        var route = new NestedRoute(page, [.. around]);
        route.Hierarchy.Add(route);
        _routesDict[page.Name] = route;
        page.Children?.ForEach(child => Register(child, route.Hierarchy));
    }

    /// <summary>The page that shows; null before the first.</summary>
    public string Current => _currTarget?.Name;

    /// <summary>
    /// Replaces the guard set before, whether by this or by BeforeEachAsync; there is one at a
    /// time.
    /// </summary>
    public void BeforeEach(Func<NavTarget, NavTarget, NavTarget> guard) => _beforeEach = (to, from) => Task.FromResult(guard(to, from));

    public void BeforeEachAsync(BeforeEachDel guard) => _beforeEach = guard;

    /// <summary>False when a guard refused or the page is there already.</summary>
    public async Task<bool> Push(string name, Params parameters = null)
    {
        var target = await DoRoute(new(name, parameters));
        // Equal means the same name and the same Params object, so the same page with newly made
        // parameters is shown again.
        if (target == null || target == _currTarget)
        {
            Log.Error("the target == _currTarget, _currTarget=>" + _currTarget?.Name);
            return false;
        }
        Show(_routesDict[target.Name], parameters);
        _currTarget = target;
        _history.Push(target);
        return true;
    }

    public async Task<bool> Back()
    {
        // The top is the page that shows, so going back takes two. From Run, Options it returns to
        // Run, which stays on the stack as the present one.
        if (_history.Count < 2)
        {
            YLog.Debug("Have been backed to the stack bottom.");
            return false;
        }
        _history.Pop();
        var target = _history.Peek();
        if (await DoRoute(target) == null)
            return false;
        Show(_routesDict[target.Name], target.Params);
        _currTarget = target;
        return true;
    }

    /// <summary>Where the guards let it go; null for nowhere.</summary>
    async Task<NavTarget> DoRoute(NavTarget to)
    {
        if (!_routesDict.TryGetValue(to.Name, out var route))
        {
            Log.Warning($"Route {to.Name} not found");
            return null;
        }
        return await CheckGuards(to, route);
    }

    async Task<NavTarget> CheckGuards(NavTarget to, NestedRoute route)
    {
        foreach (var guard in Guards(route))
        {
            var answer = await guard(to, _currTarget);
            // Compared by value, so an equal copy counts as consent. Another target passes through
            // all guards anew; a guard that turns Options into Run must let Run pass, or the two
            // calls never end.
            if (answer != to)
                return answer == null ? null : await DoRoute(answer);
        }
        return to;
    }

    /// <summary>
    /// Leaving is asked first, then the general guard, then the pages that stay. Before the first
    /// page there is just the general one.
    /// </summary>
    IEnumerable<BeforeEachDel> Guards(NestedRoute route)
    {
        var now = _currentRoute?.Hierarchy ?? [];
        foreach (var level in now)
            yield return level.Page.Component.BeforeRouteLeave;
        yield return _beforeEach;
        // Levels are paired by depth: from [user, user/profile] to [user, user/photos] the update
        // is asked of user alone.
        foreach (var (before, after) in now.Zip(route.Hierarchy))
            if (ReferenceEquals(before.Page.Component, after.Page.Component))
                yield return before.Page.Component.BeforeRouteUpdate;
    }

    void Show(NestedRoute route, Params parameters)
    {
        _currentRoute?.Hierarchy.ForEach(static level => level.Page.Component.Hide());
        var container = _routerView;
        foreach (var level in route.Hierarchy)
        {
            // The page above has no RouterView, so deeper levels have nowhere to go.
            if (container == null)
                break;
            if (level.Page.Component is not { } page)
            {
                Log.Warning(level.Page.Name + " without Component");
                return;
            }
            // They stay there, out of sight, and end with the window.
            for (int i = 0; i < container.Transform.ChildCount; i++)
                container.Transform.GetChild(i).SceneObject.SetActive(false);
            // Must come before View is used: a ToolPage makes its View in its first Show.
            page.Show(parameters);
            page.View.SetParent(container.Transform, false);
            page.View.SceneObject.SetActive(true);
            // The next level goes inside the page just placed.
            container = page.View.GetInChildren<RouterView>(includeInactive: true);
        }
        _currentRoute = route;
    }
}
