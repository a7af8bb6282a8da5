/*
 * Adds a composition step whose installer binds the presenter of the expanded game tile to its
 * view, so that opening the view can create its presenter.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/lobby/tiles/ui/expanded_game_tile_presenter.h"

namespace qs::lobby {
namespace {

class ExpandedGameTileInstaller final : public Installer {
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<ExpandedGameTileView, ExpandedGameTilePresenter>();
  }
};

const CompositionStep kStep("ExpandedGameTileInstaller", Install<ExpandedGameTileInstaller>);

}  // namespace
}  // namespace qs::lobby
