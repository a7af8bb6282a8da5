/*
 * Lists the Starscapes parts that are unbuilt: the ranks installer and six views, from
 * constellation completion to onboarding and rank level-ups.
 */
#include "client/boot/unbuilt.h"

namespace qs::app {
namespace {

const Unbuilt kStarscapes({.Bindings = {"StarscapesRanksInstaller"},
                           .Views = {"CompleteConstellationPopupView", "StarscapesRanksView", "StarscapesInfoView",
                                     "StarscapesOnBoardingIntroView", "StarscapesOnBoardingRewardView",
                                     "StarscapesRankLevelUpPopupView"}});

}  // namespace
}  // namespace qs::app
