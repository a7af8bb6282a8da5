/*
 * Base fixture for tests of the shop's models, which run in the stage's container with a real data
 * router and feature flags but a fake clock and fake items. The constructor registers these; a
 * derived fixture adds its own bindings before it fetches a model with Get. Tests then feed the
 * models by publishing init data through the router or by replacing the player's items.
 */
#pragma once

#include <gmock/gmock.h>

#include <string>
#include <utility>
#include <vector>

#include "api/init/records.h"
#include "api/runtime/reader.h"
#include "api/shared/records.h"
#include "client/core/app/testing/fake_server_time_provider.h"
#include "client/core/network/data_router.h"
#include "client/core/wiring/installer.h"
#include "client/core/wiring/testing/composition_slot.h"
#include "client/features/rewards/allocated_items/testing/fake_allocated_items_model.h"
#include "engine/testing/stage.h"

namespace qs::shop {

struct PlayersItems final : Object, rewards::FakeAllocatedItemsModel {
  // Keeps only the list of the latest call.
  void UpdateAllocatedItemsSeen(const rewards::AllocatedItemList& items) override { Seen = items; }
  rewards::AllocatedItemList Seen;
};

// The real feature flags, and a game clock that equals the device's.
class ShopModelsTest : public testing::Test {
 protected:
  ShopModelsTest() {
    Container& container = _stage.Container();
    container.Bind<network::DataRouterService>().As<network::IDataRouterService>();
    container.Instance(_clock).As<app::IServerTimeProvider>();
    container.Instance(_items).As<rewards::IAllocatedItemsModel>();
    for (const char* each : {"SettingsFactory", "FeatureFlagsModel"}) app::BindSlot(container, each);
  }

  template <class T>
  T& Get() {
    return _stage.Container().Get<T>();
  }
  utils::ITime& GameTime() { return _clock->Clock; }

  void PublishInitData(const std::string& json) {
    Get<network::IDataRouterService>().Publish<api::init::IInitData>(api::Read<api::init::InitData>(json));
  }
  // Publishes init data with this one flag. Name and value go into the JSON unescaped, so neither
  // may contain a quote or a backslash; the value is sent as a string, so 5 arrives as "5".
  void PublishFlag(const std::string& name, const std::string& value) {
    PublishInitData(R"({"settings": {"feature_flags": [{"name": ")" + name + R"(", "value": ")" + value + R"("}]}})");
  }
  // Replaces the player's items. Takes the members of each.
  void SetItems(std::vector<std::string> items) {
    // Each element is the inside of a JSON object, such as "amount": 5, and gets its braces here.
    rewards::AllocatedItemList list;
    for (const std::string& each : items) list.push_back(api::Read<api::shared::AllocatedItem>("{" + each + "}"));
    _items->SetItems(std::move(list));
  }

  Stage _stage;
  const std::shared_ptr<app::FakeServerTimeProvider> _clock = Make<app::FakeServerTimeProvider>();
  const std::shared_ptr<PlayersItems> _items = Make<PlayersItems>();
};

}  // namespace qs::shop
