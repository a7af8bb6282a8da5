#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "client/core/assets/asset_sources_forward.h"

namespace qs::assets {

// A named set of downloadable files from the init data.
struct LobbyComponent {
  std::string Name;
  AssetSources Assets;  // one a file, in the backend's order
};

// The lobby components that have files. Names are compared ignoring case; a lookup without a match returns null.
class ILobbyComponentService {
 public:
  virtual ~ILobbyComponentService() = default;

  virtual std::shared_ptr<const LobbyComponent> GetLobbyComponent(std::string_view componentName) const = 0;
  virtual AssetSourcePtr GetLobbyComponentAsset(std::string_view componentName, std::string_view assetName) const = 0;
  // Nullopt for a null component.
  virtual std::optional<std::vector<std::string>> GetLobbyComponentUrls(
      const std::shared_ptr<const LobbyComponent>& component) const = 0;
};

}  // namespace qs::assets
