/*
 * Offers debug commands that open the collectables screens and popups directly. Describe registers
 * each command method under its name in the collectables group. Most commands go through
 * OpenForAlbum, which opens a view only while there is a current album and otherwise logs a
 * warning; the trade view needs the album itself and so makes the same check on its own.
 */
#include "base/log/log.h"
#include "client/core/debug/debug_command.h"
#include "client/features/collectables/collectables_extensions.h"
#include "client/features/collectables/collectables_model.h"
#include "client/features/collectables/open_collectables_command.h"
#include "client/features/collectables/view_manager_collectables_home_extensions.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::collectables {
namespace {

using views::ViewDefinitions;

class CollectablesDebugCommands final : public debug::DebugCommand {
 public:
  void Describe(debug::CommandList& commands) override {
    // Gives every command the same target and group, so a new one needs just one more line below.
    // The methods can stay private because their addresses are taken inside the class.
    const auto add = [&](const char* name, auto command) {
      commands.Add(name, this, command, {.Group = debug::groups::kCollectables});
    };
    add("ShowWildCardCongratsPopup", &CollectablesDebugCommands::ShowWildCardCongratsPopup);
    add("OpenCollectables", &CollectablesDebugCommands::OpenCollectables);
    add("OpenIntroTutorialView", &CollectablesDebugCommands::OpenIntroTutorialView);
    add("OpenMainTutorialView", &CollectablesDebugCommands::OpenMainTutorialView);
    add("OpenTradeView", &CollectablesDebugCommands::OpenTradeView);
    add("OpenTrophiesView", &CollectablesDebugCommands::OpenTrophiesView);
    add("OpenCollectablesTrophiesIntro", &CollectablesDebugCommands::OpenCollectablesTrophiesIntro);
    add("OpenJackpotDetailView", &CollectablesDebugCommands::OpenJackpotDetailView);
  }

 private:
  // Opens without looking for an album, unlike the tutorial and trophy views below.
  void ShowWildCardCongratsPopup() { _viewManager.OpenView(ViewDefinitions::CollectablesWildcardCongratulationsPopup); }
  void OpenCollectables() {
    // An open loading view means that an opening is under way, so the command does not start a
    // second one.
    if (!_viewManager.IsViewOpen(*ViewDefinitions::CollectablesLoading)) _openCollectables.Execute(true, "");
  }
  void OpenIntroTutorialView() { OpenForAlbum(ViewDefinitions::CollectablesTrophyTutorialPopupView); }
  void OpenMainTutorialView() { OpenForAlbum(ViewDefinitions::CollectablesMainTutorialPopup); }
  void OpenTrophiesView() { OpenForAlbum(ViewDefinitions::CollectablesTrophiesView); }
  void OpenCollectablesTrophiesIntro() { OpenForAlbum(ViewDefinitions::CollectablesTrophyIntroPopup); }
  void OpenJackpotDetailView() { OpenForAlbum(ViewDefinitions::CollectablesJackpotCardsPopupView); }
  void OpenTradeView() {
    const auto album = CollectablesExtensions::GetCurrentAlbum(_collectables.Data());
    if (!album) return Log::Warn(this, "Unable to find current album. CollectablesTradeView won't show.");
    ViewManagerCollectablesHomeExtensions::ShowCollectablesTradeView(_viewManager, album);
  }

  // Looks the album up on each call, so a command that was turned down works as soon as there is
  // an album.
  void OpenForAlbum(const views::CataloguedView& view) {
    if (CollectablesExtensions::GetCurrentAlbum(_collectables.Data())) return _viewManager.OpenView(view);
    Log::Warn(this, "There is no album, so the view stays closed.");
  }

  ICollectablesModel& _collectables = Inject<ICollectablesModel>();
  IOpenCollectablesCommand& _openCollectables = Inject<IOpenCollectablesCommand>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
};

// A constant at namespace scope, so it is created without any function here having to do it.
const debug::DebugCommandClass<CollectablesDebugCommands> kCollectablesCommands;

}  // namespace
}  // namespace qs::collectables
