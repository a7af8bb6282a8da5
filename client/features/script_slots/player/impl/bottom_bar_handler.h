/*
 * Declares the two-way link between a game's button deck and the client's bottom bar; the private
 * callbacks feed the bar, and Click feeds the deck.
 */
#pragma once

#include <cstdint>
#include <memory>

#include "base/object.h"
#include "client/features/script_rendering/button_deck/events.h"
#include "engine/scene/handle.h"

namespace qs::script_rendering {
class IGameStatusManager;
}
namespace qs::slots {
class SlotBottomBar;
}

namespace qs::script_slots {

// Shows the game's buttons on the client's bottom bar, and presses them for the player.
class BottomBarHandler final : public Object {
 public:
  BottomBarHandler(script_rendering::IGameStatusManager& buttons, std::shared_ptr<slots::SlotBottomBar> bottomBar);

  void Click(script_rendering::ButtonId button) const;
  void Dispose();

 private:
  void OnWinMeterUpdated(std::int64_t value);
  void OnTotalBetUpdated(const script_rendering::TotalBetMeterEvent& meter);
  void OnButtonUpdated(const script_rendering::ButtonEvent& button);

  // Not owned. Click and Dispose test it before use, so both still work once the handle is empty.
  const Handle<script_rendering::IGameStatusManager> _buttons;
  // Shared with the creator, yet Dispose of this handler disposes the bar too.
  const std::shared_ptr<slots::SlotBottomBar> _bottomBar;
};

}  // namespace qs::script_slots
