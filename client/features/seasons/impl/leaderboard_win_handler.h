/*
 * Declares a popup handler that asks one model for a pending tournament result and opens a view
 * through the view manager; both references are injected at construction.
 */
#pragma once

#include "base/container.h"
#include "client/gui/popups/handler.h"

namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::seasons {

class ILeaderboardPrizeCollectionHandlerModel;

class LeaderboardWinHandler final : public Object, public popups::IHandler {
 public:
  bool TryExecuteAction() override;

 private:
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  ILeaderboardPrizeCollectionHandlerModel& _prizes = Inject<ILeaderboardPrizeCollectionHandlerModel>();
};

}  // namespace qs::seasons
