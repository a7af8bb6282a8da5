/*
 * Supplies the services that popup handlers depend on, as fakes with plain fields that a test
 * sets. Features implements many of the contracts itself and holds or binds separate objects for
 * the rest. BindAll registers them in a container and then constructs the real bonus service,
 * which the test feeds through ListBonus and AnnounceBonus. Handlers read the fields through the
 * contracts, and some of their calls clear a field or append a word to Done, where a test can
 * check them. The container does not own Features, so Features must outlive it.
 */
#pragma once

#include <map>
#include <set>
#include <string>
#include <vector>

#include "api/bonuses/records.h"
#include "api/runtime/reader.h"
#include "client/core/account/testing/fake_user_service.h"
#include "client/core/app/server_time_provider.h"
#include "client/core/app/testing/fake_clocks.h"
#include "client/core/app/testing/fake_feature_flags_model.h"
#include "client/core/app/testing/fake_restart_manager.h"
#include "client/core/assets/testing/fake_asset_bundles_provider_model.h"
#include "client/core/errors/testing/recording_error_reporter.h"
#include "client/core/network/data_router.h"
#include "client/core/utils/timing/time.h"
#include "client/core/wiring/testing/composition_slot.h"
#include "client/features/account/testing/fake_social_sign_in_model.h"
#include "client/features/account/testing/fake_user_flags_model.h"
#include "client/features/account/user_model.h"
#include "client/features/bonuses/bonus_model.h"
#include "client/features/bonuses/bonus_service.h"
#include "client/features/bonuses/testing/fake_zarnel_bonus_model.h"
#include "client/features/bonuses/testing/held_bonus_backend.h"
#include "client/features/collectables/testing/no_collectables.h"
#include "client/features/collectables/wild_card_journeys_tutorial_manager.h"
#include "client/features/crash/crash_game_tutorial.h"
#include "client/features/crm/crm_model.h"
#include "client/features/crm/crm_tile_model.h"
#include "client/features/crm/show_crm_command.h"
#include "client/features/crm/testing/crm_analytics.h"
#include "client/features/daily_spin/open_daily_supreme_spin_command.h"
#include "client/features/daily_spin/testing/fake_daily_supreme_spin_analytics_model.h"
#include "client/features/daily_spin/testing/fake_daily_supreme_spin_model.h"
#include "client/features/inbox/crm_outside_inbox_model.h"
#include "client/features/jackpots/top_tier_jackpot_model.h"
#include "client/features/liveops/testing/fake_live_ops_model.h"
#include "client/features/lobby/lobby_model.h"
#include "client/features/marketing/deep_link_redirect_model.h"
#include "client/features/marketing/testing/recording_notifications_service.h"
#include "client/features/missions/testing/fake_missions_model.h"
#include "client/features/notifications/milestone_notification_model.h"
#include "client/features/offers/deals_menu_model.h"
#include "client/features/offers/engagement_extension_model.h"
#include "client/features/offers/out_of_coins_availability_helper.h"
#include "client/features/payments/receipts/open_payment_receipt_view_command.h"
#include "client/features/payments/receipts/payment_receipt_model.h"
#include "client/features/persistence_missions/persistence_model.h"
#include "client/features/persistence_missions/popups/testing/mission_popup_fixture.h"
#include "client/features/rewards/allocated_items/testing/fake_allocated_items_model.h"
#include "client/features/rewards/uncollected/testing/fake_uncollected_rewards_model.h"
#include "client/features/seasons/testing/fake_season_model.h"
#include "client/features/seasons/tournaments/leaderboard_prize_collection_handler_model.h"
#include "client/features/seasons/tournaments/testing/fake_leaderboard_model.h"
#include "client/features/seasons/turnover/season_end_uncollected_rewards_model.h"
#include "client/features/slots/bet_restrictions_service.h"
#include "client/features/slots/catalogue/testing/empty_game_model.h"
#include "client/features/slots/player/testing/fake_unified_player.h"
#include "client/features/slots/slot_game_loader.h"
#include "client/features/slots/testing/fake_game_session.h"
#include "client/features/starscapes/starscapes_home_model.h"
#include "client/features/starscapes/starscapes_on_boarding_model.h"
#include "client/features/store/testing/idle_store_model.h"
#include "client/features/tutorials/ftue_next_gen_model.h"
#include "client/features/tutorials/ftue_next_gen_out_of_coins_tutorial_manager.h"
#include "client/features/tutorials/ftue_next_gen_tutorials.h"
#include "client/features/tutorials/testing/fake_journeys_model.h"
#include "client/features/tutorials/testing/fake_tutorial_manager.h"
#include "client/features/tutorials/testing/fake_tutorial_models.h"
#include "client/features/wallet/testing/fake_wallet_model.h"
#include "client/features/wallet/trade/diamonds_journeys_tutorial.h"
#include "client/features/wallet/trade/testing/held_trade_api.h"
#include "client/features/web/web_view_navigation_service.h"
#include "client/features/zarnel/frenzy/collect_frenzy_ticket_command.h"
#include "client/features/zarnel/frenzy/extra_tiers_frenzy_tutorial_manager.h"
#include "client/features/zarnel/frenzy/frenzy_mission_tutorial_manager.h"
#include "client/features/zarnel/testing/fake_extra_tiers_frenzy_model.h"
#include "client/features/zarnel/zappy_win_metadata_store.h"
#include "client/features/zarnel/zarnel_strikes_model.h"
#include "client/features/zarnel/zarnel_wheel_model.h"
#include "client/gui/views/command_factory.h"
#include "client/gui/views/interaction_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::popups {

