/// <summary>Where a post is answered, by words or by voice. To come; until then it stays hidden.</summary>
public partial class EchoBar : Behaviour;
