#pragma once

#include <memory>

#include "base/task.h"

namespace qs::api::games {
struct GamesResponse;
}

namespace qs::slots {

class ISlotGameService {
 public:
  virtual ~ISlotGameService() = default;
  // Fetches the catalogue into IGamesStorage. If the request fails, the stored catalogue stays.
  virtual Task<std::shared_ptr<const api::games::GamesResponse>> LoadGames() = 0;
};

}  // namespace qs::slots