// For records that the handlers only check for null.
template <class T>
std::shared_ptr<T> Some() {
  // Provides one address for each T and nothing more: no T is constructed here. Calling a member
  // or reading a field through the result is undefined behaviour, so it suits code that does no
  // more than compare it with null.
  static std::max_align_t place;
  // The aliasing constructor pairs an empty owner with a real address. The result tests as
  // non-null, yet has a use count of zero and never deletes anything.
  return std::shared_ptr<T>(std::shared_ptr<void>(), reinterpret_cast<T*>(&place));
}

// The contracts become direct bases, so the same one cannot be listed twice, and the deriving
// class must override whatever they leave abstract.
template <class... Contracts>
struct Implements : Contracts... {
  // The fold over the comma operator makes one registration per contract, from left to right. A
  // contract added to the list is therefore bound without further code.
  void BindTo(Container& container) { (Bind<Contracts>(container), ...); }

 private:
  // Contract cannot be deduced from the argument, so BindTo names it explicitly.
  template <class Contract>
  void Bind(Container& container) {
    // The cast selects the base subobject of this contract, whose address can differ from that of
    // the whole object. The owner is empty because the object belongs to the test, so it must
    // outlive the container and whatever was resolved from it.
    container.Instance(std::shared_ptr<Contract>(std::shared_ptr<void>(), static_cast<Contract*>(this)));
  }
};

// Gives each contract its own result of IsFeatureEnabled.
template <class Contract>
struct Switchable : Contract {
  // Two contracts that are bases of one class would share a single override of this function.
  // Wrapping them in separate objects lets a test switch one on and leave the other off.
  bool IsFeatureEnabled() const override { return IsOn; }
  bool IsOn = false;
};

// Its free spin is never due.
struct DailyWheel final : Object,
                          daily_spin::FakeDailySupremeSpinModel,
                          daily_spin::FakeDailySupremeSpinAnalyticsModel,
                          daily_spin::IOpenDailySupremeSpinCommand {
  using Interfaces =
      TypeList<IDailySupremeSpinModel, IDailySupremeSpinAnalyticsModel, daily_spin::IOpenDailySupremeSpinCommand>;
  // Returns without recording the call, so a test cannot tell from this object that the wheel was
  // opened.
  void Execute() override {}
};

// Both calls report that no tutorial was shown, whatever game is passed and however often they are
// made.
struct NoCrashGameTutorial final : Object, crash::ICrashGameTutorial {
  bool TryShowLobbyTutorialIfIsFirstTime() override { return false; }
  bool TryShowGameTutorialIfIsFirstTime(int) override { return false; }
};

// Entries are not stored: HasCoinZappyWinEntry stays false even straight after
// AddCoinZappyWinEntry. A test that depends on a remembered entry needs another fake.
struct NoZappyWins final : Object, zarnel::IZappyWinMetadataStore {
  void AddCoinZappyWinEntry() override {}
  void DoubtCoinZappyWinEntry() override {}
  void RemoveCoinZappyWinEntry() override {}
  bool HasCoinZappyWinEntry() override { return false; }
};

// One class answers three contracts, and none of its calls changes another's answer. StartTutorial
// leaves IsRunning false, and the two tasks finish without doing any work.
struct NoFrenzy final : Object,
                        zarnel::ICollectFrenzyTicketCommand,
                        zarnel::IExtraTiersFrenzyTutorialManager,
                        zarnel::IFrenzyMissionTutorialManager {
  Task<> Execute(CancellationToken) override { co_return; }
  bool IsRunning() const override { return false; }
  bool CanShowFrenzyTutorial() const override { return false; }
  bool CanShowFrenzyMissionTutorial() const override { return false; }
  void StartTutorial() override {}
  Task<> TicketSequenceSeen() override { co_return; }
};

// ShowEmbeddedWeb does not make the view ready, so code that waits for IsWebViewReady to become
// true would go on waiting.
struct NoWebPage final : Object, utils::IWebViewNavigationService {
  void OpenURL(const std::string&) override {}
  bool IsWebViewReady() const override { return false; }
  void ShowEmbeddedWeb() override {}
  void CloseWebView() override {}
};

// Begin and End calls are not counted, so an unbalanced pair goes unnoticed with this fake.
struct NoLoadingPanel final : Object, views::IInteractionManager {
  void BeginLoadingProcess(bool) override {}
  void EndLoadingProcess() override {}
  void BeginInputBlocking() override {}
  void EndInputBlocking() override {}
};

// What a ViewStage has already.
inline void BindScreenServices(Container& container) {
  // BindAll does not make these registrations. A test that has no ViewStage has to call this
  // function as well as BindAll.
  container.Bind<app::FakeRestartManager>().As<app::IRestartManager, app::IRestartNotifier>();
  container.Bind<assets::FakeAssetBundlesProviderModel>().As<assets::IAssetBundlesProviderModel>();
  container.Bind<errors::RecordingErrorReporter>().As<errors::IErrorReporter>();
  container.Bind<NoLoadingPanel>().As<views::IInteractionManager>();
}

