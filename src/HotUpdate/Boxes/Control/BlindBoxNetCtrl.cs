/*
 * Sends the box game's requests and writes their answers into the shared model. Most requests run
 * through ResultCallback: a good answer is first kept in the model and then given to success,
 * while a bad one becomes a Result, shows a message if its code is a known one, and goes to fail.
 * The recharge questions use the shorter Get, and the resource config hands its raw answer to the
 * caller. Changes that the server pushes arrive in _HandlePBMsg, which Init subscribes. Openings
 * carry a key that outlives the controller, so that a repeated request can be recognised.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using AppBoot;
using Com.Kivoro.Quorvel.Proto.Im;
using DovFramework;
using Google.Protobuf;
using Kivoro.Base.Protobuf;
using Box = Kivoro.Blindbox.Protobuf;
using Kind = Com.Kivoro.Quorvel.Proto.Im.Type;
using Status = Kivoro.Blindbox.Protobuf.IMPlayerBoxStatusInfo.Message;

/// <summary>Asks the server, and keeps what its answers change before anybody is told of them.</summary>
public class BlindBoxNetCtrl(BlindBoxMdu mdu) : BlindBoxBaseCtrl(mdu)
{
    /// <summary>
    /// BlindBoxPayCtrl decides by show_flag alone whether to ask for the first award; the two other
    /// flags it only logs.
    /// </summary>
    public class RequestRechargeJudgeMsg
    {
        public bool hasFirstChargeQualification, hasSecondChargeQualification, show_flag;
    }

    public class RequestRechargeFirstAwardMsg
    {
        public string userid, start_time, end_time, h5_url;
    }

    public const string
        ServiceName = "IMPbService",
        ActionName = "receiveMessage",
        GameResourcesConfigUrl = "game/gacha/blindbox/resources/config",
        APIPlayerBoxColectListUrl = "game/gacha/blindbox/player/collect/list",
        APIPlayerExchangeBoosterCardUrl = "game/gacha/blindbox/player/exchange/booster/card",
        APIPlayerExchangeEasterEggUrl = "game/gacha/blindbox/player/exchange/easteregg",
        APIPlayerHomeInfoUrl = "game/gacha/blindbox/player/home/info",
        APIPlayerOpenBoxUrl = "game/gacha/blindbox/player/open/box",
        RechargeJudgeUrl = "api/proxy/order-api/orvane/merrow/recharge/qualification_judge",
        RechargeFirstAwardUrl = "api/proxy/order-api/orvane/merrow/recharge/query_qualification";

    /// <summary>The season is over, or something costs something else now: all begins anew.</summary>
    const int PriceChanged = 1027, SeriesEnded = 1028;

    /// <summary>
    /// For these codes the server's own text is shown as a message. 1027 and 1028 are left out
    /// because ResultCallback answers them with a dialog instead.
    /// </summary>
    static readonly int[] told = [1024, 1025, 1026, 1029];

    /// <summary>Keys of openings whose answer got lost. By them the server knows what is paid already, also in a later visit.</summary>
    static readonly Dictionary<(string User, ulong Series, uint Boxes), string> unanswered = [];

    /// <summary>
    /// The dictionary is static and survives each controller, so tests need a way to empty it
    /// between runs.
    /// </summary>
    static BlindBoxNetCtrl() => TestReset.Register(unanswered.Clear);

    BlindBoxModel Model => BlindBoxMdu.Model;

    Lifetime Life => BlindBoxMdu.Life;

    public override void Init() => Life.HearPb(ServiceName, ActionName, _HandlePBMsg);

    public override void OnDispose() { }

    /// <summary>
    /// Keeps nothing and shows nothing: the caller has to check whether the answer is good and
    /// store it.
    /// </summary>
    public void GameResourcesConfig(int gameId, Action<Answer<Box.APIGameResourcesConfig.Response>> then) =>
        Life.Ask(GameResourcesConfigUrl, new Box.APIGameResourcesConfig.Request { GameId = gameId }, then);

    /// <summary>
    /// lastSeriesId says after which series the list goes on. The page is in the album before
    /// success runs, so a handler can read it from the model.
    /// </summary>
    public void RequestGetCollectList(ulong categoryId, uint seriesSize, ulong lastSeriesId, Action<Box.APIPlayerBoxCollectList.Response> success, Action<Result> fail) =>
        ResultCallback(APIPlayerBoxColectListUrl, new Box.APIPlayerBoxCollectList.Request
        {
            CategoryId = categoryId, BoxSeriesSize = seriesSize, LastBoxSeriesId = lastSeriesId,
        },
        reply => Model.AddToAlbum(categoryId, reply.CollectBoxs), success, fail);

    /// <summary>The first ones, until they are there; it may fail before.</summary>
    public void FetchCollectList(Lifetime life, ulong categoryId, uint seriesSize, Action<Box.APIPlayerBoxCollectList.Response> success, Action fail) =>
        life.Fetch<Box.APIPlayerBoxCollectList.Response>(
            APIPlayerBoxColectListUrl, new Box.APIPlayerBoxCollectList.Request { CategoryId = categoryId, BoxSeriesSize = seriesSize }, answer =>
            {
                // This way doesn't pass through ResultCallback, so no message appears and fail
                // learns no code.
                if (!answer.IsGood)
                {
                    fail();
                    return;
                }
                Model.AddToAlbum(categoryId, answer.Value.CollectBoxs);
                success(answer.Value);
            });

    /// <summary>
    /// Needs the resource config, whose version goes along with the request. An answer without card
    /// info sets the number of cards to 0, unlike an opening, which then leaves the number alone.
    /// </summary>
    public void RequestExchangeBoosterCard(string boxGoodsId, string openBoxOrderId, Action<Box.APIPlayerExchangeBoosterCard.Response> success, Action<Result> fail) =>
        ResultCallback(APIPlayerExchangeBoosterCardUrl, new Box.APIPlayerExchangeBoosterCard.Request
        {
            BoxGoodsId = boxGoodsId, OpenBoxOrderId = openBoxOrderId, LogicVersion = Model.APIGameResourcesConfigData.GameLogic.Version,
        },
        reply =>
        {
            (Model.accCardNum, Model.hasGetAccCard) = (reply.BoosterCardInfo?.BoosterCards ?? 0, true);
            // Somebody who has gone on meanwhile sees how many they have.
            Messenger.Broadcast(MsgType.UpdatePlayerBoxStatus);
        }, success, fail);

    public void RequestExchangeEasterEgg(ulong boxSeries, string easterEggGoodsId, Action<Box.APIPlayerExchangeEasterEgg.Response> success, Action<Result> fail) =>
        ResultCallback(APIPlayerExchangeEasterEggUrl, new Box.APIPlayerExchangeEasterEgg.Request
        {
            BoxSeries = boxSeries, EasterEggGoodsId = easterEggGoodsId, LogicVersion = Model.APIGameResourcesConfigData.GameLogic.Version,
        },
        reply =>
        {
            // The check at the end of this call lets only answers with at least one reward
            // through, so ExchangeResult can't be null here.
            Model.APIPlayerExchangeEasterEggData = reply;
            foreach (var reward in reply.ExchangeResult.OpenBoxRewards)
                Model.Collect(reward);
        }, success, fail, reply => reply.ExchangeResult?.OpenBoxRewards.Count > 0);

    public void RequestAPIPlayerHomeInfo(Action<Box.APIPlayerHomeInfo.Response> success, Action<Result> fail) =>
        ResultCallback(APIPlayerHomeInfoUrl, new Box.APIPlayerHomeInfo.Request(), reply => Model.APIPlayerHomeInfoData = reply, success, fail);

    /// <summary>It may be paid for already: then neither coins nor cards have to be enough.</summary>
    public bool IsUnanswered(int boxes) => unanswered.ContainsKey((DataManager.GetMyUid(), Model.curSeriesId, (uint)boxes));

    /// <summary>
    /// costBeans is the plain price: it is multiplied by 10000 on its way out, so 30 is sent as
    /// 300000. Callers must not scale it themselves.
    /// </summary>
    public void RequestAPIPlayerOpenBox(
        ulong seriesId, uint openBoxs, uint costMode, ulong costBoosterCard, ulong costBeans, Action<Box.APIPlayerOpenBox.Response> success, Action<Result> fail)
    {
        // User, series and number of boxes together name an opening. A lost single box therefore
        // never lends its key to ten boxes or to another series.
        var opening = (DataManager.GetMyUid(), seriesId, openBoxs);
        // A lost opening is sent again under its old key; any other gets a new one of 32 hex
        // digits.
        string key = unanswered.GetValueOrDefault(opening) ?? Guid.NewGuid().ToString("N");
        ResultCallback(APIPlayerOpenBoxUrl, new Box.APIPlayerOpenBox.Request
        {
            SeriesId = seriesId, OpenBoxs = openBoxs, CostMode = costMode, CostBoosterCard = costBoosterCard, CostBeans = costBeans * 10000,
            GameLogic = Model.APIGameResourcesConfigData.GameLogic, BoosterCard = Model.APIGameResourcesConfigData.BoosterCard,
            UniqKey = key,
        },
        reply =>
        {
            // Answered, so the next opening of the same kind has to count as a new one and gets a
            // new key.
            unanswered.Remove(opening);
            Take(seriesId, reply);
        }, success, error =>
        {
            // A known code is a clear refusal and frees the key. After any other failure the boxes
            // may be paid for, so the key is kept for the next try, and IsUnanswered lets that try
            // past the coin check.
            if (IsTold(error))
                unanswered.Remove(opening);
            else
                unanswered[opening] = key;
            fail?.Invoke(error);
        }, reply => reply.OpenBoxResult?.OpenBoxRewards.Count > 0);
    }

    /// <summary>
    /// Relies on the caller's check that OpenBoxResult is there and has rewards. Cards and coins
    /// are only overwritten if the answer brings them.
    /// </summary>
    void Take(ulong seriesId, Box.APIPlayerOpenBox.Response reply)
    {
        Model.APIPlayerOpenBoxData = reply;
        Model.bonusAddNum += reply.OpenBoxResult.LuckyScoreRewards;
        if (reply.BoosterCardInfo != null)
            Model.accCardNum = reply.BoosterCardInfo.BoosterCards;
        // Reads the rewards from Model.APIPlayerOpenBoxData, so the reply must be stored before
        // this call.
        BlindBoxMdu.CtrlGroup.ResourceCtrl.PreloadOpenAvatarAssets();
        if (reply.CoinsInfo != null)
            Model.kivoroCoinNum = reply.CoinsInfo.Beans;
        foreach (var series in reply.CollectBoxs)
            Model.Collect(series);
        // Uses the series that was asked for, not the current one, because somebody may have
        // turned to another meanwhile.
        Model.SetLeftToRare(seriesId, reply.OpenBoxResult.LeftOpenBoxsToGainSLevelGoods);
    }

    public void RequestRechargeJudge(int type, Action<RequestRechargeJudgeMsg> success, Action<Result> fail) =>
        Get(RechargeJudgeUrl, new() { ["type"] = type }, success, fail);

    public void RequestRechargeFirstAward(Action<RequestRechargeFirstAwardMsg> success, Action<Result> fail) => Get(RechargeFirstAwardUrl, [], success, fail);

    /// <summary>
    /// Any failure reaches fail as null, so a handler given here can't read a code or text from it.
    /// </summary>
    void Get<T>(string path, Dictionary<string, object> parameters, Action<T> success, Action<Result> fail) where T : class => Life.Fetch<T>(path, parameters, answer =>
    {
        if (answer.IsGood)
            success?.Invoke(answer.Value);
        else
            fail?.Invoke(null);
    });

    /// <param name="isWhole">Good answers may come without what was asked for.</param>
    void ResultCallback<T>(string path, IMessage request, Action<T> keep, Action<T> success, Action<Result> fail, Func<T, bool> isWhole = null) where T : class, IMessage, new() => Life.Ask<T>(path, request, answer =>
    {
        // Without isWhole the comparison is null != false, which is true, and a good answer is
        // enough. With it, a good answer that lacks its rewards goes the way of failures.
        if (answer.IsGood && isWhole?.Invoke(answer.Value) != false)
        {
            YLog.Debug($"{answer.Value}");
            // Keeping comes first, so that success already finds the new numbers in the model.
            keep(answer.Value);
            success?.Invoke(answer.Value);
            return;
        }
        var error = new Result { Code = (int)answer.Error.code, Msg = answer.Error.msg ?? "", Reason = answer.Error.tips ?? "" };
        // The dialog or message comes before fail. Codes in neither group show nothing here; a
        // caller who wants them noticed passes the error to TellUntold.
        if (error.Code is PriceChanged or SeriesEnded)
            OfferFreshStart(error.Msg);
        else if (told.Contains(error.Code))
            UIManager.Instance.ShowMessageWithKey(error.Msg);
        YLog.Debug($"errorCode: {error.Code} errorReason: {error.Reason} msg:{error.Msg}");
        fail?.Invoke(error);
    });

    /// <summary>For what somebody has asked for: they learn of any failure.</summary>
    public static void TellUntold(Result error)
    {
        if (!IsTold(error))
            UIManager.Instance.ShowMessageWithKey("backend_toast_public_unknown_error");
    }

    static bool IsTold(Result error) => error.Code is PriceChanged or SeriesEnded || told.Contains(error.Code);

    /// <summary>
    /// Confirming pushes the loading node. The cancel button is hidden, since going on with the old
    /// prices or series isn't offered.
    /// </summary>
    void OfferFreshStart(string why)
    {
        Action begin = () => BlindBoxMdu.BusinessNodeManager.Push(BlindBoxBusinessNodeType.BlindBoxLoadingNode, null);
        UIManager.Instance.ShowUI(UIType.CommonConfirmPanel3, why, begin, null, BlindBoxConst.KEY_GENERAL_CONFIRM, BlindBoxConst.KEY_PAY_CANCEL, false);
        (UIManager.Instance.GetUI(UIType.CommonConfirmPanel3) as CommonConfirmPanel3).Alive()?.HideCancel();
    }

    void _HandlePBMsg(UnityPbBridgeService.PBResult push)
    {
        // Three layers lie inside one another: the message, GameData in its body, and the box
        // status in DataContent. The type is checked before the body is read as GameData.
        var message = IMMessage.Parser.ParseFrom(push.ByteString);
        YLog.Debug($"_HandlePBMsg: {message.Type}");
        if (message.Type != (int)Kind.GameSystemNoti)
            return;
        var status = Status.Parser.ParseFrom(GameData.Parser.ParseFrom(message.Body).DataContent);
        YLog.Debug($"{status}");
        if (status.BoxStatusInfo == null)
            return;
        // The model changes before the broadcast, so that listeners read the new status. A push
        // without BoxStatusInfo changes nothing and tells nobody.
        Model.UpdatePlayerBoxStatusInfo(status.BoxStatusInfo);
        Messenger.Broadcast(MsgType.UpdatePlayerBoxStatus);
    }
}
