/*
 * Supplies the world around a persistence mission popup, so tests can drive it without a backend.
 * The constructor puts fakes for rewards, clocks, missions and the game into the stage's container
 * and then binds the installer that the derived test names. Helpers shape missions and waiting
 * rewards, and the fake collection leaves each claim open until the test calls `Succeed` or
 * `Fail`. Fakes that stand for other features append to the shared `_calls`, so a test can check
 * the order of requests across them.
 */
#pragma once

#include <gmock/gmock.h>

#include <set>

#include "base/promise_utils.h"
#include "client/core/analytics/interaction_analytics_model.h"
#include "client/core/app/testing/fake_clocks.h"
#include "client/core/app/testing/fake_ui_state_model.h"
#include "client/core/localisation/testing/texts.h"
#include "client/core/utils/engine/application_facade.h"
#include "client/core/wiring/testing/composition_slot.h"
#include "client/features/missions/testing/fake_missions_hub.h"
#include "client/features/missions/testing/fake_missions_model.h"
#include "client/features/missions/testing/sample_missions.h"
#include "client/features/rewards/reveal/show_reward_pack_reveal_command.h"
#include "client/features/rewards/testing/make_rewards.h"
#include "client/features/rewards/uncollected/refresh_uncollected_rewards_and_orb_balance_command.h"
#include "client/features/rewards/uncollected/testing/fake_uncollected_rewards_model.h"
#include "client/features/rewards/uncollected/testing/idle_collection_helper.h"
#include "client/features/seasons/open_seasons_view_command.h"
#include "client/features/slots/player/bet_configuration.h"
#include "client/features/slots/player/testing/fake_unified_player.h"
#include "client/features/slots/testing/fake_game_session.h"
#include "client/gui/views/testing/view_stage.h"
#include "client/gui/views/view_definitions.h"

namespace qs::persistence_missions {

// The rewards that wait, by the objective that paid them. The test ends each claim.
struct FakeCollection final : Object, rewards::IdleCollectionHelper {
  using Result = rewards::UncollectedRewardsCollectionResult;
  using IdleCollectionHelper::Collect;

  // Builds a new list on each call, so a change to `Waiting` shows at the next look. The rewards
  // come in the order of their ids as text, where 10 would precede 2.
  rewards::UncollectedRewardSeq UncollectedRewards() const override {
    rewards::UncollectedRewardList rewards;
    for (const auto& [id, reward] : Waiting) rewards.push_back(rewards::samples::Uncollected(reward, id));
    return rewards;
  }
  bool AreAllRewardsCollected(const missions::Objective& objective) const override {
    return !Waiting.contains(objective.InstanceId);
  }
  // Returns a promise that is still pending. A further claim replaces `Claim`, so the test can end
  // only the latest one.
  Outcome Collect(const missions::Objective& objective, Vector3) override {
    Claims.push_back(objective.InstanceId);
    return Claim = Make<Promise<Result>>();
  }
  // These end the latest claim.
  void Succeed(Result result = {}) {
    // The reward goes first, because `Dispatch` may resume the presenter, which then checks
    // whether anything still waits. In the other order it could find the claimed reward and not
    // ask for the next round. There must have been a claim before.
    Waiting.erase(Claims.back());
    Claim->Dispatch(std::move(result));
  }
  // Leaves `Waiting` as it is, so the same reward can be claimed again.
  void Fail() { Claim->ReportFail(std::make_exception_ptr(Exception("offline"))); }

