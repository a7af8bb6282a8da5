/*
 * Ties the loading screen's code to the widgets of its template. The root view leads to the panel,
 * and the panel to the picture's container, the bar and the text. The pictures are not part of the
 * panel: they come from a data asset that is handed to SetupView.
 */
#pragma once

#include <memory>

#include "client/gui/views/root_view.h"
#include "client/gui/widgets/progress_bar.h"
#include "engine/assets/data_asset.h"
#include "engine/ui/text.h"

namespace qs::collectables {

// The season's loading pictures.
class CollectablesLoadingScreenProvider final : public DataAsset {
 public:
  FieldList<TemplateRef<GameObject>> LoadingScreens{"LoadingScreens"};
};

class CollectablesLoadingPanelView final : public Component {
 public:
  Ref<GameObject> LoadingScreenContainer{"_loadingScreenContainer"};
  Ref<widgets::ProgressBar> Bar{"_progressBar"};
  Ref<Text> ProgressText{"_progressText"};

  // Shows one of the pictures, chosen at random.
  void SetupView(const std::shared_ptr<CollectablesLoadingScreenProvider>& provider);
  // Takes a fraction, not a percentage: 0.5 stands for half.
  void UpdateProgress(float progress);
};

class CollectablesLoadingScreenView final : public views::RootView {
 public:
  Ref<CollectablesLoadingPanelView> LoadingPanel{"_loadingPanelView"};
};

}  // namespace qs::collectables
