/*
 * Adds a debug command that opens the dial without a banner in the lobby. It goes through the same
 * command as the game, so the feature flag and the catalog are still checked.
 */
#include "client/core/analytics/analytics_source_location.h"
#include "client/core/debug/debug_command.h"
#include "client/features/offers/open_dial_a_deal_command.h"

namespace qs::offers {
namespace {

class DialADealDebugCommands final : public debug::DebugCommand {
 public:
  void Describe(debug::CommandList& commands) override {
    commands.Add("OpenDialADealView", this, &DialADealDebugCommands::OpenDialADealView,
                 {.Group = debug::groups::kDialADeal});
  }

 private:
  // Execute is a coroutine and a debug command returns nothing, so the task is spawned.
  void OpenDialADealView() { Spawn(_open.Execute(analytics::AnalyticsSourceLocation::LobbyLowerCase)); }

  IOpenDialADealCommand& _open = Inject<IOpenDialADealCommand>();
};

const debug::DebugCommandClass<DialADealDebugCommands> kDialCommands;

}  // namespace
}  // namespace qs::offers
