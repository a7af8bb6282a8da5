/*
 * Answers game update requests from JSON files, choosing the file by which part of the request is
 * set.
 */
#include "client/core/debug/mock_meridial.h"

#include <utility>

#include "api/init/records.h"
#include "base/exception.h"
#include "base/text.h"
#include "engine/files/folders.h"
#include "engine/files/path.h"
#include "engine/platform.h"

namespace qs::debug {

using api::init::GameUpdate;
using api::init::IGameUpdate;

// A name of spaces alone also selects the default file. The name is moved only after that test has
// read it.
MockMeridial::MockMeridial(std::string mockDataFileName)
    : BaseMockApi(JoinPath(Platform::Get<Folders>().InstalledData, "Scripts/Services/Meridial/Debug/Json/{0}")),
      _mockDataFileName(Trim(mockDataFileName).empty() ? "game_update_collectables_trophies_valid_data.json"
                                                       : std::move(mockDataFileName)) {}

Task<std::shared_ptr<IGameUpdate>> MockMeridial::GameUpdateCall(const api::init::GameUpdateRequest& request) const {
  // Tested first, so a request with both AllocatedItems and User gets the allocated items file.
  if (request.AllocatedItems) {
    return CreateFakeResponseTask<IGameUpdate, GameUpdate>("game_update_allocated_items-01.json");
  }
  if (request.User) return CreateFakeResponseTask<IGameUpdate, GameUpdate>(_mockDataFileName);
  // A request with neither part fails through the returned task, whereas an unreadable file throws
  // from the call itself.
  return Task<std::shared_ptr<IGameUpdate>>::FromFailure(
      std::make_exception_ptr(Exception("Unable to process game update call.")));
}

}  // namespace qs::debug
