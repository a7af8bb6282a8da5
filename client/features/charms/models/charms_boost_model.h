#pragma once

#include <memory>

#include "base/container.h"
#include "base/event.h"
#include "base/time.h"
#include "client/core/wiring/model.h"

namespace qs::app {
class IServerTimeProvider;
class ITimeManager;
}  // namespace qs::app

namespace qs::charms {

class CharmsBoostService;
struct WrappedCharmBoost;

// Counts the running boost of the charm in the socket down.
class CharmsBoostModel final : public Model {
 public:
  using Boost = std::shared_ptr<const WrappedCharmBoost>;

  void Initialize() override;
  void Reset() override { _currentBoost = nullptr; }  // takes no items away: the restart fetches them again

  Event<TimeSpan> OnBoostTimeChanged;  // the time left, in every frame
  // Also raised before and after OnBoostActivated for a boost without an end: it is over at once.
  Event<> OnBoostExpired;
  Event<const Boost&> OnBoostActivated;

  const Boost& CurrentBoost() const { return _currentBoost; }  // null if none runs

  // For a boost that was already running when the client heard of it.
  void ResumeBoost(Boost boost);
  // Also fetches the item that the boost grants.
  void ActivateBoost(Boost boost);
  void DeactivateBoost();  // takes its item away
  void EndBoost();

 private:
  void Begin(Boost boost);
  void OnTimeChanged(float);

  CharmsBoostService& _service = Inject<CharmsBoostService>();
  app::IServerTimeProvider& _serverTime = Inject<app::IServerTimeProvider>();
  app::ITimeManager& _frames = Inject<app::ITimeManager>();
  Boost _currentBoost;
};

}  // namespace qs::charms
