#pragma once

#include <exception>

#include "base/container.h"
#include "client/gui/popups/listening_handler.h"

namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::collectables {

class ICollectablesSeasonEndModel;

// Tells the player that the season has ended, as soon as the pictures for it are loaded.
class CollectablesSeasonEndHandler final : public popups::ListeningHandler {
 public:
  bool TryExecuteAction() override;

 private:
  void Subscribe() override;

  ICollectablesSeasonEndModel& _seasonEnd = Inject<ICollectablesSeasonEndModel>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
};

// Whether the backend has refused a request because there is no season any more. A screen that the home has opened only
// needs to close: the home loads the cards again, and then tells the player.
bool IsRefusedAfterSeason(const std::exception_ptr& failure);

}  // namespace qs::collectables
