/*
 * Checks which view the command opens for each kind of argument and that the argument arrives as
 * the payload. A recording view manager stands in for the real one, so nothing is shown.
 */
#include "client/features/persistence_missions/impl/open_persistence_game_popup_command.h"

#include <gtest/gtest.h>

#include "client/features/missions/testing/sample_missions.h"
#include "client/features/persistence_missions/persistence_slot_view_model.h"
#include "client/gui/views/testing/recording_view_manager.h"

namespace qs::persistence_missions {
namespace {

using views::ViewDefinitions;

TEST(OpenPersistenceGamePopupCommandTest, OpensTheMapOrThePopupOfTheMissionsKind) {
  const auto container = Make<Container>();
  const auto views = Make<views::RecordingViewManager>();
  container->Instance(views).As<views::IQuellstarViewManager>();
  const auto command = container->Create<OpenPersistenceGamePopupCommand>();
  const auto mission = missions::MakeMission("any", {}, "persistent");

  // A bare mission opens the map although its type is "persistent": here the argument's type
  // decides.
  command->Execute(mission);
  EXPECT_TRUE(views->HasOpened(ViewDefinitions::PersistenceSpaceMapView));
  EXPECT_EQ(views->PayloadAs<std::shared_ptr<missions::Mission>>(), mission);

  // The same mission inside a slot view model opens the slot popup instead.
  command->Execute(PersistenceSlotViewModel{mission, {}});
  EXPECT_TRUE(views->HasOpened(ViewDefinitions::PersistenceSlotView));
  EXPECT_EQ(views->PayloadAs<PersistenceSlotViewModel>().Mission, mission);

  // Among slot view models, the mission's type selects the view.
  command->Execute(PersistenceSlotViewModel{missions::MakeMission("lab", {}, "persistent_frenzy_missions"), {}});
  EXPECT_TRUE(views->HasOpened(ViewDefinitions::PersistenceLabOverdriveSlotView));
}

}  // namespace
}  // namespace qs::persistence_missions
