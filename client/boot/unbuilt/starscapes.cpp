#include "client/boot/unbuilt.h"

namespace qs::app {
namespace {

const Unbuilt kStarscapes({
    .Bindings = {"StarscapesHomeInstaller", "StarscapesRanksInstaller", "StarscapesSectorInstaller",
                 "StarscapesShopInstaller", "StarscapesTimedInstaller"},
    .Views = {"StarscapesHomeView", "StarscapesSectorView", "StarscapesPlanetShopView",
              "CompleteConstellationPopupView", "StarscapesSeasonalConstellationView",
              "StarscapesThemedConstellationView", "StarscapesRanksView", "PastConstellationIntroPopupView",
              "StarscapesInfoView", "StarscapesOnBoardingIntroView", "StarscapesOnBoardingRewardView",
              "StarscapesRankLevelUpPopupView"},
});

}  // namespace
}  // namespace qs::app
