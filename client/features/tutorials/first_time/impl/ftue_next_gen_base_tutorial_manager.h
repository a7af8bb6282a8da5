/*
 * Gives the first-time tutorials a common base. A subclass passes its tutorial type to the
 * constructor, and that one value selects the journey name and the completion record. IsDue and
 * CanBeShown are separate questions: the first looks at the feature and the progress, the second
 * at the loaded assets.
 */
#pragma once

#include <string>

#include "client/features/tutorials/first_time/impl/ftue_next_gen_model.h"
#include "client/features/tutorials/journeys_tutorial_manager_base.h"
#include "client/gui/views/view_definitions.h"

namespace qs::assets {
class IAssetBundlesProviderModel;
}

namespace qs::tutorials {

// A tutorial of the first-time experience.
class FtueNextGenBaseTutorialManager : public JourneysTutorialManagerBase {
 public:
  void Startup() override;
  const std::string& TutorialJourneyName() const override { return FtueNextGenModel::JourneyNameOf(Tutorial); }

 protected:
  explicit FtueNextGenBaseTutorialManager(FtueNextGenTutorialType tutorial) : Tutorial(tutorial) {}

  void ShowCurrentEvent();

  // Without the templates, the tutorial waits.
  bool CanBeShown() const override { return IsBundleAvailable(); }
  bool IsBundleAvailable() const;
  // Says nothing about the assets, so true does not mean that the tutorial can be shown yet.
  bool IsDue() const { return Ftue.IsFeatureEnabled() && !Ftue.IsCompleted(Tutorial); }

  FtueNextGenModel& Ftue = Inject<FtueNextGenModel>();
  views::IQuellstarViewManager& ViewManager = Inject<views::IQuellstarViewManager>();
  FtueNextGenTutorialType Tutorial;

 private:
  assets::IAssetBundlesProviderModel& _bundles = Inject<assets::IAssetBundlesProviderModel>();
};

}  // namespace qs::tutorials
