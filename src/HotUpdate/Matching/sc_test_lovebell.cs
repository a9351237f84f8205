/*
 * Puts the matchmaking scene on a test bench and drives its SoulMateMgr by hand, with a button for
 * each listed mood and a toggle that stands in for the host's camera data. Build sets
 * _soulMateMgr, so it has to run before IsSettled is read.
 */
using System.ComponentModel;

[Description("The character that helps to find a friend: its moods, and how it makes room for the keyboard")]
public class sc_test_lovebell : Bench
{
    const string Template = "Assets/GameRes/Prefab/Scene/SoulMate/SoulMateScene.prefab";

    static readonly (string Word, string Mood, bool IsLoop)[] moods = [("Idle", "standby", true), ("Wait", "thinking", true), ("Doubt", "question", false), ("Match", "matching", true)];

    SoulMateMgr _soulMateMgr;

    /// <summary>
    /// True only once the character is loaded and its first timeline has begun.
    /// </summary>
    public override bool IsSettled => _soulMateMgr.IsPlaying;

    protected override void Build()
    {
        var scene = ResourcesMgr.InstantiateSync(Template);
        scene.Transform.SetParent(Transform);
        _soulMateMgr = scene.GetInChildren<SoulMateMgr>();
        foreach (var (word, mood, isLoop) in moods)
            Panel.Button(word, () => _soulMateMgr.PlayAnim(mood, isLoop, false));
        // Type 1 leads to the smaller, higher placing in SetModel, and 0 back to the normal one.
        Panel.Toggle("Keyboard", false, isUp => _soulMateMgr.OnNaCameraData(new() { cameraParam = new() { cameraFovType = isUp ? 1 : 0 } }));
    }
}