// The golden cases and the jackpot tower are real, but switched off.
inline void BindTimedEvents(Container& container) {
  // BindAll calls this function just before it resolves the bonus service, so a test that uses
  // BindAll need not call it.
  container.Bind<app::FakeFeatureFlagsModel>().As<app::IFeatureFlagsModel>();
  // This clock is separate from the frozen one that Features supplies as IServerTimeProvider. Code
  // under test can therefore see two sources of time, depending on the contract it asks for.
  container.Bind<app::FakeClocks>().As<app::ITimeManager>();
  container.Bind<account::FakeUserService>().As<account::IUserService>();
  container.Bind<persistence_missions::FakeCollection>().As<rewards::IUncollectedRewardsCollectionHelper>();
  container.Bind<wallet::HeldTradeApi>().AsAllInterfaces();
  // Slots are chosen by their names as text, so the compiler does not catch a misspelt or renamed
  // one.
  for (const char* each : {"CurrenciesModel", "GoldenCasesInstaller", "JackpotTowerInstaller"}) {
    app::BindSlot(container, each);
  }
}

// Adds no behaviour. It ties the wallet template to the coin contract and gives BindAll a concrete
// type to bind.
struct Coins final : Object, wallet::FakeWalletModel<wallet::ICoinWalletModel> {};

// Nobody offers the player anything.
struct NoCrms final : Object,
                      crm::ICrmModel,
                      crm::ICrmTileModel,
                      crm::IShowCrmCommand,
                      inbox::ICrmOutsideInboxModel,
                      offers::IDealsMenuModel {
  using Interfaces = TypeList<ICrmModel, ICrmTileModel, IShowCrmCommand, ICrmOutsideInboxModel, IDealsMenuModel>;
  using Item = std::shared_ptr<crm::ICrmItem>;

  // SetIsEnabled is ignored, so this stays false even after a caller switches the model on.
  bool IsEnabled() const override { return false; }
  void SetIsEnabled(bool) override {}
  // Returns the same property on each call, so a listener and a writer meet on one object. The
  // methods of this class do not set it.
  collections::IBindableProperty<Item>& Crm() override { return _crm; }
  bool HasValidCrm() const override { return false; }
  void ClearCrm() override {}
  // The item is dropped instead of being put into the property behind Crm, so listeners on that
  // property hear nothing from this call.
  void ShowBannerCrm(Item) override {}
  void SetTileCrm(Item) override {}
  // The caller gets a reference, so the empty map has to be a member: a local one would be gone by
  // the time it was read.
  const std::map<std::string, crm::CrmTileDataList>& StoredCrms() const override { return _tiles; }
  bool ContainsAnyCrmForTile(const std::string&) const override { return false; }
  bool CanShowCrmImagePopup(const Item&) const override { return false; }
  void RemoveCrmTile(crm::ICrmItem&) override {}
  // The Action is dropped without being invoked. A handler that continues from that callback would
  // stop here.
  void Execute(Item, std::shared_ptr<Texture>, Action) override {}
  // This and the other Try methods answer false, which tells the caller that nothing was opened or
  // closed.
  bool TryShowCrmInLobby() override { return false; }
  bool IsCrmInboxItem(const std::string&) const override { return false; }
  bool TryCrmCloseOutsideInbox() override { return false; }
  bool TryShowDealsMenu() override { return false; }

 private:
  collections::MutableBindableProperty<Item> _crm;
  const std::map<std::string, crm::CrmTileDataList> _tiles;
};

