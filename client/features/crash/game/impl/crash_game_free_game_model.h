#pragma once

#include <cstdint>
#include <exception>
#include <memory>

#include "api/bonuses/forward.h"
#include "api/init/forward.h"
#include "api/shared/forward.h"
#include "base/cancellation.h"
#include "base/container.h"
#include "base/task.h"
#include "client/core/wiring/model.h"
#include "client/features/crash/crash_game_free_game_model.h"

namespace qs::app {
class ITimeManager;
}
namespace qs::bonuses {
class IBonusService;
}
namespace qs::errors {
class CataloguedError;
class IErrorReporter;
}  // namespace qs::errors
namespace qs::network {
class IDataRouterService;
}
namespace qs::rewards {
class IAllocatedItemsModel;
}
namespace qs::slots {
class ISlotBetConfiguration;
}

namespace qs::crash {

// A bonus that returns regularly pays for one round. It is collected by itself as soon as it is ready, unless the
// player still has such a round.
class CrashGameFreeGameModel final : public Model, public ICrashGameFreeGameModel {
 public:
  using Interfaces = TypeList<ICrashGameFreeGameModel>;

  void Initialize() override;
  void Reset() override;

  bool HasFreeGame() const override { return FreeGame() != nullptr; }
  // The bet that it pays for; 0 without one.
  std::int64_t MinBetCovered() const;
  // The backend has used it.
  void ConsumeFreeGame();
  void SetBetConfiguration(std::shared_ptr<slots::ISlotBetConfiguration> bets) { _bets = std::move(bets); }

  // Never fails.
  Task<> CollectFreeGameBonusIfAvailable(CancellationToken token);

 private:
  enum class CollectionState { None, InProgress, ReadyForCollection, InCoolDown, Error };

  std::shared_ptr<const api::shared::IAllocatedItem> FreeGame() const;
  std::shared_ptr<api::bonuses::IPeriodicBonus> Bonus() const;
  bool CanCollectFreeGame() const;
  void OnInitData(const std::shared_ptr<api::init::IInitData>& initData);
  void OnItemsUpdated();
  void CheckAvailability();
  void OnCoolDownEnded();
  Task<> Collect(CancellationToken token);
  Task<> RefreshBonuses(CancellationToken token);
  Task<> RefreshItems(CancellationToken token);
  void OnFailed(const errors::CataloguedError& error, std::exception_ptr failure);

  app::ITimeManager& _time = Inject<app::ITimeManager>();
  bonuses::IBonusService& _bonuses = Inject<bonuses::IBonusService>();
  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();
  network::IDataRouterService& _router = Inject<network::IDataRouterService>();
  rewards::IAllocatedItemsModel& _items = Inject<rewards::IAllocatedItemsModel>();

  std::shared_ptr<slots::ISlotBetConfiguration> _bets;  // of the open game; null before the first one
  // The bonuses arrive before the items. Until both are known, the player could get a second free game.
  bool _areItemsKnown = false;
  CollectionState _state = CollectionState::None;
  std::shared_ptr<api::bonuses::IPeriodicBonus> _coolingDown;  // the alarm is set for its end
  bool _isCollected = false;                                   // and the backend has not yet told of the next wait
  bool _hadFreeGame = false;                                   // when the listeners were last told
  CancellationSource _untilReset;
};

}  // namespace qs::crash
