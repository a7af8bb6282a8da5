/*
 * Declares the handler for the strikes introduction, which listens to several models because its
 * conditions can come true in any order.
 */
#pragma once

#include <string>

#include "base/container.h"
#include "client/gui/popups/listening_handler.h"

namespace qs::account {
class IUserFlagsModel;
}
namespace qs::missions {
class IMissionsModel;
}
namespace qs::tutorials {
class IFtueNextGenModel;
}
namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::zarnel {

class IZarnelStrikesModel;

// Shows the introduction once. It waits while the tutorial for new players is active.
class ZarnelStrikesIntroHandler final : public popups::ListeningHandler {
 public:
  // Returns true only if it has opened the popup; a refused attempt leaves the flag untouched.
  bool TryExecuteAction() override;

 private:
  void Subscribe() override;

  // Used for both reading and setting. A name unknown to the user flags would suppress the
  // introduction, because unknown counts as seen.
  static inline const std::string kSeenFlag = "zarnel_strikes_seen";

  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  account::IUserFlagsModel& _userFlags = Inject<account::IUserFlagsModel>();
  missions::IMissionsModel& _missions = Inject<missions::IMissionsModel>();
  IZarnelStrikesModel& _strikes = Inject<IZarnelStrikesModel>();
  tutorials::IFtueNextGenModel& _firstSteps = Inject<tutorials::IFtueNextGenModel>();
};

}  // namespace qs::zarnel
