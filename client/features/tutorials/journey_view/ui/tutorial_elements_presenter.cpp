/*
 * Passes the elements that a screen's view reports to the shared store and takes out those it
 * reports as removed. A ready view is asked for its elements only while at least one tutorial is
 * active.
 */
#include "client/features/tutorials/journey_view/ui/tutorial_elements_presenter.h"

#include <algorithm>

#include "client/features/tutorials/journeys_tutorial_manager_base.h"

namespace qs::tutorials {

void TutorialElementsPresenter::Initialize() {
  View().OnTutorialElementsReady += {this, &TutorialElementsPresenter::OnReady};
  View().OnTutorialElementsGet += {this, [this](const auto& all) { _store.AddTutorialElements(all); }};
  View().OnTutorialElementsRemoved += {this, [this](const auto& one) { _store.RemoveTutorialElement(one); }};
}

void TutorialElementsPresenter::OnReady() {
  if (std::ranges::any_of(_tutorials, [](const auto& each) { return each->IsTutorialActive(); })) {
    View().GetTutorialElements();
  }
}

}  // namespace qs::tutorials
