/*
 * Sets up the frenzy feature in a container, with fakes for the features around it. The tests play
 * the backend through helpers that give items, tickets, missions and the feature flag, and then
 * look at the model or at the recorded calls. FrenzyNeighbours writes what the frenzy asks of
 * others into one list of texts, so a test can compare the order across features. The constructor
 * binds the fakes and the installers, initialises the composition and drops the calls made until
 * then.
 */
#pragma once

#include <gmock/gmock.h>

#include <deque>
#include <map>
#include <string>
#include <vector>

#include "api/init/records.h"
#include "api/runtime/reader.h"
#include "base/enum_name.h"
#include "client/core/account/testing/fake_user_service.h"
#include "client/core/analytics/testing/recording_analytics.h"
#include "client/core/app/feature_flags_model.h"
#include "client/features/missions/testing/fake_missions_model.h"
#include "client/features/missions/testing/sample_missions.h"
#include "client/features/rewards/allocated_items/allocated_item_time_extension_animation_model.h"
#include "client/features/rewards/allocated_items/testing/fake_allocated_items_model.h"
#include "client/features/rewards/tiers/testing/fake_tier_rewards_model.h"
#include "client/features/rewards/uncollected/testing/collection_fixture.h"
#include "client/features/seasons/open_seasons_view_command.h"
#include "client/features/slots/player/bet_configuration.h"
#include "client/features/slots/player/testing/fake_unified_player.h"
#include "client/features/slots/testing/fake_game_session.h"
#include "client/features/tutorials/testing/fake_journeys_model.h"
#include "client/features/web/url_navigation_service.h"
#include "client/features/zarnel/extra_tiers_frenzy_model.h"
#include "client/features/zarnel/milestone_rewards_data.h"
#include "client/gui/views/testing/idle_root_view_manager.h"
#include "client/gui/views/testing/view_stage.h"

namespace qs::zarnel {

struct FrenzyItems final : Object, rewards::FakeAllocatedItemsModel {};

struct FrenzyMissions final : Object, missions::FakeMissionsModel {
  // Counts the fetches and returns a finished task, so that a caller that awaits it can go
  // straight on.
  Task<> GetMissions() override {
    ++Fetches;
    return Task<>::FromResult();
  }
  int Fetches = 0;
};

// The session and the player are one object, so both interfaces see the same game.
struct FrenzyGame final : Object, slots::FakeGameSession, slots::FakeUnifiedPlayer {
  using Interfaces = TypeList<ICurrentGameSession, IUnifiedPlayer>;

  std::shared_ptr<slots::IBetConfiguration> BetConfiguration() const override { return Bets; }

  // Null until a test sets it.
  std::shared_ptr<slots::BetConfiguration> Bets;
};

// Records what the frenzy asks of other features.
struct FrenzyNeighbours final : Object,
                                rewards::FakeTierRewardsModel,
                                rewards::IAllocatedItemTimeExtensionAnimationModel,
                                seasons::IOpenSeasonsViewCommand,
                                utils::IUrlNavigationService,
                                views::IdleRootViewManager {
  using Interfaces = TypeList<ITierRewardsModel, IAllocatedItemTimeExtensionAnimationModel, IOpenSeasonsViewCommand,
                              IUrlNavigationService, IRootViewManager>;

  // Written down as text at the time of the call, because the model later refills the same object.
  // A multiplier of 1.5 with one boost reads "extra x1.5, 1 boosts", and empty data reads "extra
  // x1, 0 boosts".
  void SetExtraRewards(const std::shared_ptr<const MilestoneRewardsData>& data) override {
    const auto& multiplier = data->MultiplierRewardData;
    Calls.push_back(
        Format("extra x{0}, {1} boosts", multiplier ? multiplier->MultiplierValue : 1, data->BoostedRewardData.size()));
  }
  // At the end of a frenzy this entry comes after an "extra" one, since the model hands over the
  // rewards before it finds that the frenzy is over.
  void ResetExtraRewards() override { Calls.push_back("no extra"); }

  bool HasActiveTimeExtensionAnimation() const override { return false; }
  // A second target for the same item replaces the first.
  void RegisterAnimationTarget(const Object& target, int itemId, ShowAnimation show) override {
    TimerOf[itemId] = {&target, std::move(show)};
  }
  // Compares addresses, and removes the target from whichever items it was registered for.
  void UnRegisterAnimationTarget(const Object& target) override {
    std::erase_if(TimerOf, [&](const auto& each) { return each.second.first == &target; });
  }
  void AnimationFinished(std::shared_ptr<rewards::AllocatedItemTimeExtension>) override { Calls.push_back("extended"); }

  // Records the tab alone. The other arguments are ignored.
  void Execute(app::UIState tab, bool, app::UIState, std::string) override { Calls.push_back("open " + EnumName(tab)); }
  void OpenURL(const std::string& url) override { Calls.push_back(url); }

  // Empties the list as well, so the next call returns just what was recorded since.
  std::vector<std::string> TakeCalls() { return std::exchange(Calls, {}); }

  std::vector<std::string> Calls;
  // The target is a plain pointer that owns nothing. It is kept to be compared when the target is
  // removed.
  std::map<int, std::pair<const Object*, ShowAnimation>> TimerOf;  // by the item's id
};

// The whole feature. The test plays the backend and the features around it.
class FrenzyFixture : public testing::Test {
 protected:
  // Shared by the items of ItemJson, in a ticket as well as in a running frenzy.
  static constexpr int kItemId = 77;

