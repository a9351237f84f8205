/*
 * Holds the callbacks of one priority, in one linked list for fixed steps and one for frames, and
 * runs those that are due in the order they were added. Each tick walks a list once: IsDue
 * advances a handle's counters, Run calls the action, and spent or removed handles are unlinked on
 * the way. Remove only sets a flag, so a handle can be cancelled at any time, even from within an
 * action, without disturbing the walk.
 */
using System;
using System.Collections.Generic;
using System.Threading;

namespace KivoroFramework;

public interface IFrameActionIndex
{
    void Remove();
}

/// <summary>Actions of one priority. A clock runs one of the two lists, once a tick.</summary>
public class FrameTickList
{
    readonly LinkedList<ActionHandle> _handles = [], _update_handles = [];

    public ActionHandle RegisterAction(Action action, int delayFrame, int callbackTimes, int deltaFrame) =>
        Append(_handles, ActionHandle.Get(action, delayFrame, callbackTimes, deltaFrame));

    public ActionHandle RegisterAction_Update(Action action, int delayFrame, int callbackTimes, int deltaFrame) =>
        Append(_update_handles, ActionHandle.Get(action, delayFrame, callbackTimes, deltaFrame));

    public void Tick() => Run(_handles);

    public void Update_Tick() => Run(_update_handles);

    static ActionHandle Append(LinkedList<ActionHandle> list, ActionHandle handle)
    {
        list.AddLast(handle);
        return handle;
    }

    // Follows the nodes: what an action appends is visited in the same pass.
    static void Run(LinkedList<ActionHandle> list)
    {
        for (var node = list.First; node != null;)
        {
            var handle = node.Value;
            // IsDue counts the tick as a side effect, so it must be asked just once per pass.
            if (!handle.Deleted && handle.IsDue())
            {
                try
                {
                    handle.Run();
                }
                catch (Exception e)
                {
                    YLog.Error(e, "FrameSchedule");
                }
                // A run that threw counts too. With CallbackTimes 1 the handle is marked here and
                // unlinked below in the same pass.
                if (handle.UseCallbackTimes && --handle.CallbackTimes <= 0)
                    handle.Deleted = true;
                else if (handle.Deleted)
                {
                    // Removed by its own action: the next pass drops it.
                    node = node.Next;
                    continue;
                }
            }
            // Read before the removal, because a node taken out of the list loses its links.
            var next = node.Next;
            if (handle.Deleted)
                list.Remove(node);
            node = next;
        }
    }

    public class ActionHandle : IFrameActionIndex
    {
        public Action Action;
        public int DelayFrame, CallbackTimes, DeltaFrame, PastFrame;
        public bool Deleted, UseDelay, UseCallbackTimes;
        /// <summary>
        /// Taken at registration, so the action sees the async-local values of the code that
        /// registered it, not those of the clock.
        /// </summary>
        readonly ExecutionContext begun = ExecutionContext.Capture();

        public ActionHandle(Action action, int delayFrame, int callbackTimes, int deltaFrame)
        {
            Action = action;
            DelayFrame = delayFrame;
            CallbackTimes = callbackTimes;
            DeltaFrame = deltaFrame;
            UseDelay = delayFrame > 0;
            UseCallbackTimes = callbackTimes > 0;
        }

        public static ActionHandle Get(Action action, int delayFrame, int callbackTimes, int deltaFrame) =>
            new(action, delayFrame, callbackTimes, deltaFrame);

        public void Remove() => Deleted = true;

        internal void Run() => ExecutionContext.Run(begun, static handle => ((ActionHandle)handle).Action(), this);

        internal bool IsDue()
        {
            if (UseDelay)
            {
                // A delay of 3 counts down to 2, 1, 0 and runs on the third tick; a delay of 1
                // runs on the first.
                if (--DelayFrame >= 1)
                    return false;
                UseDelay = false;
                // Makes the interval count as already passed, so the first run comes right with
                // the end of the delay.
                PastFrame = DeltaFrame;
            }
            if (DeltaFrame < 0)
                return true;
            // Without a delay the interval comes first: DeltaFrame 2 gives no, no, yes, and again.
            // Zero is due on each tick.
            if (PastFrame < DeltaFrame)
            {
                PastFrame++;
                return false;
            }
            PastFrame = 0;
            return true;
        }
    }
}
