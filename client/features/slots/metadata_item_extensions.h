#pragma once

#include <memory>
#include <string>

#include "api/games/forward.h"
#include "base/seq.h"

namespace qs::slots {

// Reads numbers out of what the catalogue says of a game. One that is no number throws FormatException.
struct MetdataItemExtensions {
  using Metadata = Seq<std::shared_ptr<api::games::IMetadataItem>>;

  // Throw when there is none of that name.
  static float GetFloat(const Metadata& metadata, const std::string& name);
  static int GetInt(const Metadata& metadata, const std::string& name);

  // Return whether there is one; the value is 0 when there is none.
  static bool TryGetFloat(const Metadata& metadata, const std::string& name, float& value);
  static bool TryGetInt(const Metadata& metadata, const std::string& name, int& value);
};

}  // namespace qs::slots