  // Keyed by the objective's `InstanceId`, which `MakeMissionOf` numbers from 1.
  std::map<std::string, std::shared_ptr<rewards::IReward>> Waiting;
  std::vector<std::string> Claims;
  std::shared_ptr<Promise<Result>> Claim;
};

// A game in which the popup of a persistence mission opens. `_calls` records what the popup asks of other features.
class MissionPopupTest : public testing::Test {
 protected:
  // One object plays several features, so their calls land in one list in the order in which they
  // happen.
  struct Neighbours final : Object,
                            analytics::IInteractionAnalyticsModel,
                            missions::FakeMissionsModel,
                            rewards::IRefreshUncollectedRewardsAndOrbBalanceCommand,
                            rewards::IShowRewardPackRevealCommand,
                            seasons::IOpenSeasonsViewCommand {
    using Interfaces =
        TypeList<IInteractionAnalyticsModel, IMissionsModel, IRefreshUncollectedRewardsAndOrbBalanceCommand,
                 IShowRewardPackRevealCommand, IOpenSeasonsViewCommand>;

    // Keeps a reference, so the list must outlive this object's calls.
    explicit Neighbours(std::vector<std::string>& calls) : Calls(calls) {}

    void StartRecording(const std::string&, std::source_location) override {}
    void StopRecording() override {}
    Task<> GetMissions() override {
      Calls.push_back("get missions");
      return Task<>::FromResult();
    }
    std::shared_ptr<IPromise<>> Execute() override {
      Calls.push_back("refresh rewards");
      return FulfilledPromise();
    }
    bool Execute(std::shared_ptr<const rewards::RewardPacksPayload>,
                 rewards::RewardPackRevealOptions options) override {
      // Records which layer the reveal was asked to open on; `Claim` passes its `opensOrbsAbove`
      // through this option.
      Calls.push_back(options.OpenOnPopupsUpper ? "reveal above" : "reveal");
      return true;
    }
    void Execute(app::UIState state, bool closesPopups, app::UIState, std::string) override {
      // Checked at every opening: whoever leads the player elsewhere must ask for the popups to be
      // closed.
      EXPECT_TRUE(closesPopups);
      Calls.push_back("open " + EnumName(state));
    }

    std::vector<std::string>& Calls;
  };
  // Only the total bet carries a meaningful value. At 1000 it fails a minimum of 5000 set by
  // `RequireBet`.
  struct Bets final : Object, slots::IBetConfiguration {
    std::int64_t MaxBet() const override { return 0; }
    std::int64_t MinBet() const override { return 0; }
    std::int64_t TotalBet() const override { return 1000; }
    const std::vector<std::int64_t>& AllBets() const override { return None; }
    std::int64_t FindClosestBetLessOrEqual(std::int64_t) const override { return 0; }
    std::int64_t FindClosestBetGreaterOrEqual(std::int64_t) const override { return 0; }
    std::int64_t FindClosestBet(std::int64_t) const override { return 0; }
    std::int64_t GetLineBet(std::int64_t) const override { return 0; }
    // Stays empty; it exists because `AllBets` returns a reference and needs something that
    // outlives the call.
    std::vector<std::int64_t> None;
  };
  struct Game final : Object, slots::FakeUnifiedPlayer, slots::FakeGameSession {
    Game() : FakeGameSession(1) {}
    std::shared_ptr<slots::IBetConfiguration> BetConfiguration() const override { return Bet; }
    const std::shared_ptr<Bets> Bet = Make<Bets>();
  };

  // Stands in for the popup that offers all rewards that wait.
  struct Offer final : views::IPresenter, views::IPayloadReceiver<rewards::UncollectedRewardList> {
    // Writes through a reference to the fixture's counter, so the test can read the number without
    // reaching the presenter.
    explicit Offer(std::size_t& offered) : Offered(offered) {}
    void SetPayload(rewards::UncollectedRewardList rewards) override { Offered = rewards.size(); }
    std::size_t& Offered;
  };

  explicit MissionPopupTest(const char* installer) {
    // The view is looked up by its registered name, so the fixture needs no header for it. The
    // lookup result is dereferenced, so the component must be registered.
    _stage.Presenters().Bind(*ComponentType::Find("UncollectedPersistenceRewardPopupView"),
                             [this](Container&) { return Make<Offer>(_offered); });
    // The minimum bet text ends in a space because the amount follows it directly, as in "Min bet
    // 5,000,000".
    const auto texts = localisation::MakeTexts({{"PERSISTENCE:MINBET", "Min bet "},
                                                {"PERSISTENCE:ALL_REWARDS_WERE_CLAIMED", "All claimed"},
                                                {"PERSISTENCE:YOU_RAN_OUT_TIME", "Time is up"}});
    // Set globally as well as in the container below, so code that goes through the facade and
    // code that has the manager injected read the same texts.
    utils::ApplicationFacade::Instance().LocalizationManager = texts;
    auto& container = _stage.Container();
    container.Instance(texts).As<localisation::ILocalizationManager>();
    // One object serves as both server time and timer source, so moving its clock affects the two
    // together.
    container.Instance(_clocks).As<app::IServerTimeProvider, app::ITimeManager>();
    container.Instance(_collection).As<rewards::IUncollectedRewardsCollectionHelper>();
    container.Instance(_rewards).As<rewards::IUncollectedRewardsModel>();
    container.Instance(_neighbours).AsAllInterfaces();
    container.Instance(_hub).AsAllInterfaces();
    container.Instance(_game).As<slots::IUnifiedPlayer, slots::ICurrentGameSession>();
    // The name selects a composition step, such as "PersistencePopupsInstaller" for the slot
    // popup.
    app::BindSlot(container, installer);
  }

