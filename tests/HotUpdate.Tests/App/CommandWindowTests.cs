/*
 * Checks the Router, which shows pages by the names of their routes, and the helper that runs
 * typed commands. The constructor builds a window with one RouterView for the pages and another
 * within the user page for its child, then gives the router its routes and a guard. Each test
 * pushes names and looks at the result and at which pages are active. Commands need no router;
 * they answer with null or with a text that tells the trouble.
 */
using System.Collections.Generic;
using System.Numerics;
using System.Threading.Tasks;

namespace HotUpdate.Tests;

public sealed class CommandWindowTests : RunningTest
{
    /// <summary>Shows the "name" that it is given first.</summary>
    sealed class Page(string name) : IRoutable
    {
        public string Text;

        public RectTransform View { get; } = (RectTransform)new SceneObject(name, ui: true).Transform;

        public bool IsSeen => View.SceneObject.IsActive;

        /// <summary>
        /// Keeps the first name it gets; null parameters leave Text as it is.
        /// </summary>
        public void Show(Params parameters) => Text ??= parameters?.GetValueOrDefault("name");

        public void Hide() { }
    }

    readonly Page login, avatar, user, profile;
    readonly Router router;

    public CommandWindowTests()
    {
        (login, avatar, user, profile) = (new("login"), new("Avatar"), new("user"), new("profile"));
        var window = new SceneObject("window", ui: true);
        new SceneObject("pages", window.Transform, ui: true).Add<RouterView>();
        new SceneObject("inside", user.View, ui: true).Add<RouterView>();
        // The admin route has no page of its own and can be reached only through the guard, which
        // sends it to login.
        router = new(window.Transform,
        [
            new() { Name = "Avatar", Component = avatar },
            new() { Name = "login", Component = login },
            new() { Name = "admin" },
            new() { Name = "user", Component = user, Children = [new() { Name = "user/profile", Component = profile }] },
        ]);
        router.BeforeEach(static (to, _) => to.Name == "admin" ? "login" : to);
    }

    [Fact]
    public async Task GuardLeadsElsewhereOnce()
    {
        Expect("the target == _currTarget");
        Assert.True(await router.Push("admin", new() { ["name"] = "admin page" }));
        Assert.Equal("admin page", login.Text);
        // The guard leads to login again, which is already shown, so the push is refused with the
        // expected message.
        Assert.False(await router.Push("admin", new() { ["name"] = "admin page" }));
    }

    [Fact]
    public async Task BackShowsThePageBefore()
    {
        await router.Push("login");
        await router.Push("Avatar");
        Assert.Equal((false, true), (login.IsSeen, avatar.IsSeen));
        Assert.True(await router.Back());
        Assert.Equal((true, false), (login.IsSeen, avatar.IsSeen));
        // Only login is left, so there is nothing to go back to and it stays visible.
        Assert.False(await router.Back());
        Assert.True(login.IsSeen);
    }

    [Fact]
    public async Task ChildStandsInItsParent()
    {
        Expect("the target == _currTarget");
        Assert.True(await router.Push("user/profile"));
        Assert.True(profile.View.IsBelow(user.View));
        // An unknown name changes nothing: the page shown before remains.
        Assert.False(await router.Push("nowhere"));
        Assert.True(profile.IsSeen);
    }

    /// <summary>
    /// Names are matched with their case. A missing or unreadable argument is answered with the
    /// command's parameters and their types, while a place with two numbers instead of three gets a
    /// hint of its own.
    /// </summary>
    [Theory]
    [InlineData("TestCommand", null)]
    [InlineData("testcommand", "There is no command testcommand")]
    [InlineData("CreateSkinDynamicModel duck", "CreateSkinDynamicModel resName:string position:vector3")]
    [InlineData("CreateSkinDynamicModel duck 1,2", "a place is written like 0,1,0")]
    [InlineData("KillSkinDynamicModel 3", null)]
    [InlineData("KillSkinDynamicModel three", "KillSkinDynamicModel id:int32")]
    public void CommandsTakeTheirArguments(string typed, string trouble)
    {
        if (trouble == null)
            Assert.Null(FindCommandHelper.InvokeCommandByName(typed));
        else
            Assert.Contains(trouble, FindCommandHelper.InvokeCommandByName(typed));
    }
}
