/*
 * Lets a test describe the sub-steps of a tutorial event as plain values and puts them into a
 * journey view's template. ConfigureJourneyView copies each SubStep into a fresh configuration
 * list and makes that list the only one the view has. It has to run before a view is created from
 * the template if that view is to have them.
 */
#pragma once

#include <memory>
#include <utility>
#include <vector>

#include "client/features/tutorials/journey_view/tutorial_journey_view.h"
#include "engine/assets/grown.h"
#include "engine/ui/button.h"

namespace qs::tutorials {

constexpr auto kSampleEvent = TutorialEvent::WildCardTooltip;

// The defaults describe a plain sub-step that moves on by a click, blocks touches and does not
// close by itself, so a test names just what differs.
struct SubStep {
  bool ProgressOnClick = true;
  bool ProgressOnSpin = false;
  bool ShouldAdvanceJourney = false;
  bool ShouldDisableBackground = false;
  bool ShouldClearOnSpin = false;
  bool NeedsGeneralRaycastBlocker = true;
  float AutoCloseTime = 0;
};

// Gives a template of the journey view these sub-steps for the event. Their panels are skeletons.
inline void ConfigureJourneyView(GameObject& original, TutorialEvent event, const std::vector<SubStep>& subSteps,
                                 bool shouldAutocomplete = true) {
  const auto list = GrowData<TutorialConfigurationList>();
  // Grown data may come with records of its own, which would stand beside the one added here.
  list->Configurations.Clear();
  auto& configuration = list->Configurations.Add();
  configuration.TutorialEvent = event;
  configuration.ShouldAutocomplete = shouldAutocomplete;
  for (const SubStep& each : subSteps) {
    auto& added = configuration.Steps.Add();
    added.ProgressOnClick = each.ProgressOnClick;
    added.ProgressOnSpin = each.ProgressOnSpin;
    added.ShouldAdvanceJourney = each.ShouldAdvanceJourney;
    added.ShouldDisableBackground = each.ShouldDisableBackground;
    added.ShouldClearOnSpin = each.ShouldClearOnSpin;
    added.NeedsGeneralRaycastBlocker = each.NeedsGeneralRaycastBlocker;
    added.AutoCloseTime = each.AutoCloseTime;
    added.SubStepViewTemplate.Set(GrowTemplate<TutorialJourneySubStepView>());
    // The portrait panel gets its own name, so that a test can tell which of the two was created.
    added.SubStepViewPortrait.Set(GrowTemplate(ComponentType::Of<TutorialJourneySubStepView>(), "PortraitPanel"));
  }
  auto& configurations = original.Get<TutorialJourneyView>()->TutorialConfigurations;
  // Replaces the template's own lists, which could otherwise answer for the same event.
  configurations.Clear();
  configurations.Add() = list;
}

}  // namespace qs::tutorials
