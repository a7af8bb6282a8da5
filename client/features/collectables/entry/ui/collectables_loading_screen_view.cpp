/*
 * Fills the loading panel with one picture from the season's provider and shows the progress both
 * as a bar and as text. Without a provider or pictures the container gets nothing, but the
 * progress is still shown.
 */
#include "client/features/collectables/entry/ui/collectables_loading_screen_view.h"

#include "base/log/log.h"
#include "client/core/utils/percentage_utils.h"
#include "engine/device/random.h"
#include "engine/platform.h"

namespace qs::collectables {

void CollectablesLoadingPanelView::SetupView(const std::shared_ptr<CollectablesLoadingScreenProvider>& provider) {
  if (!provider) {
    return Log::Warn(
        this, "Loading Screen Provider not found... Please double check if correct asset bundle have been uploaded");
  }
  const auto& pictures = provider->LoadingScreens;
  // With no pictures there is no valid index to draw.
  if (pictures.empty()) return;
  // This relies on Integer leaving out its upper bound: of 3 pictures, the index may be 0, 1 or 2.
  pictures[Platform::Get<IRandom>().Integer(0, static_cast<int>(pictures.size()))].Create(LoadingScreenContainer.Get());
}

void CollectablesLoadingPanelView::UpdateProgress(float progress) {
  Bar->SetProgress(progress);
  ProgressText->SetText(utils::FloatExtensions::AsPercentage(progress));
}

}  // namespace qs::collectables
