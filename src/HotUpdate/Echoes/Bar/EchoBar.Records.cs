using System;
using KivoroFramework;

public partial class EchoBar
{
    /// <summary>What a cell answers with; its number is the cell's place. Further props go on after <see cref="Flower"/>.</summary>
    public enum EBtnType { None = -1, Microphone, Keyboard, Duck, Cat, Flower }

    public enum EKeyboardMicroType { None = -1, KeyboardEnter, KeyboardExit, MicrophoneEnter, MicrophoneExit }

    public enum EEchoBarState { None = -1, Show, Hide }

    public enum EEchoBarNotificationBar { None = -1, Complete, Fail, Sending }

    public enum InteractType { Click, ShortPress, LongPress }

    public enum LayerType { defaultLayer, UI3D }

    /// <summary>What the bar needs of the page around it.</summary>
    public class EchoBarUIParam
    {
        /// <summary>Props fly to it. Needed, like its user's id.</summary>
        public SceneObject TargetAvatarGameObject;
        public string TargetUserId;

        /// <summary>Open the reply by words or by voice, once it is allowed.</summary>
        public Action KeyboardClick, MicrophoneClick;

        /// <summary>The page's camera.</summary>
        public Camera Camera;

        /// <summary>The post's own bubble makes room for the end of a long shower.</summary>
        public Action ShowBubbleAction, HideBubbleAction;

        public Action KeyboardEnterAction, KeyboardExitAction, MicrophoneEnterAction, MicrophoneExitAction;

        /// <summary>Opens the chat with them.</summary>
        public Action GoToOneOnOneChatAction;
        public SayHiEchoBornPanel.BusinessFromType BusinessFromType;

        /// <summary>Whether somebody who has never answered a post may be told how.</summary>
        public bool IsShowGuide = true;
    }

    /// <summary>The post that is answered.</summary>
    public class EchoBarServerData
    {
        public string ShowOffId, ContentUserId;

        /// <summary>The post's <see cref="global::ShowData"/> and <see cref="AIMatchResult_Action"/>.</summary>
        public object ShowData, ActionData;
    }

    /// <summary>Told at every touch of a cell, whatever comes of it. Each may be missing.</summary>
    public class EchoBarTrackClickParma
    {
        public Action OnClickKeyboard, OnClickMicrophone, OnLongClickMicrophone;

        /// <summary>Gets the prop's asset id.</summary>
        public Action<string> OnClickProp;
    }
}
