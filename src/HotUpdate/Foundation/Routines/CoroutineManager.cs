/*
 * Steps a list of enumerators from an update registered with AppEntry. Init must come before the
 * first start, because it makes the list. Each routine lives in a CoroutineWrap, whose stack holds
 * the outer routines waiting for an inner one. An update either counts down the wrap's delay or
 * advances it by at most one MoveNext. Once it has ended or thrown, it is removed and its callback
 * gets null or the exception.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Threading;

/// <summary>
/// Runs routines whose failures must not pass unnoticed: each tells its callback once how it ended.
/// They may yield nothing, a <see cref="WaitSeconds"/> of this class or another routine.
/// </summary>
public class CoroutineManager : Singleton<CoroutineManager>
{
    public sealed class WaitSeconds(float seconds)
    {
        public readonly float Seconds = seconds;
    }

    List<CoroutineWrap> _corutinues;

    public void Init()
    {
        AppEntry.RegisterUpdate(Update);
        _corutinues = [];
    }

    /// <summary>With startImmediately every safe routine takes a turn now; not allowed from inside one.</summary>
    public void StartSafeCoroutine(IEnumerator coroutine, Action<Exception> callback = null, bool startImmediately = false)
    {
        if (coroutine == null)
        {
            callback?.Invoke(null);
            return;
        }
        _corutinues.Add(new CoroutineWrap(coroutine, callback));
        if (startImmediately)
            updateCorutinue();
    }

    public void Update() => updateCorutinue();

    void updateCorutinue()
    {
        // Runs backwards, so RemoveAt doesn't shift entries still to be visited, and routines
        // added meanwhile wait for the next turn.
        for (int i = (_corutinues?.Count ?? 0) - 1; i >= 0; i--)
        {
            var wrap = _corutinues[i];
            if (wrap.delay > 0)
            {
                // The turn that uses up the delay doesn't step: 0.05 at a Delta of 0.02 takes
                // three turns, and the routine resumes on the fourth.
                wrap.delay -= Time.Delta;
                continue;
            }
            Exception failure = null;
            try
            {
                if (wrap.Step())
                    continue;
            }
            catch (Exception e)
            {
                // The whole wrap is dropped, so outer routines waiting on its stack are not
                // resumed.
                failure = e;
                YLog.Error(e.ToString());
            }
            _corutinues.RemoveAt(i);
            Tell(wrap, failure);
        }
    }

    static void Tell(CoroutineWrap wrap, Exception failure)
    {
        // A throwing callback must not cost the remaining routines their turn.
        try
        {
            wrap.End(failure);
        }
        catch (Exception e)
        {
            YLog.Error(e.ToString());
        }
    }

    class CoroutineWrap
    {
        public readonly IEnumerator EnterIEtor;
        public readonly Action<Exception> callback;
        public float delay;

        readonly Stack<IEnumerator> _stack = new();
        /// <summary>
        /// Captured at the start, so the steps and the callback see the starter's AsyncLocal
        /// values, not those of the update loop.
        /// </summary>
        readonly ExecutionContext begun = ExecutionContext.Capture();
        bool isGoingOn;
        IEnumerator _currentIEtor;

        public CoroutineWrap(IEnumerator routine, Action<Exception> callback)
        {
            EnterIEtor = routine;
            this.callback = callback;
            _stack.Push(routine);
        }

        /// <summary>False when everything has ended.</summary>
        public bool Step()
        {
            ExecutionContext.Run(begun, static wrap => ((CoroutineWrap)wrap).Go(), this);
            return isGoingOn;
        }

        void Go() => isGoingOn = Next();

        public void End(Exception failure) => ExecutionContext.Run(begun, _ => callback?.Invoke(failure), null);

        /// <summary>
        /// A routine with a single yield of null needs three turns: one reaches the yield, one
        /// finds its end, and one finds the stack empty and returns false.
        /// </summary>
        bool Next()
        {
            if (_currentIEtor == null && !_stack.TryPop(out _currentIEtor))
                return false;
            if (!_currentIEtor.MoveNext())
            {
                _currentIEtor = null;
                return true;
            }
            switch (_currentIEtor.Current)
            {
                case null:
                    break;
                case WaitSeconds wait:
                    delay = wait.Seconds;
                    break;
                case IEnumerator inner:
                    _stack.Push(_currentIEtor);
                    _currentIEtor = inner;
                    break;
                // Only logged; the routine goes on next turn, as after null.
                case var other:
                    YLog.Error("Safe Cotroutine only support WaitSeconds type, not support .. " + other.GetType().Name);
                    break;
            }
            return true;
        }
    }
}
