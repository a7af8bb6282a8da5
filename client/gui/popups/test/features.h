#pragma once

#include <map>
#include <set>
#include <string>
#include <vector>

#include "client/core/app/server_time_provider.h"
#include "client/core/utils/timing/time.h"
#include "client/features/account/testing/fake_social_sign_in_model.h"
#include "client/features/account/user_flags_model.h"
#include "client/features/account/user_model.h"
#include "client/features/bonuses/bonus_model.h"
#include "client/features/bonuses/testing/fake_zarnel_bonus_model.h"
#include "client/features/collectables/wild_card_journeys_tutorial_manager.h"
#include "client/features/daily_spin/open_daily_supreme_spin_command.h"
#include "client/features/daily_spin/testing/fake_daily_supreme_spin_analytics_model.h"
#include "client/features/daily_spin/testing/fake_daily_supreme_spin_model.h"
#include "client/features/jackpots/top_tier_jackpot_model.h"
#include "client/features/liveops/live_ops_model.h"
#include "client/features/lobby/lobby_model.h"
#include "client/features/marketing/deep_link_redirect_model.h"
#include "client/features/missions/testing/fake_missions_model.h"
#include "client/features/notifications/milestone_notification_model.h"
#include "client/features/offers/engagement_extension_model.h"
#include "client/features/offers/out_of_coins_availability_helper.h"
#include "client/features/payments/receipts/open_payment_receipt_view_command.h"
#include "client/features/payments/receipts/payment_receipt_model.h"
#include "client/features/persistence_missions/persistence_model.h"
#include "client/features/rewards/allocated_items/testing/fake_allocated_items_model.h"
#include "client/features/rewards/fake_uncollected_rewards_model.h"
#include "client/features/seasons/leaderboard_model.h"
#include "client/features/seasons/leaderboard_prize_collection_handler_model.h"
#include "client/features/seasons/season_end_uncollected_rewards_model.h"
#include "client/features/seasons/season_model.h"
#include "client/features/slots/bet_restrictions_service.h"
#include "client/features/slots/catalogue/testing/empty_game_model.h"
#include "client/features/slots/current_game_session.h"
#include "client/features/slots/player/testing/fake_unified_player.h"
#include "client/features/slots/slot_game_loader.h"
#include "client/features/starscapes/starscapes_home_model.h"
#include "client/features/starscapes/starscapes_on_boarding_model.h"
#include "client/features/store/store_model.h"
#include "client/features/tutorials/ftue_next_gen_model.h"
#include "client/features/tutorials/ftue_next_gen_out_of_coins_tutorial_manager.h"
#include "client/features/tutorials/journeys_model.h"
#include "client/features/tutorials/tutorial_model.h"
#include "client/features/tutorials/tutorial_v3_model.h"
#include "client/features/wallet/trade/diamonds_journeys_tutorial.h"
#include "client/features/web/web_view_navigation_service.h"
#include "client/features/zarnel/zarnel_strikes_model.h"
#include "client/features/zarnel/zarnel_wheel_model.h"
#include "client/gui/views/view_definitions.h"

namespace qs::popups {

// For records that the handlers only check for null.
template <class T>
std::shared_ptr<T> Some() {
  static std::max_align_t place;
  return std::shared_ptr<T>(std::shared_ptr<void>(), reinterpret_cast<T*>(&place));
}

template <class... Contracts>
struct Implements : Contracts... {
  void BindTo(Container& container) { (Bind<Contracts>(container), ...); }

