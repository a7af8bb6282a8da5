#pragma once

#include <memory>
#include <string>
#include <vector>

#include "api/lobby_modules/forward.h"

namespace qs::lobby {

// The items of one kind of lobby module, in the order in which their names first arrived.
class LobbyModuleProcessor {
 public:
  using Item = std::shared_ptr<api::lobby_modules::ILobbyModuleData>;

  // Replaces the item of the same name, or appends the item.
  void ConfigueModule(Item item);
  void DeleteModules() { _items.clear(); }

  std::vector<std::string> GetEnabledModuleNames() const;
  bool IsModuleEnabled(const std::string& name) const { return GetModuleData(name) != nullptr; }
  Item GetModuleData(const std::string& name) const;

 private:
  std::vector<Item> _items;
};

}  // namespace qs::lobby
