#pragma once

#include <memory>
#include <string>

#include "api/games/forward.h"
#include "base/seq.h"

namespace qs::slots {

// Reads numbers from a game's catalogue metadata. Throws FormatException if a value is not a number.
struct MetdataItemExtensions {
  using Metadata = Seq<std::shared_ptr<api::games::IMetadataItem>>;

  // These throw if no item has that name.
  static float GetFloat(const Metadata& metadata, const std::string& name);
  static int GetInt(const Metadata& metadata, const std::string& name);

  // These return whether the item exists; if it does not, `value` is 0.
  static bool TryGetFloat(const Metadata& metadata, const std::string& name, float& value);
  static bool TryGetInt(const Metadata& metadata, const std::string& name, int& value);
};

}  // namespace qs::slots
