#pragma once

#include <algorithm>
#include <initializer_list>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "base/exception.h"

namespace qs {

// Named slots in a fixed order, each holding one entry. Features fill their slots from their own folders. The
// application refuses to start with an empty slot.
template <class Entry>
class SlotTable {
 public:
  struct Slot {
    std::string_view Name;
    Entry Value{};
    bool IsFilled = false;
  };

  SlotTable(std::initializer_list<std::string_view> names) {
    for (const std::string_view each : names) _slots.push_back({each});
  }

  // Returns null if there is no such slot.
  const Slot* Find(std::string_view name) const {
    const auto found = std::ranges::find(_slots, name, &Slot::Name);
    return found == _slots.end() ? nullptr : &*found;
  }

  // Throws if the slot is unknown or already filled.
  void Fill(std::string_view name, Entry entry) {
    const auto slot = std::ranges::find(_slots, name, &Slot::Name);
    if (slot == _slots.end()) throw ArgumentException("There is no slot " + std::string(name));
    if (slot->IsFilled) throw InvalidOperationException("The slot " + std::string(name) + " is filled already");
    slot->Value = std::move(entry);
    slot->IsFilled = true;
  }

  template <class Use>
  void ForEachFilled(Use use) const {
    for (const Slot& each : _slots) {
      if (each.IsFilled) use(each.Value);
    }
  }

  const std::vector<Slot>& Slots() const { return _slots; }

 private:
  std::vector<Slot> _slots;
};

}  // namespace qs
