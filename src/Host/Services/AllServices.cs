/*
 * Builds the services that answer the 3D part and gives each what it works with: the phone's
 * server, account, files and texts, or the screen, the sound and the loop. What comes from phone
 * is one object shared between services, so a change of the signed-in user reaches those that hold
 * the account. Beside the calls, news runs both ways: heard gets what the 3D part announces,
 * through EventService, and tell is handed to AuthorizationService and RecordService for
 * announcing something to it. WidgetService and AcceptingService are made once for each name they
 * answer to.
 */
using System;
using System.Collections.Generic;
using Host.Bridge;
using Host.Server;
using Newtonsoft.Json.Linq;

namespace Host.Services;

/// <summary>The table of everything the phone app serves to the 3D part.</summary>
static class AllServices
{
    /// <summary>
    /// The list is filled at once, so the constructors have run when this returns, and one that
    /// throws stops the whole table. Each call makes a fresh set; the two Catalogue objects over
    /// the same content folder are separate as well. The sound may be null as far as AudioService
    /// goes, which then plays nothing.
    /// </summary>
    public static IEnumerable<IHostService> Make(HostCore phone, PhoneOptions options, IPhoneUi ui, IPhoneSound sound, HostLoop loop, HostLog log, Action<string, JToken> heard, Action<string, JObject> tell) =>
    [
        // the app itself
        new EventService(heard),
        new ServerService(phone.Server, phone.Account, loop),
        new PbService(phone.Server, phone.Account, ui, phone.Volumes),
        new GlobalSettingService(options.Clock),
        new AppConfigService(phone.Texts, phone.Account, phone.Files, new Catalogue(options.ContentFolder, log)),
        new SceneShareStorage.Service(phone.SceneStorage),

        // the signed-in user
        new NativeAccountService(phone),
        new MembershipService(phone.Server, phone.Account),
        new FriendService(phone.Server, phone.Account),
        new StrangerService(phone.Server, phone.Account),
        new UserOnlineStatusService(phone.Server, phone.Account),
        new UnityItemShopService(phone.Server, phone.Account),
        new DressEditService(phone),
        new UnityImService(phone, ui),
        new ConversationService(phone, ui),
        new LiveService(phone),

        // the screen
        new PageRouterService(ui),
        new WidgetService("WidgetService", ui),
        new WidgetService("BusinessWidgetService", ui),
        new WidgetService("SceneUiUpdateService", ui),
        new WidgetService("FieldChatService", ui),
        new WidgetService("NaInputService", ui),
        new NaSpeechService(phone, options, loop, ui),
        new WidgetService("HomePageService", ui),
        new WidgetService("NSceneLifecycleService", ui),
        new MapSyncService(phone.Location, ui),
        new WidgetService("FootMapSyncService", ui),

        // the device
        new BasicService(phone.Account, phone.Battery, ui),
        new AuthorizationService(phone.Location, ui, tell),
        new LocationService(phone.Location),
        new NetCheckerService(),
        new AudioService(phone.Files, sound),
        new AudioFocusService(),
        new RecordService(new Discs(new Catalogue(options.ContentFolder, log), phone.Files), sound, ui, loop, tell),
        new ImageService(phone.Files, options.AlbumFolder),
        new UploadService("VideoService", phone.Files, ["uploadVideo", "saveVideo"], ["mp4", "webm", "webp", "mov", "mkv"], options.AlbumFolder),
        new AcceptingService("VibrationService"),

        // logs and measurements
        new LogService(log),
        new SessionGenerateService(),
        new PerformanceMonitorService(),
        new UnityApmService(),
        new AcceptingService("StaticService"),
        new AcceptingService("MessageTipsService"),
    ];
}
