/*
 * Pairs the views of the ranks and of the star map's popups with the presenters that drive them.
 * Nothing here calls the installer: the constant at the end hands it to the composition as a named
 * step while static objects are initialised.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/starscapes/ranks/ui/complete_constellation_popup.h"
#include "client/features/starscapes/ranks/ui/starscapes_info_popup.h"
#include "client/features/starscapes/ranks/ui/starscapes_on_boarding_popups.h"
#include "client/features/starscapes/ranks/ui/starscapes_rank_level_up_popup.h"
#include "client/features/starscapes/ranks/ui/starscapes_rank_widget_presenter.h"
#include "client/features/starscapes/ranks/ui/starscapes_ranks_presenter.h"

namespace qs::starscapes {
namespace {

class StarscapesRanksInstaller final : public Installer {
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<CompleteConstellationPopupView, CompleteConstellationPopupPresenter>();
    binder.Bind<StarscapesInfoView, StarscapesInfoPresenter>();
    binder.Bind<StarscapesOnBoardingIntroView, StarscapesOnBoardingIntroPresenter>();
    binder.Bind<StarscapesOnBoardingRewardView, StarscapesOnBoardingRewardPresenter>();
    // Both level-up views share one presenter type, so a change to that presenter affects the two
    // popups.
    binder.Bind<StarscapesRankGenericLevelUpPopupView, StarscapesRankLevelUpPopupPresenter>();
    binder.Bind<StarscapesRankLevelUpPopupView, StarscapesRankLevelUpPopupPresenter>();
    binder.Bind<StarscapesRankView, StarscapesRankPresenter>();
    binder.Bind<StarscapesRankWidgetView, StarscapesRankWidgetPresenter>();
    binder.Bind<StarscapesRanksView, StarscapesRanksPresenter>();
  }
};

// No other code refers to this constant, so the step exists only if this object file is linked in.
const CompositionStep kRanksStep("StarscapesRanksInstaller", Install<StarscapesRanksInstaller>);

}  // namespace
}  // namespace qs::starscapes
