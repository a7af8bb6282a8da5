/*
 * Builds the surroundings in which the slot tests run the shared player: a container with a fake
 * account, a scripted HTTP client, and a cache in the test platform's folder. The response texts
 * offer a ladder of bets and level restrictions, either for reading directly or as the client's
 * answer to a load. Tests change the public members after construction, and the bound services see
 * the change because the container holds the same objects.
 */
#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "api/games_play/records.h"
#include "api/runtime/reader.h"
#include "api/test/scripted_client.h"
#include "client/core/assets/cache/default_caching.h"
#include "client/features/slots/player/bet_configuration_factory.h"
#include "client/features/slots/player/bindings.h"
#include "client/features/slots/player/event_bus.h"
#include "client/features/slots/player/game_balance_provider.h"
#include "client/features/slots/unified_player.h"
#include "client/features/slots/user_level_storage.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/stage.h"

namespace qs::slots {

struct FakeAccount final : IGameBalanceProvider, IUserLevelStorage {
  bindings::IBindableProperty<std::int64_t>& Balance() const override { return Coins; }
  bindings::IBindableProperty<int>& UserLevel() const override { return Level; }

  // Enough for the highest rung, so the balance limits the starting bet just where a test lowers
  // it.
  bindings::BindableProperty<std::int64_t> Coins{1'000'000};
  // Level 7 falls into the window 100..500, which holds unless a test sets another level.
  bindings::BindableProperty<int> Level{7};
};

// Out of order, with a disabled 300. Each line bet is a tenth of its total.
inline const std::string kLadderJson = R"("bet_levels": [
    {"bet_enabled": true, "bet_value": 1000, "bet_multiplier": 100},
    {"bet_enabled": true, "bet_value": 100, "bet_multiplier": 10},
    {"bet_enabled": false, "bet_value": 300, "bet_multiplier": 30},
    {"bet_enabled": true, "bet_value": 200, "bet_multiplier": 20},
    {"bet_enabled": true, "bet_value": 500, "bet_multiplier": 50}])";

// The windows are 100..1000 below level 5, 100..500 from 5, 200..500 from 10 and 200..1000 from 20.
inline const std::string kRestrictionsJson = R"("bet_restrictions": {"restricted_by": "level",
    "lowest_bets": [{"player_value": 10, "bet_value": 150}, {"player_value": 1, "bet_value": 100}],
    "highest_bets": [{"player_value": 20, "bet_value": 1000}, {"player_value": 1},
                     {"player_value": 5, "bet_value": 999}]})";

// The extra members come without outer braces and without a leading or trailing comma. An empty
// text adds no comma, since a dangling one would spoil the JSON.
inline std::string LoadResponseJson(const std::string& moreMembers = "") {
  return "{" + kLadderJson + "," + kRestrictionsJson + (moreMembers.empty() ? "" : "," + moreMembers) + "}";
}

// Parses the text as the client would parse a body, but with no request and no container.
inline auto ReadLoadResponse(const std::string& json) { return api::Read<api::games_play::LoadGameResponse>(json); }

// The real shared player, with real files and a scripted backend.
class PlayerStage : public Stage {
 public:
  // The members below are initialized before this body runs, so the instances exist when they are
  // bound.
  PlayerStage() {
    auto& container = Container();
    container.Instance(Account).As<IGameBalanceProvider, IUserLevelStorage>();
    container.Instance(Http).As<api::IHttpClient>();
    container.Bind<api::Configuration>().As<api::IReadableHttpClientConfiguration>();
    container.Instance(Cache).As<assets::ICaching>();
    container.Bind<network::DataRouterService>().As<network::IDataRouterService>();
    // Tests set DesiredBet on the concrete class and build through the interface, so both must
    // lead to the same object.
    container.Bind<BetConfigurationFactory>().As<IBetConfigurationFactory>();
    BindSharedPlayer(container, true);
    // A load succeeds by default; a test that needs another answer replaces this one before it
    // loads.
    Http->Answer = LoadResponseJson();
  }

  template <class T>
  T& Get() {
    return Container().Get<T>();
  }
  IUnifiedPlayer& Player() { return Get<IUnifiedPlayer>(); }

  const std::shared_ptr<FakeAccount> Account = std::make_shared<FakeAccount>();
  const std::shared_ptr<api::ScriptedClient> Http = std::make_shared<api::ScriptedClient>();
  // Lies below the platform's root, which the base class has to set up first. The clean-up tests
  // find the archives under this cache's root directory.
  const std::shared_ptr<assets::DefaultCaching> Cache = Make<assets::DefaultCaching>(Platform().Root / "cache");
};

}  // namespace qs::slots
