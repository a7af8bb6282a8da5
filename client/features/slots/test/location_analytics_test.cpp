/*
 * Checks that the location service follows the open view and reports each move as an event that
 * names the place left behind. Recording analytics and a fake session replace the real services,
 * and the test walks from the application preloader through a game to the lobby.
 */
#include <gmock/gmock.h>

#include "client/core/analytics/testing/recording_analytics.h"
#include "client/core/assets/testing/scripted_asset_bundles.h"
#include "client/core/wiring/testing/composition_slot.h"
#include "client/features/slots/testing/fake_game_session.h"
#include "client/gui/views/testing/view_stage.h"
#include "client/gui/views/view_definitions.h"

namespace qs::slots {
namespace {

using testing::IsEmpty;
using views::ViewDefinitions;

TEST(LocationAnalytics, ReportsWhereThePlayerIs) {
  views::ViewStage stage;
  // Every view gets the same template, because only the navigation matters.
  const auto original = GrowTemplate<views::ManagedView>();
  for (const auto* each : {&ViewDefinitions::ApplicationPreloader, &ViewDefinitions::Game, &ViewDefinitions::Lobby}) {
    stage.Bundles().Add((*each)->LandscapeAssetPath, original);
  }
  const auto events = Make<analytics::RecordingAnalytics>();
  // One recorder serves both interfaces. It is registered before BindSlot, so that the service can
  // receive it.
  stage.Container().Instance(events).As<analytics::IAnalyticsEventService, analytics::IAnalyticsSender>();
  const auto session = std::make_shared<FakeGameSession>(42);
  session->Name = "Comets";
  stage.Container().Instance(session).As<ICurrentGameSession>();
  app::BindSlot(stage.Container(), "LocationAnalyticsReportingService");
  EXPECT_EQ(events->Location(), "ApplicationPreloader");

  stage.OpenView(ViewDefinitions::ApplicationPreloader);
  // The location was already the preloader before this view opened, so the opening is no move and
  // sends nothing.
  EXPECT_THAT(events->Events, IsEmpty());
  stage.OpenView(ViewDefinitions::Game);
  EXPECT_EQ(events->Location(), "Comets-42");
  stage.OpenView(ViewDefinitions::Lobby);
  std::string left;
  for (const auto& each : events->Events) {
    EXPECT_EQ(each.ActionType + " " + *each.ItemType, "transition previous_location");
    left += *each.ItemId + " ";
  }
  // Three views give two moves. The lobby is absent because it has not been left.
  EXPECT_EQ(left, "ApplicationPreloader Comets-42 ");
}

}  // namespace
}  // namespace qs::slots
