using System.Collections.Generic;
using System.Linq;

public static partial class BusinessTrackHelper
{
    /// <summary>The parameters of one event, in the order in which they were first set.</summary>
    public class Builder
    {
        readonly Dictionary<string, object> _param = [];

        public Builder SetParam(string name, object value)
        {
            _param[name] = value;
            return this;
        }

        public bool TryGetParam(string name, out object value) => _param.TryGetValue(name, out value);

        /// <summary>The map itself.</summary>
        public Dictionary<string, object> Build() => _param;

        public Builder SetPage(string value) => SetParam("page", value);
        public Builder SetDurationTime(long milliseconds) => SetParam("duration_time", milliseconds);
        public Builder SetPreviousPage(string value) => SetParam("previous_page", value);
        public Builder SetActionID(string value) => SetParam("action_id", value);
        public Builder SetCard(string value) => SetParam("card", value);
        public Builder SetAssetId(string value) => SetParam("asset_id", value);

        /// <summary>One text, with a comma behind each.</summary>
        public Builder SetObjectType(List<string> values) => SetParam("object_type", string.Concat(values.Select(v => v + ",")));

        public Builder SetPropertyName(List<string> values) => SetParam("property_name", values);
        public Builder SetContentText(string value) => SetParam("content_text", value);
        public Builder SetGoodsId(string value) => SetParam("goods_id", value);
        public Builder SetActivityId(string value) => SetParam("activity_id", value);
        public Builder SetActivityType(int value) => SetParam("activity_type", value);
        public Builder SetIsFriend(bool value) => SetParam("is_friend", value ? "1" : "0");
        public Builder SetFriendId(string value) => SetParam("friend_id", value);
        public Builder SetDocId(string value) => SetParam("doc_id", value ?? "");
        public Builder SetTraceId(string value) => SetParam("traceId", value);
        public Builder SetTraceName(string value) => SetParam("traceName", value);
        public Builder SetBizType(string value) => SetParam("bizType", value);
        public Builder SetBizPage(string value) => SetParam("bizPage", value);
        public Builder SetBizModule(string value) => SetParam("bizModule", value);
        public Builder SetCusAttr(string value) => SetParam("cusAttr", value);
        public Builder SetCusValue(string value) => SetParam("cusValue", value);
        public Builder SetMetrics(Dictionary<string, long> values) => SetParam("metrics", values);
        public Builder SetMetricsKey(string value) => SetParam("metricsKey", value);
        public Builder SetMetricsValue(long value) => SetParam("metricsValue", value);
    }
}
