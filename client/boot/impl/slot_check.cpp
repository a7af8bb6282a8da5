#include "client/boot/impl/slot_check.h"

#include <algorithm>
#include <map>
#include <string>
#include <utility>

#include "base/exception.h"
#include "base/text.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/loading_order.h"
#include "client/gui/popups/handler_slot.h"
#include "client/gui/views/view_definitions.h"
#include "engine/scene/component.h"

namespace qs::app {
namespace {

using SlotKey = std::pair<SlotKind, std::string_view>;

std::vector<SlotState> ReadSlots() {
  std::vector<SlotState> slots;
  // A handler can be in both sets, and several views can share a class.
  const auto add = [&](const SlotState& slot) {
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
    const std::string_view name = each->ViewClass();
    if (!name.empty()) add({SlotKind::View, name, ComponentType::Find(name) != nullptr});
  }
  return slots;
}

// The files that declare each slot.
std::map<SlotKey, std::vector<std::string>> DeclaringFiles(const std::vector<Unbuilt::Declaration>& declarations) {
  std::map<SlotKey, std::vector<std::string>> files;
  for (const Unbuilt::Declaration& each : declarations) {
    const std::string file = Split(each.Place.file_name(), '/').back();
    for (const auto name : each.Bindings) files[{SlotKind::Composition, name}].push_back(file);
    for (const auto name : each.LoadingSteps) files[{SlotKind::Loading, name}].push_back(file);
    for (const auto name : each.Handlers) files[{SlotKind::Handler, name}].push_back(file);
    for (const auto name : each.Views) files[{SlotKind::View, name}].push_back(file);
  }
  return files;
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

void CheckSlots(const std::vector<SlotState>& slots, const std::vector<Unbuilt::Declaration>& declarations) {
  std::string faults;
  const auto report = [&](const SlotKey& slot, const std::string& fault) {
    faults += "\n  " + NameOfKind(slot.first) + " \"" + std::string(slot.second) + "\" " + fault;
  };

  auto unmatched = DeclaringFiles(declarations);
  for (const SlotState& slot : slots) {
    const SlotKey key(slot.Kind, slot.Name);
    const bool isView = slot.Kind == SlotKind::View;
    const auto declared = unmatched.extract(key);
    if (!declared) {
      if (!slot.IsFilled) report(key, isView ? "is not registered and not declared" : "is empty and not declared");
      continue;
    }
    const std::string files = Join(declared.mapped(), " and ");
    if (slot.IsFilled) {
      report(key, (isView ? "is registered" : "is filled") + (" but still declared in " + files));
    } else if (declared.mapped().size() > 1) {
      report(key, "is declared more than once, in " + files);
    }
  }
  for (const auto& [key, files] : unmatched) report(key, "is unknown but declared in " + Join(files, " and "));

  if (faults.empty()) return;
  throw InvalidOperationException("Every slot must be either filled or declared in client/boot/unbuilt/:" + faults);
}

}  // namespace qs::app