  // The objectives have made this progress, of 10 each, and pay coins. The mission runs for two hours.
  std::shared_ptr<missions::Mission> MakeMissionOf(std::string type, const std::vector<int>& progress) {
    std::vector<std::shared_ptr<missions::Objective>> objectives;
    for (const int each : progress) {
      // The id is the position counted from 1: for progress {10, 4} the list is empty at first,
      // giving "1", then holds one entry, giving "2".
      objectives.push_back(
          missions::MakeObjective(std::to_string(objectives.size() + 1), each, {rewards::samples::Coins()}));
      // No progress alone does not say that the milestone is still ahead, so the status is set
      // too. The slot popup test expects such a row to be locked.
      if (each == 0) objectives.back()->Status = missions::MissionObjectiveStatusType::NotStarted;
    }
    const auto mission = missions::MakeMission("any", std::move(objectives), std::move(type));
    mission->Name = "Comet trail";
    // Measured on the fake clock, so the mission runs out only when the test moves that clock.
    mission->EndTime = _clocks->Time().Now() + TimeSpan::FromHours(2);
    return mission;
  }
  static void RequireBet(missions::Objective& objective, std::int64_t minimum) {
    const auto wager = std::make_shared<api::shared::ThresholdRequirement>();
    wager->Type = api::shared::RequirementType::Wager;
    wager->RelationalOperator = api::shared::RelationalOperator::GreaterThanOrEqual;
    wager->Threshold = minimum;
    // Replaces all earlier conditions, so the wager is the only requirement left. The comparison
    // includes the minimum itself.
    objective.Conditions = {wager};
  }
  void LetRewardsWait(const std::vector<std::string>& objectives) {
    // Tells nobody. Use it before the popup opens, or to let a reward slip in without an update.
    for (const auto& each : objectives) _collection->Waiting[each] = rewards::samples::Coins();
  }
  // While the popup is open.
  void LetRewardsArrive(const std::vector<std::string>& objectives) {
    // The rewards must be in place before the event, since the presenter compares the waiting
    // objectives as soon as it hears of it.
    LetRewardsWait(objectives);
    _rewards->Updated();
  }
  // Makes the presenter ask for the next round, though only once all objectives are complete and
  // no reward waits.
  static void LetItRepeat(missions::Mission& mission) {
    const auto replays = std::make_shared<api::missions::MissionReplayability>();
    replays->Enabled = true;
    mission.Replayability = replays;
  }
  static FakeCollection::Result AnOrb() {
    // A pack rather than coins, so that the result carries a payload that the presenter can
    // reveal.
    const rewards::UncollectedRewardSeq orbs{rewards::samples::Uncollected(rewards::samples::Pack("any"))};
    return {std::make_shared<rewards::RewardPacksPayload>(orbs)};
  }
  // Lets time pass until the mission has this much left.
  void WaitUntilLeft(const missions::Mission& mission, TimeSpan left) {
    // Moving the clock alone informs no listener; the tick of zero length after it does. With 30
    // minutes left of a mission that ends at 14:00, the clock is set to 13:30.
    _clocks->Clock.Resync(mission.EndTime - left);
    _clocks->TimeChanged(0);
  }
  bool IsOpen(const views::CataloguedView& definition) { return _stage.Views().IsViewOpen(*definition); }

  views::ViewStage _stage;
  // Declared above `_neighbours` and `_hub`, which receive a reference to it when they are built:
  // members are initialised in the order of declaration.
  std::vector<std::string> _calls;
  std::size_t _offered = 0;  // rewards, in the popup that follows this one
  // This and the other fakes are ready before the constructor's body runs, which is where they are
  // registered.
  const std::shared_ptr<app::FakeClocks> _clocks = Make<app::FakeClocks>();
  const std::shared_ptr<FakeCollection> _collection = Make<FakeCollection>();
  const std::shared_ptr<rewards::FakeUncollectedRewardsModel> _rewards = Make<rewards::FakeUncollectedRewardsModel>();
  const std::shared_ptr<Neighbours> _neighbours = Make<Neighbours>(_calls);
  const std::shared_ptr<missions::FakeMissionsHub> _hub = Make<missions::FakeMissionsHub>(_calls);
  const std::shared_ptr<Game> _game = Make<Game>();
};

}  // namespace qs::persistence_missions
