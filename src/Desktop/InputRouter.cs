using System;
using Engine;
using Host;
using Host.Shell;
using Touch = Host.Touch;

namespace Desktop;

/// <summary>Hands what a person does to the phone app first, and to the 3D part what the phone app has no use for.</summary>
sealed class InputRouter(PhoneApp phone)
{
    /// <summary>Told where a finger comes down, before anything answers it.</summary>
    public Action<float, float> Touched;

    public void Take(in WindowEvent e)
    {
        if (e.Kind == WindowEventKind.FingerDown)
            Touched?.Invoke(e.X, e.Y);
        if (PhoneTakes(e))
            Input.Watch(e);
        else
            Input.Feed(e);
    }

    bool PhoneTakes(in WindowEvent e) => e.Kind switch
    {
        WindowEventKind.FingerDown => Touch(e, TouchKind.Down),
        WindowEventKind.FingerMove => Touch(e, TouchKind.Move),
        WindowEventKind.FingerUp => Touch(e, TouchKind.Up),
        WindowEventKind.FingerCancel => Touch(e, TouchKind.Cancel),
        WindowEventKind.Wheel => phone.Wheel(e.X, e.Y, 0, e.Amount),
        WindowEventKind.KeyDown when Input.TakesText && e.Text != "Escape" => false,
        WindowEventKind.Text when Input.TakesText => false,
        WindowEventKind.KeyDown when Input.TakesArrows && e.Text is "Up" or "Down" or "Left" or "Right" => false,
        WindowEventKind.KeyDown => phone.Key(e.Text == "Keypad Enter" ? "Return" : e.Text, (KeyMods)(int)e.Modifiers),
        WindowEventKind.Text => phone.Type(e.Text),
        WindowEventKind.Composition => phone.Compose(e.Text, e.Text.Length),
        _ => false,
    };

    bool Touch(in WindowEvent e, TouchKind kind) => phone.Touch(new Touch(e.Finger, kind, e.X, e.Y, e.Seconds));
}
