#pragma once

#include "client/gui/views/root_view.h"
#include "client/gui/widgets/base_progress_bar.h"
#include "client/gui/widgets/localizable.h"
#include "engine/motion/animator.h"
#include "engine/ui/text.h"

namespace qs::preloader {

// The loading screen: a bar, its percentage, and a tip that changes.
class PreloaderView final : public views::RootView {
 public:
  Ref<widgets::BaseProgressBar> ProgressBar{"_progressBar"};
  Ref<Text> ProgressValueText{"_progressValueText"};
  Ref<widgets::Localizable> PreloaderMessage{"_preloaderMessage"};
  Ref<Animator> PreloaderViewAnimator{"_preloaderViewAnimator"};

  void UpdateProgress(float progress);
  // Tips are shown only after the localisation is loaded.
  void ReportLocalisationLoaded(bool isLoaded);

 private:
  void ShowNextMessage();
};

}  // namespace qs::preloader
