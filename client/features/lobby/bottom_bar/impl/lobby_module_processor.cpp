/*
 * Keeps items in a list that is unique by name, using linear searches with exact comparison.
 */
#include "client/features/lobby/bottom_bar/impl/lobby_module_processor.h"

#include <algorithm>

#include "api/lobby_modules/records.h"

namespace qs::lobby {

// The item must not be null, since its name is read here and in later searches. If A and B are
// stored, a new A takes the first place again.
void LobbyModuleProcessor::ConfigueModule(Item item) {
  const auto known = std::ranges::find_if(_items, [&](const Item& each) { return each->Name == item->Name; });
  if (known == _items.end()) {
    _items.push_back(std::move(item));
  } else {
    *known = std::move(item);
  }
}

std::vector<std::string> LobbyModuleProcessor::GetEnabledModuleNames() const {
  std::vector<std::string> names;
  for (const Item& each : _items) names.push_back(each->Name);
  return names;
}

LobbyModuleProcessor::Item LobbyModuleProcessor::GetModuleData(const std::string& name) const {
  const auto found = std::ranges::find_if(_items, [&](const Item& each) { return each->Name == name; });
  // IsModuleEnabled relies on null for an unknown name.
  return found == _items.end() ? nullptr : *found;
}

}  // namespace qs::lobby
