/*
 * Sets up the pack's real models in a container whose neighbours are fakes, for tests to derive
 * from. The constructor binds the fakes, installs the real parts and switches the feature on. A
 * test then builds a pack with MakePack and publishes it with Run, which updates the missions and
 * answers the request for trade actions. Objective numbers, token ids and trade actions share one
 * numbering, so the helpers fit together without further setup. The fakes stay reachable as
 * members, through which a test answers requests or reads what was recorded.
 */
#pragma once

#include <gmock/gmock.h>

#include <string>
#include <vector>

#include "api/init/records.h"
#include "api/runtime/reader.h"
#include "api/shared/records.h"
#include "client/core/analytics/testing/recording_analytics.h"
#include "client/core/app/testing/fake_catch_up.h"
#include "client/core/app/testing/fake_feature_flags_model.h"
#include "client/core/app/testing/fake_server_time_provider.h"
#include "client/core/app/testing/fake_ui_state_model.h"
#include "client/core/network/data_router.h"
#include "client/core/utils/timing/time.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/testing/composition_slot.h"
#include "client/features/account/player_info_storage.h"
#include "client/features/missions/mission.h"
#include "client/features/missions/progress_pack/impl/open_mission_progress_pack_main_view_command.h"
#include "client/features/missions/progress_pack/mission_progress_pack_model.h"
#include "client/features/missions/progress_pack/ui/mission_progress_pack_widget_presenter.h"
#include "client/features/missions/testing/fake_missions_model.h"
#include "client/features/payments/payments_service.h"
#include "client/features/rewards/allocated_items/testing/fake_allocated_items_model.h"
#include "client/features/rewards/testing/make_rewards.h"
#include "client/features/store/store_transaction_processor.h"
#include "client/features/store/testing/held_store.h"
#include "client/features/store/testing/scripted_payments.h"
#include "client/features/tutorials/testing/fake_journeys_model.h"
#include "client/features/wallet/trade/testing/held_trade_api.h"
#include "client/gui/views/testing/recording_view_manager.h"
#include "client/gui/views/testing/view_stage.h"
#include "engine/testing/test_clock.h"

namespace qs::missions {

// Callers of GetMissions get a task of the same source, so one result on Fetch answers all who are
// waiting. Assign a new source to start another round.
struct PackMissions final : Object, FakeMissionsModel {
  Task<> GetMissions() override { return Fetch.GetTask(); }
  CompletionSource<> Fetch;
};
struct PackItems final : Object, rewards::FakeAllocatedItemsModel {};

// Plays both the player's stored data and the catch-up service. The string getters return
// references, so they need a member to refer to rather than a temporary.
struct PackPlayer final : Object, account::IPlayerInfoStorage, app::FakeCatchUp {
  using Interfaces = TypeList<IPlayerInfoStorage, ICatchUp>;

  const std::string& GameAccountId() const override { return _none; }
  const std::string& PlatformAccountId() const override { return _none; }
  const std::string& ApiToken() const override { return _none; }
  const std::string& EmailAddress() const override { return _none; }
  bindings::IBindableProperty<std::string>& VipCategory() const override { return Category; }

  void FetchEverything() override { ++CatchUps; }

  // Mutable because VipCategory is const but hands out a reference that can be changed.
  mutable bindings::BindableProperty<std::string> Category;
  int CatchUps = 0;

 private:
  const std::string _none;
};

struct PackStore final : Object, store::HeldStore {};

struct PackViews final : views::RecordingViewManager {
  void OpenView(std::shared_ptr<const views::ViewDefinition> definition, views::OpenOptions options) override {
    // The name is read before the definition is moved on, since a moved-from shared pointer is
    // null.
    Names.push_back(definition->ViewId);
    RecordingViewManager::OpenView(std::move(definition), std::move(options));
  }
  std::vector<std::string> Names;
};

// The pack's real models. The test plays the missions, the backend and the store.
class ProgressPackFixture : public testing::Test {
 protected:
  using Status = MissionObjectiveStatusType;
  using Strings = std::vector<std::string>;

  // The order matters: the fakes are bound and the slots installed before Initialize, and Pack()
  // can be resolved only once that is done.
  ProgressPackFixture() {
    Container& container = _stage.Container();
    container.Bind<network::DataRouterService>().As<network::IDataRouterService>();
    container.Instance(_missions).As<IMissionsModel>();
    container.Instance(_items).As<rewards::IAllocatedItemsModel>();
    container.Instance(_flags).As<app::IFeatureFlagsModel>();
    container.Instance(_player).AsAllInterfaces();
    container.Instance(_clock).As<app::IServerTimeProvider>();
    container.Instance(_api).AsAllInterfaces();
    container.Instance(_journeys).As<tutorials::IJourneysModel>();
    container.Instance(_payments).As<payments::IPaymentsService>();
    container.Instance(_store).As<store::IStoreModel>();
    // The same recorder is bound once for each of its two consumers, so views opened by the
    // command and by the widget's presenter land in one list.
    container.Instance(_views).As<views::IQuellstarViewManager>().OnlyInto<OpenMissionProgressPackMainViewCommand>();
    container.Instance(_views).As<views::IQuellstarViewManager>().OnlyInto<MissionProgressPackWidgetPresenter>();
    container.Instance(_analytics).As<analytics::IAnalyticsEventService, analytics::IAnalyticsSender>();
    for (const char* each : {"TimeManager", "TopbarModel", "MissionProgressPackInstaller"}) {
      app::BindSlot(container, each);
    }
    Composition::Initialize(container);
    _flags->Enabled.insert("mission_pack");
    Pack().ProgressPackUpdated += [this] { ++_updates; };
  }

