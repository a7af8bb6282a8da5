/*
 * Pairs the profile screen and its top bar widget with their presenters, in an installer that runs
 * as a composition step.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/account/profile/ui/profile_presenter.h"
#include "client/features/account/profile/ui/profile_top_bar_widget.h"

namespace qs::account {
namespace {

class ProfileScreenInstaller final : public Installer {
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<ProfileView, ProfilePresenter>();
    // A pair of its own, so the widget does not depend on the profile screen.
    binder.Bind<ProfileTopBarWidgetView, ProfileTopBarWidgetPresenter>();
  }
};

const CompositionStep kProfileScreenStep("ProfileScreenInstaller", Install<ProfileScreenInstaller>);

}  // namespace
}  // namespace qs::account
