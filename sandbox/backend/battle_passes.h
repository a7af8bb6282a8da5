#pragma once

#include <string>

#include "sandbox/backend/feature.h"

namespace qs::sandbox {

class BattlePasses final : public Feature {
 public:
  explicit BattlePasses(Backend& backend);

  // Advances the pass that this currency feeds. The rewards of the levels that it reaches then wait for the player.
  void Advance(const std::string& currency, int amount);

 private:
  static Json* Find(JsonArray& records, const Json& id);
  void Follow(const Json& change);

  JsonArray _passes;
};

}  // namespace qs::sandbox
