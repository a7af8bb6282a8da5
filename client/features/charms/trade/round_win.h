#pragma once

#include "base/completion_source.h"
#include "base/container.h"
#include "base/task.h"
#include "client/core/wiring/model.h"
#include "client/features/slots/player/slot_player.h"

namespace qs::app {
class IUIStateModel;
}
namespace qs::slots {
class IUnifiedPlayer;
}

namespace qs::charms {

// The backend's balance of coins already includes the win of the running round, and the game screen adds that win to
// the counter when the round ends. If the counter followed the backend earlier, it would count the win twice.
class RoundWin final : public Model {
 public:
  void Initialize() override;

  // Done when the counter may follow the backend: at once if no round runs. Never done if the player leaves the game
  // during the round, since the game screen then updates the counter itself.
  Task<> Counted() const;

 private:
  void OnSpinStarted(slots::SpinStartedPayload);
  void OnSpinEnded(slots::SpinEndedPayload) { _counted.TrySetResult(); }

  slots::IUnifiedPlayer& _player = Inject<slots::IUnifiedPlayer>();
  app::IUIStateModel& _uiState = Inject<app::IUIStateModel>();
  CompletionSource<> _counted;  // of the running round
};

}  // namespace qs::charms
