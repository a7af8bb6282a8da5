/*
 * Opens two introduction popups, one for each handler, when its feature is ready and the player
 * has not seen it. TryExecuteAction returns true if it opened the popup; when it returns false it
 * has changed nothing, so it can be tried again later. The slots at the end give each handler a
 * name and a factory.
 */
#include <string>

#include "client/features/account/user_flags_model.h"
#include "client/features/missions/missions_model.h"
#include "client/features/starscapes/starscapes_home_model.h"
#include "client/features/starscapes/starscapes_on_boarding_model.h"
#include "client/features/tutorials/ftue_next_gen_model.h"
#include "client/features/zarnel/zarnel_strikes_model.h"
#include "client/gui/popups/handler_slot.h"
#include "client/gui/popups/listening_handler.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::popups {
namespace {

// Both introduction handlers wait while the tutorial for new players is active.

class ZarnelStrikesIntroHandler final : public ListeningHandler {
 public:
  bool TryExecuteAction() override {
    if (!_strikes.IsAvailable() || _firstSteps.IsFeatureEnabled()) return false;
    // An unknown flag counts as seen.
    if (_userFlags.GetFlag(kSeenFlag, true)) return false;
    // The flag is set before the popup opens, so a further attempt, such as one caused by the
    // change of the flag itself, stops at the check above.
    _userFlags.SetFlag(kSeenFlag, true);
    _viewManager.OpenView(views::ViewDefinitions::ZarnelStrikesIntroPopup);
    return true;
  }

 private:
  // Flags, missions and strikes can arrive after the first attempt, so a change in any of them
  // leads to another one.
  void Subscribe() override {
    TryOn(_userFlags.UserFlags().OnChange);
    TryOn(_missions.MissionsUpdatedPostprocess);
    TryOn(_strikes.ZarnelStrikesUpdated);
  }

  static inline const std::string kSeenFlag = "zarnel_strikes_seen";

  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  account::IUserFlagsModel& _userFlags = Inject<account::IUserFlagsModel>();
  missions::IMissionsModel& _missions = Inject<missions::IMissionsModel>();
  zarnel::IZarnelStrikesModel& _strikes = Inject<zarnel::IZarnelStrikesModel>();
  tutorials::IFtueNextGenModel& _firstSteps = Inject<tutorials::IFtueNextGenModel>();
};

// This handler listens to nothing itself, so it runs when its caller tries it.
class StarscapesOnBoardingHandler final : public Object, public IHandler {
 public:
  bool TryExecuteAction() override {
    if (!_onBoarding.CanShowOnboardingPopup()) return false;
    if (!_home.IsInitialised().Value() || !_home.IsV2Available() || _firstSteps.IsFeatureEnabled()) return false;
    _viewManager.OpenView(views::ViewDefinitions::StarscapesOnBoadingIntro);
    // This comes after the opening: if OpenView throws, the popup does not count as seen.
    _onBoarding.SetOnBoardingScreenHasBeenSeen();
    return true;
  }

 private:
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  starscapes::IStarscapesOnBoardingModel& _onBoarding = Inject<starscapes::IStarscapesOnBoardingModel>();
  starscapes::IStarscapesHomeModel& _home = Inject<starscapes::IStarscapesHomeModel>();
  tutorials::IFtueNextGenModel& _firstSteps = Inject<tutorials::IFtueNextGenModel>();
};

// The types after each handler are the models it injects. A model added to a handler belongs in
// its list too; the view manager is injected as well but not listed.
const HandlerSlot kIntroductionHandlersSlots[] = {
    {"ZarnelStrikesIntroHandler",
     MakeHandler<ZarnelStrikesIntroHandler, account::IUserFlagsModel, missions::IMissionsModel,
                 zarnel::IZarnelStrikesModel, tutorials::IFtueNextGenModel>},
    {"StarscapesOnBoardingHandler", MakeHandler<StarscapesOnBoardingHandler, starscapes::IStarscapesOnBoardingModel,
                                                starscapes::IStarscapesHomeModel, tutorials::IFtueNextGenModel>},
};

}  // namespace
}  // namespace qs::popups
