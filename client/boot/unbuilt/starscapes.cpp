#include "client/boot/unbuilt.h"

namespace qs::app {
namespace {

const Unbuilt kStarscapes({
    .Bindings = {"StarscapesRanksInstaller", "StarscapesShopInstaller", "StarscapesTimedInstaller"},
    .Views = {"StarscapesPlanetShopView", "CompleteConstellationPopupView", "StarscapesSeasonalConstellationView",
              "StarscapesThemedConstellationView", "StarscapesRanksView", "PastConstellationIntroPopupView",
              "StarscapesInfoView", "StarscapesOnBoardingIntroView", "StarscapesOnBoardingRewardView",
              "StarscapesRankLevelUpPopupView"},
});

}  // namespace
}  // namespace qs::app