  template <class T>
  T& Get() {
    return _stage.Container().Get<T>();
  }
  IMissionProgressPackModel& Pack() { return Get<IMissionProgressPackModel>(); }
  // Pack dates are built from this clock, so they are relative to the fake time and not to the
  // machine's.
  DateTime Now() { return _clock->Clock.Now(); }

  // A running pack that ends in an hour. Objective "1" grants token 1, and so on.
  std::shared_ptr<Mission> MakePack(std::vector<Status> objectives) {
    const auto pack = std::make_shared<Mission>();
    pack->Id = 7;
    pack->DisplayType = "mission_pack";
    pack->StartTime = Now() - TimeSpan::FromHours(1);
    pack->EndTime = Now() + TimeSpan::FromHours(1);
    for (const Status each : objectives) {
      const auto objective = std::make_shared<Objective>();
      // The objective is not in the list yet, so the size plus one numbers it from 1.
      objective->InstanceId = std::to_string(pack->Objectives.size() + 1);
      objective->Status = each;
      // Progress of 2 out of 10, which the widget shows as 0.2.
      objective->Targets = {std::make_shared<ObjectiveTarget>(ObjectiveTarget{.Value = 2, .TargetValue = 10})};
      api::shared::AllocatedItem token;
      // The token takes the objective's number, which is what ActionsFor and HoldTokens rely on.
      token.AllocatedItemId = objective->InstanceId;
      objective->Rewards = {rewards::samples::Coins(5), rewards::samples::Item(token)};
      pack->Objectives.push_back(objective);
    }
    return pack;
  }

  // Trades an objective's token and the pack's payment, which is token 99.
  static std::string Action(int id, int token, const std::string& rewards = R"({"type": "coins", "value": 100})") {
    // Doubled braces come out of Format as single ones, while {0}, {1} and {2} take the id, the
    // token and the rewards. The rewards are pasted in as JSON, so several need commas between
    // them.
    return Format(R"({{"id": {0}, "costs": [{{"type": "allocated_item", "value": {{"allocated_item_id": {1}}}}},)"
                  R"({{"value": {{"allocated_item_id": 99, "internal_name": "mission_pack_payment"}}}}],)"
                  R"("rewards": [{2}]}})",
                  id, token, rewards);
  }
  static std::string ActionsFor(const Mission& pack) {
    Strings actions;
    // Two objectives give action 11 for token 1 and action 12 for token 2. This fits packs from
    // MakePack, whose tokens are numbered the same way.
    for (int i = 1; i <= pack.TotalObjectiveCount(); ++i) actions.push_back(Action(10 + i, i));
    return Join(actions, ",");
  }

  void UpdateMissions(MissionList missions) {
    // The new list is in place before either event fires, so listeners that read it see the new
    // missions. The preprocess event goes first.
    _missions->All = std::move(missions);
    _missions->MissionsUpdatedPreprocess();
    _missions->MissionsUpdatedPostprocess();
  }
  // The backend has a trade action for every objective.
  std::shared_ptr<Mission> Run(std::shared_ptr<Mission> pack) {
    // The missions go first, so the trade actions are answered for a pack that is already
    // published. Passing the same pack again acts as a backend update of it.
    UpdateMissions({pack});
    _api->AnswerList(ActionsFor(*pack));
    return pack;
  }
  std::shared_ptr<Mission> Run(std::vector<Status> objectives) { return Run(MakePack(std::move(objectives))); }

  // The store's catalogs now sell the pack.
  void OfferProduct() {
    // The catalog has to be stored first, because the price below is set on a product looked up in
    // it. The second product makes the catalog hold more than the pack's own.
    _payments->Store().UpdateStore(api::Read<api::payments::CatalogData>(R"({"catalogs": [{"type": "mission_pack",
        "products": [{"product_id": "pack"}, {"product_id": "other"}]}]})"),
                                   {});
    _payments->Store().GetProduct("pack")->Update("9,99 €", "EUR", Decimal::Parse("9.99"));
  }

  bool IsLoading() { return _stage.States().GetActiveStatus(app::UIState::ShowingLoadingPanel); }

  void HoldTokens(std::vector<int> ids) {
    // Builds a complete new list, so tokens from an earlier call are dropped and an empty argument
    // leaves the player with none.
    rewards::AllocatedItemList items;
    for (const int each : ids) {
      const auto item = std::make_shared<api::shared::AllocatedItem>();
      item->AllocatedItemId = std::to_string(each);
      items.push_back(item);
    }
    _items->SetItems(std::move(items));
  }

  // Declared first, so the stage is built before the fakes and destroyed after them.
  views::ViewStage _stage;
  const std::shared_ptr<PackMissions> _missions = Make<PackMissions>();
  const std::shared_ptr<PackItems> _items = Make<PackItems>();
  const std::shared_ptr<app::FakeFeatureFlagsModel> _flags = Make<app::FakeFeatureFlagsModel>();
  const std::shared_ptr<PackPlayer> _player = Make<PackPlayer>();
  const std::shared_ptr<app::FakeServerTimeProvider> _clock = Make<app::FakeServerTimeProvider>();
  const std::shared_ptr<wallet::HeldTradeApi> _api = Make<wallet::HeldTradeApi>();
  const std::shared_ptr<tutorials::FakeJourneysModel> _journeys = Make<tutorials::FakeJourneysModel>();
  const std::shared_ptr<store::ScriptedPayments> _payments = Make<store::ScriptedPayments>();
  const std::shared_ptr<PackStore> _store = Make<PackStore>();
  const std::shared_ptr<PackViews> _views = Make<PackViews>();
  const std::shared_ptr<analytics::RecordingAnalytics> _analytics = Make<analytics::RecordingAnalytics>();
  int _updates = 0;
};

}  // namespace qs::missions
