using System;
using System.Collections.Generic;
using System.Linq;

namespace KivoroFramework
{
    /// <summary>Notes every call of its life.</summary>
    public abstract class RecordingPanel : UIBasePanel
    {
        public static readonly List<string> Calls = [];

        /// <summary>The step of the next panel that fails.</summary>
        public static string Throwing;

        void Note(string step)
        {
            Calls.Add($"{GetType().Name[^1]}.{step}");
            if (Throwing == step)
                throw new InvalidOperationException(step);
        }

        public override void OnAwake() => Note("Awake");
        public override void SetData(params object[] args) => Note($"Data({string.Join(",", args)})");
        public override void OnActive() => Note("Active");
        public override void OnStart() => Note("Start");
        public override void OnPause(UIType cover) => Note($"Pause({cover.ToString()[^1]})");
        public override void OnClose() => Note("Close");

        /// <summary>The calls since the last time.</summary>
        public static string Take()
        {
            string all = string.Join(" ", Calls);
            Calls.Clear();
            return all;
        }
    }

    // Types for which the program has no class of its own. In the notes they are l, x and g.
    public class CommonToastPanel : RecordingPanel;

    public class UIMessageBox : RecordingPanel;

    public class CommonPlayerInfoDialog : RecordingPanel;
}
