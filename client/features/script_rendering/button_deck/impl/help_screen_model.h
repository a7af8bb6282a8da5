#pragma once

#include <utility>

#include "base/callback.h"
#include "client/features/script_rendering/button_deck/events.h"

namespace qs::script_rendering {

// Tells when the game's help screen opens. The page itself reports only the moves between its pages.
class HelpScreenModel {
 public:
  explicit HelpScreenModel(Callback<const HelpPageEvent&> relay) : _relay(std::move(relay)) {}

  void HandleEvent(HelpPageEvent event) {
    const bool isMove = event.Type == HelpPageEvent::EventType::Moved;
    if (isMove && !_isActive) event.Type = HelpPageEvent::EventType::Opened;
    _relay(event);
    _isActive = isMove;
  }
  void HandleClose() { HandleEvent({HelpPageEvent::EventType::Closed}); }
  void DropRelay() { _relay = nullptr; }

 private:
  Callback<const HelpPageEvent&> _relay;
  bool _isActive = false;
};

}  // namespace qs::script_rendering
