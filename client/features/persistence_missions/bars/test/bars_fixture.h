/*
 * Gives the tests of the bars a stage with a bare game view, the real model and presenters, and
 * fakes for whatever the presenters read or call. A test sets a mission, opens the game and then
 * changes progress, rewards, bet or time through the helpers, which alter a fake and raise its
 * events as the backend would. SetMission alone raises nothing, so a game that is already open
 * learns of the new mission only through UpdateMissions. What the presenters ask for in return is
 * recorded in the popups, the fetch counter and the list of completed missions.
 */
#pragma once

#include <gmock/gmock.h>

#include "base/promise_bridge.h"
#include "client/core/app/testing/fake_clocks.h"
#include "client/core/app/testing/fake_ui_state_model.h"
#include "client/core/assets/testing/scripted_asset_bundles.h"
#include "client/core/localisation/testing/texts.h"
#include "client/core/wiring/testing/composition_slot.h"
#include "client/features/collectables/testing/fake_lab_overdrive_model.h"
#include "client/features/missions/testing/fake_missions_model.h"
#include "client/features/missions/testing/sample_missions.h"
#include "client/features/persistence_missions/bars/ui/persistence_bar_selector.h"
#include "client/features/persistence_missions/bars/ui/persistence_milestone_bar_presenters.h"
#include "client/features/persistence_missions/bars/ui/persistence_v4_bar_presenter.h"
#include "client/features/persistence_missions/open_persistence_game_popup_command.h"
#include "client/features/persistence_missions/persistence_model.h"
#include "client/features/persistence_missions/persistence_slot_view_model.h"
#include "client/features/rewards/testing/make_rewards.h"
#include "client/features/rewards/uncollected/refresh_uncollected_rewards_and_orb_balance_command.h"
#include "client/features/rewards/uncollected/testing/fake_uncollected_rewards_model.h"
#include "client/features/slots/player/bet_configuration.h"
#include "client/features/slots/player/testing/fake_unified_player.h"
#include "client/features/slots/testing/fake_game_session.h"
#include "client/gui/views/root_view.h"
#include "client/gui/views/testing/fake_orientation_manager.h"
#include "client/gui/views/testing/view_stage.h"
#include "client/gui/views/view_layer_names.h"
#include "engine/scene/game_object.h"
#include "engine/testing/test_clock.h"

namespace qs::persistence_missions {

// A game's screen with nothing but the place for the bar.
class GameWithBar final : public views::RootView {
 public:
  Ref<PersistenceBarSelectorView> Selector{"Selector"};
};

class GameWithBarPresenter final : public views::BasePresenter<GameWithBar> {};

// Records the requests instead of opening anything. The two overloads are kept apart, so a test
// can tell whether the map or the list was asked for, and can run the CloseAction that came with a
// list.
struct OpenedPopups final : Object, IOpenPersistenceGamePopupCommand {
  void Execute(std::shared_ptr<missions::Mission> mission) override { Maps.push_back(mission->InstanceId); }
  void Execute(PersistenceSlotViewModel mission) override { Lists.push_back(std::move(mission)); }

  std::vector<std::string> Maps;
  std::vector<PersistenceSlotViewModel> Lists;
};

class BarsTest : public testing::Test {
 protected:
  // Counts how often the missions are fetched anew, and still answers as the fake does.
  struct MissionsModel final : Object, missions::FakeMissionsModel {
    std::shared_ptr<IPromise<>> GetMissionsPromise() override {
      ++Fetches;
      return FakeMissionsModel::GetMissionsPromise();
    }
    int Fetches = 0;
  };
  // Only TotalBet carries a value that the tests change; the other answers are fixed at zero or
  // empty.
  struct Bets final : Object, slots::IBetConfiguration {
    std::int64_t MaxBet() const override { return 0; }
    std::int64_t MinBet() const override { return 0; }
    std::int64_t TotalBet() const override { return Bet; }
    const std::vector<std::int64_t>& AllBets() const override { return None; }
    std::int64_t FindClosestBetLessOrEqual(std::int64_t) const override { return 0; }
    std::int64_t FindClosestBetGreaterOrEqual(std::int64_t) const override { return 0; }
    std::int64_t FindClosestBet(std::int64_t) const override { return 0; }
    std::int64_t GetLineBet(std::int64_t) const override { return 0; }

