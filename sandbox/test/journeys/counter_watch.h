#pragma once

#include <cstdint>
#include <vector>

#include "base/object.h"
#include "client/features/wallet/currency_type.h"

namespace qs {
class GameObject;
}
namespace qs::app {
class ClientStage;
}

namespace qs::sandbox {

class Backend;

// Fails the test if the player sees a counter that stays above the backend's balance for over a second, in whatever
// view it is. What he has spent may be missing from that as long as the client cannot know of it: an answer is late or
// lost, or another phone has spent it.
class CounterWatch final : public Object {
 public:
  CounterWatch(app::ClientStage& stage, Backend& backend);

  // Begins to watch. The client must be composed.
  void Start();

  // From now on, the counters may follow later when something is spent, for a reason that the journey gives. What the
  // player gets must still not count twice.
  void AllowLateSpending() { _maySpendingShowLate = true; }
  // For a journey in which the client is sent other balances than the player has.
  void Stop() { Retire(); }

 private:
  struct Purse {
    wallet::CurrencyType Currency;
    const char* Name;          // in the backend
    std::int64_t Balance = 0;  // in the last frame
    std::int64_t Spent = 0;    // what a counter may still contain
    std::int64_t Shown = 0;    // by the highest counter
    double LastRight = 0;      // when none was too high
  };

  void Look();
  void LookAtCounters();
  Purse* FindPurse(const GameObject& counter);
  bool IsCovered(const GameObject& counter);

  app::ClientStage& _stage;
  Backend& _backend;
  std::vector<Purse> _purses;
  bool _maySpendingShowLate = false;
};

}  // namespace qs::sandbox
