#pragma once

#include <memory>
#include <vector>

#include "api/init/forward.h"
#include "client/core/assets/lobby_component_service.h"
#include "client/core/wiring/model.h"

namespace qs::assets {

// The first component of a name stays until the next soft restart, even if later init data changes it.
class LobbyComponentService final : public Model, public ILobbyComponentService {
 public:
  LobbyComponentService();
  void Reset() override { _lobbyComponents.clear(); }

  std::shared_ptr<const LobbyComponent> GetLobbyComponent(std::string_view componentName) const override;
  AssetSourcePtr GetLobbyComponentAsset(std::string_view componentName, std::string_view assetName) const override;
  std::optional<std::vector<std::string>> GetLobbyComponentUrls(
      const std::shared_ptr<const LobbyComponent>& component) const override;

 private:
  void OnInitData(const std::shared_ptr<api::init::IInitData>& data);

  std::vector<std::shared_ptr<const LobbyComponent>> _lobbyComponents;
};

}  // namespace qs::assets
