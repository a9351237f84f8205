using System;
using App.Common.Localization;
using KivoroGame;

namespace KivoroFramework;

/// <summary>One prop for the way, before the first throw. Whoever thinks too long gets one.</summary>
public class LudoGamePreparePropPanel : LudoBasePanel<APP.LudoGamePreparePropPanelRef, LudoGamePlayingNode>
{
    int chosen;
    float left;

    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.PropItemBtnSample.SetActive(false);
        viewRef.StartBtn.OnClick.Add(Choose);
        this.Life.Every(1, () => viewRef.StartCountdownText.Text = MathF.Max(--left, 0).ToString("0"));
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        var environment = CurrentNode.LudoMdu.Model.LudoEnvironmentInfo;
        left = CurrentNode.Core.LudoGameData.LudoPreparePropModel.ChosePropCountDownSeconds;
        foreach (var item in environment.Prop.Item)
        {
            if (item.SkillId == "0")
                continue;
            var card = EngineObject.Instantiate(viewRef.PropItemBtnSample);
            card.Transform.SetParent(viewRef.PropExpandBg, false);
            card.SetActive(true);
            card.GetInChildren<Label>().Text = LanguageManager.Instance.GetStringForKey(item.NameKey);
            card.Get<Toggle>().OnValueChanged.Add(isOn =>
            {
                if (isOn)
                    Take(item.PropId, item.DescKey);
            });
        }
        Take(0, "ludo_preparepage_content_choose");
    }

    void Take(int prop, string about)
    {
        chosen = prop;
        viewRef.PropDescText.Text = LanguageManager.Instance.GetStringForKey(about);
        viewRef.StartBtn.Interactable = prop > 0;
    }

    void Choose()
    {
        viewRef.StartBtn.Interactable = false;
        CurrentNode.ChooseProp(chosen, this.Life.Guard<bool>(hasIt => viewRef.StartBtn.Interactable = !hasIt));
    }
}
