#include "client/features/lobby/celebration/ui/celebration_components.h"

#include "client/features/lobby/celebration/impl/celebration_assets_download_manager.h"
#include "engine/scene/game_object.h"

template class qs::KnownComponent<qs::lobby::CelebrationLobbyComponent>;
template class qs::KnownComponent<qs::lobby::CelebrationTopBarComponent>;
template class qs::KnownComponent<qs::lobby::CelebrationBottomBarComponent>;

namespace qs::lobby {

using Decoration = std::shared_ptr<GameObject>;

void CelebrationComponent::Initialize() {
  if (const Decoration decoration = FindDecoration(*_assets)) Instantiate(*decoration, Placeholder.Get());
}

Decoration CelebrationLobbyComponent::FindDecoration(const CelebrationAssetsDownloadManager& assets) const {
  return assets.GetLobbyAsset();
}

Decoration CelebrationTopBarComponent::FindDecoration(const CelebrationAssetsDownloadManager& assets) const {
  return assets.GetTopBarAsset();
}

Decoration CelebrationBottomBarComponent::FindDecoration(const CelebrationAssetsDownloadManager& assets) const {
  return assets.GetBottomBarAsset();
}

}  // namespace qs::lobby
