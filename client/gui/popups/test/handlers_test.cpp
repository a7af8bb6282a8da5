/*
 * Checks which popups the lobby's and the game's handlers show for a given state of the features.
 * Screen joins one handler set to the UI state, the test features and a view manager that records
 * the templates shown and marks the popup layer as taken. A test changes the features, runs frames
 * with Passes and compares the recorded templates in order; popups opened by news between frames
 * are read with Shown. Payloads of the last opened view tell apart popups that share a template.
 */
#include <gmock/gmock.h>

#include "client/core/analytics/testing/recording_analytics.h"
#include "client/core/app/ui_state_model.h"
#include "client/core/utils/engine/engine_host.h"
#include "client/core/utils/scheduling/routine_runner.h"
#include "client/core/wiring/testing/composition_slot.h"
#include "client/features/collectables/handlers/collectables_reward_handlers.h"
#include "client/features/missions/mission.h"
#include "client/features/rewards/testing/make_rewards.h"
#include "client/features/rewards/tiers/reward_tier.h"
#include "client/features/slots/slot_analytics_model.h"
#include "client/features/zarnel/zarnel_wheel_extensions.h"
#include "client/gui/popups/handler_sets.h"
#include "client/gui/popups/info_popup.h"
#include "client/gui/popups/test/features.h"
#include "client/gui/views/testing/recording_view_manager.h"
#include "engine/testing/stage.h"

namespace qs::popups {
namespace {

using app::UIState;
using rewards::UncollectedRewardList;
using ::testing::ElementsAre;
using ::testing::IsEmpty;
using tutorials::TutorialEvent;
using views::TutorialViewDefinitions;
using views::ViewDefinitions;
using Claimable = std::shared_ptr<bonuses::IClaimBonusWrapper>;
using Limit = bonuses::ZarnelBonusModelStackLimitStatus;
using Source = rewards::RewardSourceType;
using Templates = std::vector<std::string>;

// An open popup blocks others, as it does in the client.
class Views final : public views::RecordingViewManager {
 public:
  void OpenView(std::shared_ptr<const views::ViewDefinition> definition, views::OpenOptions options) override {
    // The path is read before definition is moved into the base call below.
    Shown.push_back(definition->LandscapeAssetPath);
    RecordingViewManager::OpenView(std::move(definition), std::move(options));
    // The layer stays taken until Passes clears it, so a second popup cannot open in the same pass
    // or through news that follows.
    _uiState.UpdateState(UIState::PopupLayer, true);
  }
  Templates Shown;

 private:
  // Resolved while the object is being created, so it has to be made by a container that already
  // has the UI state bound.
  app::IUIStateModel& _uiState = Inject<app::IUIStateModel>();
};

// Builds the expected value from the same landscape paths that Views records. Order and repeats
// count: a definition given twice stands for two openings.
Templates Popups(std::initializer_list<std::shared_ptr<const views::ViewDefinition>> definitions) {
  Templates templates;
  for (const auto& each : definitions) templates.push_back(each->LandscapeAssetPath);
  return templates;
}

// Runs one handler set, LobbyHandlers or GameHandlers, on its own stage. The services are bound
// first, then setUp prepares the features, and only then is the set created, so handlers that read
// a feature at creation see the prepared value. The constructor runs no frame after the change to
// Lobby, so the first pass belongs to the test.
template <class Set>
struct Screen {
  // setUp runs before the handlers are created.
  explicit Screen(void (*setUp)(Features&) = [](Features&) {}) {
    Container& container = stage.Container();
    app::BindSlot(container, "UIStateModel");
    BindScreenServices(container);
    f.BindAll(container);
    container.Instance(Make<utils::RoutineRunner>(stage.Canvas().Add<utils::EngineHost>())).As<utils::IRoutineRunner>();
    container.Bind<slots::SlotAnalyticsModel>();
    // Kept as the concrete type as well as bound to the interface, so tests read the records of
    // the very object the handlers use.
    views = container.Create<Views>();
    container.Instance(views).As<views::IQuellstarViewManager>();
    setUp(f);
    handlers = container.Create<Set>();
    handlers->Start();
    UiState().ChangeState(UIState::Preloader, UIState::Lobby);
  }
  // Some tests have disposed the set already, so Dispose must bear a second call.
  ~Screen() { handlers->Dispose(); }

