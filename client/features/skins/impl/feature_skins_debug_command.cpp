#include "base/container.h"
#include "client/core/assets/application_preloader_skin_facade.h"
#include "client/core/assets/asset_bundles_service.h"
#include "client/core/assets/asset_groups.h"
#include "client/core/debug/debug_command.h"

namespace qs::skins {

class FeatureSkinsDebugCommand final : public debug::DebugCommand {
 public:
  void Describe(debug::CommandList& commands) override {
    commands.Add("ClearFeatureSkinData", this, &FeatureSkinsDebugCommand::ClearFeatureSkinData,
                 {.Group = debug::groups::kFeatureSkins});
  }

 private:
  void ClearFeatureSkinData() {
    _preloaderSkin.ClearCachedTemplateSkinName();
    _bundlesService.DeleteOldAssetBundles(assets::AssetGroups::FeatureSkins, {});
  }

  assets::IApplicationPreloaderSkinFacade& _preloaderSkin = Inject<assets::IApplicationPreloaderSkinFacade>();
  assets::IAssetBundlesService& _bundlesService = Inject<assets::IAssetBundlesService>();
};

const debug::DebugCommandClass<FeatureSkinsDebugCommand> kFeatureSkinsCommands;

}  // namespace qs::skins
