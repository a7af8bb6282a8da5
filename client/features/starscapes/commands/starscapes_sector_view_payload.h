#pragma once

#include <memory>
#include <optional>

namespace qs::starscapes {

class Sector;

struct StarscapesSectorViewPayload {
  std::shared_ptr<starscapes::Sector> Sector;
  std::optional<int> ConstellationToOpen;  // selects it once the map is built
};

}  // namespace qs::starscapes
