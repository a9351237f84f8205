using System.Collections.Generic;

namespace KivoroFramework.TaskControl;

public static partial class TaskSystem
{
    /// <summary>Holds tasks and calls them by a rule of its own, once a frame.</summary>
    public interface TaskPack
    {
        bool Empty { get; }

        /// <summary>Answers whether it is empty afterwards.</summary>
        bool Run();

        /// <summary>Drops all tasks unrun.</summary>
        void Clear();
    }

    /// <summary>Calls every task, those included that are added meanwhile.</summary>
    public class TaskSet : TaskPack
    {
        readonly List<DoTask> list = [];

        public bool Empty => list.Count == 0;

        public void Add(DoTask task) => list.Add(task);

        public bool Run()
        {
            RunList(list);
            return Empty;
        }

        public void Clear() => list.Clear();

        internal static void RunList(List<DoTask> list)
        {
            for (int i = 0; i < list.Count;)
            {
                var task = list[i];
                if (!RunTask(task))
                    i++;
                else if (i < list.Count && ReferenceEquals(list[i], task))
                    list.RemoveAt(i);
            }
        }
    }

    /// <summary>Calls the first task only.</summary>
    public class TaskQueue : TaskPack
    {
        readonly Queue<DoTask> queue = new();

        public bool Empty => queue.Count == 0;

        public void Add(DoTask task) => queue.Enqueue(task);

        public bool Run()
        {
            if (queue.TryPeek(out var task) && RunTask(task))
                queue.TryDequeue(out _);
            return Empty;
        }

        public void Clear() => queue.Clear();
    }

    /// <summary>Calls the tasks of the smallest priority only.</summary>
    public class TaskPioritySet : TaskPack
    {
        readonly SortedList<int, List<DoTask>> queue = [];

        public bool Empty => queue.Count == 0;

        public void Add(DoTask task, int piority)
        {
            if (!queue.TryGetValue(piority, out var list))
                queue.Add(piority, list = []);
            list.Add(task);
        }

        public bool Run()
        {
            if (Empty)
                return true;
            int piority = queue.Keys[0];
            var list = queue.Values[0];
            TaskSet.RunList(list);
            if (list.Count == 0)
                queue.Remove(piority);
            return Empty;
        }

        public void Clear() => queue.Clear();
    }

    /// <summary>Calls every task. Changes made while it runs take effect at the end of that run.</summary>
    public class TaskMap : TaskPack
    {
        readonly Dictionary<string, DoTask> map = [];
        readonly List<string> remove = [];
        Dictionary<string, DoTask> tmp;
        bool running, clear;

        public bool Empty => map.Count == 0 && tmp is not { Count: > 0 };

        public DoTask this[string name]
        {
            set => Set(name, value);
        }

        /// <summary>No task drops the name.</summary>
        public void Set(string name, DoTask task)
        {
            if (running)
                (tmp ??= [])[name] = task;
            else
                Apply(name, task);
        }

        public bool Contains(string name) => map.ContainsKey(name) || tmp != null && tmp.ContainsKey(name);

        public void Clear()
        {
            if (running)
                clear = true;
            else
                map.Clear();
        }

        public bool Run()
        {
            remove.Clear();
            running = true;
            foreach (var (name, task) in map)
                if (RunTask(task))
                    remove.Add(name);
            foreach (string name in remove)
                map.Remove(name);
            running = false;
            if (clear)
            {
                clear = false;
                map.Clear();
            }
            else if (tmp is { Count: > 0 })
            {
                foreach (var (name, task) in tmp)
                    Apply(name, task);
                tmp.Clear();
            }
            return Empty;
        }

        void Apply(string name, DoTask task)
        {
            if (task == null)
                map.Remove(name);
            else
                map[name] = task;
        }
    }
}
