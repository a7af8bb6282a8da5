/*
 * Declares two static steps: one binds the download manager as a model, the other runs its
 * DownloadAssets during loading. The celebration test binds the first by its name, so the two must
 * agree.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/core/wiring/loading_order.h"
#include "client/features/lobby/celebration/impl/celebration_assets_download_manager.h"

namespace qs::lobby {
namespace {

const CompositionStep kCelebrationStep{"CelebrationAssetsDownloadManager",
                                       BindModel<CelebrationAssetsDownloadManager, CelebrationAssetsDownloadManager>};

const preloader::LoadingStep kCelebrationLoadingStep{
    "DownloadCelebrationAssets",
    preloader::With<CelebrationAssetsDownloadManager>(&CelebrationAssetsDownloadManager::DownloadAssets)};

}  // namespace
}  // namespace qs::lobby
