/*
 * Builds a player's answer above their head from one model per sign, and swaps it for the
 * evaluation panel and back. Begin must come first, as it takes in the prefabs and adds the
 * collider that SetNumber resizes. The text and its median mark are kept while the signs are
 * hidden, so going back to the number is just another SetNumber. isEvaluationPanel tells which of
 * the two is wanted, even while the signs are still shrinking.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

namespace VoiceRooms;

/// <summary>Somebody's answer above their head, sign by sign, or in its place what one thinks of it.</summary>
public class MedAnwserTextToUI : Behaviour
{
    const float digitSpacing = 0.32f, digitScale = 1.6f, animationDuration = 0.4f, High = 0.5f;
    static readonly Vector3 textPosOffset = new(0, 2.6f, 0);
    static readonly Color median = new(0.3f, 0.95f, 0.8f);

    readonly List<SceneObject> digitObjects = [];

    MedCore core;
    MedCharacter character;
    SceneObject[] digitPrefabs;
    SceneObject evaluationPanelPrefab;
    MedEvaluationPanel evaluationPanel;
    BoxCollider touch;
    string currentNumber = "";
    bool isMed, isEvaluationPanel;

    public void Begin(MedCore core, MedCharacter character, SceneObject[] digitPrefabs, SceneObject evaluationPanelPrefab)
    {
        (this.core, this.character, this.digitPrefabs, this.evaluationPanelPrefab) = (core, character, digitPrefabs, evaluationPanelPrefab);
        Transform.LocalPosition = textPosOffset;
        Transform.LocalEuler = new(-20, 0, 0);
        // The manager's press ray only looks at this layer, so without it the number couldn't be
        // pressed.
        SceneObject.Layer = Layers.Index("Player");
        touch = SceneObject.Add<BoxCollider>();
        touch.Enabled = false;
    }

    /// <summary>Made when it is first needed.</summary>
    public MedEvaluationPanel Panel
    {
        get
        {
            // Gives null while there is no prefab, so callers have to check. Once made, the panel
            // is reused and starts out hidden.
            if (evaluationPanel == null && evaluationPanelPrefab != null)
            {
                evaluationPanel = Instantiate(evaluationPanelPrefab, Transform).Get<MedEvaluationPanel>();
                evaluationPanel.Begin(core, character, this);
                evaluationPanel.SceneObject.SetActive(false);
            }
            return evaluationPanel;
        }
    }

    public void SetNumber(string text, bool isMedian)
    {
        (currentNumber, isMed) = (text ?? "", isMedian);
        ClearDigits();
        HideEvaluationPanel();
        for (int i = 0; i < currentNumber.Length; i++)
        {
            // A character without a model leaves a gap, since the place of the next still goes by
            // its index.
            if (GetPrefabForChar(currentNumber[i]) is not { } model)
                continue;
            var sign = Instantiate(model, Transform);
            if (isMedian)
                sign.GetInChildren<Renderer>().Material.SetColor("_BaseColor", median);
            // Centres the row, the first sign at the highest x: "123" stands at 0.32, 0 and -0.32.
            sign.Transform.LocalPosition = new(digitSpacing * ((currentNumber.Length - 1) / 2f - i), 0, 0);
            sign.Transform.LocalScale = default;
            sign.Transform.TweenScale(digitScale, animationDuration).SetEase(Ease.OutBack);
            digitObjects.Add(sign);
        }
        // As wide as the text: "12.5" has four signs and gets 4 * 0.32 = 1.28. An empty text can't
        // be pressed.
        touch.Size = new(digitSpacing * currentNumber.Length, High, digitSpacing);
        touch.Enabled = currentNumber != "";
    }

    SceneObject GetPrefabForChar(char sign) => sign switch { >= '0' and <= '9' => digitPrefabs[sign - '0'], '-' => digitPrefabs[10], '.' => digitPrefabs[11], _ => null };

    void ClearDigits()
    {
        foreach (var sign in digitObjects)
            Destroy(sign);
        digitObjects.Clear();
    }

    void HideNumberAnimated(Action hidden = null)
    {
        foreach (var sign in digitObjects)
        {
            // Stops a sign that is still growing, or two tweens would pull at its scale.
            Tween.KillAll(sign.Transform);
            sign.Transform.TweenScale(0, animationDuration).SetEase(Ease.InBack).OnComplete(() => Destroy(sign));
        }
        // Emptied at once, while the old signs shrink and destroy themselves. A SetNumber in the
        // meantime builds new ones and leaves those alone.
        digitObjects.Clear();
        if (hidden != null)
            this.Life.After(animationDuration, hidden);
    }

    public void ShowEvaluationPanel()
    {
        // Without a panel the number stays; with one already wanted, the hiding isn't started
        // twice.
        if (Panel is not { } panel || isEvaluationPanel)
            return;
        isEvaluationPanel = true;
        // Somebody may have thought better of it meanwhile.
        HideNumberAnimated(() => panel.SceneObject.SetActive(isEvaluationPanel));
    }

    void HideEvaluationPanel()
    {
        isEvaluationPanel = false;
        evaluationPanel.Alive()?.SceneObject.SetActive(false);
    }

    /// <summary>Back from the judgement to the number.</summary>
    public void RevertNumber()
    {
        if (isEvaluationPanel)
            SetNumber(currentNumber, isMed);
    }

    /// <summary>
    /// Rebuilds even when no panel is open, which also brings back signs that HideAllPanels took
    /// away.
    /// </summary>
    public void RevertNumberForce() => SetNumber(currentNumber, isMed);

    public void HideAllPanels()
    {
        // Not pressable while hidden; the next SetNumber with a text turns it on again.
        touch.Enabled = false;
        if (isEvaluationPanel)
            HideEvaluationPanel();
        else
            HideNumberAnimated();
    }

    /// <summary>One that was never needed is new.</summary>
    public void ResetPanel() => evaluationPanel.Alive()?.ResetPanel();

    /// <summary>
    /// Forgets the text but leaves standing signs alone; going back to the number afterwards builds
    /// an empty one.
    /// </summary>
    public void ResetNumber() => currentNumber = "";
}
