#pragma once

#include <cstdint>
#include <deque>
#include <memory>
#include <string>

#include "engine/scene/handle.h"

namespace qs {
class Animator;
}
namespace qs::utils {
class ITimer;
}
namespace qs::widgets {
class BaseIncrementalCurrencyComponent;
}

namespace qs::topbar {

// Coins and gems share one place on the bar, so their changes are counted one after another, with a pause to read each.
// During a round the coins stay visible and nothing is queued. The animator decides which currency is visible.
class TopBarCurrenciesDisplay final : public Object {
 public:
  using Counter = widgets::BaseIncrementalCurrencyComponent;

  TopBarCurrenciesDisplay(Animator& cyclingAnimator, std::int64_t coins, std::int64_t gems, Counter& coinsDisplay,
                          Counter& gemsDisplay, const std::string& format);

  void HandleCoinBalanceChange(std::int64_t balance) { Enqueue({_coinsDisplay, balance}); }
  void HandleGemsBalanceChange(std::int64_t balance) { Enqueue({_gemsDisplay, balance}); }
  void HandlePlayStarted();
  void HandlePlayEnded();
  void Dispose();

 private:
  struct Update {
    Handle<Counter> Display;
    std::int64_t Balance;
  };

  void Enqueue(Update update);
  void ProcessQueue();
  void RunNextUpdate();
  void OnCountStarted(const char* trigger);
  void OnCountFinished();
  void OnPauseOver();

  std::deque<Update> _pendingCurrencyUpdateQueue;
  const Handle<Counter> _coinsDisplay;
  const Handle<Counter> _gemsDisplay;
  const Handle<Animator> _cyclingAnimator;
  bool _isReadyForNextQueueItem = true;
  bool _isPlayingSlotGame = false;
  std::shared_ptr<utils::ITimer> _increaseFinishedPauseTimer;
};

}  // namespace qs::topbar
