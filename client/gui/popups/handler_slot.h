#pragma once

#include <memory>
#include <string_view>

#include "base/container.h"
#include "client/core/wiring/slot_table.h"
#include "client/gui/popups/handler.h"

namespace qs::popups {

// Makes a handler for a set that is being built. None leaves it out.
using HandlerMaker = std::shared_ptr<IHandler> (*)(Container&);

// The usual maker. The handler is left out while something that it needs is not bound.
template <class Handler, class... Needed>
std::shared_ptr<IHandler> MakeHandler(Container& container) {
  if (!(container.IsBound<Needed>() && ...)) return nullptr;
  return container.Create<Handler>();
}

// Gives a handler its place in the lobby's set, the game's or both, when the program is loaded. A feature declares it
// in the .cpp of its handler. An unknown or filled slot ends the program with its name.
//
//   const popups::HandlerSlot kSlot("CrmItemHandler", popups::MakeHandler<CrmItemHandler, ICrmModel>);
class HandlerSlot {
 public:
  HandlerSlot(std::string_view name, HandlerMaker make);

  // The most urgent first.
  static const SlotTable<HandlerMaker>& LobbyOrder();
  static const SlotTable<HandlerMaker>& GameOrder();
};

}  // namespace qs::popups
