/*
 * Puts the decoration of each place into its placeholder when the component is initialized. The
 * base class does the instantiating, and each subclass only picks the getter of the download
 * manager for its place.
 */
#include "client/features/lobby/celebration/ui/celebration_components.h"

#include "client/features/lobby/celebration/impl/celebration_assets_download_manager.h"
#include "engine/scene/game_object.h"

// These stand outside qs::lobby because an explicit instantiation must be in a namespace that
// encloses its template, here KnownComponent in qs.
template class qs::KnownComponent<qs::lobby::CelebrationLobbyComponent>;
template class qs::KnownComponent<qs::lobby::CelebrationTopBarComponent>;
template class qs::KnownComponent<qs::lobby::CelebrationBottomBarComponent>;

namespace qs::lobby {

void CelebrationComponent::Initialize() {
  if (const auto decoration = FindDecoration(*_assets)) Instantiate(*decoration, Placeholder.Get());
}

std::shared_ptr<GameObject> CelebrationLobbyComponent::FindDecoration(
    const CelebrationAssetsDownloadManager& assets) const {
  return assets.GetLobbyAsset();
}

std::shared_ptr<GameObject> CelebrationTopBarComponent::FindDecoration(
    const CelebrationAssetsDownloadManager& assets) const {
  return assets.GetTopBarAsset();
}

std::shared_ptr<GameObject> CelebrationBottomBarComponent::FindDecoration(
    const CelebrationAssetsDownloadManager& assets) const {
  return assets.GetBottomBarAsset();
}

}  // namespace qs::lobby
