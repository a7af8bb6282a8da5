/*
 * Registers one sample mission with two objectives as the payload of two mission popups, so both
 * views can be opened with the same data. The work is done when the constant below is initialised.
 */
#include "client/features/missions/testing/sample_missions.h"
#include "client/features/persistence_missions/persistence_slot_view_model.h"
#include "client/gui/views/testing/view_sample.h"
#include "client/gui/views/view_definitions.h"

namespace qs::persistence_missions {
namespace {

std::shared_ptr<views::IPayloadInjector> AMissionInAGame() {
  return views::Payload(PersistenceSlotViewModel{
      missions::MakeMission("any", {missions::MakeObjective("any-1", 10), missions::MakeObjective("any-2", 3)},
                            missions::MissionDisplayType::PersistenceV3),
      nullptr});
}

// The && makes the second registration depend on the first: if that returns false, the second view
// gets no sample.
const bool kSlotPopups =
    views::ViewSample::Add(views::ViewDefinitions::PersistenceSlotView, {.Payload = AMissionInAGame}) &&
    views::ViewSample::Add(views::ViewDefinitions::PersistenceLabOverdriveSlotView, {.Payload = AMissionInAGame});

}  // namespace
}  // namespace qs::persistence_missions
