#pragma once

#include <memory>

#include "client/features/slots/player/decoupled_bottom_bar.h"
#include "client/features/slots/player/slot_player.h"

namespace qs::slots {

// The slot game that is open, whatever engine runs it. It outlives every game, and so do subscriptions to its events.
//
// While no game is open, Spin, TriggerFeature and SetSpeed throw InvalidOperationException; everything else does
// nothing and returns false, null or an empty rectangle.
class IUnifiedPlayer : public IUltimateSlotPlayer, public IKeyboardCanceller, public IDecoupledBottomBar {
 public:
  // Forwards to this player until Destroy. Call Destroy for the previous game first.
  virtual void SetSpecificPlayer(std::shared_ptr<IUltimateSlotPlayer> slotPlayer) = 0;
};

}  // namespace qs::slots
