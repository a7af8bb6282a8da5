#pragma once

#include <cstdint>
#include <memory>
#include <optional>

#include "api/games_play/forward.h"
#include "base/container.h"

namespace qs::slots {

class IBetConfiguration;
class IBetRestrictionsService;
class IGameBalanceProvider;
class ISlotBetConfiguration;
class IUserLevelStorage;

class IBetConfigurationFactory {
 public:
  virtual ~IBetConfigurationFactory() = default;

  // Builds the game's ladder, limited to the player's level and set to the starting bet. Throws ArgumentException if
  // the response has no enabled rung or no restrictions.
  virtual std::shared_ptr<ISlotBetConfiguration> Get(api::games_play::ILoadGameResponse& response) = 0;
};

class BetConfigurationFactory : public Object, public IBetConfigurationFactory {
 public:
  std::shared_ptr<ISlotBetConfiguration> Get(api::games_play::ILoadGameResponse& response) override;

  std::optional<std::int64_t> DesiredBet;  // takes priority over the backend's suggestion

 protected:
  // Called only if the backend suggests a bet. Returns that bet, limited to the balance.
  virtual std::int64_t GetAutoBet(api::games_play::ILoadGameResponse& response,
                                  const IBetConfiguration& betConfiguration) const;

 private:
  IGameBalanceProvider& _gameBalance = Inject<IGameBalanceProvider>();
  IBetRestrictionsService& _betRestrictionsService = Inject<IBetRestrictionsService>();
  IUserLevelStorage& _userLevelStorage = Inject<IUserLevelStorage>();
};

}  // namespace qs::slots
