#pragma once

#include <cstdint>
#include <map>
#include <string>

#include "sandbox/backend/feature.h"

namespace qs::sandbox {

// The player's boosts, unlocks and labels. An item disappears when its time has run out.
class AllocatedItems final : public Feature {
 public:
  explicit AllocatedItems(Backend& backend);

  // Replaces the item that has the same id. An item with "original_expiration_in_seconds" lasts that long from now, or
  // from the end of the replaced one. An "extra_time_bonus" is used up at once: it prolongs other items.
  void Add(const Json& item);
  bool Has(const std::string& id) const;  // false once it has expired
  void Remove(const std::string& id) { _items.erase(id); }
  // With what the player's boost, the strongest if he has several, multiplies this Zarnel.
  std::int64_t Boosted(std::int64_t zarnel) const;
  // The member of an answer that lists what has not expired.
  JsonObject Current() const;
  // Returns false if the player has no free spin for this game.
  [[nodiscard]] bool UseFreeSpin(int gameId);

 private:
  void Prolong(const Json& bonus);
  ScriptedAnswer MarkSeen(const Request& request);

  std::map<std::string, JsonObject> _items;  // by id
};

}  // namespace qs::sandbox
