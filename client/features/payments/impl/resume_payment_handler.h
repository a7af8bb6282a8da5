#pragma once

#include "base/container.h"
#include "client/gui/popups/listening_handler.h"

namespace qs::store {
class IStoreModel;
}
namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::payments {

// Offers to finish a purchase once in each visit to the lobby or a game, again when the player comes back from the
// background, and whenever one is left unfinished.
class ResumePaymentHandler final : public popups::ListeningHandler {
 public:
  ResumePaymentHandler();

  bool TryExecuteAction() override;

 private:
  void Subscribe() override;
  void OpenPopup();

  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  store::IStoreModel& _store = Inject<store::IStoreModel>();
};

}  // namespace qs::payments