  FrenzyFixture() {
    Container& container = _stage.Container();
    container.Instance(_router).As<network::IDataRouterService>();
    container.Instance(_api).As<api::uncollected_rewards::IRewardsApi>();
    container.Instance(Make<rewards::RewardOwners>()).AsAllInterfaces();
    container.Instance(_account).As<account::IUserService>();
    container.Instance(_analytics).As<analytics::IAnalyticsEventService, analytics::IAnalyticsSender>();
    container.Instance(_items).As<rewards::IAllocatedItemsModel>();
    container.Instance(_missions).As<missions::IMissionsModel>();
    container.Instance(_game).AsAllInterfaces();
    container.Instance(_journeys).As<tutorials::IJourneysModel>();
    container.Instance(_around).AsAllInterfaces();
    // The parts of the program that run for real here, chosen by the names of their slots. The
    // last one is the step in frenzy_installer.cpp.
    for (const char* each :
         {"AlarmScheduler", "SettingsFactory", "FeatureFlagsModel", "WalletInstaller", "UncollectedRewardsModel",
          "CollectionAnimationModel", "RefreshUncollectedRewardsAndOrbBalanceCommand",
          "UncollectedRewardsCollectionHelper", "ExtraTiersFrenzyInstaller"}) {
      app::BindSlot(container, each);
    }
    // Comes after the bindings, since the models inject the fakes bound above.
    Composition::Initialize(container);
    _frenzy = &container.Get<IExtraTiersFrenzyModel>();
    // What was recorded during initialisation is dropped, so a test begins with an empty list.
    _around->TakeCalls();
  }

  template <class T>
  T& Get() {
    return _stage.Container().Get<T>();
  }

