using System.Collections.Generic;
using System.Numerics;
using TA.EchoShoot;

/// <summary>Gives a prop another picture each time it has been parked.</summary>
public class EchoPropRandomColor : Behaviour
{
    /// <summary>Farther than any window reaches.</summary>
    const float Parked = 9000;

    public List<Sprite> textures = [];
    public EchoPropState.EchoType type;

    /// <summary>The same by another name: templates call classes "type".</summary>
    public EchoPropState.EchoType Kind { get => type; set => type = value; }

    [Runtime] public Image image;
    [Runtime] public Vector3 lastPos;

    void Start()
    {
        image = Get<Image>();
        Next();
    }

    void Update()
    {
        var now = Transform.Position;
        if (Vector3.DistanceSquared(now, lastPos) >= 1e-10f && (now.X > Parked || now.Y > Parked))
            Next();
        lastPos = now;
    }

    void Next()
    {
        if (image == null)
            return;
        image.Sprite = type switch
        {
            EchoPropState.EchoType.Cool => Take(ref EchoPropState.CoolId),
            EchoPropState.EchoType.Char => Take(ref EchoPropState.CharId),
            _ => null,
        };
    }

    Sprite Take(ref int next)
    {
        if (next >= textures.Count)
            next = 0;
        return textures.Count == 0 ? null : textures[next++];
    }
}
