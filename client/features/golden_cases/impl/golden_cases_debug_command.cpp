/*
 * Offers three debug commands that open the game, resume it or show its expiry popup. Describe
 * lists them by name and binds each to a private method. The first two run the same commands as
 * the real game, so the checks in those still apply.
 */
#include "client/core/debug/debug_command.h"
#include "client/features/golden_cases/open_golden_cases_command.h"
#include "client/features/golden_cases/resume_golden_cases_command.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::golden_cases {
namespace {

const debug::CommandNotes kNotes{.Group = debug::groups::kGoldenCases};

class GoldenCasesDebugCommand final : public debug::DebugCommand {
 public:
  void Describe(debug::CommandList& commands) override {
    commands.Add("OpenGoldenCases", this, &GoldenCasesDebugCommand::OpenGoldenCases, kNotes);
    commands.Add("OpenGoldenCasesResumption", this, &GoldenCasesDebugCommand::OpenGoldenCasesResumption, kNotes);
    commands.Add("OpenGoldenCasesExpiryView", this, &GoldenCasesDebugCommand::OpenGoldenCasesExpiryView, kNotes);
  }

 private:
  // Execute returns a task, which is handed to Spawn because a debug method returns nothing.
  void OpenGoldenCases() { Spawn(_open.Execute("")); }
  void OpenGoldenCasesResumption() { Spawn(_resume.Execute()); }
  // Goes straight to the view manager, so the popup shows even while the chase is still running.
  void OpenGoldenCasesExpiryView() { _viewManager.OpenView(views::ViewDefinitions::GoldenCasesExpiredPopupView); }

  IOpenGoldenCasesCommand& _open = Inject<IOpenGoldenCasesCommand>();
  IResumeGoldenCasesCommand& _resume = Inject<IResumeGoldenCasesCommand>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
};

const debug::DebugCommandClass<GoldenCasesDebugCommand> kGoldenCasesCommands;

}  // namespace
}  // namespace qs::golden_cases
