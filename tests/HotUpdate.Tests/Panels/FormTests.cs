/*
 * Follows the login form through the game's state machine: entering Login shows it, moving to
 * Square destroys it, and going back makes Login the current state again.
 */
using System.Linq;
using framework.ui;

namespace HotUpdate.Tests;

public class FormTests : WidgetTest
{
    /// <summary>
    /// Each button is 80 high and placed at its index times 100, so the second one stands at 100
    /// and does not overlap the first.
    /// </summary>
    static string Form(string name, params string[] buttons) => $$"""
        { "name": "{{name}}", "rect": { "size": [600, 600] }, "children": [{{string.Join(',', buttons.Select((b, i) => $$"""
            { "name": "{{b}}", "rect": { "position": [0, {{i * 100}}], "size": [200, 80] }, "components": ["Image", "Button"] }
            """))}}] }
        """;

    [Fact]
    public void The_login_form_stands_while_its_state_lasts()
    {
        Expect("can not find state:3");
        BeginCanvas(("UICommon", Form("UICommon")), ("UILogin", Form("UILogin", "Button")));
        new SceneObject("forms").Add<UIMgr>();
        Game.gameFsm = Fsm<Game>.Create(null);
        FsmGameState.CreateState(Game.gameFsm);
        Game.gameFsm.ChangeState((int)E_GameState.Login);
        Frame();
        var form = UILogin.Instance;
        Assert.Equal(EUISTATE.SHOW, form.state);
        form.EButtonButton.OnClick.Invoke();
        Game.gameFsm.ChangeState((int)E_GameState.Square);
        Frame(2);
        // The variable still holds a reference; a destroyed object equals null only through its
        // own == operator.
        Assert.True(form == null);
        Game.gameFsm.BackToLastState();
        Assert.Equal((int)E_GameState.Login, Game.gameFsm.GetCurStateIndex());
    }
}
