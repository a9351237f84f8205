using System.Runtime.CompilerServices;

/// <summary>Gives every component a <see cref="Lifetime"/> that ends when the component is destroyed: <c>this.Life.Hear(...)</c>.</summary>
public static class BehaviourLifetime
{
    static readonly ConditionalWeakTable<Behaviour, Lifetime> lives = [];

    extension(Behaviour owner)
    {
        public Lifetime Life => lives.GetValue(owner, static owner =>
        {
            var life = new Lifetime();
            if (owner.IsDestroyed)
                life.End();
            else
                owner.Ended += life.End;
            return life;
        });
    }
}
