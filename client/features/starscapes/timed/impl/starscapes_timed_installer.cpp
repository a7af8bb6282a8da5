/*
 * Binds the seasonal view, the themed view and the intro popup for past constellations to their
 * presenters, as one step of the client's composition.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/starscapes/timed/ui/past_constellation_intro_popup_presenter.h"
#include "client/features/starscapes/timed/ui/starscapes_temporal_constellation_presenter.h"

namespace qs::starscapes {
namespace {

class StarscapesTimedInstaller final : public Installer {
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<StarscapesSeasonalConstellationView, StarscapesSeasonalConstellationPresenter>();
    binder.Bind<StarscapesThemedConstellationView, StarscapesThemedConstellationPresenter>();
    binder.Bind<PastConstellationIntroPopupView, PastConstellationIntroPopupPresenter>();
  }
};

// A constant at namespace scope, constructed with the program's static objects and not by a call
// from elsewhere.
const CompositionStep kTimedStep("StarscapesTimedInstaller", Install<StarscapesTimedInstaller>);

}  // namespace
}  // namespace qs::starscapes
