#pragma once

#include <memory>
#include <string>

#include "api/init/forward.h"
#include "api/init/game_update_request.h"
#include "client/core/debug/base_mock_api.h"

namespace qs::debug {

// Mocks the main backend's responses to game updates.
class MockMeridial final : public BaseMockApi {
 public:
  // The file is the response to requests for the player's state; an empty name selects a default file.
  explicit MockMeridial(std::string mockDataFileName = {});

  Task<std::shared_ptr<api::init::IGameUpdate>> GameUpdateCall(const api::init::GameUpdateRequest& request) const;

 private:
  const std::string _mockDataFileName;
};

}  // namespace qs::debug
