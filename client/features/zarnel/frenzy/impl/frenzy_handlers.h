/*
 * Declares the popup handlers of the frenzy: one offers the ticket, the other two start tutorials.
 * They keep no state of their own and ask the injected models and managers on each attempt.
 */
#pragma once

#include "base/container.h"
#include "client/gui/popups/handler.h"

namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::zarnel {

class ICollectFrenzyTicketCommand;
class IExtraTiersFrenzyModel;
class IExtraTiersFrenzyTutorialManager;
class IFrenzyMissionTutorialManager;

// Offers the player's ticket.
class ExtraTiersFrenzyIntroPopupHandler final : public Object, public popups::IHandler {
 public:
  bool TryExecuteAction() override;

 private:
  IExtraTiersFrenzyModel& _frenzy = Inject<IExtraTiersFrenzyModel>();
  ICollectFrenzyTicketCommand& _collectTicket = Inject<ICollectFrenzyTicketCommand>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
};

// Needs a ticket as well as the right step of the journey, both checked by the manager.
class ExtraTiersTutorialStartHandler final : public Object, public popups::IHandler {
 public:
  bool TryExecuteAction() override;

 private:
  IExtraTiersFrenzyTutorialManager& _tutorial = Inject<IExtraTiersFrenzyTutorialManager>();
};

// The second way into this tutorial. The first is the end of StartFrenzy, right after the ticket
// was collected.
class FrenzyMissionTutorialStartHandler final : public Object, public popups::IHandler {
 public:
  bool TryExecuteAction() override;

 private:
  IFrenzyMissionTutorialManager& _tutorial = Inject<IFrenzyMissionTutorialManager>();
};

}  // namespace qs::zarnel
