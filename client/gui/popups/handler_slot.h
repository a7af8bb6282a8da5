#pragma once

#include <memory>
#include <string_view>

#include "base/container.h"
#include "client/core/wiring/slot_table.h"
#include "client/gui/popups/handler.h"

namespace qs::popups {

// Creates a handler for a set that is being built.
using HandlerMaker = std::shared_ptr<IHandler> (*)(Container&);

template <class Handler>
std::shared_ptr<IHandler> MakeHandler(Container& container) {
  return container.Create<Handler>();
}

// Registers a handler in the lobby's set, the game's or both, at program load. A feature declares the slot in its
// installer. An unknown or already filled slot aborts the program with the slot's name, and an empty one stops the
// start.
//
//   const popups::HandlerSlot kSlot("CrmItemHandler", popups::MakeHandler<CrmItemHandler>);
class HandlerSlot {
 public:
  HandlerSlot(std::string_view name, HandlerMaker make);

  // The most urgent first.
  static const SlotTable<HandlerMaker>& LobbyOrder();
  static const SlotTable<HandlerMaker>& GameOrder();
};

}  // namespace qs::popups
