#pragma once

#include "client/features/tutorials/journey_view/tutorial_journey_sub_step_view.h"
#include "client/features/tutorials/tutorial_event.h"
#include "engine/assets/data_asset.h"
#include "engine/scene/fields.h"

namespace qs::tutorials {

// A sub-step of the journey view.
struct TutorialStepConfigurationData {
  using Panel = TemplateRef<TutorialJourneySubStepView>;

  Setting<bool> ProgressOnClick{"progressOnClick"};            // on the panel's buttons and the highlighted elements
  Setting<bool> ProgressOnSpin{"progressOnSpin"};              // only if ShouldClearOnSpin is set too
  Setting<bool> ShouldAdvanceJourney{"shouldAdvanceJourney"};  // when the sub-step is left
  Setting<bool> ShouldDisableBackground{"shouldDisableBackground"};
  Setting<bool> ShouldClearOnSpin{"shouldClearOnSpin"};
  Setting<bool> NeedsGeneralRaycastBlocker{"needsGeneralRaycastBlocker"};
  Setting<float> AutoCloseTime{"autoCloseTime"};  // seconds; 0 means never
  Panel SubStepViewTemplate{"subStepViewTemplate", Presence::Optional};
  Panel SubStepViewPortrait{"subStepViewPortrait", Presence::Optional};  // for a game that is played in portrait
};

// What the journey view shows for a tutorial event.
struct TutorialConfigurationData {
  Setting<tutorials::TutorialEvent> TutorialEvent{"TutorialEvent"};
  Setting<bool> ShouldAutocomplete{"ShouldAutocomplete"};  // closes the view after the last sub-step
  RecordList<TutorialStepConfigurationData> Steps{"Steps"};
};

class TutorialConfigurationList final : public DataAsset {
 public:
  RecordList<TutorialConfigurationData> Configurations{"_tutorialConfigurations"};

  // Returns the first one, or null.
  const TutorialConfigurationData* GetTutorialConfigurationData(TutorialEvent event) const;
};

}  // namespace qs::tutorials
