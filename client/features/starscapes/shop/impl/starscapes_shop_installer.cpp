/*
 * Ties the views of the planet shop and its top bars to their presenters, and offers these
 * bindings to the composition of the client as a step.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/starscapes/shop/ui/mini_game_presenter.h"
#include "client/features/starscapes/shop/ui/starscapes_planet_shop_presenter.h"
#include "client/features/starscapes/shop/ui/starscapes_top_bar_widget_presenter.h"
#include "client/features/starscapes/shop/ui/starscapes_uncollected_orbs_top_bar.h"

namespace qs::starscapes {
namespace {

class StarscapesShopInstaller final : public Installer {
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<StarscapesPlanetShopView, StarscapesPlanetShopPresenter>();
    binder.Bind<MiniGameView, MiniGamePresenter>();
    binder.Bind<StarscapesTopBarWidgetView, StarscapesTopBarWidgetPresenter>();
    binder.Bind<StarscapesUncollectedOrbsTopBarView, StarscapesUncollectedOrbsTopBarPresenter>();
  }
};

// Nothing refers to this constant by name. A linker that takes this code from a static library
// could leave it out, and the bindings with it.
const CompositionStep kShopStep("StarscapesShopInstaller", Install<StarscapesShopInstaller>);

}  // namespace
}  // namespace qs::starscapes
