/*
 * Looks up the configuration of a tutorial event by scanning the records in their stored order, so
 * a second record for the same event is not reached.
 */
#include "client/features/tutorials/journey_view/tutorial_configuration_list.h"

template class qs::KnownData<qs::tutorials::TutorialConfigurationList>;

namespace qs::tutorials {

const TutorialConfigurationData* TutorialConfigurationList::GetTutorialConfigurationData(TutorialEvent event) const {
  for (const auto& each : Configurations) {
    if (each->TutorialEvent == event) return each.get();
  }
  return nullptr;
}

}  // namespace qs::tutorials
