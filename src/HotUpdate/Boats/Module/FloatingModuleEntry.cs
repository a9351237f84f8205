/*
 * Opens and closes the boat page for the module manager. Entering opens the world, starts the
 * shared FloatingMdu in it and then stores the parameters that came as JSON; pausing and resuming
 * are passed on. Leaving takes the reverse way, the module before the world it stands in.
 */
using Boot.Module.Floating.MVC.Model;

/// <summary>Its root, for those who stand in it.</summary>
public partial class FloatingWorld
{
    public SceneObject FloatingRoot => _root == null ? null : _root.SceneObject;
}

namespace HotUpdate.Application.NAModuleManage
{
    /// <summary>The page on which strangers meet in boats.</summary>
    public class FloatingModuleEntry(string sceneName, string jsonParams, string containerId) : NABaseModuleEntry(sceneName, jsonParams, containerId), ITakesDeeplinks
    {
        FloatingMdu _module;

        protected override string[] Templates => [Game.FloatingWorld.Template];

        public override void OnEnter()
        {
            Game.FloatingWorld.OpenWorld();
            _module = FloatingMdu.GetInstance();
            _module.Init();
            // Comes after Init, which makes a new Model and would discard anything written before.
            // Empty, unreadable or literal null JSON ends as default parameters.
            _module.Model.EnterFloatingParams = Read() ?? new();
        }

        FloatingMsg.EnterFloatingParams Read()
        {
            try
            {
                return string.IsNullOrEmpty(JsonParams) ? null : Json.Read<FloatingMsg.EnterFloatingParams>(JsonParams);
            }
            catch (Newtonsoft.Json.JsonException e)
            {
                YLog.Error(e, "The boats were opened with something unreadable");
                return null;
            }
        }

        public override void OnResume() => _module?.Resume();

        public override void OnPause() => _module?.Pause();

        public override void OnExit()
        {
            _module?.Dispose();
            // Turns a later OnPause, OnResume or OnExit into a no-op for the module.
            _module = null;
            Game.FloatingWorld.CloseWorld();
        }
    }
}
