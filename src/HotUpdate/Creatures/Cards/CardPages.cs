using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

/// <summary>A grid of cards that comes page by page: the next one is asked for when the end comes into sight.</summary>
/// <param name="keyOf">What no two cards have in common.</param>
public sealed class CardPages<TReply, TCard>(Lifetime life, CustomLoopVerticalScrollRect grid, Func<TCard, string> keyOf, Action<SceneObject, TCard> fill)
    where TReply : class, ICardPage<TCard>
{
    /// <summary>Cards that are still to come when the next page is asked for.</summary>
    const int Ahead = 9;

    readonly List<TCard> all = [];

    /// <summary>Says below the last card of a long list that these were all.</summary>
    readonly RectTransform end = (RectTransform)grid.Transform.Find("TailTip");

    /// <summary>Turns there as long as more are to come.</summary>
    readonly RectTransform more = (RectTransform)grid.Transform.Find("LoadMoreLoadingTip");

    Lifetime asking;
    string next;
    Action<Lifetime, string, Action<Answer<TReply>>> request;
    bool isAsking;

    /// <summary>While a page is added: the cards before it, which are filled already where they are in sight.</summary>
    int known;

    /// <summary>Told of every page that came, and whether it is the first.</summary>
    public Action<TReply, bool> Came;

    /// <summary>The first page doesn't come: refused, or the server can't be reached. In the latter case it may come yet.</summary>
    public Action Failed;

    public int Count => all.Count;

    /// <summary>Begins anew. Whatever was on its way comes too late.</summary>
    /// <param name="ask">Asks for the page after a cursor, which is empty at first.</param>
    public void Show(Action<Lifetime, string, Action<Answer<TReply>>> ask)
    {
        (request, next) = (ask, "");
        all.Clear();
        grid.OnValueChanged.Remove(PlaceEnd);
        grid.OnValueChanged.Add(PlaceEnd);
        Refresh(false);
        Ask();
    }

    void Ask()
    {
        bool isFirst = next == "";
        isAsking = true;
        request(life.Instead(ref asking), next, answer =>
        {
            if (!answer.IsGood)
            {
                if (isFirst)
                    Failed?.Invoke();
                // A later page is asked for again with the next card that comes into sight.
                isAsking = isFirst;
                return;
            }
            isAsking = false;
            known = all.Count;
            var keys = all.Select(keyOf).ToHashSet();
            all.AddRange((answer.Value.Cards ?? []).Where(card => keys.Add(keyOf(card))));
            next = answer.Value.Next ?? "";
            Refresh(!isFirst);
            known = 0;
            Came?.Invoke(answer.Value, isFirst);
        });
    }

    /// <summary>False when it has gone already.</summary>
    public bool Remove(string key)
    {
        if (all.RemoveAll(card => keyOf(card) == key) == 0)
            return false;
        Refresh(true);
        return true;
    }

    void Refresh(bool isRefresh)
    {
        grid.provideData = Provide;
        grid.EnsureSize<TCard>(all.Count, isRefresh);
        PlaceEnd(default);
    }

    void PlaceEnd(Vector2 _)
    {
        var content = grid.Content;
        end.SceneObject.SetActive(all.Count > 0 && next == "" && content.Size.Y > grid.View.Size.Y);
        more.SceneObject.SetActive(all.Count > 0 && next != "");
        end.AnchoredPosition = more.AnchoredPosition = new(0, content.AnchoredPosition.Y - content.Size.Y + content.Get<GridLayout>().Padding.Bottom);
    }

    void Provide(Transform cell, int index)
    {
        if (index >= all.Count || index < known && cell.Name == keyOf(all[index]))
            return;
        cell.Name = keyOf(all[index]);
        fill(cell.SceneObject, all[index]);
        if (!isAsking && next != "" && index >= all.Count - Ahead)
            Ask();
    }
}
