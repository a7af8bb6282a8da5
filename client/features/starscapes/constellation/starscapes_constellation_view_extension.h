/*
 * Gives the parts of a constellation's template one common call, through which each takes what it
 * shows from the same constellation. Nothing here listens for changes, so the caller has to call
 * again when the constellation has changed.
 */
#pragma once

#include "client/features/rewards/item_views/rewards_list_view.h"
#include "client/features/starscapes/data/constellation.h"
#include "client/features/starscapes/starscapes_extensions.h"
#include "client/gui/widgets/base_progress_bar.h"

namespace qs::starscapes {

// A part of a template that shows something else of the constellation.
class StarscapesConstellationViewExtension : public Component {
 public:
  virtual void UpdateConstellation(const Constellation& constellation) = 0;
};

class StarscapesConstellationViewProgressBarExtension final : public StarscapesConstellationViewExtension {
 public:
  void UpdateConstellation(const Constellation& constellation) override {
    _progressBar->SetProgress(StarscapesExtensions::GetPlanetProgress(constellation));
  }

 private:
  Ref<widgets::BaseProgressBar> _progressBar{"_progressBar"};
};

class StarscapesConstellationViewRewardListExtension final : public StarscapesConstellationViewExtension {
 public:
  void UpdateConstellation(const Constellation& constellation) override {
    _rewards->SetRewards(constellation.Rewards());
  }

 private:
  Ref<rewards::RewardsListView> _rewards{"_rewards"};
};

}  // namespace qs::starscapes
