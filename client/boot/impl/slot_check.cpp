/*
 * Gathers the composition, loading and handler slots and the catalogued view classes into one flat
 * list, and turns the unfilled ones into a single exception. ClientSlots() has ReadSlots() build
 * the list once and keeps it, so a slot filled later still counts as empty there. CheckSlots()
 * reads nothing but the list it is given, so it can also judge one built by hand.
 */
#include "client/boot/impl/slot_check.h"

#include <algorithm>
#include <string>

#include "base/exception.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/loading_order.h"
#include "client/gui/popups/handler_slot.h"
#include "client/gui/views/view_definitions.h"
#include "engine/scene/component.h"

namespace qs::app {
namespace {

std::vector<SlotState> ReadSlots() {
  std::vector<SlotState> slots;
  // A handler can be in both sets, and several views can share a class.
  const auto add = [&](const SlotState& slot) {
    // Kind, name and state must all match for a duplicate, so a loading slot and a handler slot of
    // the same name both stay. The first occurrence decides the position.
    if (std::ranges::find(slots, slot) == slots.end()) slots.push_back(slot);
  };
  const auto addTable = [&](SlotKind kind, const auto& table) {
    for (const auto& each : table.Slots()) add({kind, each.Name, each.IsFilled});
  };
  addTable(SlotKind::Composition, Composition::BindingOrder());
  addTable(SlotKind::Composition, Composition::DebugToolOrder());
  addTable(SlotKind::Composition, Composition::StartOrder());
  for (const auto* each : preloader::LoadingOrder::OfAllFeatures().Tables()) addTable(SlotKind::Loading, *each);
  addTable(SlotKind::Handler, popups::HandlerSlot::LobbyOrder());
  addTable(SlotKind::Handler, popups::HandlerSlot::GameOrder());
  for (const views::CataloguedView* each : views::ViewDefinitions::All()) {
    // A view without a class name leaves nothing to look up, so it gets no entry.
    const std::string_view name = each->ViewClass();
    if (!name.empty()) add({SlotKind::View, name, ComponentType::Find(name) != nullptr});
  }
  return slots;
}

std::string NameOfKind(SlotKind kind) {
  switch (kind) {
    case SlotKind::Composition:
      return "composition slot";
    case SlotKind::Loading:
      return "loading slot";
    case SlotKind::Handler:
      return "handler slot";
    case SlotKind::View:
      return "view class";
  }
  return {};
}

}  // namespace

const std::vector<SlotState>& ClientSlots() {
  static const std::vector<SlotState> slots = ReadSlots();
  return slots;
}

void CheckSlots(const std::vector<SlotState>& slots) {
  std::string faults;
  for (const SlotState& each : slots) {
    if (each.IsFilled) continue;
    const std::string fault = each.Kind == SlotKind::View ? "is not registered" : "is empty";
    // An unfilled handler slot X adds the line: handler slot "X" is empty.
    faults += "\n  " + NameOfKind(each.Kind) + " \"" + std::string(each.Name) + "\" " + fault;
  }
  if (!faults.empty())
    throw InvalidOperationException("Every slot must be filled by its feature's installer:" + faults);
}

}  // namespace qs::app
