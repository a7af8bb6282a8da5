#pragma once

#include <memory>
#include <string>

#include "api/init/forward.h"
#include "api/init/game_update_request.h"
#include "client/core/debug/base_mock_api.h"

namespace qs::debug {

// Answers game updates in the main backend's place.
class MockMeridial final : public BaseMockApi {
 public:
  // The file is for requests of the player's state; a usual one when empty.
  explicit MockMeridial(std::string mockDataFileName = {});

  Task<std::shared_ptr<api::init::IGameUpdate>> GameUpdateCall(const api::init::GameUpdateRequest& request) const;

 private:
  const std::string _mockDataFileName;
};

}  // namespace qs::debug
