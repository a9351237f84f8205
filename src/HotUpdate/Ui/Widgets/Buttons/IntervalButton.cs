/// <summary>Switches the button beside it off for a while after each tap.</summary>
public class IntervalButton : Behaviour
{
    public float IntervalTime { get; set; } = 1;

    bool _isClick;
    float _tempTime;
    Button _btn;

    void Awake()
    {
        _btn = Get<Button>();
        _btn.OnClick.Add(OnClick);
    }

    public void OnClick()
    {
        _isClick = true;
        _btn.Enabled = false;
    }

    void Update()
    {
        if (!_isClick || (_tempTime += Time.Delta) <= IntervalTime)
            return;
        _tempTime = 0;
        _btn.Enabled = true;
        _isClick = false;
    }
}

/// <summary>Switches the toggle beside it off for a while after each change.</summary>
public class IntervalToggle : Behaviour
{
    public float IntervalTime { get; set; } = 1;

    bool _isClick;
    float _tempTime;
    Toggle _toggle;

    void Awake()
    {
        _toggle = Get<Toggle>();
        _toggle.OnValueChanged.Add(OnClick);
    }

    public void OnClick(bool isOn)
    {
        _isClick = true;
        _toggle.Enabled = false;
    }

    void Update()
    {
        if (!_isClick || (_tempTime += Time.Delta) <= IntervalTime)
            return;
        _tempTime = 0;
        _toggle.Enabled = true;
        _isClick = false;
    }
}
