using System;
using System.Collections.Generic;

namespace KivoroFramework;

public enum OnboardingStepStatus { None, Ready, InProgress, Completed }

/// <summary>What a guide's step is begun with.</summary>
public abstract class OnboardingProcessStepParam;

/// <summary>A panel that is the step.</summary>
public class DefaultCustomOnboardingProcessStepParam : OnboardingProcessStepParam
{
    public UIType TargetUIType;
    public object[] Objs;
}

/// <summary>What a guide's step shows over the screen.</summary>
public class DefaultOnboardingProcessStepParam : OnboardingProcessStepParam
{
    public List<OnboardingMaskItem> MaskItems;

    /// <summary>Empty for no tip.</summary>
    public string TipTextKey;

    public int TipOffsetY;

    /// <summary>Takes the guide away for now.</summary>
    public Action OnLater;

    /// <summary>A tap beside everything; told whether the step is in progress.</summary>
    public Action<bool> OnBgClick;
}

/// <summary>A control that a step wants pressed.</summary>
public class OnboardingMaskItem
{
    public RectTransform TargetTransform;

    /// <summary>0 is round.</summary>
    public int MaskType = 1;

    public float PaddingLeft = 20, PaddingRight = 20, PaddingTop = 20, PaddingBottom = 20;
    public Action OnClick, OnLongPress;
    public bool WithHandIcon = true;
}
