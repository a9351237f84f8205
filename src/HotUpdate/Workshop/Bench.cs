using System.Linq;
using System.Numerics;
using Newtonsoft.Json.Linq;

/// <summary>
/// One figure, thing or game by itself, without server, players and phone pages. Every class that derives from this stands in the
/// workshop's list and is opened by a test. It takes what it needs: <see cref="Stage"/>, <see cref="World"/>, <see cref="Panel"/>.
/// </summary>
public abstract class Bench : Behaviour
{
    static readonly string[] hair = ["#f3a8bc", "#4e342e", "#e3bc78", "#2c2328", "#b0703f", "#8fb8e6", "#7e4e36"];

    ToolFrame frame;
    BenchStage stage;
    BasicWorld world;

    /// <summary>Buttons, sliders and the like.</summary>
    protected ToolPanel Panel => frame.Panel;

    /// <summary>A camera that people turn and move, light and a floor. There is none until somebody asks for it.</summary>
    protected BenchStage Stage => stage != null ? stage : stage = BenchStage.Create(Transform, frame);

    /// <summary>What the controls leave free of the window, in parts of it from the lower left: for a bench with a camera of its own.</summary>
    protected Rect Free => frame.Free;

    /// <summary>Where avatars and furniture live; it ends with the bench.</summary>
    protected LogicWorld World => world ??= NewWorld();

    /// <summary>Everybody and everything in its <see cref="World"/> has loaded.</summary>
    public virtual bool IsSettled => world == null || world.snapshot.GetAllEntities().Values.All(static e => e.IsSkinComplete());

    /// <summary>Puts up what the bench shows. Its own <c>Update</c> and <c>OnDestroy</c> are called as on any component.</summary>
    protected abstract void Build();

    /// <summary>Keeps the controls to the upper part of their sheet, and answers the rest.</summary>
    protected RectTransform DividePanel(float height) => frame.Divide(height);

    internal void Begin(ToolFrame around)
    {
        frame = around;
        var light = RenderEnvironment.Current;
        this.Life.OnEnd(() => RenderEnvironment.Current = light);
        Build();
    }

    BasicWorld NewWorld()
    {
        var made = new BasicWorld { Root = new SceneObject("World", Transform) };
        this.Life.EachFrame(() => made.DoUpdate(Time.Delta));
        this.Life.OnEnd(() =>
        {
            made.KillAllEntity(true);
            made.DoRelease();
        });
        return made;
    }

    /// <summary>Somebody who looks at the camera.</summary>
    protected ET_Avatar AddAvatar(Vector3 place = default, DemoAvatarType who = DemoAvatarType.Type1) =>
        World.CreateAvatar<ET_Avatar>(Outfit(who), place);

    /// <summary>One of the sample outfits.</summary>
    protected static DT_DressUp Outfit(DemoAvatarType who)
    {
        var outfit = Json.Read<Data_Dress>(HotUpdate.FrameWork.TestAvatarData.avatarDataArray[(int)who]).ToDTDressUp();
        outfit.Model.AddColor("HairColor", new() { firstColor = new() { tag = "HairColor", select_color = hair[(int)who % hair.Length], color_type = 1, slide_percent = 50 } });
        return outfit;
    }

    /// <summary>The same clothes as the server sends them.</summary>
    protected static string PackedOutfit(int who) => Pack(JObject.Parse(HotUpdate.FrameWork.TestAvatarData.avatarDataArray[who % HotUpdate.FrameWork.TestAvatarData.avatarDataArray.Length])["dressProperties"]);

    protected static string Pack(JToken worn) =>
        CompressUtility.GZipCompressStr(new JObject { ["dress"] = new JObject { ["normal"] = new JObject { ["item"] = worn } } }.ToString());
}
