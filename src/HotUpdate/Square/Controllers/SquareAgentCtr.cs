/*
 * Holds at most one agent for each id on the square and passes the frame, pause and resume calls
 * on to them. Agents are made from an item and its actor in RegisterAgentByItemAndActor, enter
 * through RegisterAgent, and are disposed of when they leave through UnRegisterAgent or
 * ClearAllSquareAgent. Loops that call into agents run over a copy, because such a call may change
 * the dictionary. On an echo square with a focused actor, the agents of the others are dropped in
 * OnPause and made again in OnResume.
 */
using System;
using System.Collections.Generic;
using System.Linq;

/// <summary>Keeps who is near enough to be seen, and what they do.</summary>
public class SquareAgentCtr(SquareMdu mdu) : SquareBaseCtrl(mdu)
{
    const float AtOnce = 1;

    readonly Dictionary<string, SquareBaseAgent> _squareAgents = [];
    /// <summary>
    /// Kept between frames, so that the copy in OnUpdate doesn't need a new list each time.
    /// </summary>
    readonly List<SquareBaseAgent> updating = [];
    readonly Lifetime life = new();

    /// <summary>Of the user, and not yet on the square.</summary>
    string publishedId;

    Dictionary<string, SquareAgentActor> AllSquareActors => SquareMdu.ControllerGroup.SquarePatrolCtr.AllSquareActors;

    public int Count => _squareAgents.Count;

    public override void Init()
    {
        if (SquareMdu.MduType == SquareMduType.MapSquare)
            life.Hear<SingleShowOffData>(MsgType.ShowOffPublishCompleted, ShowOffPublishSuccess);
    }

    public override void OnUpdate()
    {
        // Some go, and some come, while others are asked.
        updating.AddRange(_squareAgents.Values);
        try
        {
            foreach (var agent in updating)
                agent.OnUpdate();
        }
        finally
        {
            // Cleared even after an exception, or the next frame would add to the leftovers and
            // update agents twice, perhaps disposed ones among them.
            updating.Clear();
        }
    }

    public override void OnPause()
    {
        base.OnPause();
        // The others are unregistered before the pause loop, so they are disposed of without being
        // paused first. This loop runs over the keys of the actors, not over _squareAgents, which
        // UnRegisterAgent changes.
        if (TryGetFocus(out var focus))
            foreach (string id in AllSquareActors.Keys)
                if (id != focus.UniqueId)
                    UnRegisterAgent(id);
        foreach (var agent in GetAllActiveSquareAgent())
            agent.OnPause();
    }

    public override void OnResume()
    {
        base.OnResume();
        // Comes before the resume loop, so that the agents made here get their OnResume too.
        // Somebody outside the camera's current range, or without an item, is not made again here.
        if (TryGetFocus(out var focus))
            foreach (var (id, actor) in AllSquareActors)
                if (id != focus.UniqueId && SquareMdu.ControllerGroup.SquareAgentActorBoundsCtrl.GetTargetActorsIsInBounds(actor)
                    && SquareMdu.Model.GetSquareItemByKey(id) is { } item)
                    RegisterAgentByItemAndActor(item, actor);
        foreach (var agent in GetAllActiveSquareAgent())
            agent.OnResume();
    }

    /// <summary>Who answers a post goes while the one that is looked at is all there is to see.</summary>
    bool TryGetFocus(out SquareAgentActor focus)
    {
        focus = null;
        // On other kinds of square the camera isn't asked: the result is false and focus stays
        // null.
        return SquareMdu.MduType == SquareMduType.EchoSquare && SquareMdu.ControllerGroup.SquareCameraCtrl.TryGetCurrentFocusItem(out focus);
    }

    public override void OnDispose()
    {
        life.End();
        ClearAllSquareAgent();
    }

    /// <summary>
    /// Null for an unknown id, and also for a null id, which the dictionary itself would answer
    /// with an exception.
    /// </summary>
    public SquareBaseAgent GetSquareAgent(string uniqueId) => uniqueId == null ? null : _squareAgents.GetValueOrDefault(uniqueId);

    public T GetSquareAgent<T>(string uniqueId) where T : SquareBaseAgent => GetSquareAgent(uniqueId) as T;

