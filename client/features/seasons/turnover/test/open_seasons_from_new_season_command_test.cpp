/*
 * Checks the command in a container that holds little more than one object in the role of all its
 * neighbours. The calls that matter add a line to one list, so the test sees their order across
 * the interfaces and not just that they were made.
 */
#include "client/features/seasons/turnover/impl/open_seasons_from_new_season_command.h"

#include <gmock/gmock.h>

#include "base/container.h"
#include "base/enum_name.h"
#include "base/format.h"
#include "client/core/analytics/qs_analytics_model.h"
#include "client/core/wiring/testing/composition_slot.h"
#include "client/features/marketing/deep_link_redirect_model.h"
#include "client/features/seasons/open_seasons_view_command.h"

namespace qs::seasons {
namespace {

using testing::ElementsAre;

struct Neighbours final : Object,
                          IOpenSeasonsViewCommand,
                          analytics::IQsAnalyticsModel,
                          marketing::IDeepLinkRedirectModel {
  // Writes down all four arguments, so the list also shows what the command leaves to the
  // defaults. The location is empty and comes last, which is why the expected lines end in a
  // space.
  void Execute(app::UIState state, bool closePopups, app::UIState fromState, std::string location) override {
    Calls.push_back(Format("open {0} {1} {2} {3}", EnumName(state), closePopups, EnumName(fromState), location));
  }
  void LogMissionsFromNewSeason() override { Calls.push_back("log"); }

  bool CanRedirect() const override { return true; }
  bool CanRedirectToGame() const override { return true; }
  void TriggerRedirect() override { Calls.push_back("redirect"); }
  // Has a text of its own, so that cancelling any link in place of the one to the missions would
  // fail the test.
  void CancelRedirect(const std::string&, bool) override { Calls.push_back("cancel any link"); }
  void CancelMissionsRedirect() override { Calls.push_back("cancel a link to the missions"); }
  void SetIsGameRedirectionAllowed(bool) override {}
  void TryReportDeepLinkUnavailableError() override {}

  std::vector<std::string> Calls;
};

TEST(OpenSeasonsFromNewSeasonCommand, OpensATab) {
  const auto container = Make<Container>();
  const auto neighbours = Make<Neighbours>();
  container->Instance(neighbours)
      .As<IOpenSeasonsViewCommand, analytics::IQsAnalyticsModel, marketing::IDeepLinkRedirectModel>();
  // Binds by the name in the installer's table and not directly, so the test covers that entry
  // too.
  app::BindSlot(*container, "OpenSeasonsFromNewSeasonCommand");
  const auto command = container->Resolve<OpenSeasonsFromNewSeasonCommand>();
  command->OpenRewards();
  // The exchange empties the list, so the next check sees the calls of OpenMissions alone.
  EXPECT_THAT(std::exchange(neighbours->Calls, {}), ElementsAre("open Rewards False None "));
  command->OpenMissions();
  EXPECT_THAT(neighbours->Calls, ElementsAre("cancel a link to the missions", "log", "open Missions False None "));
}

}  // namespace
}  // namespace qs::seasons
