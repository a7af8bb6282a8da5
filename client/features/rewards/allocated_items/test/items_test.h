/*
 * Sets up the item models on top of the backend fixture, with fakes for missions and catch-up, and
 * gives the tests short ways to publish and read lists. StartWith sends a list as initial data and
 * PublishUpdate as a later game update, both through JSON text, so the real parsing takes part.
 * Item times count from _start, which the constructor reads from the game clock. The event
 * counters let a test wait for a list or check that none came.
 */
#pragma once

#include <gmock/gmock.h>

#include "api/runtime/reader.h"
#include "api/shared/records.h"
#include "client/core/app/server_time_provider.h"
#include "client/core/app/testing/fake_catch_up.h"
#include "client/core/network/data_router.h"
#include "client/core/network/test/backend_test.h"
#include "client/core/utils/timing/time.h"
#include "client/core/wiring/testing/composition_slot.h"
#include "client/features/missions/testing/fake_missions_model.h"
#include "client/features/rewards/allocated_items/allocated_items_model.h"

namespace qs::rewards {

// The feature's real models, with the real networking and alarms.
class ItemsTest : public network::BackendTest {
 protected:
  static constexpr const char* kFetch = "POST /api/game_updates";
  struct Missions final : Object, missions::FakeMissionsModel {};
  struct CatchUp final : Object, app::FakeCatchUp {
    // Counts the calls and fetches nothing, so a list that arrives in a test was not requested
    // through this fake.
    void FetchItems() override { ++ItemFetches; }

    int ItemFetches = 0;
  };

  ItemsTest() {
    Compose(_server.Url());
    _context->Token = "token";
    _container->Instance(_missions).As<missions::IMissionsModel>();
    _container->Instance(_catchUp).As<app::ICatchUp>();
    // The count separates what the base fixture had already registered from the models bound
    // below, so that the loop initialises just the new ones. This relies on All returning the
    // earlier ones first.
    const std::size_t initialised = _container->All<IInitialisable>().size();
    for (const char* slot :
         {"ServerTimeProvider", "TimeManager", "UpdateSeenApi", "AllocatedItemsModel", "ZarnelBoostsModel",
          "AllocatedItemsTimeExtensionModel", "AllocatedItemTimeExtensionAnimationModel"}) {
      app::BindSlot(*_container, slot);
    }
    const auto models = _container->All<IInitialisable>();
    for (std::size_t i = initialised; i < models.size(); ++i) models[i]->Initialize();
    // Must come before the first use of Item with a time, which adds its seconds to _start.
    _start = GameTime().Now();
    // Published before the handlers are attached, so a test begins with both counters at 0.
    StartWith({});
    Items().OnItemsUpdated += [this] { ++_updates; };
    Items().OnItemExpired += [this] { ++_expiries; };
  }

  IAllocatedItemsModel& Items() { return Get<IAllocatedItemsModel>(); }
  utils::ITime& GameTime() { return Get<app::IServerTimeProvider>().Time(); }

  // `seconds` counts from the start of the test.
  Json Item(const std::string& id, std::optional<double> seconds = {}, const char* expiration = "within_period",
            const char* type = "zarnel_multiplier", const char* name = "") const {
    // The value of seconds_to_expire is the same for every item, so the times that tests expect
    // can only come from expire_time.
    JsonObject item{{"allocated_item_id", id},
                    {"item_type", type},
                    {"internal_name", name},
                    {"expiration_type", expiration},
                    {"seconds_to_expire", 12345}};
    if (seconds) item["expire_time"] = (_start + TimeSpan::FromSeconds(*seconds)).ToIso();
    return item;
  }
  static std::string Body(JsonArray items) {
    return Json(JsonObject{{"allocated_items", std::move(items)}}).ToString();
  }

  void StartWith(JsonArray items) {
    const Json data = JsonObject{{"settings", JsonObject()}, {"allocated_items", std::move(items)}};
    Get<network::IDataRouterService>().Publish<api::init::IInitData>(api::Read<api::init::InitData>(data.ToString()));
  }
  void PublishUpdate(const std::string& body) {
    Get<network::IDataRouterService>().Publish<api::init::IGameUpdate>(api::Read<api::init::GameUpdate>(body));
  }
  // Takes the count at the time of the call, so an update raised before it does not satisfy the
  // wait.
  testing::AssertionResult NextList() {
    return Until([this, before = _updates] { return _updates > before; });
  }

  // Joins without a separator, so ids of one character keep the result readable. A null entry is
  // not allowed here.
  static std::string IdsOf(const AllocatedItemList& items) {
    std::string ids;
    for (const auto& each : items) ids += each->GetAllocatedItemId();
    return ids;
  }
  std::string Ids() { return IdsOf(Items().AllocatedItems()); }

  const std::shared_ptr<Missions> _missions = Make<Missions>();
  const std::shared_ptr<CatchUp> _catchUp = Make<CatchUp>();
  DateTime _start;
  int _updates = 0;
  int _expiries = 0;
};

}  // namespace qs::rewards
