/*
 * Binds both claim popup views to the presenters that collect their bonuses. The binding is
 * wrapped in a composition step, which a namespace-scope constant creates during static
 * initialisation, before main runs.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/bonuses/claim/ui/claim_bonus_popups.h"

namespace qs::bonuses {
namespace {

class ClaimBonusPopupsInstaller final : public Installer {
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<ClaimSocialBonusPopupView, ClaimSocialBonusPopupPresenter>();
    binder.Bind<ClaimManualBonusPopupView, ClaimManualBonusPopupViewPresenter>();
  }
};

const CompositionStep kClaimBonusPopupsStep("ClaimBonusPopupsInstaller", Install<ClaimBonusPopupsInstaller>);

}  // namespace
}  // namespace qs::bonuses
