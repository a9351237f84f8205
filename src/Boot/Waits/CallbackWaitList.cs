/*
 * Joins many waits into one by counting, in done, the members that are over. Hook subscribes
 * OnCompleted to a member, which raises the count at once if that member is done already, and
 * Unhook takes the count back. Changing the membership can therefore finish the list or make a
 * finished one pending again. An empty list is done.
 */
using System.Collections;
using System.Collections.Generic;

namespace KivoroFramework.TaskControl;

/// <summary>Done when all its members are. An absent member counts as done; its validity is nobody's.</summary>
public class CallbackWaitList<T> : CallbackWait, IList<T> where T : class, ICallbackWait
{
    List<T> list;
    int done;

    public override bool IsDone => list == null || done >= list.Count;

    public override bool IsValid
    {
        get
        {
            bool valid = true;
            if (list != null)
                foreach (var wait in list)
                    valid &= wait == null || wait.IsValid;
            return valid;
        }
    }

    public int Count => list?.Count ?? 0;
    public int Done => done;
    public bool IsReadOnly => false;

    public T this[int index]
    {
        get => list[index];
        set
        {
            var old = list[index];
            if (ReferenceEquals(old, value))
                return;
            list[index] = value;
            // Unhook comes first, or done would be one too high: with A done and B pending,
            // swapping A for a finished C would reach 2 of 2 and run the callbacks too early.
            Unhook(old);
            Hook(value);
        }
    }

    /// <summary>
    /// The item is listed before Hook counts it; hooked first, a finished item joining one pending
    /// member would give 1 of 1 and complete early.
    /// </summary>
    public void Add(T item)
    {
        (list ??= []).Add(item);
        Hook(item);
    }

    public void Insert(int index, T item)
    {
        (list ??= []).Insert(index, item);
        Hook(item);
    }

    /// <summary>Completes at most once, after all of them are in.</summary>
    public void AddItems(T[] items)
    {
        (list ??= []).AddRange(items);
        // Holds completion back by one: two finished items on an empty list take done from -1 to 1
        // of 2, and the increment after the loop makes it 2.
        done--;
        foreach (var item in items)
            Hook(item);
        done++;
        if (IsDone)
            CallAll();
    }

    /// <summary>Runs no callbacks, even when the rest is done.</summary>
    public bool Remove(T item)
    {
        int index = IndexOf(item);
        if (index < 0)
            return false;
        list.RemoveAt(index);
        Unhook(item);
        return true;
    }

    public void RemoveAt(int index)
    {
        if (index < 0 || index >= Count)
            return;
        var item = list[index];
        list.RemoveAt(index);
        Unhook(item);
        if (IsDone)
            CallAll();
    }

    public void Clear()
    {
        if (list == null)
            return;
        bool wasDone = IsDone;
        foreach (var item in list)
            if (item != null)
                item.completed -= OnCompleted;
        list.Clear();
        done = 0;
        // Callbacks still waiting run now, since 0 of 0 counts as done.
        if (!wasDone)
            CallAll();
    }

    public int IndexOf(T item) => list?.IndexOf(item) ?? -1;
    public bool Contains(T item) => IndexOf(item) >= 0;
    public void CopyTo(T[] array, int arrayIndex) => list?.CopyTo(array, arrayIndex);
    public IEnumerator<T> GetEnumerator() => ((IEnumerable<T>)list ?? []).GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    void Hook(T item)
    {
        if (item != null)
            item.completed += OnCompleted;
        else
            OnCompleted();
    }

    void Unhook(T item)
    {
        if (item != null)
        {
            item.completed -= OnCompleted;
            // A pending member was never counted, so done stays.
            if (!item.IsDone)
                return;
        }
        done--;
    }

    void OnCompleted()
    {
        done++;
        if (IsDone)
            CallAll();
    }
}
