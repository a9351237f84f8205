using System;
using System.Globalization;

public abstract class BlindBoxBaseBusinessNode : BusinessNode<BlindBoxBusinessNodeType>
{
    string _logHead;
    float _timerFlag;

    public BlindBoxMdu BlindBoxMdu => (NodeManager as BlindBoxBusinessNodeManager)?.BlindBoxMdu;

    protected string LogHead => _logHead ??= $"<color=#FFEB04FF>[{NodeType}]</color>========>";

    protected BlindBoxCtrlGroup Ctrl => BlindBoxMdu.CtrlGroup;
    protected BlindBoxModel Model => BlindBoxMdu.Model;

    public override void OnCreate()
    {
        base.OnCreate();
        _timerFlag = (float)Time.Now;
        Tell(nameof(OnCreate));
    }

    public override void OnNewIntent(BusinessNodeIntent intent)
    {
        base.OnNewIntent(intent);
        Tell(nameof(OnNewIntent));
    }

    public override void OnResume()
    {
        base.OnResume();
        Tell(nameof(OnResume));
    }

    public override void OnForeground() => Tell(nameof(OnForeground));

    public override void OnBackground() => Tell(nameof(OnBackground));

    public override void OnPause()
    {
        base.OnPause();
        Tell(nameof(OnPause));
    }

    public override void OnDestroy()
    {
        base.OnDestroy();
        Tell(nameof(OnDestroy), $"(stay time:{(Time.Now - _timerFlag).ToString("0.0", CultureInfo.InvariantCulture)})");
    }

    public override void Update() { }

    void Tell(string what, string more = "")
    {
        NativeUtil.LogService($"[BlindBoxNode LifeCycle]-[{what}]:{NodeType}");
        if (what != nameof(OnResume))
            YLog.Debug($"{LogHead}{what}({Time.Now}){more}");
    }

    protected void ShowBindUI(UIType uiType, params object[] objs) => UIManager.Instance.ShowBusinessNodeBindUI(uiType, BlindBoxMdu, objs);

    protected void CloseBindUI(UIType uiType, bool immediately = true, Action callback = null) => UIManager.Instance.CloseUI(uiType, callback, immediately);

    public void PopToRoot() => YLog.Debug($"{LogHead}PopToRoot({Time.Now})");
}
