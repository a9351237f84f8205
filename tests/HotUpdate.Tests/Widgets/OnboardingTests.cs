/*
 * Shows the onboarding panel over a control and checks where its lit place, hand and tip stand and
 * which callback a touch reaches. InitOnboarding describes a step, and a frame must pass before
 * the mask has followed its target. Positions are compared through Near, which allows a small
 * distance.
 */
using System.Collections.Generic;
using System.Numerics;

namespace HotUpdate.Tests;

public class OnboardingTests : WidgetTest
{
    [Fact]
    public void The_lit_place_follows_its_control_and_takes_its_taps()
    {
        BeginCanvas();
        var told = new List<string>();
        var target = Show("""{ "name": "target", "rect": { "size": [100, 40] }, "components": ["Image"] }""").Rect;
        Panels.ShowUI(UIType.CommonOnboardingPanel);
        var panel = Panels.GetUI<CommonOnboardingPanel>(UIType.CommonOnboardingPanel);
        panel.SetBgColor(OnboardingStepStatus.InProgress);
        panel.InitOnboarding(new()
        {
            OnBgClick = isRunning => told.Add("beside " + isRunning),
            MaskItems =
            [
                new()
                {
                    TargetTransform = target, MaskType = 0, PaddingLeft = 10, PaddingRight = 10, PaddingTop = 10, PaddingBottom = 10, WithHandIcon = true,
                    OnClick = () => told.Add("tap"), OnLongPress = () => told.Add("long"),
                },
                new() { MaskType = 1 },
            ],
        });
        // This step has no tip text, so the tip must be hidden.
        Assert.False(panel.viewRef.TipLayout.ActiveSelf);
        RectTransform Made(string name) => panel.Transform.GetAllInChildren<RectTransform>().Find(r => r.Name == name);

        // Moved only after InitOnboarding, to prove that the mask follows its target and does not
        // just copy its first place.
        target.AnchoredPosition = new(60, -200);
        Frame();
        foreach (string part in new[] { "MaskItem_0", "MaskBtn_0" })
        {
            // The target of 100 by 40 grows by a padding of 10 on each side to 120 by 60, around
            // the same centre.
            Assert.Equal(new(120, 60), Made(part).Size, Near.By(0.01f));
            Assert.Equal(new(60, -200), Made(part).AnchoredPosition, Near.By(0.01f));
        }
        Assert.Equal(new(60, -264), Made("HandImg_0").AnchoredPosition, Near.By(0.01f));

        Tap(target);
        // Held for 25 frames, this counts as a long press. Letting go 300 to the side must add
        // neither a tap nor a touch beside.
        Press(target.SceneObject, true);
        Frame(25);
        Press(target.SceneObject, false, 300);
        Frame();
        // The lit place reaches 60 from its centre, so a touch at 300 lies beside it and goes to
        // OnBgClick.
        Press(target.SceneObject, true, 300);
        Frame();
        Press(target.SceneObject, false, 300);
        Frame();
        Assert.Equal(["tap", "long", "beside True"], told);
    }

    [Fact]
    public void The_next_steps_tip_stands_at_its_own_height()
    {
        BeginCanvas();
        Panels.ShowUI(UIType.CommonOnboardingPanel);
        var panel = Panels.GetUI<CommonOnboardingPanel>(UIType.CommonOnboardingPanel);
        float HeightOf(int offset)
        {
            panel.InitOnboarding(new() { TipTextKey = "tip", TipOffsetY = offset });
            return panel.viewRef.TipLayout.Rect.AnchoredPosition.Y;
        }
        float first = HeightOf(30);
        // Each step starts from the same base height: 30 twice gives the same place, and 10 stands
        // 20 lower. If offsets added up, the second call would already differ.
        Assert.Equal((first, first - 20), (HeightOf(30), HeightOf(10)));
    }

    sealed class Near(float by) : IEqualityComparer<Vector2>
    {
        public static Near By(float by) => new(by);
        public bool Equals(Vector2 a, Vector2 b) => Vector2.Distance(a, b) <= by;
        /// <summary>
        /// Vectors that count as equal may differ slightly, so the hash must not depend on their
        /// values.
        /// </summary>
        public int GetHashCode(Vector2 v) => 0;
    }
}
