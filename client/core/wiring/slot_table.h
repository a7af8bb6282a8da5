#pragma once

#include <algorithm>
#include <initializer_list>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "base/exception.h"

namespace qs {

// An order that spans features: named places in a fixed order, each for one entry. A feature fills its places from its
// own folder; those that nobody filled are skipped.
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

  // None when there is no such slot.
  const Slot* Find(std::string_view name) const {
    const auto found = std::ranges::find(_slots, name, &Slot::Name);
    return found == _slots.end() ? nullptr : &*found;
  }

  // Throws when there is no such slot, or somebody else has it.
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