    std::int64_t Bet = 1000;
    std::vector<std::int64_t> None;
  };
  // One object serves as both the player and the game session, so the play events and the bet come
  // from the same game. The session is made with the number 1, which tests pass to
  // SetCurrentGameId to mean this game.
  struct Game final : Object, slots::FakeUnifiedPlayer, slots::FakeGameSession {
    Game() : FakeGameSession(1) {}
    std::shared_ptr<slots::IBetConfiguration> BetConfiguration() const override { return Bet; }
    const std::shared_ptr<Bets> Bet = Make<Bets>();
  };
  struct Refresh final : Object, rewards::IRefreshUncollectedRewardsAndOrbBalanceCommand {
    std::shared_ptr<IPromise<>> Execute() override {
      // Failure is looked at first, so it wins even if an Answer is set. With neither, the promise
      // is already fulfilled when it is returned, and a test sees the outcome of Advance without
      // waiting for the refresh.
      if (Fails) return ToPromise(Task<>::FromFailure(std::make_exception_ptr(Exception("offline"))));
      return ToPromise(Answer ? Answer->GetTask() : Task<>::FromResult());
    }
    bool Fails = false;
    std::optional<CompletionSource<>> Answer;  // if set, each refresh waits for it
  };

  // Binds the fakes before any view is opened, since presenters get their dependencies from the
  // container. The completed popup is not bound here; its own test adds that pair.
  BarsTest() {
    auto& container = _stage.Container();
    container.Instance(_missions).As<missions::IMissionsModel>();
    container.Instance(_labOverdrive).As<collectables::ILabOverdriveModel>();
    container.Instance(_clocks).As<app::IServerTimeProvider, app::ITimeManager>();
    container.Instance(_rewards).As<rewards::IUncollectedRewardsModel>();
    container.Instance(_refresh).As<rewards::IRefreshUncollectedRewardsAndOrbBalanceCommand>();
    container.Instance(_game).As<slots::IUnifiedPlayer, slots::ICurrentGameSession>();
    container.Instance(_popups).As<IOpenPersistenceGamePopupCommand>();
    container.Instance(localisation::MakeTexts({{"PERSISTENCE:MINBET_PV4", "Min bet "}}))
        .As<localisation::ILocalizationManager>();
    app::BindSlot(container, "PersistenceModel");
    _stage.Presenters().Bind<GameWithBar, GameWithBarPresenter>();
    _stage.Presenters().Bind<PersistenceBarSelectorView, PersistenceBarSelectorPresenter>();
    _stage.Presenters().Bind<PersistenceV3BarView, PersistenceV3BarPresenter>();
    _stage.Presenters().Bind<PersistenceV4BarView, PersistenceV4BarPresenter>();
    _stage.Presenters().Bind<PersistencePortraitBarView, PersistencePortraitBarPresenter>();
    _stage.Bundles().Add("GameWithBar", GrowTemplate<GameWithBar>());
    // Popups are allowed from the start. A test that wants them forbidden replaces these
    // properties.
    _stage.States().Properties.Set(
        std::make_shared<app::StateProperties>(app::StateProperties{.CanPopupsBeShown = true}));
    _rewards->SetUncollectedRewards({});
    // The model is resolved only now, after all bindings above are in place. Subscribing here,
    // before a game is opened, means that no completion is missed.
    Model().PersistenceMissionCompleted += [this](const auto& mission) { _completed.push_back(mission->InstanceId); };
  }

  IPersistenceModel& Model() { return _stage.Container().Get<IPersistenceModel>(); }

