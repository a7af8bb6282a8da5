#pragma once

#include "base/container.h"
#include "client/gui/popups/handler.h"

namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::zarnel {

class CollectFrenzyTicketCommand;
class ExtraTiersFrenzyTutorialManager;
class IExtraTiersFrenzyModel;
class IFrenzyMissionTutorialManager;

// Offers the player's ticket.
class ExtraTiersFrenzyIntroPopupHandler final : public Object, public popups::IHandler {
 public:
  bool TryExecuteAction() override;

 private:
  IExtraTiersFrenzyModel& _frenzy = Inject<IExtraTiersFrenzyModel>();
  CollectFrenzyTicketCommand& _collectTicket = Inject<CollectFrenzyTicketCommand>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
};

class ExtraTiersTutorialStartHandler final : public Object, public popups::IHandler {
 public:
  bool TryExecuteAction() override;

 private:
  ExtraTiersFrenzyTutorialManager& _tutorial = Inject<ExtraTiersFrenzyTutorialManager>();
};

class FrenzyMissionTutorialStartHandler final : public Object, public popups::IHandler {
 public:
  bool TryExecuteAction() override;

 private:
  IFrenzyMissionTutorialManager& _tutorial = Inject<IFrenzyMissionTutorialManager>();
};

}  // namespace qs::zarnel
