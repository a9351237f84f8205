using System;

/// <summary>Keeps what reaches from side to side as wide as on a phone, also in a wide window.</summary>
public class PhoneWide : Behaviour
{
    const float Phone = 750;

    RectTransform rect, around;
    float beyond;

    void Awake()
    {
        rect = Get<RectTransform>();
        around = (RectTransform)Transform.Parent;
        beyond = rect.SizeDelta.X;
    }

    void LateUpdate() => rect.SizeDelta = rect.SizeDelta with { X = beyond - Math.Max(0, around.Size.X - Phone) };
}
