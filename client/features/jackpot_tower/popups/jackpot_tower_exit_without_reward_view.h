#pragma once

#include "base/event.h"
#include "engine/ui/button.h"

namespace qs::jackpot_tower {

// The panel of the tower's screen that asks a player who has won nothing whether he wants to leave. The screen
// activates it.
class JackpotTowerExitWithoutRewardView final : public Component {
 public:
  Event<> ExitJackpotTowerClicked;

  Ref<Button> ExitButton{"_exitButton"};
  Ref<Button> CloseButton{"_closeButton"};

 private:
  void OnCreated() override;
};

}  // namespace qs::jackpot_tower
