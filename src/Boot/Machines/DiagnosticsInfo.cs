/*
 * Measures visits to states with a single stopwatch that runs from Start to Stop. Each visit is an
 * entry in infos that holds its start mark; a change closes the last entry by subtraction and
 * opens the next. With marks 0 and 1500, the first visit lasted 1500 milliseconds. Changes outside
 * Start and Stop are ignored.
 */
using System.Collections.Generic;
using System.Diagnostics;
using System.Globalization;
using System.Text;

namespace KivoroFramework;

public partial class StateMachine<T>
{
    /// <summary>How long the machine stayed in each state, visit by visit.</summary>
    public class DiagnosticsInfo
    {
        public struct StateInfo
        {
            public T state;
            public double elapsedMilliseconds, startMark;
        }

        public readonly List<StateInfo> infos = [];
        readonly Stopwatch _sw = new();
        bool _running;

        public void Start(T type)
        {
            _running = true;
            _sw.Start();
            Open(type);
        }

        public void ChangeState(T type)
        {
            if (!_running)
                return;
            CloseLast();
            Open(type);
        }

        public void Stop()
        {
            if (!_running)
                return;
            _running = false;
            _sw.Stop();
            CloseLast();
        }

        /// <summary>
        /// May be asked while running: the total is then current, but the open visit still shows
        /// 0.00 until it is closed.
        /// </summary>
        public string Info()
        {
            var text = new StringBuilder(128);
            text.Append(CultureInfo.InvariantCulture, $"Total seconds is {_sw.Elapsed.TotalMilliseconds / 1000.0:0.00}");
            foreach (var info in infos)
                text.Append(CultureInfo.InvariantCulture, $"\n    {info.state}: {info.elapsedMilliseconds / 1000.0:0.00} seconds");
            return text.ToString();
        }

        void Open(T type) => infos.Add(new StateInfo { state = type, startMark = _sw.ElapsedMilliseconds });

        void CloseLast()
        {
            // StateInfo is a struct, so this is a copy and must be written back to the list.
            var last = infos[^1];
            last.elapsedMilliseconds = _sw.ElapsedMilliseconds - last.startMark;
            infos[^1] = last;
        }
    }
}
