#pragma once

#include <string>

#include "client/gui/views/root_view.h"
#include "client/gui/widgets/base_progress_bar.h"
#include "client/gui/widgets/localizable.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"

namespace qs::lobby {
struct ExpandedLobbyGameTileAssets;
}

namespace qs::slots {

// A panel that explains one special symbol of a game.
class GameFeatureProperties final : public Component {
 public:
  Ref<Image> Icon{"Icon"};
  Ref<widgets::Localizable> Title{"Title"};
  Ref<widgets::Localizable> Description{"Description"};
  Ref<Image> Background{"Background"};
};

// The loading screen of a game. It shows the default container until the game's artwork has arrived.
class GamePreloaderView final : public views::RootView {
 public:
  Ref<RawImage> GameBackground{"_gameBackground"};
  Ref<widgets::Localizable> TipsText{"_tipsText"};
  Ref<Text> PercentageText{"_percentageText"};
  Ref<widgets::BaseProgressBar> LoadingBar{"_loadingBar"};
  Ref<GameObject> DefaultPreloaderContainer{"_defaultPreloaderContainer"};
  Ref<GameObject> GamePreloaderContainer{"_gamePreloaderContainer"};
  RefList<GameFeatureProperties> GameFeatures{"_gameFeatures"};

  void Configure(const std::string& gameName, const lobby::ExpandedLobbyGameTileAssets& assets);
  void SetProgress(float progress);
  void ToggleDefaultPreloaderContainer(bool enable);
  // Shows a random tip.
  void ConfigureTip();

 private:
  void ApplyFeatures(const std::string& gameName, const lobby::ExpandedLobbyGameTileAssets& assets);
};

}  // namespace qs::slots
