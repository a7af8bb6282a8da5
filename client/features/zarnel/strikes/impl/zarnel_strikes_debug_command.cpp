/*
 * Adds two debug commands for the strikes, one that makes the animations count as unseen and one
 * that opens the popup for rewards still being paid.
 */
#include "client/core/debug/debug_command.h"
#include "client/features/zarnel/strikes/impl/zarnel_strikes_model.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::zarnel {
namespace {

class ZarnelStrikesDebugCommand final : public debug::DebugCommand {
 public:
  void Describe(debug::CommandList& commands) override {
    const debug::CommandNotes notes{.Group = debug::groups::kZarnelStrikes};
    commands.Add("ZarnelStrikeResetAnimationFlags", this, &ZarnelStrikesDebugCommand::ResetAnimationFlags, notes);
    commands.Add("ShowAsyncRewardsPopup", this, &ZarnelStrikesDebugCommand::ShowAsyncRewardsPopup, notes);
  }

 private:
  void ResetAnimationFlags() { _strikes.ResetAnimationFlags(); }
  // Does not ask AsyncRewardsInProgress first, so no earlier week has to be pending.
  void ShowAsyncRewardsPopup() { _viewManager.OpenView(views::ViewDefinitions::ZarnelStrikesAsyncRewardsPopup); }

  ZarnelStrikesModel& _strikes = Inject<ZarnelStrikesModel>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
};

// Nothing refers to this object; constructing it at startup is what registers the class.
const debug::DebugCommandClass<ZarnelStrikesDebugCommand> kStrikesCommands;

}  // namespace
}  // namespace qs::zarnel
