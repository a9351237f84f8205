/*
 * Names the parts that an action menu's prefab has to offer, so that shared menu code can use
 * either of the two classes below without knowing which it has. Each of them must have these
 * properties under exactly these names and types.
 */
namespace KivoroFramework
{
    /// <summary>What every menu of things to do has.</summary>
    public interface IActionMenuRef : IPrefabRef
    {
        VerticalLayout BottomArea { get; }
        CustomToggleGroup RootContent { get; }
        CustomToggleGroup Content { get; }
        CustomLoopVerticalScrollRect ScrollRect { get; }
        Scrollbar Scrollbar { get; }
        Image Handle { get; }
        SceneObject TopRoot { get; }
        SceneObject ChildClassRoot { get; }
        SceneObject NoneTip { get; }
        SceneObject TextTitle { get; }
        Label TextMessage { get; }
        Label SubTitle { get; }
        SceneObject NetworkError { get; }
        Button RetryBtn { get; }
    }
}

namespace APP
{
    public partial class CommonAnimCategoryItemRef : KivoroFramework.IActionMenuRef;
    public partial class InteractiveMenuItemRef : KivoroFramework.IActionMenuRef;
}
