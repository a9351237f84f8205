using System;
using System.Collections.Generic;

/// <summary>What else of the host and its messages ends with a life.</summary>
public static class HostLifetime
{
    static readonly Dictionary<ImType, List<IMReceive>> receivers = [];

    static HostLifetime() => TestReset.Register(receivers.Clear);

    extension(Lifetime life)
    {
        /// <summary>Hears a protobuf call of the host, and may answer it.</summary>
        public void HearPb(string service, string action, Action<UnityPbBridgeService.PBResult> listener)
        {
            var bridge = UnityPbBridgeService.Instance;
            life.Pair(() => bridge.RegisterPbListener(service, action, listener), () => bridge.UnRegisterPbListener(service, action, listener));
        }

        /// <summary>Receives instant messages. Of several receivers of a type the newest that is left gets them.</summary>
        public void HearMessages(ImType type, IMReceive receiver) => life.Pair(
            () =>
            {
                if (!receivers.TryGetValue(type, out var all))
                    receivers.Add(type, all = []);
                all.Add(receiver);
                NativeIMManager.Instance.AddIMReceive(type, receiver);
            },
            () =>
            {
                if (!receivers.TryGetValue(type, out var all))
                    return;
                all.Remove(receiver);
                if (all.Count > 0)
                    NativeIMManager.Instance.AddIMReceive(type, all[^1]);
                else
                    NativeIMManager.Instance.RemoveIMReceive(type);
            });

        /// <summary>Takes the back key. The newest is asked first; one that answers false leaves it to the others.</summary>
        /// <param name="isFirst">Before all that aren't.</param>
        public void Back(Func<bool> handler, bool isFirst = false) => life.Pair(
            () => SystemEventManager.Instance.AddAction(handler, isFirst ? 1 : 0), () => SystemEventManager.Instance.RemoveAction(handler));

        /// <summary>Takes the back key whenever it comes.</summary>
        public void Back(Action handler) => life.Back(() =>
        {
            handler();
            return true;
        });
    }
}