// The features that the handlers use. The bonuses are real. None has anything to show until a test sets it up.
struct Features final
    : Implements<marketing::IDeepLinkRedirectModel, notifications::IMilestoneNotificationModel,
                 offers::IOutOfCoinsAvailabilityHelper, seasons::ILeaderboardPrizeCollectionHandlerModel,
                 seasons::ISeasonEndUncollectedRewardsModel, starscapes::IStarscapesOnBoardingModel,
                 tutorials::IFtueNextGenOutOfCoinsTutorialManager, tutorials::IFtueNextGenTutorials>,
      account::FakeSocialSignInModel,
      account::IUserModel,
      jackpots::ITopTierJackpotModel,
      lobby::ILobbyModel,
      payments::IOpenPaymentReceiptViewCommand,
      payments::IPaymentReceiptModel,
      persistence_missions::IPersistenceModel,
      seasons::FakeSeasonModel,
      slots::IBetRestrictionsService,
      slots::FakeGameSession,
      slots::ISlotGameLoader,
      slots::FakeUnifiedPlayer,
      slots::EmptyGameModel,
      tutorials::FakeTutorialModel,
      tutorials::FakeTutorialV3Model,
      app::IServerTimeProvider,
      bonuses::FakeZarnelBonusModel,
      liveops::FakeLiveOpsModel,
      starscapes::IStarscapesHomeModel,
      store::IdleStoreModel,
      zarnel::IZarnelStrikesModel,
      zarnel::IZarnelWheelModel,
      rewards::FakeAllocatedItemsModel {
  // Shortens the type that many overrides below return by reference. Handlers and the test share
  // the same property, so a value set by one is seen by the other.
  template <class T>
  using Property = collections::MutableBindableProperty<T>;
  using MissionPtr = std::shared_ptr<missions::Mission>;
  using TutorialEvent = tutorials::TutorialEvent;

  // Like Implements::BindTo, but also binds the fakes that are separate objects.
  void BindAll(Container& container) {
    // Covers the contracts in the Implements list and no others. A contract added as a direct base
    // of Features needs its own registration further down, or resolving it will not find this
    // object.
    BindTo(container);
    // Features keeps its own pointer to objects registered like this, so a test can still change
    // them after binding. As names the contract because the pointer has the type of the fake.
    container.Instance(Engagement).As<offers::IEngagementExtensionModel>();
    // The container creates this one itself. Features holds no pointer to it, so a test that needs
    // the object has to ask the container.
    container.Bind<NoCrashGameTutorial>().As<crash::ICrashGameTutorial>();
    container.Bind<NoZappyWins>().As<zarnel::IZappyWinMetadataStore>();
    container.Bind<zarnel::FakeExtraTiersFrenzyModel>().As<zarnel::IExtraTiersFrenzyModel>();
    container.Bind<NoFrenzy>()
        .As<zarnel::ICollectFrenzyTicketCommand, zarnel::IExtraTiersFrenzyTutorialManager,
            zarnel::IFrenzyMissionTutorialManager>();
    container.Bind<NoWebPage>().As<utils::IWebViewNavigationService>();
    container.Bind<NoCrms>().AsAllInterfaces();
    // One recorder stands behind both contracts, so what is sent through either of them ends up in
    // the same record.
    container.Instance(Events).As<analytics::IAnalyticsEventService, analytics::IAnalyticsSender>();
    container.Instance(std::make_shared<crm::QuietInteractions>()).As<analytics::IInteractionAnalyticsModel>();
    container.Bind<crm::CrmAnalyticsModel>();
    container.Bind<Coins>().As<wallet::ICoinWalletModel>();
    container.Instance(FirstSteps).As<tutorials::IFtueNextGenModel>();
    container.Instance(DiamondsTutorial).As<wallet::IDiamondsJourneysTutorial>();
    container.Bind<DailyWheel>().AsAllInterfaces();
    container.Instance(AsyncRewards).As<zarnel::IZarnelStrikesAsyncRewardsModel>();
    container.Instance(Rewards).As<rewards::IUncollectedRewardsModel>();
    // Here and in the similar lines below, Features itself is the service, again with an empty
    // owner. A weak_ptr made from such a pointer counts as expired at once and locks to null, so a
    // service that holds one of these contracts weakly would lose it.
    container.Instance(std::shared_ptr<bonuses::IZarnelBonusModel>(std::shared_ptr<void>(), this));
    container.Instance(std::shared_ptr<liveops::ILiveOpsModel>(std::shared_ptr<void>(), this));
    container.Instance(std::shared_ptr<lobby::ILobbyModel>(std::shared_ptr<void>(), this));
    container.Instance(std::shared_ptr<payments::IOpenPaymentReceiptViewCommand>(std::shared_ptr<void>(), this));
    container.Instance(std::shared_ptr<payments::IPaymentReceiptModel>(std::shared_ptr<void>(), this));
    container.Instance(std::shared_ptr<persistence_missions::IPersistenceModel>(std::shared_ptr<void>(), this));
    container.Instance(Leaderboard).As<seasons::ILeaderboardModel>();
    container.Instance(std::shared_ptr<seasons::ISeasonModel>(std::shared_ptr<void>(), this));
    container.Instance(std::shared_ptr<slots::IBetRestrictionsService>(std::shared_ptr<void>(), this));
    container.Instance(std::shared_ptr<slots::ICurrentGameSession>(std::shared_ptr<void>(), this));
    container.Instance(std::shared_ptr<slots::ISlotGameLoader>(std::shared_ptr<void>(), this));
    container.Instance(std::shared_ptr<slots::IUnifiedPlayer>(std::shared_ptr<void>(), this));
    container.Instance(std::shared_ptr<starscapes::IStarscapesHomeModel>(std::shared_ptr<void>(), this));
    container.Instance(std::shared_ptr<store::IStoreModel>(std::shared_ptr<void>(), this));
    container.Bind<tutorials::FakeJourneysModel>().As<tutorials::IJourneysModel>();
    container.Instance(WildCards).As<collectables::IWildCardJourneysTutorialManager>();
    container.Bind<collectables::NoCollectables>().AsAllInterfaces();
    container.Bind<views::CommandFactory>();
    // Marks the popup of the current season as seen. Since this happens during binding, a test
    // that wants the popup to be due must set the flag to false after BindAll; an earlier value is
    // overwritten.
    Season->IsPopUpSeen = true;
    container.Instance(std::shared_ptr<zarnel::IZarnelStrikesModel>(std::shared_ptr<void>(), this));
    container.Instance(std::shared_ptr<zarnel::IZarnelWheelModel>(std::shared_ptr<void>(), this));
    container.Instance(std::shared_ptr<tutorials::ITutorialModel>(std::shared_ptr<void>(), this));
    container.Instance(std::shared_ptr<tutorials::ITutorialV3Model>(std::shared_ptr<void>(), this));
    container.Instance(Missions).As<missions::IMissionsModel>();
    container.Instance(std::shared_ptr<rewards::IAllocatedItemsModel>(std::shared_ptr<void>(), this));
    container.Instance(std::shared_ptr<account::ISocialSignInModel>(std::shared_ptr<void>(), this));
    container.Instance(Flags).As<account::IUserFlagsModel>();
    container.Instance(std::shared_ptr<account::IUserModel>(std::shared_ptr<void>(), this));
    container.Instance(std::shared_ptr<jackpots::ITopTierJackpotModel>(std::shared_ptr<void>(), this));
    container.Instance(std::shared_ptr<slots::IGameModel>(std::shared_ptr<void>(), this));
    container.Instance(std::shared_ptr<app::IServerTimeProvider>(std::shared_ptr<void>(), this));
    // The HTTP client and the router are registered ahead of the final Get, which resolves the
    // bonus service together with what it depends on.
    container.Instance(BonusBackend).As<api::IHttpClient, api::IReadableHttpClientConfiguration>();
    container.Instance(Router).As<network::IDataRouterService>();
    container.Bind<marketing::RecordingNotificationsService>().As<marketing::INotificationsService>();
    for (const char* each : {"BonusesInstaller", "BonusModel", "BottomBarInstaller", "OpenZappyWinConfirmationCommand"})
      app::BindSlot(container, each);
    BindTimedEvents(container);
    // Comes last so that the bindings above are in place when the service is built. The returned
    // pointer is dropped because constructing the service is the purpose. Call ListBonus and
    // AnnounceBonus after BindAll, when the service is listening.
    container.Get<bonuses::IBonusService>();  // it listens from its construction
  }

  // The actions that the handlers triggered.
  std::vector<std::string> Done;

  // Read once from the real clock when Features is constructed. Tests should express times
  // relative to Now, since its absolute value differs from run to run.
  const DateTime Now = DateTime::UtcNow();
  // The lambda holds a copy of Now, so the time stands still however long a test runs. Now must
  // stay declared above Clock, because members are initialised in declaration order. The mutable
  // keyword lets the const Time function hand out a non-const reference.
  mutable utils::Time Clock{[now = Now] { return now; }};
  utils::ITime& Time() const override { return Clock; }

  // An override in this class answers for every base that declares the same virtual function, so
  // changing its result changes it for all of them.
  Task<> Refresh() override { return Task<>::FromResult(); }

  // Seasons
  const std::shared_ptr<seasons::SeasonInfo> Season = std::make_shared<seasons::SeasonInfo>();
  // Joins the general fake manager with the wild card contract, so that the object can be
  // registered under that contract.
  struct WildCardTutorial final : tutorials::FakeTutorialManager, collectables::IWildCardJourneysTutorialManager {};
  const std::shared_ptr<WildCardTutorial> WildCards = std::make_shared<WildCardTutorial>();
  const std::shared_ptr<seasons::FakeLeaderboardModel> Leaderboard = Make<seasons::FakeLeaderboardModel>();
  // Stays set until the test clears it: neither fetching the result nor
  // ResetPreviousTournamentResults touches it.
  bool HasTournamentResult = false;
  std::deque<std::shared_ptr<rewards::RewardTier>> Tiers;
  bool AreUncollectedRewardsEnabled() const override { return false; }
  bool IsSeasonEndRewardsDelayConfigured() const override { return false; }
  // Returns the very list that the Rewards fake holds. A reward added there counts both as
  // uncollected and as left over from the season change.
  const std::vector<std::shared_ptr<api::shared::IUncollectedReward>>& SeasonChangeUncollectedRewards() const override {
    return Rewards->UncollectedRewards();
  }
  // Removes nothing, so SeasonChangeUncollectedRewards returns the same rewards afterwards.
  void ConsumeSeasonEndRewards(const std::vector<std::shared_ptr<api::shared::IUncollectedReward>>&) override {}
  void UpdateAvailableSeasonEndUncollectedRewards() override { Done.push_back("gather left rewards"); }
  // Builds a new default result on each call while the flag is set, so two calls give different
  // pointers. Compare by content, not by address.
  std::shared_ptr<seasons::LeaderboardResult> GetLatestPendingTournamentResult() override {
    return HasTournamentResult ? std::make_shared<seasons::LeaderboardResult>() : nullptr;
  }
  // This is a plain function and not a coroutine, so the exception leaves the call itself and not
  // the returned task.
  Task<> CollectWin(std::shared_ptr<api::shared::ITournamentWin>) override { throw Exception("No handler collects."); }
  void ResetPreviousTournamentResults() override {}
  // Hands out the deque itself. Tiers that a handler removes are gone from the field, where a test
  // can check what is left.
  std::deque<std::shared_ptr<rewards::RewardTier>>& PendingTierUpgrades() override { return Tiers; }
  void Startup() override {}
  void InvokeNotificationPresented(std::shared_ptr<notifications::MilestoneNotification>) override {}
  void ResetLastCompletedMilestone() override {}
  // Records the request and returns a null promise, so a caller may ignore the result but must not
  // chain on it without a check.
  std::shared_ptr<IPromise<>> UpdateAllocatedItems() override {
    Done.push_back("update items");
    return nullptr;
  }

  // Payments
  bool IsPurchaseUnfinished = false;
  // Independent of Receipts: a test can have a call pending with receipts already listed, or
  // neither. FetchUnseenPayments changes neither field.
  bool AreReceiptsAwaited = false;
  Payments Receipts;
  bool IsResumptionRequired() const override { return IsPurchaseUnfinished; }
  bool IsPaymentReceiptCallPending() const override { return AreReceiptsAwaited; }
  // Derived from the list, so adding one payment to Receipts is enough to make a receipt due.
  bool ShouldShowPaymentReceipt() const override { return !Receipts.empty(); }
  const Payments& UnseenPayments() const override { return Receipts; }
  void FetchUnseenPayments() override {}
  // Completes at once and leaves the payment in Receipts. ShouldShowPaymentReceipt therefore
  // remains true until the test empties the list.
  Task<> UpdatePaymentAsSeen(std::string) override { return Task<>::FromResult(); }
  void DownloadBundle() override {}
  // The bundle counts as loaded immediately: the task is already complete, no progress is reported
  // and the cancellation token is not looked at.
  Task<> LoadFeatureBundle(ProgressSink, CancellationToken) override { return Task<>::FromResult(); }
  bool IsBundleLoadFailed() const override { return false; }
  Task<> Execute() override { return Task<>::FromResult(); }

  // The player
  bool IsSignedIn = false;
  // Consumed by TriggerRedirect, so one setting allows one redirect.
  bool HasDeepLink = false;
  bool IsLinkBroken = false;
  const std::shared_ptr<account::FakeUserFlagsModel> Flags = Make<account::FakeUserFlagsModel>();
  Property<std::shared_ptr<api::shared::IPlayerExperience>> Experience;
  bool IsAnyAccountConnected() const override { return IsSignedIn; }
  // The broken link is checked first, so this throws even when HasDeepLink is false. IsLinkBroken
  // is not cleared, and later calls throw as well.
  bool CanRedirect() const override {
    if (IsLinkBroken) throw Exception("bad link");
    return HasDeepLink;
  }
  // Clears the link before recording the redirect, so a following CanRedirect returns false unless
  // the link is broken. It does not check that a link was set.
  void TriggerRedirect() override {
    HasDeepLink = false;
    Done.push_back("redirect");
  }
  Property<std::shared_ptr<api::shared::IPlayerExperience>>& UserExperience() override { return Experience; }

  // Bonuses
  Features() : FakeGameSession(7) {
    // Members are initialised before the constructor body runs, so Season already exists although
    // it is shared with the base fake only here.
    Current.Set(Season);
    // Clock stays at Now, so the season end remains exactly one second ahead and does not arrive
    // while a test runs. A test for a finished season must set an earlier time, such as Now minus
    // one second.
    SeasonEnd.Set(Now + TimeSpan::FromSeconds(1));
  }
  const std::shared_ptr<bonuses::HeldBonusBackend> BonusBackend = Make<bonuses::HeldBonusBackend>();
  const std::shared_ptr<network::DataRouterService> Router = Make<network::DataRouterService>();
  // Takes the members of the only bonus.
  void ListBonus(const std::string& members) {
    using List = network::RecordList<api::bonuses::IBonus>;
    // The text goes between the braces of a single JSON object: the members "a": 1 become [{"a":
    // 1}]. An empty string gives [{}], a list with one bonus that has no members, and not an empty
    // list.
    Router->Publish<List>(*api::Read<List>("[{" + members + "}]"));
  }
  // Pushes an update as a notification, while ListBonus publishes a plain list. The two are routed
  // under different record types.
  void AnnounceBonus(const std::string& members) {
    using Announcement = api::bonuses::BonusUpdateNotification;
    // Wraps the members in an object with a bonuses array, so "a": 1 becomes {"bonuses": [{"a":
    // 1}]}. The record is read as the concrete type but published under its interface, and that
    // type argument must match what the listener subscribed to.
    Router->Publish<api::bonuses::IBonusUpdateNotification>(
        api::Read<Announcement>(R"({"bonuses": [{)" + members + "}]}"));
  }

  // Missions and rewards
  const std::shared_ptr<rewards::FakeUncollectedRewardsModel> Rewards = Make<rewards::FakeUncollectedRewardsModel>();
  const std::shared_ptr<missions::FakeMissionsModel> Missions = Make<missions::FakeMissionsModel>();
  // Not linked to MissionOfGame. A mission that should be both active and current has to be put in
  // both places.
  std::vector<MissionPtr> ActiveMissions;
  Property<MissionPtr> MissionOfGame;
  const std::vector<MissionPtr>& AllActivePersistenceMissions() const override { return ActiveMissions; }
  Property<MissionPtr>& CurrentPersistenceMission() override { return MissionOfGame; }
  // Leaves ActiveMissions and MissionOfGame as they are, so a reported mission is still listed
  // afterwards.
  void ReportMissionCompleted(MissionPtr) override {}
  // Does not look up a mission for the game. CurrentPersistenceMission changes when someone sets
  // the property.
  void SetCurrentGameId(int) override {}
  void SetCurrentGameClosed() override {}
  void ResetCurrentPersistenceGame() override {}

  // Zarnel
  const std::shared_ptr<Switchable<zarnel::IZarnelStrikesAsyncRewardsModel>> AsyncRewards =
      Make<Switchable<zarnel::IZarnelStrikesAsyncRewardsModel>>();
  // A null pointer means that the feature is unavailable; setting a mission makes IsAvailable true
  // as well.
  MissionPtr Strikes;
  // Says that a payout is in progress. The switch of the feature is a separate flag,
  // AsyncRewards->IsOn, and setting one does not set the other.
  bool AreRewardsBeingPaid = false;
  // Holds the subtype of the wheel whose spin is still to be resumed. An empty string means that
  // no spin is pending.
  std::string UnspunWheel;
  std::map<std::string, std::shared_ptr<api::bonuses::IItemConsumeBonus>> Wheels;
  bool IsAvailable() const override { return Strikes != nullptr; }
  MissionPtr ZarnelStrikesMission() const override { return Strikes; }
  bool AsyncRewardsInProgress() const override { return AreRewardsBeingPaid; }
  // Showing the popup ends the payout state, so AsyncRewardsInProgress is true for one popup per
  // setting.
  void AsyncPopupShown() override { AreRewardsBeingPaid = false; }
  bool IsZarnelWheelEnabled() const override { return !Wheels.empty(); }
  bool SpinResumptionPending() const override { return !UnspunWheel.empty(); }
  std::string ResumptionBonusSubType() const override { return UnspunWheel; }
  // Clears the subtype along with the pending state, so a handler must read ResumptionBonusSubType
  // before it calls this.
  void PendingSpinShown() override { UnspunWheel.clear(); }
  // Returns null for a subtype that is not in Wheels. UnspunWheel is not checked against the map:
  // with UnspunWheel set to "a" and Wheels empty, a spin is pending while GetBonus("a") is null.
  // An ordinary resumption therefore needs both fields.
  std::shared_ptr<api::bonuses::IItemConsumeBonus> GetBonus(const std::string& subType) const override {
    return Wheels.contains(subType) ? Wheels.at(subType) : nullptr;
  }

  // The star map
  bool IsStarMapNew = false;
  // True from the start, unlike most flags here, so a test has to clear it to see what happens
  // without the star map.
  bool HasStarMap = true;
  // Starts as loaded, so handlers need not wait. To test waiting, set it to false first and to
  // true later, which also reaches listeners on the property.
  Property<bool> IsStarMapLoaded{true};
  bool CanShowOnboardingPopup() const override { return IsStarMapNew; }
  // Turns the onboarding popup off, so it is due once per setting of IsStarMapNew.
  void SetOnBoardingScreenHasBeenSeen() override { IsStarMapNew = false; }
  Property<bool>& IsInitialised() override { return IsStarMapLoaded; }
  bool IsV2Available() const override { return HasStarMap; }

  // Tutorials
  const std::shared_ptr<Switchable<tutorials::IFtueNextGenModel>> FirstSteps =
      Make<Switchable<tutorials::IFtueNextGenModel>>();
  // A single flag drives all the answers: when IsDue is true, both tutorial checks say yes and
  // HasNoActiveJourney says no. The two kinds of tutorial cannot be made due separately.
  struct DiamondsPopups final : Object, wallet::IDiamondsJourneysTutorial {
    bool ShouldShowTutorial() const override { return IsDue; }
    bool ShouldShowNoFlagTutorial() const override { return IsDue; }
    bool HasNoActiveJourney() const override { return !IsDue; }
    // Returns the old flag and clears it in one step: with IsDue set, the first call returns true
    // and the second false.
    bool ShowTutorialStep() override { return std::exchange(IsDue, false); }
    // Unlike ShowTutorialStep, this leaves IsDue unchanged, and so does EndTutorial.
    void ShowAndAdvanceTutorialStep() override {}
    Task<> Claim() override { return Task<>::FromResult(); }
    void EndTutorial() override {}
    bool IsDue = false;
  };
  const std::shared_ptr<DiamondsPopups> DiamondsTutorial = Make<DiamondsPopups>();
  // Filled by the test to mark tutorials as seen beforehand, and by SetTutorialPending during a
  // run.
  std::set<TutorialEvent> Seen;
  bool IsCoinsStepDue = false;
  bool IsCoinsTutorialDue = false;
  bool IsTutorialSeen(TutorialEvent tutorial) const override { return Seen.contains(tutorial); }
  // Puts the tutorial into Seen, so IsTutorialSeen is true from then on. The result is true when
  // the tutorial was new to the set and false on a repeat.
  bool SetTutorialPending(TutorialEvent tutorial) override { return Seen.insert(tutorial).second; }
  // Carries over just the event. Both actions are dropped and the other fields keep their
  // defaults, so a test cannot finish the tutorial through this payload.
  tutorials::CreateTutorialViewPayload GetTutorialPopupPayload(TutorialEvent tutorial, Action, Action) override {
    return {.TutorialEvent = tutorial};
  }
  bool CanOpenOutOfCoinsTutorial() const override { return IsCoinsTutorialDue; }
  // Returns false even when IsCoinsTutorialDue is set, so that flag affects
  // CanOpenOutOfCoinsTutorial and nothing else here.
  bool TryStartDueTutorial() override { return false; }
  bool CanShowOutOfCoinsTutorialStep() const override { return IsCoinsStepDue; }
  // Clears the step, so it is due once per setting, and records it in Done. IsCoinsTutorialDue is
  // a separate flag and stays as it was.
  void ShowOutOfCoinsTutorialStep() override {
    IsCoinsStepDue = false;
    Done.push_back("coins step");
  }

  // What no handler uses
  const std::string& PlatformAccountId() const override {
    // Throws so that an unexpected use shows up in the test at once, instead of passing with an
    // invented id.
    throw InvalidOperationException("No handler asks for this.");
  }
  void ResetUser() override {}
  Task<> RefreshUser(bool, bool, CancellationToken) override { return Task<>::FromResult(); }
  // Stays false even when HasDeepLink is set, so the general redirect is the one that a test can
  // trigger.
  bool CanRedirectToGame() const override { return false; }
  void CancelRedirect(const std::string&, bool) override {}
  void CancelMissionsRedirect() override {}
  void SetIsGameRedirectionAllowed(bool) override {}
  void TryReportDeepLinkUnavailableError() override {}
  void OpenGameFromAnotherLoader(int) override {}
  // Neither records the game nor sets RequestedGameId, so a test cannot see from Features that a
  // game was opened.
  void OpenGame(int) override {}
  void ReloadGame() override {}
  Task<> ExitGameAndOpenLobby() override { throw Exception("nobody asks"); }
  std::optional<int> LastPlayedGameId() const override { return std::nullopt; }
  // The id is discarded, and LastPlayedGameId goes on returning an empty optional.
  void SetLastPlayedGameId(std::optional<int>) override {}
  Property<bool>& IsInMaximisedState() override { throw Exception("nobody asks"); }
  int GameConfigurationId() const override { return 0; }
  void ResetTutorial() override {}
  void IncrementSlotPlayCount() override {}

  // Held here so that a test can read the recorded events directly, although handlers reach the
  // recorder through the container.
  const std::shared_ptr<analytics::RecordingAnalytics> Events = Make<analytics::RecordingAnalytics>();

  // The game
  struct EngagementModel final : Switchable<offers::IEngagementExtensionModel> {
    void SetIsOutOfCoinsBonusCollectable() override {}
    void OutOfCoinsBonusCollected() override {}
    // Has no property to return a reference to, so it throws.
    Property<offers::EngagementExtenstionBonusButtonStates>& LobbyButtonState() override { throw Exception("unused"); }
    // Independent of IsOn, the switch of the feature. Both start as false, and a test may need to
    // set the two of them.
    bool PlayerCanBet() const override { return CanBet; }
    bool PlayerCanCollectBothFreeCoins() const override { return false; }
    void OpenShopSelected() override {}
    void AdjustPlayerBetLevel() override {}
    void PurchaseCompleted() override {}
    bool CanBet = false;
  };
  const std::shared_ptr<EngagementModel> Engagement = Make<EngagementModel>();
  // Backs both IsPlaying and IsAutoPlaying, so a game that is playing without autoplay cannot be
  // represented.
  bool AutoPlays = false;
  // Written by SetInteractable. A test reads the field itself to see whether a handler blocked or
  // released the game.
  bool TakesInput = true;
  bool HasFreeCoins = false;
  bool HasJackpot = true;
  // Shared by reference through RequestedGameId. An empty optional, the initial value, means that
  // no game is requested.
  Property<std::optional<int>> Requested;
  Property<std::shared_ptr<const jackpots::JackpotWin>> JackpotWin;
  bool IsPlaying() const override { return AutoPlays; }
  bool IsAutoPlaying() const override { return AutoPlays; }
  void SetIsAutoPlaying(bool isAutoPlaying) override { AutoPlays = isAutoPlaying; }
  void SetInteractable(bool isInteractable) override { TakesInput = isInteractable; }
  // Records the exit and leaves the other fields alone, so AutoPlays, for example, keeps its
  // value.
  void ExitGame() override { Done.push_back("exit"); }
  Property<std::optional<int>>& RequestedGameId() override { return Requested; }
  void SetBetRestrictions(std::shared_ptr<const slots::BetRestrictionProvider>) override {}
  // Fixed levels let a test choose the case by number: 10 unlocks a new minimum bet, 20 a new
  // maximum, and another level, such as 11, neither. No level does both.
  bool WillUnlockNewMinBetLevel(int level) const override { return level == 10; }
  bool WillUnlockNewMaxBetLevel(int level) const override { return level == 20; }
  // Does not check the level against the two functions above. Level 10 is recorded as "unlock 10",
  // and level 11 would be recorded in the same way.
  void UnlockNewLevel(int level) override { Done.push_back("unlock " + std::to_string(level)); }
  // Sets popup in both cases, so the caller has a popup to show even when the result is false.
  // With HasFreeCoins set it is the variant with free coins and the result is true.
  bool IsOutOfCoinsBonusAvailable(std::shared_ptr<const views::ViewDefinition>& popup) override {
    popup =
        HasFreeCoins ? views::ViewDefinitions::OutOfCoinsPopupWithFreeCoins : views::ViewDefinitions::OutOfCoinsPopup;
    return HasFreeCoins;
  }
  bool IsUserBalanceBellowServerMinBet() override { return false; }
  bool UserHasUncollectedRewards() override { return false; }
  // Returns a non-null placeholder for any id, so a game that does not exist cannot be simulated.
  // Handlers must not read its fields.
  std::shared_ptr<api::init::IGameTileConfiguration> GetGame(int) const override {
    return Some<api::init::IGameTileConfiguration>();
  }
  Property<std::shared_ptr<const jackpots::JackpotWin>>& LastJackpotWinData() override { return JackpotWin; }
  // HasJackpot alone decides the result; the game passed in is ignored. The tier is a placeholder
  // too, good for a null check and for passing on.
  std::shared_ptr<jackpots::IJackpotTier> GetTopTierJackpotDecorator(
      const std::shared_ptr<api::init::IGameTileConfiguration>&) const override {
    return HasJackpot ? Some<jackpots::IJackpotTier>() : nullptr;
  }
  // The overload without a game returns null even when HasJackpot is set, so the two overloads can
  // disagree.
  std::shared_ptr<jackpots::IJackpotTier> GetTopTierJackpotDecorator() const override { return nullptr; }
  std::shared_ptr<jackpots::IJackpotGame> GetTopTierJackpotGameDecorator(
      const std::shared_ptr<api::init::IGameTileConfiguration>&) const override {
    return nullptr;
  }
  // Stays false for the placeholder tier as well, so a value put into JackpotWin is not reported
  // as a top tier win.
  bool IsTopTierJackpotWin(const std::shared_ptr<jackpots::IJackpotTier>&) const override { return false; }
  bool IsTopTierConfigured() const override { return false; }
  // Throws directly from the call, as CollectWin does, so a handler that starts to collect makes
  // the test fail without awaiting the task.
  Task<> Collect(std::shared_ptr<const jackpots::JackpotWin>) override { throw Exception("No handler collects."); }
};

}  // namespace qs::popups
