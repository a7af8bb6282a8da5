/*
 * Holds three fixed tables of named slots and runs the steps that features have put into them.
 * Steps arrive during program load through Fill, in whatever order the features' files are
 * initialised; the position of a slot in its table, not the time of filling, decides when its step
 * runs. Bind then runs the large table against the container, Initialize and Reset visit the
 * models that the steps have bound, and Start runs the last table. The tables are shared by the
 * whole program and are not changed by running them.
 */
#include "client/core/wiring/composition.h"

#include "base/container.h"
#include "base/log/log.h"
#include "client/core/wiring/installer.h"

namespace qs {

namespace {

using Order = SlotTable<Composition::Step>;

// A slot is named after the class it binds, or after its installer if it binds several.
Order& Bindings() {
  // Built on first use, because steps in other files fill it during program load and C++ leaves
  // the order of initialisation across files open: a table at namespace scope might not exist yet.
  // To add a feature, put its name after the slots whose bindings its step needs, and fill it
  // under exactly the same string; the compiler does not check that the two match.
  static Order order{
      "DebugConsoleLogListener",  // only if the debug console is enabled
      "NetworkingInitialiser",
      "WebCache",  // needs the connections that the previous slot binds

      // Device services and the account
      "DeferredCallFactory",
      "UserManager",
      "UserApi",
      "PersistentStoreManager",  // also binds the other device services: see BindDeviceServices
      "DataRouterService",
      "UserService",
      "AppsFlyerTrackerFactory",
      "PaymentsServiceInstaller",
      "AppTrackingServiceInstaller",

      // Networking
      "MeridialServiceInstaller",
      "HttpClientFactory",
      "HttpClient",
      "PromiseHttpClient",
      "LocalStorage",
      "Time",
      "HttpClientConfiguration",
      "AuthenticationService",
      "ApiFactory",
      "PingController",
      "PingService",

      "VurServiceInstaller",
      "QsNotificationsService",
      "GdprService",
      "WebViewService",
      "IntercomUser",
      "IntercomService",
      "IntercomConfigurator",
      "WalletInstaller",

      // Services that all games share
      "JackpotsManager",
      "AnalyticsEventFactory",
      "PlayerInfoStorage",
      "FreeSpinModel",
      "JackpotServiceInstaller",
      "FreeSpinsApi",
      "MissionsApi",
      "UpdateSeenApi",
      "GDPRApi",
      "BattlePassesApi",
      "AdsApi",
      "CrmServiceInstaller",
      "JackpotUpdateService",
      "FreeSpinService",
      "AnalyticsEventService",

      // The core
      "IterableNotificationProvider",
      "OrvKitEngine",
      "Scheduler",
      "BackgroundRestartManager",
      "ServerTimeProvider",
      "DecoratedErrorProvider",
      "ABTestModel",
      "FeatureFlagsModel",
      "InteractionAnalyticsModel",
      "DeviceInfoModel",
      "AdEventAnalyticsModel",
      "UIStateModel",
      "CurrentUserInfoModel",
      "NewRelicFunnelService",
      "EventDurationTrackerModel",
      "QuellstarAppsFlyerService",
      "PersistentStoreModel",
      "MissionsService",
      "TierRewardsService",
      "AndroidAdaptivePerformanceService",
      "AnalyticsCollectionPermissionProvider",
      "Firebase",
      "AppInstanceIdSender",
      "PreloaderInstaller",
      "ApplicationStartupCommand",
      "ApplicationLoadedCommand",
      "CheckGdprStatusCommand",
      "SignInPreloaderCommand",
      "InfoPopupInstaller",
      "ApplicationQuitCommand",
      "ApplicationCoreServicesRefreshCommand",
      "OpenPersistenceGamePopupCommand",
      "OpenViewBasedOnOrientationCommand",
      "RequestAppTrackingPermissionCommand",
      "ExitGameCommand",
      "LobbyPreloadCommand",
      "ResetUserCommand",
      "OpenZappyWinConfirmationCommand",

      "BonusesInstaller",
      "AlarmScheduler",
      "CommandFactory",
      "SettingsFactory",
      "AssetBundleVariantProvider",
      "MockServicesUsageConfigurationModel",
      "TimeManager",
      "EngineHost",
      "CurrenciesModel",

      // Analytics
      "AnalyticsSender",
      "QsAnalyticsModel",
      "LiveOpsAnalyticsModel",
      "PlayerNoticesAnalyticsModel",
      "SocialSignInAnalyticsModel",

      "TutorialApi",
      "TutorialService",
      "ErrorPopupManager",
      "ErrorReporter",
      "SystemInfoProvider",
      "ApplicationModel",
      "TextureCacheCleanupPolicy",
      "Texture2DDownloadService",
      "TextureDownloadModel",
      "GdprModel",
      "IntercomModel",
      "GameModel",
      "NotificationsModel",
      "UserModel",
      "VantorWebsocketInstaller",
      "WebSocketEventProvider",
      "MessagingModel",
      "CrmTargetValidityCheckerProvider",
      "QsAssetsManagementInstaller",
      "LocalizationAssetService",
      "AssetBundlesService",
      "PaymentCompleteLocationModel",
      "FastCrc32Checker",
      "AssetBundlesServiceAnalyticsAbTest",
      "AssetBundlesServiceAnalytics",
      "AssetSourceAuthenticationManager",
      "LobbyModel",
      "TopbarModel",
      "SocialSignServiceInstaller",
      "SocialSignInModel",
      "ANRTrackingService",
      "ActionTriggerService",
      "BonusModel",
      "ZarnelBonusService",
      "ZarnelBonusModel",
      "AllocatedItemsModel",
      "TimedBonusModel",
      "ZarnelWheelBonusModel",
      "QuellstarAudioManager",
      "OutOfCoinsModel",
      "OutOfCoinsAvailabilityHelper",
      "MissionsModel",
      "MissionChaseModel",
      "MissionTimedObjectivesModel",
      "SeasonalChallengesModel",
      "PremiumMissionNotificationManager",
      "AssetBundlesProviderModel",
      "LobbyComponentService",
      "GamesStorage",
      "CurrentGameSession",
      "DeviceOrientationManager",
      "RootViewManager",
      "ApplicationPreloaderSkinFacade",
      "ThemesModel",
      "FeatureSkinsModel",
      "FeatureSkinAssetProvider",
      "ViewManagerInitialiser",
      "LocationAnalyticsReportingService",

      // Games, ads, store
      "CrashGameInstaller",
      "CrashGameTutorialInstaller",
      "NativeSlotsInstaller",
      "ScriptSlotsInstaller",
      "SlotGameModuleInitialiser",
      "GamesInfoApi",
      "SlotGameLoader",
      "SlotGameService",
      "ApplicationMessageProvider",
      "SlotGameServiceStart",
      "FacebookAdMediatorInstaller",
      "RewardedAdsService",
      "IdfaModel",
      "StoreProductProvider",
      "StoreModel",
      "CatalogReloadManager",
      "RecurrentRewardsApi",
      "RecurringRewardsService",
      "DripPackageModel",
      "UserflagsApi",
      "UserFlagsModel",
      "SeasonsApi",
      "SeasonModel",
      "SeasonEndRewardsModel",
      "SeasonEndUncollectedRewardsModel",
      "SocialIconModel",
      "TournamentsApi",
      "TournamentsServiceFactory",
      "LeaderboardModel",
      "LocalizationManager",
      "RewardsApi",
      "UncollectedRewardsModel",
      "TierRewardsModel",
      "ZarnelTiersAnalyticsModel",
      "PersistenceModel",
      "MissionsQueryModel",
      "UserProfilesApi",
      "ProfileService",
      "PlayerProfileStatsModel",
      "BattlePassesModel",
      "MilestoneNotificationModel",
      "TopTierJackpotModel",
      "TutorialModel",
      "TutorialV3Model",
      "LiveOpsInstaller",
      "ZarnelBoostsModel",
      "SeasonAssetsDownloadManager",
      "CelebrationAssetsDownloadManager",
      "StashesApi",
      "StashesModel",
      "ContentGroupingAssetProvider",
      "AccountDeletionModel",
      "LanguageSelectorModel",
      "LocalisationAssetsModel",
      "BetWarningModel",
      "LeaderboardPrizeCollectionHandlerModel",
      "ErrorPopupLayer",
      "ServerBusyService",  // no request may start before it
      "BackButtonManager",
      "TooltipManager",
      "RefreshUncollectedRewardsAndOrbBalanceCommand",
      "CatchUp",
      "NetworkReachabilityService",
      "ForegroundService",
      "NeverSleepService",
      "WistleModel",
      "RewardPackDropRatesApi",
      "RewardPackDropRatesModel",
      "SessionModel",
      "InsightsModel",
      "LoadingFunnelInsightsModel",
      "ShopNotificationsModel",
      "UpsaleAnalyticsModel",
      "GameTilesAssetLoader",
      "LobbyTilesProvider",
      "GameTilesGroupOrganizer",
      "JackpotTickersProvider",
      "SlotMetaInstaller",
      "DealButtonAssetsModel",
      "EventTiersApi",
      "GameTileGroupAssetLoader",
      "ExpandedGameTileInstaller",
      "BetUpModel",

      // Commands
      "StartupServicesCommand",
      "InitialiseTutorialsCommand",
      "LoginToSocialAccountsCommand",
      "SignOutToSocialAccountsCommand",
      "ProcessPaymentCommand",
      "PaymentCompletionCommand",
      "OpenSeasonsViewCommand",
      "OpenSeasonsFromNewSeasonCommand",
      "OpenLiveOpsCommand",
      "PaymentCompleteEndLocationCommand",
      "SendingDetailsCommand",
      "WaitForDisplayAdsRewardsCommand",
      "ShowRewardPackRevealCommand",
      "ShowAdsCommand",
      "ShowAdsWithRewardsCommand",
      "ShowAdsWithoutRewardsCommand",
      "OpenUpSaleCommand",
      "CrmTileClickedCommand",

      "LifecycleFactory",
      "MutableLifecycleFactory",
      "UncollectedRewardsCollectionHelper",
      "CurrencyCollectionHelper",
      "TriggerAssetDownloadsCommand",
      "LoadGameTileGroupsConfigurationCommand",
      "CollectUncollectedRewardsCommand",
      "TradeActionsApi",
      "TradeActionsPerformApi",
      "JourneysApi",
      "JourneysService",
      "JourneysModel",
      "TutorialJourneyViewInstaller",
      "ZappyWinMetadataStore",
      "PetMetaErrorHandler",
      "GameScreenInstaller",
      "WildCardJourneysTutorialManager",
      "CharmsJourneysTutorialManager",
      "SpinToWinNextGenTutorialManager",

      // Features
      "CrmInstaller",
      "CrmPopupsInstaller",
      "CrmFailureReporter",
      "QrCodeInstaller",
      "PlayerNoticesInstaller",
      "AgeGateInstaller",
      "ZarnelStrikesInstaller",
      "DailySupremeSpinInstaller",
      "DailySupremeSpinWheelInstaller",
      "DailyRespinInstaller",
      "DailySpinCollectInstaller",
      "DailySpinInfoInstaller",
      "DailySpinWidgetInstaller",
      "MissionProgressPackInstaller",
      "MissionProgressPackScreenInstaller",
      "PiggyBankInstaller",
      "PiggyBankShopInstaller",
      "PiggyBankPurchaseInstaller",
      "PiggyBankTopBarInstaller",
      "CollectionAnimationModel",
      "CollectablesInstaller",
      "CollectablesEntryInstaller",
      "CollectablesHomeInstaller",
      "CollectablesPrestigeInstaller",
      "CollectablesRevealInstaller",
      "CollectablesSetsInstaller",
      "CollectablesTradeInstaller",
      "CollectablesTrophiesInstaller",
      "CollectablesWildcardsInstaller",
      "CharmsInstaller",
      "ShopInstaller",
      "StarscapesV2Installer",
      "VariableCrmInstaller",
      "ZarnelWheelInstaller",
      "RollingOfferInstaller",
      "ExtraTiersFrenzyInstaller",
      "AllocatedItemsTimeExtensionModel",
      "AllocatedItemTimeExtensionAnimationModel",
      "ExtraTiersV2Installer",
      "MissionsHubInstaller",
      "MissionWidgetInstaller",
      "MissionItemsInstaller",
      "MissionsScreenInstaller",
      "ProfileScreenInstaller",
      "ClaimBonusPopupsInstaller",
      "ZarnelRewardsTradeInstaller",
      "DiamondTradeInstaller",
      "DeepLinkProvider",
      "AppChargeInstaller",
      "WebNavigationInstaller",
      "DeepLinkRedirectInstaller",
      "RemoteConfigInstaller",
      "CrmInboxInstaller",
      "CrmInboxScreensInstaller",
      "GoldenCasesInstaller",
      "TopBarInstaller",
      "JackpotNotificationsInstaller",
      "BottomBarInstaller",
      "JackpotTowerInstaller",
      "FTUENextGenInstaller",
      "DialADealInstaller",
      "PaymentReceiptInstaller",
      "OutOfCoinsScreensInstaller",
      "EngagementExtensionInstaller",
      "LabOverdriveInstaller",
      "DealsMenuInstaller",
      "EventSettingsTooltipApi",
      "SpinToWinNextGenModel",
      "SpinToWinNextGenService",
      "RewardsInstaller",
      "TutorialManager",
      "TutorialPopupsInstaller",
      "DeviceServiceInstaller",
      "ApplicationFacade",
  };
  return order;
}

// Kept apart from the other bindings so that the caller can leave these steps out. Their slots are
// filled at program load all the same; a step such as the one for "IronSourceLogger" then just
// stays in the table until BindDebugTools runs.
Order& DebugTools() {
  static Order order{
      "LiveOpsServiceLogLevel",
      "IronSourceLogger",
      "AutomationAndZavuzaziInstaller",
      "CommandRegistryInstaller",
  };
  return order;
}

// The order matters here too: the step for "ErrorManager" has finished before the one for
// "NetworkLossPopupManager" begins. A step returns nothing, so an object that it creates has to be
// handed to the container, or to another owner, to outlive the step.
Order& Starts() {
  static Order order{
      "BehaviourFactory",
      "DebugConsole",
      "TextAssetReferences",
      "ErrorManager",
      "NetworkLossPopupManager",
      "ViewManagerUiStateBridge",
      "CollectionAnimationController",  // clears itself on a soft restart
  };
  return order;
}

// Passes the same container to each step, so a later step can use what an earlier one has bound.
// Slots without a step are skipped here without an error. An exception from a step is not caught,
// so the steps after it do not run and the container stays partly filled.
void Run(const Order& order, Container& container) {
  order.ForEachFilled([&](const Composition::Step& step) { step(container); });
}

}  // namespace

// Has to run before Initialize and Reset, which find only the models that are in the container by
// then.
void Composition::Bind(Container& container) {
  Log::Info(nullptr, "CreateModels");
  Run(Bindings(), container);
  // Has to follow the whole table. An installer that runs before the PresenterBinder is bound
  // stores itself in the container instead of binding its presenters, and this call gives it its
  // turn. Installers that ran with a binder present did not store themselves, so their presenters
  // are not bound twice.
  Installer::BindLatePresenters(container);
}
// A model among these tools is initialised with the others only if this runs before Initialize,
// which goes through what is bound at that moment.
void Composition::BindDebugTools(Container& container) { Run(DebugTools(), container); }

// Reaches the classes that were bound as IInitialisable, which BindModel does in addition to the
// contract. "UserModel" stands above "MissionsModel" in the table, so if both are bound that way,
// the first has finished its Initialize before the second begins. An Initialize may therefore rely
// on models from earlier slots, but must not expect those from later slots to be ready.
void Composition::Initialize(Container& container) {
  for (const auto& each : container.All<IInitialisable>()) each->Initialize();
}
// Goes forwards through the binding order, as Initialize does, not backwards as a teardown would.
// When a model resets, those from earlier slots have already been reset and those from later slots
// still hold their old state. An exception from one Reset ends the loop and leaves the later
// models as they were.
void Composition::Reset(Container& container) {
  for (const auto& each : container.All<IResettable>()) each->Reset();
}

// The objects created here may use models as soon as they are constructed, which is why the models
// have to be initialised by then.
void Composition::Start(Container& container) { Run(Starts(), container); }

// These three hand out the tables themselves, not copies. The references are const, so a caller
// can inspect an order but cannot fill a slot through it.
const SlotTable<Composition::Step>& Composition::BindingOrder() { return Bindings(); }
const SlotTable<Composition::Step>& Composition::DebugToolOrder() { return DebugTools(); }
const SlotTable<Composition::Step>& Composition::StartOrder() { return Starts(); }

// The caller gives only a slot name, not the table it belongs to, so a name must be unique across
// all three tables. One that stood in both Starts and Bindings would be matched in Starts, and its
// slot in Bindings would stay empty.
void Composition::Fill(std::string_view slot, Step step) {
  for (Order* each : {&DebugTools(), &Starts()}) {
    // The step is moved only on the path that returns, so it is still intact for the next table.
    // For example, "ErrorManager" is not among the debug tools, is found in Starts on the second
    // pass and is stored there.
    if (each->Find(slot)) return each->Fill(slot, std::move(step));
  }
  // Names that neither small table has end up here, such as "HttpClient". There is no Find first,
  // so a misspelt name arrives here as well and it is left to the table's own Fill to reject it.
  Bindings().Fill(slot, std::move(step));
}

}  // namespace qs
