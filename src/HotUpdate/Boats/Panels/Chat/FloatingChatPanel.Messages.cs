using System;
using System.Collections.Generic;
using System.Linq;
using App.Common.Localization;
using AssetCfg;
using Boot.Module.Floating.MVC.Model;
using HotUpdate.Application.Module.Floating.MVC.Model;
using ItemData = CustomLoopVerticalMultiTypeScrollRect.ItemData;

// What is said, shown and done.
namespace KivoroFramework;

public abstract partial class FloatingChatPanel<TNode>
{
    /// <summary>A pose is seen, and has no row.</summary>
    const int Pose = 5;

    /// <summary>Of the latest lines over the water: they cover no faces.</summary>
    const float MostOfArea = 440;

    /// <summary>Subjects for two of whom one has said nothing about what they like.</summary>
    static List<string> DefaultUserTags => [.. Enumerable.Range(1, 10).Select(static number => $"world_floating_matching_tag_content_{number:00}")];

    /// <summary>All that has a row, by their ids, and all that have ever come.</summary>
    readonly OrderedDictionary<string, FloatingChatModel> _messageCache = new();
    readonly HashSet<string> seen = [];

    /// <summary>By the question's id: the same one comes again with each answer.</summary>
    readonly Dictionary<string, Content> _questionCache = [];

    Lifetime clearing;

    EngineObject[] MessageRows => [viewRef.FloatingTextCellItem, viewRef.FloatingImageCellItem, viewRef.FloatingQuestionCardItem, viewRef.FloatingImageCardItem, viewRef.FloatingActionCellItem];

    /// <summary>Something to begin with.</summary>
    void SetUserTag()
    {
        var tags = (Meeting.OtherInfo.Tags ?? []).ToList();
        if (tags.Count > 0 && !FloatingMdu.Model.IsMatchingReason)
            Push(viewRef.FloatingTagTitleCellItem, "world_floating_matching_tag_guide", static (key, cell) => cell.Get<Label>().Text = Text(key));
        if (!FloatingMdu.Model.IsMatchingReason)
        {
            if (tags.Count == 0)
                tags.Add(DefaultUserTags[Random.Shared.Next(DefaultUserTags.Count)]);
            tags = [.. tags.OrderBy(static _ => Random.Shared.Next())];
        }
        tags = [.. tags.Take(FloatingConst.MaxNumberUserTag)];
        foreach (string tag in tags)
            Push(viewRef.FloatingTagContentCellItem, tag, static (key, cell) => cell.Get<FloatingTagContentCellItem>().SetData(LanguageManager.Instance.GetX7FLanguage(key)));
        FitArea();
        FloatingBusinessTrackHelper.ViewCardFloatingRoomPanel(Meeting.OtherInfo.Uid, tags, Meeting.FloatingId);

        void Push(EngineObject template, string text, Action<string, Transform> fill) => MessageArea.PushData(template, text, fill, isRefresh: true);
    }

    void OnReceivedMessage(FloatingChatModel message)
    {
        // One's own comes first while it is still being sent.
        if (message.IsMe && !message.IsSentSuccess && !message.IsSentFailed || !seen.Add(message.UId))
            return;
        if (message.ImType == FloatingImType.Image && !message.IsMe && !Room.IsUnLock)
            ForgetCoveredPhoto();
        if (message.ImType == FloatingImType.Question && !_questionCache.TryAdd(message.Content.QuestionId, message.Content))
        {
            _questionCache[message.Content.QuestionId].Answers = message.Content.Answers;
            MessagePanel.Refresh();
            MessageArea.Refresh();
        }
        if (!_messageCache.TryAdd(message.UId, message))
            return;
        PushDataToMessagePanel(message);
        RefreshMessageArea();
    }

    /// <summary>Of the other's photos only the newest waits for one in exchange.</summary>
    void ForgetCoveredPhoto()
    {
        if (_messageCache.Values.FirstOrDefault(static m => m.ImType == FloatingImType.Image && !m.IsMe) is { } covered)
            Remove(covered);
    }

