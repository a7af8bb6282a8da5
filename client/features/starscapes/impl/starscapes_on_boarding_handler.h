/*
 * Declares the popup handler for the introduction to the star map, with TryExecuteAction as its
 * entry point.
 */
#pragma once

#include "base/container.h"
#include "client/gui/popups/handler.h"

namespace qs::tutorials {
class IFtueNextGenModel;
}
namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::starscapes {

class IStarscapesHomeModel;
class IStarscapesOnBoardingModel;

// Shows the introduction once. It waits until the first-time experience is switched off.
class StarscapesOnBoardingHandler final : public Object, public popups::IHandler {
 public:
  bool TryExecuteAction() override;

 private:
  // The initialisers call Inject while the handler is constructed. A reference can't be bound
  // again, so the handler keeps the same four objects for its whole life.
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  IStarscapesOnBoardingModel& _onBoarding = Inject<IStarscapesOnBoardingModel>();
  IStarscapesHomeModel& _home = Inject<IStarscapesHomeModel>();
  tutorials::IFtueNextGenModel& _firstSteps = Inject<tutorials::IFtueNextGenModel>();
};

}  // namespace qs::starscapes
