/*
 * Registers a sample of the space map view, fed with a made-up mission of two objectives.
 */
#include "client/features/missions/testing/sample_missions.h"
#include "client/gui/views/testing/view_sample.h"
#include "client/gui/views/view_definitions.h"

namespace qs::persistence_missions {
namespace {

std::shared_ptr<views::IPayloadInjector> AMap() {
  const auto mission =
      missions::MakeMission("any", {missions::MakeObjective("any-1", 10), missions::MakeObjective("any-2", 3)},
                            missions::MissionDisplayType::PersistenceV4);
  mission->EndTime = DateTime::UtcNow() + TimeSpan::FromHours(24);
  return views::Payload(mission);
}

const bool kSpaceMap = views::ViewSample::Add(views::ViewDefinitions::PersistenceSpaceMapView, {.Payload = AMap});

}  // namespace
}  // namespace qs::persistence_missions
