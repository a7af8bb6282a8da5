#pragma once

#include <memory>
#include <string>
#include <vector>

#include "api/init/forward.h"

namespace qs::slots {

// Games that are grouped together in the lobby.
struct Category {
  std::string Name;
  std::vector<std::shared_ptr<api::init::ITileConfiguration>> Tiles;
};

}  // namespace qs::slots