  // Replaces all missions by one whose objectives have made this progress, of 10 each. It runs for a day.
  std::shared_ptr<missions::Mission> SetMission(std::string id, std::string type, const std::vector<int>& progress) {
    std::vector<std::shared_ptr<missions::Objective>> objectives;
    for (const int each : progress) {
      // The objective's id is the mission's id followed by its index, counted before the
      // insertion: "trail" with {10, 5} gives "trail0" and "trail1". LetRewardsWait refers to
      // objectives by these ids.
      objectives.push_back(missions::MakeObjective(id + std::to_string(objectives.size()), each,
                                                   {rewards::samples::Coins(), rewards::samples::Gems()}));
      if (each == 0) objectives.back()->Status = missions::MissionObjectiveStatusType::NotStarted;
    }
    // The id is moved away here, so this must come after the loop, which still reads it.
    const auto mission = missions::MakeMission(std::move(id), std::move(objectives), std::move(type));
    mission->StartTime = Now() - TimeSpan::FromHours(1);
    // Advancing the clock by 25 hours therefore passes the end, while one hour does not.
    mission->EndTime = Now() + TimeSpan::FromHours(24);
    _missions->All = {mission};
    return mission;
  }
  void UpdateMissions() {
    // Both halves of the update are raised, in the order in which listeners may rely on them.
    _missions->MissionsUpdatedPreprocess();
    _missions->MissionsUpdatedPostprocess();
  }
  // The backend pushes the progress of one objective.
  void Advance(std::size_t index, int progress) {
    // This is a reference into the mission's own list, so the assignment below replaces the
    // objective in place, while the copied pointer keeps the old one for the event. An index
    // beyond the list throws.
    auto& objective = _missions->All.at(0)->Objectives.at(index);
    const auto before = objective;
    objective = missions::MakeObjective(before->InstanceId, progress, before->Rewards);
    // A new objective starts without the bet requirement that a test may have set, so it is
    // carried over.
    objective->Conditions = before->Conditions;
    // At 10 the objective is full, and its completion is announced before the general update. A
    // progress of 7 raises only the latter.
    if (progress >= 10) _missions->ObjectivesCompleted({objective});
    _missions->ObjectivesUpdated({{before, objective}});
    UpdateMissions();
  }
  void LetRewardsWait(std::vector<std::string> objectives) {
    // The list replaces the former one, so an empty argument means that everything was collected.
    // Each entry becomes one reward of coins, and an id given twice stands for two rewards of the
    // same objective.
    rewards::UncollectedRewardList waiting;
    for (const auto& each : objectives) {
      waiting.push_back(
          rewards::samples::Uncollected(rewards::samples::Coins(), each, rewards::RewardSourceType::Objective));
    }
    // The new list must be in place before the events, because listeners read it when they are
    // called.
    _rewards->SetUncollectedRewards(std::move(waiting));
    _rewards->Fetched();
    _rewards->Updated();
  }
  void SetBet(std::int64_t bet) {
    // The bet is stored first, so that whoever hears the event already reads the new value.
    _game->Bet->Bet = bet;
    _game->Bet->TotalBetChanged();
  }
  static void RequireBet(missions::Objective& objective, std::int64_t minimum) {
    const auto wager = std::make_shared<api::shared::ThresholdRequirement>();
    wager->Type = api::shared::RequirementType::Wager;
    wager->RelationalOperator = api::shared::RelationalOperator::GreaterThanOrEqual;
    wager->Threshold = minimum;
    // Replaces all conditions by this one. The comparison includes equality: with a minimum of
    // 1000 the fixture's first bet of 1000 is enough, while a minimum of 5000 locks the objective.
    objective.Conditions = {wager};
  }
  DateTime Now() { return _clocks->Time().Now(); }
  // Lets the presenter look at the clock.
  void Tick() { _clocks->TimeChanged(0); }

  GameWithBar& OpenGame() {
    // Both orientations use the same asset, so any difference between the bars comes from the
    // selector and not from the game's own screen.
    const auto definition =
        std::make_shared<views::ViewDefinition>(views::ViewDefinition{.ViewId = "GameWithBar",
                                                                      .LayerId = views::ViewLayerNames::Popups,
                                                                      .LandscapeAssetPath = "GameWithBar",
                                                                      .PortraitAssetPath = "GameWithBar"});
    auto& game = _stage.OpenView<GameWithBar>(definition);
    _stage.Step(3);
    return game;
  }
  // The bar that the game shows, or null.
  template <class Bar>
  Bar* FindBar(GameWithBar& game) {
    _stage.Step();  // in which a replaced bar is destroyed
    // Searches only beneath the selector, so the result is null when the selector has built no bar
    // of this type.
    return game.Selector->Owner().GetInChildren<Bar>();
  }

  // Members are made in this order and before the constructor's body runs, so the fakes exist when
  // they are bound. The stage comes first and is therefore destroyed last.
  views::ViewStage _stage;
  const std::shared_ptr<MissionsModel> _missions = Make<MissionsModel>();
  const std::shared_ptr<collectables::FakeLabOverdriveModel> _labOverdrive =
      Make<collectables::FakeLabOverdriveModel>();
  const std::shared_ptr<app::FakeClocks> _clocks = Make<app::FakeClocks>();
  const std::shared_ptr<rewards::FakeUncollectedRewardsModel> _rewards = Make<rewards::FakeUncollectedRewardsModel>();
  const std::shared_ptr<Refresh> _refresh = Make<Refresh>();
  const std::shared_ptr<Game> _game = Make<Game>();
  const std::shared_ptr<OpenedPopups> _popups = Make<OpenedPopups>();
  // The ids of completed missions in the order of the reports; an id appears twice if its
  // completion was reported twice.
  std::vector<std::string> _completed;
};

}  // namespace qs::persistence_missions
