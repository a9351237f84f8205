/// <summary>What a page shows while it is in front.</summary>
public static class FrontLifetime
{
    extension(Lifetime life)
    {
        /// <summary>Opens the world, and closes it at the end.</summary>
        public void Open(LogicWorld world) => life.Pair(world.OpenWorld, world.CloseWorld);

        /// <summary>Shows the panel, and closes it at the end if it is still there.</summary>
        public void Panel(UIType type, params object[] args) =>
            life.Pair(() => UIManager.Instance.ShowUI(type, args), () => UIManager.Instance.CloseUI(type));

        /// <summary>The scene below is told that it is covered, and uncovered at the end.</summary>
        public void Cover(IOnSceneAdditive scene) =>
            life.Pair(() => SceneAdditiveMgr.Instance.Push(scene), () => SceneAdditiveMgr.Instance.Remove(scene));
    }
}