 private:
  template <class Contract>
  void Bind(Container& container) {
    container.Instance(std::shared_ptr<Contract>(std::shared_ptr<void>(), static_cast<Contract*>(this)));
  }
};

// Gives each contract its own result of IsFeatureEnabled.
template <class Contract>
struct Switchable : Contract {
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
  void Execute() override {}
};

struct NoWebPage final : Object, utils::IWebViewNavigationService {
  void OpenURL(const std::string&) override {}
  bool IsWebViewReady() const override { return false; }
  void ShowEmbeddedWeb() override {}
  void CloseWebView() override {}
};

// Fakes every feature that a handler uses. None has anything to show until a test sets it up.
struct Features final : Implements<collectables::IWildCardJourneysTutorialManager, marketing::IDeepLinkRedirectModel,
                                   notifications::IMilestoneNotificationModel, offers::IOutOfCoinsAvailabilityHelper,
                                   seasons::ILeaderboardPrizeCollectionHandlerModel,
                                   seasons::ISeasonEndUncollectedRewardsModel, starscapes::IStarscapesOnBoardingModel,
                                   tutorials::IFtueNextGenOutOfCoinsTutorialManager, tutorials::ITutorialV3Model>,
                        account::FakeSocialSignInModel,
                        account::IUserFlagsModel,
                        account::IUserModel,
                        jackpots::ITopTierJackpotModel,
                        lobby::ILobbyModel,
                        payments::IOpenPaymentReceiptViewCommand,
                        payments::IPaymentReceiptModel,
                        persistence_missions::IPersistenceModel,
                        seasons::ILeaderboardModel,
                        seasons::ISeasonModel,
                        slots::IBetRestrictionsService,
                        slots::ICurrentGameSession,
                        slots::ISlotGameLoader,
                        slots::FakeUnifiedPlayer,
                        slots::EmptyGameModel,
                        tutorials::ITutorialModel,
                        app::IServerTimeProvider,
                        bonuses::IBonusModel,
                        bonuses::FakeZarnelBonusModel,
                        liveops::ILiveOpsModel,
                        starscapes::IStarscapesHomeModel,
                        store::IStoreModel,
                        tutorials::IJourneysModel,
                        zarnel::IZarnelStrikesModel,
                        zarnel::IZarnelWheelModel,
                        rewards::FakeAllocatedItemsModel {
  template <class T>
  using Property = collections::MutableBindableProperty<T>;
  using MissionPtr = std::shared_ptr<missions::Mission>;
  using TutorialEvent = tutorials::TutorialEvent;

  // Like Implements::BindTo, but also binds the fakes that are separate objects.
  void BindAll(Container& container) {
    BindTo(container);
    container.Instance(Engagement).As<offers::IEngagementExtensionModel>();
    container.Instance(FirstSteps).As<tutorials::IFtueNextGenModel>();
    container.Instance(DiamondsTutorial).As<wallet::IDiamondsJourneysTutorial>();
    container.Bind<DailyWheel>().AsAllInterfaces();
    container.Bind<NoWebPage>().As<utils::IWebViewNavigationService>();
    container.Instance(AsyncRewards).As<zarnel::IZarnelStrikesAsyncRewardsModel>();
    container.Instance(Rewards).As<rewards::IUncollectedRewardsModel>();
    container.Instance(std::shared_ptr<bonuses::IZarnelBonusModel>(std::shared_ptr<void>(), this));
    container.Instance(std::shared_ptr<liveops::ILiveOpsModel>(std::shared_ptr<void>(), this));
    container.Instance(std::shared_ptr<lobby::ILobbyModel>(std::shared_ptr<void>(), this));
    container.Instance(std::shared_ptr<payments::IOpenPaymentReceiptViewCommand>(std::shared_ptr<void>(), this));
    container.Instance(std::shared_ptr<payments::IPaymentReceiptModel>(std::shared_ptr<void>(), this));
    container.Instance(std::shared_ptr<persistence_missions::IPersistenceModel>(std::shared_ptr<void>(), this));
    container.Instance(std::shared_ptr<seasons::ILeaderboardModel>(std::shared_ptr<void>(), this));
    container.Instance(std::shared_ptr<seasons::ISeasonModel>(std::shared_ptr<void>(), this));
    container.Instance(std::shared_ptr<slots::IBetRestrictionsService>(std::shared_ptr<void>(), this));
    container.Instance(std::shared_ptr<slots::ICurrentGameSession>(std::shared_ptr<void>(), this));
    container.Instance(std::shared_ptr<slots::ISlotGameLoader>(std::shared_ptr<void>(), this));
    container.Instance(std::shared_ptr<slots::IUnifiedPlayer>(std::shared_ptr<void>(), this));
    container.Instance(std::shared_ptr<starscapes::IStarscapesHomeModel>(std::shared_ptr<void>(), this));
    container.Instance(std::shared_ptr<store::IStoreModel>(std::shared_ptr<void>(), this));
    container.Instance(std::shared_ptr<tutorials::IJourneysModel>(std::shared_ptr<void>(), this));
    container.Instance(std::shared_ptr<zarnel::IZarnelStrikesModel>(std::shared_ptr<void>(), this));
    container.Instance(std::shared_ptr<zarnel::IZarnelWheelModel>(std::shared_ptr<void>(), this));
    container.Instance(std::shared_ptr<tutorials::ITutorialModel>(std::shared_ptr<void>(), this));
    container.Instance(Missions).As<missions::IMissionsModel>();
    container.Instance(std::shared_ptr<rewards::IAllocatedItemsModel>(std::shared_ptr<void>(), this));
    container.Instance(std::shared_ptr<account::ISocialSignInModel>(std::shared_ptr<void>(), this));
    container.Instance(std::shared_ptr<account::IUserFlagsModel>(std::shared_ptr<void>(), this));
    container.Instance(std::shared_ptr<account::IUserModel>(std::shared_ptr<void>(), this));
    container.Instance(std::shared_ptr<jackpots::ITopTierJackpotModel>(std::shared_ptr<void>(), this));
    container.Instance(std::shared_ptr<slots::IGameModel>(std::shared_ptr<void>(), this));
    container.Instance(std::shared_ptr<app::IServerTimeProvider>(std::shared_ptr<void>(), this));
    container.Instance(std::shared_ptr<bonuses::IBonusModel>(std::shared_ptr<void>(), this));
  }

  // The actions that the handlers triggered.
  std::vector<std::string> Done;

  const DateTime Now = DateTime::UtcNow();
  mutable utils::Time Clock{[now = Now] { return now; }};
  utils::ITime& Time() const override { return Clock; }

  // Journeys: the player has none

  std::shared_ptr<api::journeys::IJourney> GetJourney(const std::string&) const override { return nullptr; }
  std::shared_ptr<IPromise<>> UpdateAllJourneys() override { return nullptr; }
  Task<> Refresh() override { return Task<>::FromResult(); }
  std::shared_ptr<IPromise<>> AdvanceStep(const std::string&) override { return nullptr; }
  std::shared_ptr<IPromise<>> AdvanceFinalStepAndEndJourney(const std::string&) override { return nullptr; }

  // Seasons
  struct SeasonInfo final : seasons::ISeasonInfo {
    const std::string& Name() const override { throw Exception("nobody asks"); }
    bool IsSpinLocked() const override { return IsLocked; }
    bool IsPopUpSeen() const override { return IsSeen; }
    Property<std::int64_t>& OverrideZarnelBalance() override { throw Exception("nobody asks"); }
    bool IsLocked = false;
    bool IsSeen = true;
  };
  const std::shared_ptr<SeasonInfo> Season = std::make_shared<SeasonInfo>();
  Property<std::shared_ptr<seasons::ISeasonInfo>> SeasonNow{Season};
  Property<DateTime> SeasonEnd{Now + TimeSpan::FromSeconds(1)};
  Property<bool> IsSeasonClosed;
  bool HasNewLeaderboard = false;
  bool HasTournamentResult = false;
  std::deque<std::shared_ptr<rewards::RewardTier>> Tiers;
  Property<std::shared_ptr<seasons::ISeasonInfo>>& CurrentSeason() override { return SeasonNow; }
  Property<DateTime>& EndOfSeasonTime() override { return SeasonEnd; }
  Property<bool>& SeasonAlreadyEnded() override { return IsSeasonClosed; }
  Property<bool>& ShouldOverrideBalance() override { throw Exception("nobody asks"); }
  Property<seasons::SeasonsViewState>& CurrentStateActive() override { throw Exception("nobody asks"); }
  void UpdateAvailableSeasonEndUncollectedRewards() override { Done.push_back("gather left rewards"); }
  bool HasNewLeaderboardStarted() const override { return HasNewLeaderboard; }
  std::shared_ptr<seasons::ILeaderboardResult> GetLatestPendingTournamentResult() override {
    return HasTournamentResult ? Some<seasons::ILeaderboardResult>() : nullptr;
  }
  std::deque<std::shared_ptr<rewards::RewardTier>>& PendingTierUpgrades() override { return Tiers; }
  void Startup() override {}
  void InvokeNotificationPresented(std::shared_ptr<notifications::MilestoneNotification>) override {}
  void ResetLastCompletedMilestone() override {}
  std::shared_ptr<IPromise<>> UpdateAllocatedItems() override {
    Done.push_back("update items");
    return nullptr;
  }

  // Payments
  bool IsPurchaseUnfinished = false;
  bool WasResumptionOffered = false;
  bool AreReceiptsAwaited = false;
  Payments Receipts;
  bool IsResumptionRequired() const override { return IsPurchaseUnfinished; }
  bool ResumptionAttempted() const override { return WasResumptionOffered; }
  void SetResumptionAttempted(bool isAttempted) override { WasResumptionOffered = isAttempted; }
  Event<bool>& IsResumptionRequiredChanged() override { return ResumptionRequiredChanged; }
  Event<bool> ResumptionRequiredChanged;
  bool IsPurchasesDisabled() const override { return false; }
  store::IStoreProductProvider& ProductProvider() override { throw Exception("There are no products"); }
  std::shared_ptr<store::IStoreTransactionProcessor> GetPurchaseProcessor(
      std::shared_ptr<payments::StoreProduct>) override {
    return nullptr;
  }
  std::shared_ptr<store::IStoreTransactionProcessor> GetPurchaseProcessor(std::shared_ptr<const crm::CrmStoreProduct>,
                                                                          bool) override {
    return nullptr;
  }
  std::shared_ptr<store::IStoreTransactionProcessor> GetResumptionProcessor() override { return nullptr; }
  std::shared_ptr<IPromise<>> ReloadCatalog(std::vector<std::string>, std::vector<std::string>) override {
    return nullptr;
  }
  std::shared_ptr<IPromise<>> ReloadAllCatalogs() override { return nullptr; }
  void StartupAsync() override {}
  bool IsPaymentReceiptCallPending() const override { return AreReceiptsAwaited; }
  bool ShouldShowPaymentReceipt() const override { return !Receipts.empty(); }
  const Payments& UnseenPayments() const override { return Receipts; }
  Task<> UpdatePaymentAsSeen(std::string) override { return Task<>::FromResult(); }
  void DownloadBundle() override {}
  Task<> LoadFeatureBundle(ProgressSink, CancellationToken) override { return Task<>::FromResult(); }
  bool IsBundleLoadFailed() const override { return false; }
  Task<> Execute() override { return Task<>::FromResult(); }

  // The player
  bool IsSignedIn = false;
  bool HasDeepLink = false;
  bool IsLinkBroken = false;
  std::map<std::string, bool> Flags;
  Property<std::shared_ptr<account::IUserFlags>> FlagRecord;
  Property<std::shared_ptr<api::shared::IPlayerExperience>> Experience;
  bool IsAnyAccountConnected() const override { return IsSignedIn; }
  bool CanRedirect() const override {
    if (IsLinkBroken) throw Exception("bad link");
    return HasDeepLink;
  }
  void TriggerRedirect() override {
    HasDeepLink = false;
    Done.push_back("redirect");
  }
  Property<std::shared_ptr<account::IUserFlags>>& UserFlags() override { return FlagRecord; }
  bool FlagsAreReady() const override { return true; }
  std::shared_ptr<IPromise<std::shared_ptr<account::IUserFlags>>> GetFlags() override { return nullptr; }
  bool GetFlag(const std::string& name, bool defaultValue) const override {
    return Flags.contains(name) ? Flags.at(name) : defaultValue;
  }
  void SetFlag(const std::string& name, bool value) override {
    Flags[name] = value;
    FlagRecord.Set(nullptr);
  }
  Property<std::shared_ptr<api::shared::IPlayerExperience>>& UserExperience() override { return Experience; }

  // Bonuses
  struct StoredBonus final : bonuses::IClaimBonusWrapper {
    StoredBonus(Features& features, bonuses::BonusKindTest isOfKind) : From(features), Fits(isOfKind) {}
    std::shared_ptr<api::bonuses::IBonus> Bonus() const override {
      return From.Bonus && Fits(*From.Bonus) ? From.Bonus : nullptr;
    }
    Task<> Collect() override {
      From.Done.push_back("collect");
      return Task<>::FromResult();
    }
    Features& From;
    bonuses::BonusKindTest Fits;
  };
  std::shared_ptr<api::bonuses::IBonus> Bonus;
  network::DataRouterService Router;
  std::shared_ptr<bonuses::IClaimBonusWrapper> WrapperOf(TypeKey, bonuses::BonusKindTest isOfKind) override {
    return std::make_shared<StoredBonus>(*this, isOfKind);
  }
  network::IDataRouterService& DataRouter() override { return Router; }

  // Missions and rewards
  const std::shared_ptr<rewards::FakeUncollectedRewardsModel> Rewards = Make<rewards::FakeUncollectedRewardsModel>();
  const std::shared_ptr<missions::FakeMissionsModel> Missions = Make<missions::FakeMissionsModel>();
  std::vector<MissionPtr> ActiveMissions;
  Property<MissionPtr> MissionOfGame;
  const std::vector<MissionPtr>& AllActivePersistenceMissions() const override { return ActiveMissions; }
  Property<MissionPtr>& CurrentPersistenceMission() override { return MissionOfGame; }
  void ResetCurrentPersistenceGame() override {}
  const EventList* ActiveEvents() const override { return nullptr; }
  liveops::EventValidationType ValidateEvent(const std::string& name) const override {
    return name == "over" ? liveops::EventValidationType::Expired : liveops::EventValidationType::Ok;
  }

  // Zarnel
  const std::shared_ptr<Switchable<zarnel::IZarnelStrikesAsyncRewardsModel>> AsyncRewards =
      Make<Switchable<zarnel::IZarnelStrikesAsyncRewardsModel>>();
  MissionPtr Strikes;
  bool AreRewardsBeingPaid = false;
  std::string UnspunWheel;
  std::map<std::string, std::shared_ptr<api::bonuses::IItemConsumeBonus>> Wheels;
  bool IsAvailable() const override { return Strikes != nullptr; }
  MissionPtr ZarnelStrikesMission() const override { return Strikes; }
  bool AsyncRewardsInProgress() const override { return AreRewardsBeingPaid; }
  void AsyncPopupShown() override { AreRewardsBeingPaid = false; }
  bool IsZarnelWheelEnabled() const override { return !Wheels.empty(); }
  bool SpinResumptionPending() const override { return !UnspunWheel.empty(); }
  std::string ResumptionBonusSubType() const override { return UnspunWheel; }
  void PendingSpinShown() override { UnspunWheel.clear(); }
  std::shared_ptr<api::bonuses::IItemConsumeBonus> GetBonus(const std::string& subType) const override {
    return Wheels.contains(subType) ? Wheels.at(subType) : nullptr;
  }

  // The star map
  bool IsStarMapNew = false;
  bool HasStarMap = true;
  Property<bool> IsStarMapLoaded{true};
  bool CanShowOnboardingPopup() const override { return IsStarMapNew; }
  void SetOnBoardingScreenHasBeenSeen() override { IsStarMapNew = false; }
  Property<bool>& IsInitialised() override { return IsStarMapLoaded; }
  bool IsV2Available() const override { return HasStarMap; }

  // Tutorials
  const std::shared_ptr<Switchable<tutorials::IFtueNextGenModel>> FirstSteps =
      Make<Switchable<tutorials::IFtueNextGenModel>>();
  struct DiamondsPopups final : Object, wallet::IDiamondsJourneysTutorial {
    bool ShouldShowTutorial() const override { return IsDue; }
    bool ShouldShowNoFlagTutorial() const override { return IsDue; }
    bool HasNoActiveJourney() const override { return !IsDue; }
    bool ShowTutorialStep() override { return std::exchange(IsDue, false); }
    void ShowAndAdvanceTutorialStep() override {}
    Task<> Claim() override { return Task<>::FromResult(); }
    void EndTutorial() override {}
    bool IsDue = false;
  };
  const std::shared_ptr<DiamondsPopups> DiamondsTutorial = Make<DiamondsPopups>();
  std::set<TutorialEvent> Seen;
  std::optional<TutorialEvent> WildCardStep;
  bool IsCoinsStepDue = false;
  bool IsCoinsTutorialDue = false;
  bool IsTutorialSeen(TutorialEvent tutorial) const override { return Seen.contains(tutorial); }
  bool SetTutorialPending(TutorialEvent tutorial) override { return Seen.insert(tutorial).second; }
  tutorials::CreateTutorialViewPayload GetTutorialPopupPayload(TutorialEvent tutorial, Action, Action) override {
    return {.TutorialEvent = tutorial};
  }
  bool IsTutorialStepActive(TutorialEvent step) const override { return WildCardStep == step; }
  bool CanOpenOutOfCoinsTutorial() const override { return IsCoinsTutorialDue; }
  bool CanShowOutOfCoinsTutorialStep() const override { return IsCoinsStepDue; }
  void ShowOutOfCoinsTutorialStep() override {
    IsCoinsStepDue = false;
    Done.push_back("coins step");
  }

  // Used only during loading
  const std::string& PlatformAccountId() const override {
    throw InvalidOperationException("No handler asks for this.");
  }
  void ResetUser() override {}
  Task<> RefreshUser(bool, bool, CancellationToken) override { return Task<>::FromResult(); }
  bool CanRedirectToGame() const override { return false; }
  void CancelRedirect(const std::string&, bool) override {}
  void TryReportDeepLinkUnavailableError() override {}
  void OpenGameFromAnotherLoader(int) override {}
  void OpenGame(int) override {}
  void ReloadGame() override {}
  Task<> ExitGameAndOpenLobby() override { throw Exception("nobody asks"); }
  std::optional<int> LastPlayedGameId() const override { return std::nullopt; }
  void SetLastPlayedGameId(std::optional<int>) override {}
  Property<bool>& IsInMaximisedState() override { throw Exception("nobody asks"); }
  int GameConfigurationId() const override { return 0; }
  void ResetTutorial() override {}
  void IncrementSlotPlayCount() override {}

  // The game
  struct EngagementModel final : Switchable<offers::IEngagementExtensionModel> {
    bool PlayerCanBet() const override { return CanBet; }
    bool CanBet = false;
  };
  const std::shared_ptr<EngagementModel> Engagement = Make<EngagementModel>();
  const std::string Session = "session";
  slots::ProviderEnum Provider = slots::ProviderEnum::Tolvar;
  bool AutoPlays = false;
  bool TakesInput = true;
  bool HasFreeCoins = false;
  bool HasJackpot = true;
  Property<std::optional<int>> Requested;
  Property<std::shared_ptr<jackpots::IJackpotWin>> JackpotWin;
  bool IsActive() const override { return true; }
  std::int32_t GameId() const override { return 7; }
  const std::string& GameName() const override { return Session; }
  const std::string& GameSessionId() const override { return Session; }
  slots::ProviderEnum GameProvider() const override { return Provider; }
  bool IsPlaying() const override { return AutoPlays; }
  bool IsAutoPlaying() const override { return AutoPlays; }
  void SetIsAutoPlaying(bool isAutoPlaying) override { AutoPlays = isAutoPlaying; }
  void SetInteractable(bool isInteractable) override { TakesInput = isInteractable; }
  void ExitGame() override { Done.push_back("exit"); }
  Property<std::optional<int>>& RequestedGameId() override { return Requested; }
  void SetBetRestrictions(std::shared_ptr<const slots::BetRestrictionProvider>) override {}
  bool WillUnlockNewMinBetLevel(int level) const override { return level == 10; }
  bool WillUnlockNewMaxBetLevel(int level) const override { return level == 20; }
  void UnlockNewLevel(int level) override { Done.push_back("unlock " + std::to_string(level)); }
  bool IsOutOfCoinsBonusAvailable(std::shared_ptr<views::IViewDefinition>& popup) override {
    popup =
        HasFreeCoins ? views::ViewDefinitions::OutOfCoinsPopupWithFreeCoins : views::ViewDefinitions::OutOfCoinsPopup;
    return HasFreeCoins;
  }
  std::shared_ptr<api::init::IGameTileConfiguration> GetGame(int) const override {
    return Some<api::init::IGameTileConfiguration>();
  }
  Property<std::shared_ptr<jackpots::IJackpotWin>>& LastJackpotWinData() override { return JackpotWin; }
  std::shared_ptr<jackpots::IJackpotTier> GetTopTierJackpotDecorator(
      const std::shared_ptr<api::init::IGameTileConfiguration>&) const override {
    return HasJackpot ? Some<jackpots::IJackpotTier>() : nullptr;
  }
  std::shared_ptr<jackpots::IJackpotTier> GetTopTierJackpotDecorator() const override { return nullptr; }
  std::shared_ptr<jackpots::IJackpotGame> GetTopTierJackpotGameDecorator(
      const std::shared_ptr<api::init::IGameTileConfiguration>&) const override {
    return nullptr;
  }
  bool IsTopTierJackpotWin(const std::shared_ptr<jackpots::IJackpotTier>&) const override { return false; }
  bool IsTopTierConfigured() const override { return false; }
  Task<> Collect(std::shared_ptr<jackpots::IJackpotWin>) override { throw Exception("No handler collects."); }
};

}  // namespace qs::popups