    protected FloatingChatModel Find(string uid) => _messageCache.ContainsKey(uid) ? _messageCache[uid] : null;

    protected void Remove(FloatingChatModel message)
    {
        _messageCache.Remove(message.UId);
        MessagePanel.RemoveDataByData(message);
        MessageArea.RemoveDataByData(message);
        FitArea();
    }

    /// <summary>Null for what has none.</summary>
    ItemData RowOf(FloatingChatModel message)
    {
        return message.ImType switch
        {
            FloatingImType.Text => Row(viewRef.FloatingTextCellItem, null),
            FloatingImType.Image => Row(viewRef.FloatingImageCardItem, OnMoment),
            FloatingImType.Question => Row(viewRef.FloatingQuestionCardItem, OnReply),
            FloatingImType.Action when AssetConfig<AssetConfArtItem>.Get(message.Content.AssetId)?.AnimType != Pose => Row(viewRef.FloatingActionCellItem, null),
            _ => null,
        };

        ItemData Row(EngineObject template, Action<FloatingChatModel> tapped) => new(template, message, (shown, cell) =>
            cell.Get<IFloatingMessageCell>().SetData((FloatingChatModel)shown, Room.IsUnLock, tapped, tapped, OnResend));
    }

    void PushDataToMessagePanel(FloatingChatModel message)
    {
        viewRef.DefaultFloatingTextChatCellItem.SceneObject.SetActive(false);
        if (RowOf(message) is { } row)
            MessagePanel.PushAll([row]);
    }

    /// <summary>With a new line the latest talk is back over the water, until it has been quiet for a while.</summary>
    void RefreshMessageArea()
    {
        Life.Instead(ref clearing).After(FloatingConst.TimeOfDisplayOfMessageArea, RemoveMessageAreaContent);
        if (MessageArea.PushAll([.. _messageCache.Values.Where(message => !MessageArea.Exists(message)).Select(RowOf).Where(static row => row != null)]))
            FitArea();
    }

    /// <summary>Only what one could begin with stays.</summary>
    void RemoveMessageAreaContent()
    {
        MessageArea.RemoveDataByPrefab(MessageRows);
        FitArea();
    }

    /// <summary>What came while another page covered it all had no size yet.</summary>
    void OnEnable()
    {
        if (Meeting != null)
            Life.AfterFrames(2, FitLists);
    }

    void FitLists()
    {
        FitArea();
        if (MessagePanel.SceneObject.ActiveSelf)
            MessagePanel.RefillCellsFromEnd();
    }

    /// <summary>As high as its rows, so that they lie low over the water; a long talk shows its end.</summary>
    void FitArea()
    {
        Fit(MostOfArea);
        if (MessageArea.Content.Size.Y is var height && height < MostOfArea)
            Fit(height);

        void Fit(float most)
        {
            MessageArea.rectTransform.SetSize(1, most);
            MessageArea.RefillCellsFromEnd();
        }
    }

    /// <summary>Both have shown a photo: nothing is covered any more.</summary>
    void OnUnLockStateChanged(string by)
    {
        if (_messageCache.Values.FirstOrDefault(static m => m.ImType == FloatingImType.Image && !m.IsMe) is { } answered)
            Ctrls.FloatingChatCtrl.UpdateImageReplied(answered.UId);
        MessagePanel.Refresh();
        MessageArea.Refresh();
    }

    void OnMoment(FloatingChatModel photo)
    {
        Room.OnClickBtnReply(photo);
        Count("photo_bubble_chatting");
    }

    void OnReply(FloatingChatModel message)
    {
        FloatingQuestionModel question = message.Content;
        (question.User1, question.User2) = (Meeting.User1, Meeting.User2);
        Room.OnClickBtnExchangeAnswer(question);
    }

    /// <summary>It comes back as the same message.</summary>
    void OnResend(FloatingChatModel failed)
    {
        seen.Remove(failed.UId);
        Remove(failed);
        Room.OnClickBtnResend(failed);
        Count("resend_chatting");
    }
}