    /// <summary>The first of all, when it is of the kind.</summary>
    public T GetSquareAgentFirst<T>() where T : SquareBaseAgent =>
        _squareAgents.Values.Where(agent => agent.SquareItemBase.SlotsIndex < int.MaxValue).MinBy(agent => agent.SquareItemBase.SlotsIndex) as T;

    /// <summary>A list of its own: what is done with them may change who is there.</summary>
    public List<SquareBaseAgent> GetAllActiveSquareAgent() => [.. _squareAgents.Values];

    public void RegisterAgentByItemAndActor(ISquareItemBase item, SquareAgentActor actor)
    {
        // A type that isn't listed gives no agent and no error, so a new kind of item needs a line
        // here before its actors can be seen.
        SquareBaseAgent agent = item.ItemType switch
        {
            SquareItemType.SquareShowOff => new SquareShowOffAgent(SquareMdu, item, actor),
            SquareItemType.SquareUser => new SquareUserAgent(SquareMdu, item, actor),
            SquareItemType.SquareFloating => new SquareFloatingAgent(SquareMdu, item, actor),
            SquareItemType.SquareEmptyItem => new SquareEmptyItemAgent(SquareMdu, item, actor),
            SquareItemType.SquarePlimmo => new SquarePlimmoAgent(SquareMdu, item, actor),
            SquareItemType.SquareStatePost => new SquareStatePostAgent(SquareMdu, item, actor),
            _ => null,
        };
        if (agent != null)
            RegisterAgent(agent);
    }

    /// <summary>In place of the one that its item has already.</summary>
    public void RegisterAgent(SquareBaseAgent agent)
    {
        // The old agent is disposed of before the new one enters, so two never share an id. The
        // new one is entered before its OnInit, so it can already be found by its id while it
        // starts.
        UnRegisterAgent(agent.UniqueId);
        _squareAgents[agent.UniqueId] = agent;
        agent.OnInit();
        if (string.IsNullOrEmpty(publishedId))
            return;
        TrySpotlightToUid(publishedId);
        publishedId = null;
    }

    public void UnRegisterAgent(string uniqueId)
    {
        // Removed first and disposed of afterwards, so that a second call from within Dispose
        // finds nothing. Unknown ids are ignored, and HandleInvisibleActors relies on that: it
        // also passes actors that have no agent.
        if (uniqueId != null && _squareAgents.Remove(uniqueId, out var agent))
            agent.Dispose();
    }

    public void ClearAllSquareAgent()
    {
        // The dictionary is empty before the first Dispose, so an agent that unregisters itself or
        // another there can't cause a second Dispose.
        var all = GetAllActiveSquareAgent();
        _squareAgents.Clear();
        foreach (var agent in all)
            agent.Dispose();
    }

    /// <summary>Everybody else goes for a moment. False when that one isn't there.</summary>
    public bool TrySpotlightToUid(string uniqueId)
    {
        // Checked before anybody is hidden: otherwise an id without an agent would empty the
        // square.
        if (GetSquareAgent(uniqueId) == null)
            return false;
        foreach (var agent in GetAllActiveSquareAgent())
            if (agent.UniqueId != uniqueId)
                agent.OnHide(AtOnce);
        return true;
    }

    /// <param name="hideTime">Seconds; 0 until <see cref="ShowItemsView"/>.</param>
    public void HideItemsViewWithoutFocusOne(string focusUniqueId, float hideTime)
    {
        // Without an id nobody would count as the focused one, and the loop would hide the whole
        // square.
        if (string.IsNullOrEmpty(focusUniqueId))
            return;
        foreach (var agent in GetAllActiveSquareAgent())
            if (agent.UniqueId != focusUniqueId)
                agent.View?.RootObject.Alive()?.SetActive(false);
        // With 0 or less no timer starts. ShowItemsView shows whoever is there when the time is
        // up, including those who came in between.
        if (hideTime > 0)
            life.After(hideTime, ShowItemsView);
    }

    public void ShowItemsView()
    {
        foreach (var agent in GetAllActiveSquareAgent())
            agent.View?.RootObject.Alive()?.SetActive(true);
    }

    public void ShowOffPublishSuccess(SingleShowOffData post)
    {
        // Remembered for RegisterAgent in case the post has no agent yet, and forgotten at once
        // when the spotlight finds it.
        publishedId = post.show_off_id;
        if (TrySpotlightToUid(publishedId))
            publishedId = null;
    }
}
