#pragma once

#include <string_view>
#include <vector>

namespace qs::app {

enum class SlotKind { Composition, Loading, Handler, View };

// A slot of one of the orders, or a class name from the view catalogue, which is filled if the class is registered.
struct SlotState {
  SlotKind Kind;
  std::string_view Name;
  bool IsFilled;

  bool operator==(const SlotState&) const = default;
};

// All slots, as they were at the first call. Do not call it while the client library is still loading.
const std::vector<SlotState>& ClientSlots();

// Throws one InvalidOperationException that lists every empty slot.
void CheckSlots(const std::vector<SlotState>& slots);

}  // namespace qs::app
