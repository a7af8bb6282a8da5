#include "client/features/zarnel/frenzy/impl/frenzy_spark_tutorial_manager.h"

#include "api/journeys/records.h"
#include "client/features/tutorials/journeys_model.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::zarnel {
namespace {

constexpr const char* kSparkJourney = "frenzy_spark_journey";

}  // namespace

// While the backend has not yet moved the journey, the popup must not open a second time.
bool FrenzySparkTutorialManager::CanShowSparkTutorial() const {
  if (_advance && _advance->State() == PromiseState::Pending) return false;
  const auto journey = _journeys.GetJourney(kSparkJourney);
  return journey && !journey->Completed;
}

void FrenzySparkTutorialManager::ShowTutorial() {
  _viewManager.OpenView(views::ViewDefinitions::FrenzySparkFTUEView);
  _advance = _journeys.AdvanceStep(kSparkJourney);
}

}  // namespace qs::zarnel
