/*
 * Runs the counters of coins and gems in turn. Each new balance joins a queue; the ready flag lets
 * one count start and is set again when the pause after that count is over. During a round the
 * queue is emptied at once instead. Animator triggers and flags follow the counts, so the animator
 * can bring the right currency into view.
 */
#include "client/features/topbar/ui/top_bar_currencies_display.h"

#include "client/core/utils/engine/virtual_engine.h"
#include "client/core/utils/timing/timer.h"
#include "client/gui/widgets/base_incremental_currency_component.h"
#include "engine/motion/animator.h"

namespace qs::topbar {
namespace {

constexpr float kAfterIncrementWaitDelay = 1;

constexpr const char* kIsUpdating = "IsUpdating";
constexpr const char* kShouldToggle = "ShouldToggle";

}  // namespace

TopBarCurrenciesDisplay::TopBarCurrenciesDisplay(Animator& cyclingAnimator, std::int64_t coins, std::int64_t gems,
                                                 Counter& coinsDisplay, Counter& gemsDisplay, const std::string& format)
    : _coinsDisplay(&coinsDisplay), _gemsDisplay(&gemsDisplay), _cyclingAnimator(&cyclingAnimator) {
  cyclingAnimator.KeepsState = true;
  const auto take = [&](Counter& counter, std::int64_t balance, const char* trigger) {
    // Listens before Initialize, so no event of the counter can be missed.
    counter.AnimationStarted += {this, [this, trigger] { OnCountStarted(trigger); }};
    counter.AnimationFinished += {this, &TopBarCurrenciesDisplay::OnCountFinished};
    counter.Initialize(balance, "", "", format);
  };
  take(coinsDisplay, coins, "UpdateCoinBalance");
  take(gemsDisplay, gems, "UpdateStellarBalance");
}

void TopBarCurrenciesDisplay::HandlePlayStarted() {
  _isPlayingSlotGame = true;
  _cyclingAnimator->SetTrigger("ShowCoins");
  _cyclingAnimator->SetBool(kShouldToggle, false);
  _cyclingAnimator->SetBool(kIsUpdating, false);
  // A count from before the round may still be running. The flag is freed so that the queue can
  // move on when the round ends.
  _isReadyForNextQueueItem = true;
}

void TopBarCurrenciesDisplay::HandlePlayEnded() {
  _isPlayingSlotGame = false;
  _cyclingAnimator->SetBool(kShouldToggle, true);
  // Picks up updates that were queued before the round and not yet started.
  ProcessQueue();
}

void TopBarCurrenciesDisplay::Dispose() {
  Retire();
  // The timer belongs to the engine helper and would outlive the bar, then call into this object.
  if (_increaseFinishedPauseTimer) _increaseFinishedPauseTimer->Destroy();
}

void TopBarCurrenciesDisplay::Enqueue(Update update) {
  _pendingCurrencyUpdateQueue.push_back(std::move(update));
  ProcessQueue();
}

void TopBarCurrenciesDisplay::ProcessQueue() {
  while (_isPlayingSlotGame && !_pendingCurrencyUpdateQueue.empty()) RunNextUpdate();
  // With coins and then gems queued while idle, coins start at once and gems wait here until
  // OnPauseOver.
  if (!_isReadyForNextQueueItem || _pendingCurrencyUpdateQueue.empty()) return;
  _isReadyForNextQueueItem = false;
  RunNextUpdate();
}

// Both callers check that the queue is not empty. The update is taken out before its count starts,
// so an event raised by the count sees the queue without it.
void TopBarCurrenciesDisplay::RunNextUpdate() {
  const Update next = std::move(_pendingCurrencyUpdateQueue.front());
  _pendingCurrencyUpdateQueue.pop_front();
  next.Display->IncrementTo(next.Balance);
}

void TopBarCurrenciesDisplay::OnCountStarted(const char* trigger) {
  _cyclingAnimator->SetTrigger(trigger);
  _cyclingAnimator->SetBool(kIsUpdating, true);
}

// The timer does not run on the bar's own object, which may be deactivated meanwhile.
void TopBarCurrenciesDisplay::OnCountFinished() {
  // Counts can overlap during a round, so the pause restarts with the latest one to finish.
  if (_increaseFinishedPauseTimer) _increaseFinishedPauseTimer->Destroy();
  _increaseFinishedPauseTimer = utils::SetTimeout(
      utils::EngineHelper::Instance(), {this, &TopBarCurrenciesDisplay::OnPauseOver}, kAfterIncrementWaitDelay);
}

void TopBarCurrenciesDisplay::OnPauseOver() {
  // Must come before ProcessQueue, which would otherwise return without starting the next count.
  _isReadyForNextQueueItem = true;
  ProcessQueue();
  _cyclingAnimator->SetBool(kIsUpdating, false);
}

}  // namespace qs::topbar