  // The members follow a comma and must not be empty. The text "value": 1 gives
  // {"allocated_item_id": "77", "active": true, "value": 1}.
  static std::string ItemJson(const std::string& members) {
    return R"({"allocated_item_id": ")" + std::to_string(kItemId) + R"(", "active": true, )" + members + "}";
  }
  // The items of a frenzy, which multiplies by 1.5 and boosts one milestone.
  static std::vector<std::string> FrenzyItemsJson(int seconds) {
    // Just the frenzy_active item carries the time, as the model reads the duration from that one.
    const std::string time = R"("seconds_to_expire": )" + std::to_string(seconds);
    return {ItemJson(R"("item_type": "reward_multiplier", "external_name": "frenzy_multiplier", "value": 1.5)"),
            ItemJson(R"("item_type": "label", "internal_name": "frenzy_active", )" + time),
            ItemJson(R"("item_type": "zarnel_milestone_boost", "external_name": "frenzy_zarnel_milestone_boost",
                        "milestones": [{"amount": 500, "rewards": [{"type": "coins", "value": 7}]}])")};
  }
  // The list stands for everything the player has, so a list without the frenzy's items ends a
  // running frenzy.
  void GiveItems(const std::vector<std::string>& items) {
    rewards::AllocatedItemList list;
    for (const auto& each : items) list.push_back(api::Read<api::shared::AllocatedItem>(each));
    _items->SetItems(std::move(list));
  }
  // The default of 600 seconds differs from the 90 of a ticket, so a test can tell which of the
  // two a duration came from.
  void StartFrenzy(int seconds = 600) { GiveItems(FrenzyItemsJson(seconds)); }

  // Its rewards have the ids 1 to 3.
  void GiveTicket(int seconds = 90) {
    std::vector<std::shared_ptr<rewards::IUncollectedReward>> ticket;
    for (const auto& each : FrenzyItemsJson(seconds)) {
      // The size is read before the reward is added, so the first one gets 0 + 1 = 1 and the third
      // 2 + 1 = 3.
      ticket.push_back(std::make_shared<api::shared::UncollectedReward>(api::shared::UncollectedReward{
          .UncollectedRewardId = std::ssize(ticket) + 1,
          .Item = rewards::samples::Item(*api::Read<api::shared::AllocatedItem>(each))}));
    }
    // The list has to be requested first, so that there is a request for AnswerList to answer.
    Get<rewards::IUncollectedRewardsModel>().GetUncollectedRewards();
    _api->AnswerList(std::move(ticket));
  }
  // The daily mission stands in front, so the model has to search for the frenzy's mission and
  // cannot just take the first. The objectives decide whether that mission counts as available.
  void SetMission(std::vector<std::shared_ptr<missions::Objective>> objectives) {
    _missions->All = {
        missions::MakeMission("daily", {missions::MakeObjective("spin")}),
        missions::MakeMission("frenzy", std::move(objectives), missions::MissionDisplayType::TiersFrenzyMission)};
    // Changing the list alone tells nobody. The model reads the missions when this event is
    // raised.
    _missions->MissionsUpdatedPostprocess();
  }
  // The flag arrives with the init data, after a soft restart.
  void SetSlotButton(const std::string& parameters) {
    // The cast to a reference throws std::bad_cast if the bound class is not a Model, so a wrong
    // binding does not go unnoticed.
    dynamic_cast<Model&>(Get<app::IFeatureFlagsModel>()).Reset();
    // The parameters become the contents of a JSON array. An empty string gives a flag that is
    // enabled but has no redirect URL.
    _router->Publish<api::init::IInitData>(
        api::Read<api::init::InitData>(R"({"settings": {"feature_flags": [{"name": "frenzy_slot_button",
            "value": "enabled", "parameters": [)" +
                                       parameters + "]}]}}"));
  }

  // Declared first and so destroyed last: the container is still there while the fixture lets go
  // of its fakes.
  views::ViewStage _stage;
  const std::shared_ptr<network::DataRouterService> _router = Make<network::DataRouterService>();
  const std::shared_ptr<rewards::HeldRewardsApi> _api = Make<rewards::HeldRewardsApi>();
  const std::shared_ptr<account::FakeUserService> _account = Make<account::FakeUserService>();
  const std::shared_ptr<analytics::RecordingAnalytics> _analytics = Make<analytics::RecordingAnalytics>();
  const std::shared_ptr<FrenzyItems> _items = Make<FrenzyItems>();
  const std::shared_ptr<FrenzyMissions> _missions = Make<FrenzyMissions>();
  const std::shared_ptr<FrenzyGame> _game = Make<FrenzyGame>();
  const std::shared_ptr<tutorials::FakeJourneysModel> _journeys = Make<tutorials::FakeJourneysModel>();
  const std::shared_ptr<FrenzyNeighbours> _around = Make<FrenzyNeighbours>();
  // Set in the constructor after the composition is initialised. The fixture does not own the
  // model.
  IExtraTiersFrenzyModel* _frenzy = nullptr;
};

}  // namespace qs::zarnel
