#pragma once

#include <memory>

#include "base/container.h"

namespace qs::assets {
class IAssetBundlesProviderModel;
}
namespace qs::views {
class ILayerTransformProvider;
}

namespace qs::crash {

class ICrashGameTutorialView;
class ICrashGameView;

// Creates the game's views from its bundle, each on a layer of its own. The returned pointer keeps the view's object.
class CrashGameViewProvider final : public Object {
 public:
  static constexpr const char* kBundle = "crashgame";

  std::shared_ptr<ICrashGameView> GetView();
  std::shared_ptr<ICrashGameTutorialView> GetTutorialView();

 private:
  template <class View>
  std::shared_ptr<View> Create(const char* asset, const char* layer);

  assets::IAssetBundlesProviderModel& _bundles = Inject<assets::IAssetBundlesProviderModel>();
  views::ILayerTransformProvider& _layers = Inject<views::ILayerTransformProvider>();
};

}  // namespace qs::crash
