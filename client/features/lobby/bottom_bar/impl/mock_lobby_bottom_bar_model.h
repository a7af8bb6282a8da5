#pragma once

#include "api/lobby_modules/client.h"
#include "api/lobby_modules/records.h"
#include "client/core/debug/base_mock_api.h"
#include "engine/files/folders.h"
#include "engine/platform.h"

namespace qs::lobby {

// For debugging: bind it in place of the REST client to read the modules from a file.
class MockLobbyBottomBarModel final : public debug::BaseMockApi, public api::lobby_modules::ILobbyModulesApi {
 public:
  MockLobbyBottomBarModel() : BaseMockApi(Platform::Get<Folders>().StreamingAssets + "/Debug/BottomBar/{0}") {}

  Task<std::shared_ptr<api::lobby_modules::ILobbyModulesResponse>> LobbyModulesGet(CancellationToken token) override {
    using namespace api::lobby_modules;
    return CreateFakeResponseTask<ILobbyModulesResponse, LobbyModulesResponse>("lobby_modules.json", token);
  }
};

}  // namespace qs::lobby