  app::IUIStateModel& UiState() { return stage.Container().Get<app::IUIStateModel>(); }
  // The popups shown since the last call.
  Templates Shown() { return std::exchange(views->Shown, {}); }
  // Before each pass, the player closes any open popup.
  Templates Passes(int count = 1) {
    for (int i = 0; i < count; ++i) {
      UiState().UpdateState(UIState::PopupLayer, false);
      stage.Step();
    }
    // This also returns popups that news opened before the first of these passes, so the result
    // can hold more entries than count.
    return Shown();
  }
  void SpinAutomatically(bool spins) {
    // Ending a spin leaves AutoPlays as it is, so a test can still tell whether the handlers have
    // stopped automatic play.
    if (spins) f.AutoPlays = true;
    UiState().UpdateState(UIState::IsPlaying, spins);
  }

  Features f;
  Stage stage;
  std::shared_ptr<Views> views;
  std::shared_ptr<Set> handlers;
};
using Lobby = Screen<LobbyHandlers>;
using Game = Screen<GameHandlers>;

// The display type matters to the game's handlers: a completed "persistent" mission is celebrated,
// a "cave_map" is not.
std::shared_ptr<missions::Mission> MissionOf(std::string id, std::string displayType = "persistent") {
  return std::make_shared<missions::Mission>(
      missions::Mission{.InstanceId = std::move(id), .DisplayType = std::move(displayType)});
}

// The linked id ties the reward to a mission or objective, which decides whether it counts as left
// over. The time is the earliest moment of collection: the strikes popup leaves out a reward dated
// one second ahead.
std::shared_ptr<rewards::IUncollectedReward> Reward(Source source, std::string linkedId = "", DateTime from = {}) {
  return std::make_shared<api::shared::UncollectedReward>(
      api::shared::UncollectedReward{.Source = source,
                                     .LinkedId = std::move(linkedId),
                                     .CollectionTimestamp = from,
                                     .Item = rewards::samples::Coins()});
}

std::shared_ptr<rewards::IUncollectedReward> Orb(Source source) {
  return std::make_shared<api::shared::UncollectedReward>(
      api::shared::UncollectedReward{.Source = source, .Item = rewards::samples::Pack("reward_pack_gold")});
}

// The award names an event, "over", that is not running, so the handlers are expected to leave
// such a reward out whatever its source.
std::shared_ptr<rewards::IUncollectedReward> OfFinishedEvent(Source source) {
  using Collectible = api::shared::LiveOpsCollectibleReward;
  // Takes the pointee type from the Value field and strips its const, since the event name is
  // assigned before the award is handed over.
  auto award = std::make_shared<std::remove_const_t<decltype(Collectible::Value)::element_type>>();
  award->EventInternalName = "over";
  return rewards::samples::Uncollected(
      rewards::samples::MakeReward<Collectible>(rewards::RewardType::LiveopsCollectible, award), "", source);
}

// Replaces the whole list. Tests that want the handlers to react without a frame raise the
// matching event themselves.
void Grant(Features& f, UncollectedRewardList rewards) { f.Rewards->SetUncollectedRewards(std::move(rewards)); }

// Both parts are needed: without the mission, or with no flag stored at all, the intro is not
// shown. The flag has to be present and false.
void MakeStrikesNew(Features& f) {
  f.Strikes = MissionOf("strikes");
  f.Flags->Flags["zarnel_strikes_seen"] = false;
}

TEST(LobbyHandlers, ShowWhatIsDueInTwoPasses) {
  using namespace api::bonuses;
  using V = ViewDefinitions;
  // Each case gets a fresh lobby and two passes. A popup listed twice comes back because its
  // condition still holds, as with the season end; one listed once is not offered again, as with
  // the strikes intro.
  const struct {
    const char* Name;
    void (*SetUp)(Features&);
    Templates Shown;
  } cases[] = {
      // clang-format off
      {"nothing, a second before the season ends", [](Features&) {}, {}},
      {"season end", [](Features& f) { f.SeasonEnd.Set(f.Now); }, Popups({V::SeasonEndPopup, V::SeasonEndPopup})},
      {"locked", [](Features& f) { f.SeasonEnd.Set(f.Now), f.Season->IsSpinLocked = true; }, {}},
      {"closed", [](Features& f) { f.SeasonEnd.Set(f.Now), f.HasEnded.Set(true); }, {}},
      {"no season yet", [](Features& f) { f.SeasonEnd.Set({}), f.Current.Set(nullptr); }, {}},
      {"new season", [](Features& f) { f.Season->IsPopUpSeen = false; }, Popups({V::NewSeasonView, V::NewSeasonView})},
      {"purchase, offered on the last screen", [](Features& f) { f.IsPurchaseUnfinished = true, f.SetResumptionAttempted(true); },
       Popups({V::PaymentResumptionRequired})},
      {"tournament", [](Features& f) { f.HasTournamentResult = f.Leaderboard->HasNewLeaderboard = true; },
       Popups({V::LeaderboardEndedPopup, V::LeaderboardEndedPopup})},
      {"strikes", MakeStrikesNew, Popups({V::ZarnelStrikesIntroPopup})},
      {"strikes without a flag", [](Features& f) { MakeStrikesNew(f), f.Flags->Flags.clear(); }, {}},
      {"no strikes", [](Features& f) { MakeStrikesNew(f), f.Strikes = nullptr; }, {}},
      {"star map", [](Features& f) { f.IsStarMapNew = true; }, Popups({V::StarscapesOnBoadingIntro})},
      {"star map loading", [](Features& f) { f.IsStarMapNew = true, f.IsStarMapLoaded.Set(false); }, {}},
      {"no star map", [](Features& f) { f.IsStarMapNew = true, f.HasStarMap = false; }, {}},
      {"a new player", [](Features& f) { MakeStrikesNew(f), f.IsStarMapNew = f.FirstSteps->IsOn = true; }, {}},
      {"weekly bonus", [](Features& f) { f.ListBonus(R"("type": "manual_vip_weekly_bonus", "amount": 1)"); },
       Popups({V::ClaimManualBonusPopup, V::ClaimManualBonusPopup})},
      {"empty bonus", [](Features& f) { f.ListBonus(R"("type": "manual_other_bonus", "amount": 0)"); }, {}},
      {"collected bonus", [](Features& f) { f.ListBonus(R"("type": "manual_vip_discretionary_bonus", "amount": 5, "collected": true)"); }, {}},
      {"social bonus", [](Features& f) { f.ListBonus(R"("type": "social_connect_bonus", "amount": -1)"), f.IsSignedIn = true; },
       Popups({V::ClaimSocialBonusPopup, V::ClaimSocialBonusPopup})},
      {"social bonus of a guest", [](Features& f) { f.ListBonus(R"("type": "social_connect_bonus", "amount": 5)"); }, {}},
      {"receipts awaited", [](Features& f) { Grant(f, {Reward(Source::Crm)}), f.AreReceiptsAwaited = true; }, {}},
      {"missions awaited", [](Features& f) {
         // These sources lead to three different popups, so the case shows that each of their
         // handlers waits for the missions.
         Grant(f, {Reward(Source::Crm), Reward(Source::ZarnelStrikeObjectiveCount), Reward(Source::ZarnelStrikeReward)});
         f.Missions->HasMissions.Set(false);
       }, {}},
      {"final orb", [](Features& f) { Grant(f, {Reward(Source::ZarnelStrikeReward)}), f.AreRewardsBeingPaid = true; },
       Popups({V::ZarnelStrikesFinalOrbPopup, V::ZarnelStrikesFinalOrbPopup})},
      {"final orb paid in the background", [](Features& f) {
         Grant(f, {Reward(Source::ZarnelStrikeReward)});
         // The previous case has the same reward and a running payment; switching AsyncRewards on
         // selects the other popup, which is shown once and not in both passes.
         f.AsyncRewards->IsOn = f.AreRewardsBeingPaid = true;
       }, Popups({V::ZarnelStrikesAsyncRewardsPopup})},
      {"ad of a finished event, and a gift", [](Features& f) {
         // The ad is dropped because of its event. The lobby set opens nothing for the gift; the
         // handler for gifts is created by hand in a test further down.
         Grant(f, {OfFinishedEvent(Source::Ads), Reward(Source::CollectableGift)});
       }, {}},
      // clang-format on
  };
  for (const auto& each : cases) EXPECT_EQ(Lobby(each.SetUp).Passes(2), each.Shown) << each.Name;
}

TEST(LobbyHandlers, ALinkTakesAPassAndANewSeasonGathersWhatWasLeft) {
  Lobby lobby([](Features& f) { f.HasDeepLink = f.Leaderboard->HasNewLeaderboard = true; });
  // Following the link counts as the action of this pass, so the new leaderboard has to wait
  // although no popup was opened.
  EXPECT_THAT(lobby.Passes(), IsEmpty());
  lobby.f.Season->IsPopUpSeen = false;
  lobby.Passes();
  // The link was followed once, although a second pass has run since.
  EXPECT_THAT(lobby.f.Done, ElementsAre("redirect", "gather left rewards"));
}

TEST(LobbyHandlers, ShowOneTierAPass) {
  Lobby lobby;
  // The copy keeps the expected order, whatever the handlers do to the features' own list.
  const auto tiers = lobby.f.Tiers = {std::make_shared<rewards::RewardTier>(), std::make_shared<rewards::RewardTier>()};
  for (const auto& each : tiers) {
    ASSERT_EQ(lobby.Passes(), Popups({ViewDefinitions::TierUpgradeView}));
    // Both tiers use the same template, so the payload shows which one had its turn.
    EXPECT_EQ(lobby.views->PayloadAs<std::shared_ptr<rewards::RewardTier>>(), each);
  }
  EXPECT_THAT(lobby.Passes(), IsEmpty());
  EXPECT_THAT(lobby.f.Done, ElementsAre("update items", "update items"));
}

TEST(LobbyHandlers, TellOfTheBonusLimitOnce) {
  Lobby lobby;
  lobby.Passes();
  for (const auto& [status, message] :
       {std::pair(Limit::LimitJustReached, "POPUP:INFO_HOLD_AND_SPIN_LIMIT_JUST_REACHED_MESSAGE"),
        std::pair(Limit::LimitAlreadyReached, "POPUP:INFO_HOLD_AND_SPIN_LIMIT_ALREADY_REACHED_MESSAGE")}) {
    lobby.f.Limit.Set(status);
    // No frame has run since the status was set, so the popup comes from the change itself. The
    // pass below then shows that the same status is not told again.
    ASSERT_EQ(lobby.Shown(), Popups({ViewDefinitions::GenericPopup}));
    EXPECT_EQ(lobby.views->PayloadAs<InfoPopupViewModel>().Configuration.Message, message);
    EXPECT_THAT(lobby.Passes(), IsEmpty());
  }
  lobby.f.IsFull = false;
  // The status alone is not enough while IsFull is false. The news is held rather than lost: once
  // IsFull is true, the next pass shows it.
  lobby.f.Limit.Set(Limit::LimitJustReached);
  EXPECT_THAT(lobby.Passes(), IsEmpty()) << "the backend has not confirmed it";
  lobby.f.IsFull = true;
  EXPECT_EQ(lobby.Passes(), Popups({ViewDefinitions::GenericPopup}));
}

TEST(LobbyHandlers, ResumeASpinInTheThemeOfItsWheel) {
  Lobby lobby;
  // A blank code counts as no theme: " " has to reach the view as an empty string, while "winter"
  // is passed on unchanged.
  for (const auto& [code, theme] : {std::pair("winter", "winter"), std::pair(" ", "")}) {
    const auto wheel = std::make_shared<api::bonuses::ItemConsumeBonus>();
    wheel->Themes = {std::make_shared<api::shared::Theme>(api::shared::Theme{.Code = code})};
    lobby.f.Wheels["gold"] = wheel;
    lobby.f.UnspunWheel = "gold";
    // Two passes give one popup, so the same wheel is not offered twice.
    ASSERT_EQ(lobby.Passes(2), Popups({ViewDefinitions::ZarnelWheelSpinView}));
    EXPECT_EQ(lobby.views->Opened->ThemeCode, theme);
    EXPECT_EQ(lobby.views->PayloadAs<zarnel::ZarnelWheelSpinViewPayload>(),
              (zarnel::ZarnelWheelSpinViewPayload{"gold", "PaymentResumption"}));
  }
}

TEST(LobbyHandlers, OfferABonusAsItArrivesOrWithTheNextPass) {
  using api::bonuses::IManualOtherBonus;
  Lobby lobby;
  lobby.Passes();
  const std::string bonus = R"("type": "manual_other_bonus", "amount": )";
  lobby.f.AnnounceBonus(bonus + "500");
  ASSERT_EQ(lobby.Shown(), Popups({ViewDefinitions::ClaimManualBonusPopup}));
  const auto arrived = lobby.views->PayloadAs<Claimable>();
  // The wrapper gives the bonus as the type asked for, and null for a type it does not have.
  EXPECT_EQ(arrived->GetBonus<IManualOtherBonus>()->Amount, 500);
  EXPECT_EQ(arrived->GetBonus<api::bonuses::ISocialConnectBonus>(), nullptr);
  // The result is of no interest here; the request must have reached the backend's collect route.
  arrived->Collect().Ignore();
  EXPECT_THAT(lobby.f.BonusBackend->Routes, ElementsAre("/bonuses/collect"));

  // The first popup still takes the layer, since no pass has closed it, so this bonus opens
  // nothing until the next pass.
  lobby.f.AnnounceBonus(bonus + "500");
  EXPECT_THAT(lobby.Shown(), IsEmpty());
  ASSERT_EQ(lobby.Passes(), Popups({ViewDefinitions::ClaimManualBonusPopup}));
  // The list changes while the popup is open. Its payload must give the bonus as it is listed now,
  // 600, not the 500 it was opened with.
  lobby.f.ListBonus(bonus + "600");
  EXPECT_EQ(lobby.views->PayloadAs<Claimable>()->GetBonus<IManualOtherBonus>()->Amount, 600);
}

TEST(LobbyHandlers, ListLeftOverRewardsByTheirSources) {
  Lobby lobby;
  // The objective "running" belongs to an active mission, so a reward linked to it is still in
  // progress and not left over.
  lobby.f.ActiveMissions = {MissionOf("active")};
  lobby.f.ActiveMissions[0]->Objectives = {std::make_shared<missions::Objective>()};
  lobby.f.ActiveMissions[0]->Objectives[0]->InstanceId = "running";
  const UncollectedRewardList all = {Reward(Source::DailyBonus),
                                     Reward(Source::ItemConsumeBonus),
                                     Reward(Source::PaymentsTransaction),
                                     Reward(Source::Crm),
                                     Reward(Source::Objective, "finished"),
                                     Reward(Source::Objective, "running"),
                                     OfFinishedEvent(Source::Objective),
                                     Reward(Source::Ads),
                                     Reward(Source::JackpotTower),
                                     Orb(Source::JackpotTower)};
  Grant(lobby.f, all);
  ASSERT_EQ(lobby.Passes(), Popups({ViewDefinitions::UncollectedPersistenceRewards}));
  // The order follows the source, not the list: objective, CRM, payment, consumed item, daily
  // bonus, then jackpot tower. Left out are all[5] of the running objective, all[6] of the
  // finished event, all[7] since ads have their own popup, and all[9], an orb.
  EXPECT_THAT(lobby.views->PayloadAs<UncollectedRewardList>(),
              ElementsAre(all[4], all[3], all[2], all[1], all[0], all[8]));
}

TEST(LobbyHandlers, OfferWhatEarlierStrikesHaveLeftOnceItIsTime) {
  Lobby lobby([](Features& f) { f.Strikes = MissionOf("now"); });
  constexpr Source kDaily = Source::ZarnelStrikeObjectiveCount;
  const UncollectedRewardList all = {Reward(kDaily, "now"), Reward(kDaily, "earlier", lobby.f.Now),
                                     Reward(kDaily, "earlier", lobby.f.Now + TimeSpan::FromSeconds(1))};
  Grant(lobby.f, all);
  ASSERT_EQ(lobby.Passes(), Popups({ViewDefinitions::ZarnelStrikesDailyRewardsCollectionPopup}));
  // all[0] belongs to the current strikes, "now", and all[2] is due a second from now. all[1] is
  // due at exactly the current time, which already counts.
  EXPECT_THAT(lobby.views->PayloadAs<UncollectedRewardList>(), ElementsAre(all[1]));

  // The linked ids of objectives start with the id of their strikes: "now_1" belongs to the
  // current "now" and is left out, "earlier_1" is offered, here through the general popup.
  const UncollectedRewardList ofObjectives = {Reward(Source::ZarnelStrikeObjective, "now_1"),
                                              Reward(Source::ZarnelStrikeObjective, "earlier_1")};
  Grant(lobby.f, ofObjectives);
  ASSERT_EQ(lobby.Passes(), Popups({ViewDefinitions::UncollectedPersistenceRewards}));
  EXPECT_THAT(lobby.views->PayloadAs<UncollectedRewardList>(), ElementsAre(ofObjectives[1]));
}

TEST(LobbyHandlers, ActOnNewsBetweenPasses) {
  using V = ViewDefinitions;
  // An empty list means that the news has to wait or has nothing to show, such as a resumption
  // that is not required.
  const struct {
    void (*News)(Features&);
    Templates Shown;
  } cases[] = {
      // clang-format off
      {[](Features& f) { f.SeasonEnd.Set(f.Now), f.SeasonUpdated(); }, Popups({V::SeasonEndPopup})},
      {[](Features& f) { f.IsResumptionRequiredChanged()(false); }, {}},
      {[](Features& f) { f.Tiers = {nullptr}, f.LastRewardReceived(nullptr); }, Popups({V::TierUpgradeView})},
      {[](Features& f) { MakeStrikesNew(f), f.Flags->Record.Set(nullptr); }, Popups({V::ZarnelStrikesIntroPopup})},
      {[](Features& f) { MakeStrikesNew(f), f.ZarnelStrikesUpdated(); }, Popups({V::ZarnelStrikesIntroPopup})},
      {[](Features& f) { MakeStrikesNew(f), f.Missions->MissionsUpdatedPostprocess(); }, Popups({V::ZarnelStrikesIntroPopup})},
      {[](Features& f) { Grant(f, {Reward(Source::Ads)}), f.Rewards->Updated(); }, Popups({V::UncollectedAdsRewards})},
      // Wait for the next pass, since a receipt may come first.
      {[](Features& f) { Grant(f, {Reward(Source::Crm)}), f.Missions->MissionsUpdatedPostprocess(); }, {}},
      {[](Features& f) { Grant(f, {Reward(Source::ZarnelStrikeReward)}), f.ZarnelStrikesUpdated(); },
       Popups({V::ZarnelStrikesFinalOrbPopup})},
      // clang-format on
  };
  for (const auto& each : cases) {
    Lobby lobby;
    // The handlers subscribe during their first pass; news fired before it would go unheard.
    lobby.Passes();
    each.News(lobby.f);
    // Read without another pass, so a popup found here was opened by the event itself. The pointer
    // difference in the message is the index of the case.
    EXPECT_EQ(lobby.Shown(), each.Shown) << "case " << &each - cases;
  }
}

TEST(CollectableGifts, WaitForTheWildCardTooltipAndHoldTheirBatch) {
  Lobby lobby([](Features& f) { f.WildCards->ActiveStep = TutorialEvent::WildCardTooltip; });
  const auto gifts = lobby.stage.Container().Create<collectables::UncollectedCollectableGiftRewardsHandler>();
  // With no gift there is nothing to do, and false lets a batch go on to its next handler.
  EXPECT_FALSE(gifts->TryExecuteAction());
  Grant(lobby.f, {Reward(Source::Ads), Reward(Source::CollectableGift)});
  // While the tooltip step is active the handler reports an action without opening anything, which
  // keeps the handlers behind it in a batch from running.
  EXPECT_TRUE(gifts->TryExecuteAction());
  EXPECT_THAT(lobby.Shown(), IsEmpty());

  lobby.f.WildCards->ActiveStep.reset();
  EXPECT_TRUE(gifts->TryExecuteAction());
  ASSERT_EQ(lobby.Shown(), Popups({ViewDefinitions::CollectablesGiftPopup}));
  // Index 1 is the gift; the ad beside it is not part of this popup.
  EXPECT_THAT(lobby.views->PayloadAs<UncollectedRewardList>(), ElementsAre(lobby.f.Rewards->UncollectedRewards()[1]));
}

TEST(GameHandlers, StopAutomaticPlayForTheirNewsAndShowItAfterwards) {
  using V = ViewDefinitions;
  const struct {
    void (*News)(Features&);
    Templates Shown;
  } cases[] = {
      // clang-format off
      {[](Features& f) { f.BalanceInsufficient(); }, Popups({V::OutOfCoinsPopup})},
      {[](Features& f) { f.SeasonEnd.Set(f.Now), f.SeasonUpdated(); }, Popups({V::SeasonEndPopup})},
      {[](Features& f) { f.Tiers = {nullptr}, f.LastRewardReceived(nullptr); }, Popups({V::TierUpgradeView})},
      {[](Features& f) { f.JackpotWin.Set(Some<const jackpots::JackpotWin>()); }, Popups({V::ClaimTopTierJackpotPopup})},
      {[](Features& f) { f.MissionOfGame.Set(MissionOf("a")), f.PersistenceMissionCompleted(MissionOf("a")); },
       Popups({V::PersistenceCompletedPopup})},
      {[](Features& f) { f.SeasonUpdated(), f.JackpotWin.Set(nullptr); }, {}},
      // clang-format on
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(&each - cases);
    Game game;
    game.Passes();
    game.SpinAutomatically(true);
    each.News(game.f);
    // Automatic play stops just for news that leads to a popup. In the last case the season has
    // not ended and the jackpot win is null, so play must go on.
    EXPECT_EQ(game.f.AutoPlays, each.Shown.empty());
    // The spin is still running, so the popup is owed but not shown until IsPlaying ends.
    EXPECT_THAT(game.Passes(), IsEmpty());
    game.SpinAutomatically(false);
    EXPECT_EQ(game.Passes(), each.Shown);
  }
}

TEST(GameHandlers, AnswerASpinThatThePlayerCannotAfford) {
  const auto& plain = ViewDefinitions::OutOfCoinsPopup;
  const auto& free = ViewDefinitions::OutOfCoinsPopupWithFreeCoins;
  const auto& tutorial = TutorialViewDefinitions::NeedCoins;
  // Shown covers the news and the three passes after it. With free coins that makes four entries:
  // one popup opens straight from the news and one in each pass. The plain popup comes once, after
  // the tutorials if there are any.
  const struct {
    const char* Name;
    void (*SetUp)(Features&);
    Templates Shown;
  } cases[] = {
      // clang-format off
      {"no reward", [](Features&) {}, Popups({plain})},
      {"free coins", [](Features& f) { f.HasFreeCoins = true; }, Popups({free, free, free, free})},
      {"another feature's job", [](Features& f) { f.Engagement->IsOn = true; }, {}},
      {"coins have come", [](Features& f) { f.Engagement->CanBet = true; }, {}},
      {"tutorial", [](Features& f) { f.IsCoinsTutorialDue = true; }, Popups({tutorial, plain})},
      {"tutorial with a bonus", [](Features& f) { f.IsCoinsTutorialDue = true, f.Stack.Set(1); },
       Popups({TutorialViewDefinitions::NeedCoinsSocialSignin, tutorial, plain})},
      {"journey", [](Features& f) { f.IsCoinsStepDue = f.IsCoinsTutorialDue = true; }, {}},
      {"journey with free coins", [](Features& f) { f.IsCoinsStepDue = f.HasFreeCoins = true; }, Popups({free, free, free})},
      // clang-format on
  };
  for (const auto& each : cases) {
    Game game(each.SetUp);
    // The prepared state alone shows nothing; it takes a spin that the balance cannot cover.
    EXPECT_THAT(game.Passes(), IsEmpty()) << each.Name;
    game.f.BalanceInsufficient();
    EXPECT_EQ(game.Passes(3), each.Shown) << each.Name;
    // Being able to bet again ends the offer, even for the free coins that came back in each pass.
    game.f.Engagement->CanBet = true;
    EXPECT_THAT(game.Passes(), IsEmpty()) << each.Name;
  }
}

void ReachLevel(Features& f, int level) {
  f.Experience.Set(std::make_shared<api::shared::PlayerExperience>(api::shared::PlayerExperience{.Level = level}));
}

TEST(GameHandlers, UnlockBetsWithEachLevelThatHasSomeAndExplainItOnce) {
  Game game;
  // Level 9 unlocks no bets, while levels 10 and 20 do.
  ReachLevel(game.f, 9);
  EXPECT_THAT(game.Passes(), IsEmpty());

  game.f.AutoPlays = true;
  ReachLevel(game.f, 10);
  // Automatic play holds back the unlocking as well as the tutorial. Both are made up for once it
  // has stopped.
  EXPECT_THAT(game.Passes(), IsEmpty());
  EXPECT_THAT(game.f.Done, IsEmpty());
  game.f.AutoPlays = false;
  ASSERT_EQ(game.Passes(2), Popups({TutorialViewDefinitions::BetUp}));
  EXPECT_EQ(game.views->PayloadAs<tutorials::CreateTutorialViewPayload>().TutorialEvent, TutorialEvent::BetUp);

  ReachLevel(game.f, 20);
  // Level 20 unlocks its bets without the tutorial, which was shown for level 10.
  EXPECT_THAT(game.Passes(), IsEmpty());
  EXPECT_THAT(game.f.Done, ElementsAre("unlock 10", "unlock 20"));
  EXPECT_TRUE(game.f.TakesInput);
}

TEST(GameHandlers, GiveAScriptGameItsInputBackAlsoWhenTheyAreGone) {
  Game game([](Features& f) { f.Provider = slots::ProviderEnum::Pellacor; });
  ReachLevel(game.f, 10);
  game.Passes();
  game.handlers->Dispose();
  // The input returns between 0.4 and 0.6 seconds after the handlers are disposed. The pending
  // release must therefore outlive them, or the game would stay locked.
  game.stage.Wait(0.4f);
  EXPECT_FALSE(game.f.TakesInput);
  game.stage.Wait(0.2f);
  EXPECT_TRUE(game.f.TakesInput);
}

TEST(GameHandlers, LeaveOnceForARequestedGameAndHoldLaterPopupsBack) {
  Game game([](Features& f) { f.Leaderboard->HasNewLeaderboard = true; });
  game.f.Requested.Set(3);
  EXPECT_THAT(game.Passes(3), IsEmpty());
  // One request causes one exit, although three passes have run. While the request stands, the new
  // leaderboard is held back too.
  EXPECT_THAT(game.f.Done, ElementsAre("exit"));
  // A different number counts as a new request and causes a second exit.
  game.f.Requested.Set(4);
  game.Passes();
  EXPECT_THAT(game.f.Done, ElementsAre("exit", "exit"));
  // Withdrawing the request lets the waiting popup through.
  game.f.Requested.Set({});
  EXPECT_EQ(game.Passes(), Popups({ViewDefinitions::LeaderboardStartedPopup}));
}

TEST(GameHandlers, IgnoreAJackpotThatTheGameDoesNotHave) {
  Game game([](Features& f) { f.HasJackpot = false; });
  game.f.AutoPlays = true;
  game.f.JackpotWin.Set(Some<const jackpots::JackpotWin>());
  // A win that is taken up would have stopped automatic play, so the flag shows that this one was
  // ignored at once.
  EXPECT_TRUE(game.f.AutoPlays);
  EXPECT_THAT(game.Passes(), IsEmpty());
}

TEST(GameHandlers, CelebrateOnlyTheMissionOfTheGameAndNoMap) {
  Game game;
  // The game has no mission yet, so there is nothing for the completed one to match.
  game.f.PersistenceMissionCompleted(MissionOf("a"));
  EXPECT_THAT(game.Passes(), IsEmpty());
  game.f.MissionOfGame.Set(MissionOf("a"));
  // The id matches this time, but the display type rules the mission out.
  game.f.PersistenceMissionCompleted(MissionOf("a", "cave_map"));
  EXPECT_THAT(game.Passes(), IsEmpty());

  const auto completed = MissionOf("a");
  // With the layer taken neither completion can open a popup at once, so both must wait for the
  // passes below. Just the one whose id matches the game's mission appears, and once.
  game.UiState().UpdateState(UIState::PopupLayer, true);
  game.f.PersistenceMissionCompleted(MissionOf("b"));
  game.f.PersistenceMissionCompleted(completed);
  ASSERT_EQ(game.Passes(2), Popups({ViewDefinitions::PersistenceCompletedPopup}));
  // Missions are matched by id, since the game's "a" is a separate object, but the payload is the
  // completed mission itself.
  EXPECT_EQ(game.views->PayloadAs<std::shared_ptr<missions::Mission>>(), completed);
}

TEST(GameHandlers, LogAutomaticPlayForAsLongAsTheyLive) {
  Game game;
  game.f.AutoPlayToggled(true);
  // The toggle after this must go unlogged, which leaves the single event of the start.
  game.handlers->Dispose();
  game.f.AutoPlayToggled(false);
  ASSERT_EQ(game.f.Events->Events.size(), 1u);
  EXPECT_EQ(game.f.Events->Events[0].ActionType, "autospin_started");
}

}  // namespace
}  // namespace qs::popups
