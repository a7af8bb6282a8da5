/*
 * Makes a view by instantiating an asset of the crash game's bundle on a named layer and finding
 * the view component inside it. The bundle must be loaded beforehand, since a missing asset
 * throws. Each call creates a new object.
 */
#include "client/features/crash/game/impl/crash_game_view_provider.h"

#include "base/exception.h"
#include "client/core/assets/asset_bundles_provider_model.h"
#include "client/features/crash/game/crash_game_view.h"
#include "client/gui/views/layer_transform_provider.h"
#include "client/gui/views/view_layer_names.h"
#include "engine/scene/game_object.h"
#include "engine/scene/scene.h"

namespace qs::crash {

using views::ViewLayerNames;

template <class View>
std::shared_ptr<View> CrashGameViewProvider::Create(const char* asset, const char* layer) {
  const auto original = _bundles.GetLoadedAsset<GameObject>(kBundle, asset);
  if (!original) throw InvalidOperationException(std::string("The crash game's bundle lacks ") + asset);
  GameObject& root = Instantiate(*original, _layers.GetLayerTransform(layer));
  View* const view = root.GetInChildren<View>(Search::All);
  if (!view) throw InvalidOperationException(std::string(asset) + " has no view");
  // Shares ownership of the root object but points at the view, which may sit on a child. Holding
  // the view therefore keeps the whole hierarchy.
  return {root.shared_from_this(), view};
}

std::shared_ptr<ICrashGameView> CrashGameViewProvider::GetView() {
  return Create<ICrashGameView>("CrashGameView", ViewLayerNames::CrashGame);
}

std::shared_ptr<ICrashGameTutorialView> CrashGameViewProvider::GetTutorialView() {
  return Create<ICrashGameTutorialView>("CrashGame_InfoPopup", ViewLayerNames::Tutorial);
}

}  // namespace qs::crash
