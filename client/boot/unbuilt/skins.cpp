#include "client/boot/unbuilt.h"

namespace qs::app {
namespace {

// Until "FeatureSkinsModel" is filled, the view manager's installer binds NoFeatureSkins.
const Unbuilt kSkins({
    .Bindings = {"ApplicationPreloaderSkinFacade", "ThemesModel", "FeatureSkinsModel", "FeatureSkinAssetProvider"},
    .LoadingSteps = {"PreloaderFeatureSkinBundle", "FeatureSkinsModel"},
});

}  // namespace
}  // namespace qs::app
