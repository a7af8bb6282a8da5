#include "client/boot/unbuilt.h"

namespace qs::app {
namespace {

const Unbuilt kStarscapes({
    .Bindings = {"StarscapesHomeInstaller", "StarscapesSectorInstaller", "StarscapesShopInstaller"},
    .Views = {"StarscapesHomeView", "StarscapesSectorView", "StarscapesPlanetShopView",
              "CompleteConstellationPopupView", "StarscapesSeasonalConstellationView",
              "StarscapesThemedConstellationView", "StarscapesRanksView", "PastConstellationIntroPopupView",
              "StarscapesInfoView", "StarscapesOnBoardingIntroView", "StarscapesOnBoardingRewardView",
              "StarscapesRankLevelUpPopupView"},
});

}  // namespace
}  // namespace qs::app
