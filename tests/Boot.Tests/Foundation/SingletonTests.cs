/*
 * Checks two kinds of singleton, a plain class and a component on a scene object. Each test
 * reaches them through the static Instance, and the nested classes count their InitInstance calls
 * to show that setup ran once.
 */
using Engine;
using framework.common;
using Xunit;

namespace Boot.Tests.Foundation;

public class SingletonTests : FreshStart
{
    [Fact]
    public void Initialisation_may_read_the_instance()
    {
        var one = Plain.Instance;
        Assert.Same(one, Plain.Instance);
        // InitInstance read Instance while it was still running, so the object has to be published
        // before it is initialised, or that read would start another creation.
        Assert.Same(one, one.SeenInside);
        Assert.Equal(1, one.Inits);
    }

    [Fact]
    public void A_component_is_made_once_and_survives_scene_loads()
    {
        var one = Manager.Instance;
        Assert.Equal("(singleton) " + typeof(Manager).FullName, one.Name);
        Assert.Equal(1, one.Inits);
        Assert.Same(Scene.Persistent, one.SceneObject.Scene);
        Assert.Single(Scene.FindAll<Manager>());
    }

    [Fact]
    public void A_second_one_takes_its_object_away()
    {
        var first = new SceneObject("first").Add<Manager>();
        var second = new SceneObject("second").Add<Manager>();
        // The removal is checked after a frame, and by then the whole second scene object must be
        // gone, not only its component.
        Frame();
        Assert.Same(first, Manager.Instance);
        Assert.True(second == null);
        Assert.Null(SceneObject.Find("second"));
    }

    [Fact]
    public void Once_destroyed_it_stays_away()
    {
        EngineObject.DestroyNow(Manager.Instance.SceneObject);
        Assert.Null(Manager.Instance);
        new SceneObject("late").Add<Manager>();
        Frame();
        Assert.Null(Manager.Instance);
        Assert.Null(SceneObject.Find("late"));
    }

    sealed class Plain : Singleton<Plain>
    {
        public int Inits;
        public Plain SeenInside;

        /// <summary>
        /// The constructor is private, so the base class has to create the object without a public
        /// one.
        /// </summary>
        Plain() { }

        protected override void InitInstance()
        {
            Inits++;
            SeenInside = Instance;
        }
    }

    sealed class Manager : SingletonBehaviour<Manager>
    {
        public int Inits;

        protected override void InitInstance() => Inits++;
    }
}
