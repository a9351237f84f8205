/*
 * Lists the answers to a post page by page, with a creature's row among them if the message brings
 * one. SetData stores the writer's id and starts Load, which hands each message to SetDetailUI and
 * calls itself with the next id until that is empty. The rows are copies of templates that OnAwake
 * has hidden. Somebody other than the writer gets only a notice block, and no further page is
 * asked for.
 */
using System.Collections.Generic;
using System.Linq;
using App.Common.Localization;

namespace KivoroFramework;

/// <summary>Everyone who answered a post, for its writer. It can be pulled away downwards.</summary>
public class EchoSquareDetailPanel : UIPanelViewRef<APP.EchoSquareDetailPanelRef>
{
    const float Turn = 360;

    [Runtime] string _userId;

    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.BtnClose.onClick = () => Close();
        foreach (var hidden in new[] { viewRef.NewEcho.SceneObject, viewRef.OldBlock, viewRef.OldBlockLine, viewRef.EchoDetailItem.SceneObject, viewRef.EchoPlimmoDetailItem.SceneObject })
            hidden.SetActive(false);
        viewRef.OldEcho.SceneObject.SetActive(true);
        viewRef.ImgCircle.SetActive(true);
    }

    /// <param name="args">The post's id, its writer's, and where this was opened.</param>
    public override void SetData(params object[] args)
    {
        base.SetData(args);
        // Both ids must be strings and not null, or nothing is loaded. The third argument may be
        // missing and is only used for tracking.
        if (args is not [string showOffId, string userId, ..])
        {
            YLog.Error("Nobody said whose answers to show");
            return;
        }
        // Set before Load, because the request and the choice between rows and notice both read
        // it.
        _userId = userId;
        MapSquareBusinessTrackHelper.OpenEchoDetailPanel(args.Length > 2 ? args[2] as string : null);
        EchoSquareBusinessTrackHelper.ShowEchoSquareDetailPanel();
        viewRef.TxtTitle.Text = LanguageManager.Instance.GetStringForKey("map_echo_echolistpage_top_all").Replace("!*&!", "").Trim();
        Load(showOffId, "", "");
    }

    /// <summary>One page after the other.</summary>
    void Load(string showOffId, string next, string lastRead) => SquareNetHelper.GetEchoListData(Life, showOffId, _userId, next, lastRead, message =>
    {
        SetDetailUI(message);
        if (!string.IsNullOrEmpty(message.NextId) && DataManager.IsMe(_userId))
            Load(showOffId, message.NextId, message.LastReadTime);
    });

    void SetDetailUI(NewEchoSquareMsg message)
    {
        viewRef.ImgCircle.SetActive(false);
        if (!DataManager.IsMe(_userId))
        {
            viewRef.OldBlock.SetActive(true);
            return;
        }
        // A missing list counts as empty, and echoes with Index 0 are left out before the
        // creature's place is worked out.
        List<ISquareItemBase> rows = [.. (message.EchoList ?? []).Where(echo => echo.Index != 0)];
        // The creature's Index counts from 1 within this page's rows. Among 10 rows, Index 3 gives
        // place 2, so it becomes the third; Index 0 or 12 is out of range and puts it at the end.
        if (message.SquarePlimmoInfo is { } creature)
            rows.Insert(creature.Index - 1 is var place && place >= 0 && place < rows.Count ? place : rows.Count, creature);
        foreach (var row in rows)
            if (row is EchoSquareShowOffInfo echo)
                Make(viewRef.EchoDetailItem).SetData(echo, true, () => Close());
            else if (row is SquarePlimmoInfo found)
                Make(viewRef.EchoPlimmoDetailItem).SetData(found);
        Layout.Rebuild(viewRef.OldEcho);
    }

    /// <summary>
    /// The templates are inactive, and so are their copies, until they are switched on here.
    /// </summary>
    T Make<T>(T template) where T : Behaviour
    {
        var made = Instantiate(template.SceneObject, viewRef.OldEcho);
        made.SetActive(true);
        return made.Get<T>();
    }

    void Update()
    {
        // The circle turns once a second until the first message hides it.
        if (viewRef.ImgCircle.IsActive)
            viewRef.ImgCircle.Transform.Turn(new System.Numerics.Vector3(0, 0, Turn * Time.Delta));
    }
}
