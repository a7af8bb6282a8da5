/*
 * Declares the prompt's two buttons, each tied to a string name, and the presenter that connects
 * their clicks to closing the prompt or to opening the inbox menu before closing it.
 */
#pragma once

#include "client/gui/views/base_presenter.h"
#include "client/gui/views/closable_view.h"

namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::tutorials {

// Shows a new player the inbox.
class FtueNextGenCrmInboxView final : public views::BaseClosableView {
 public:
  Ref<Button> HideButton{"_hideButton"};
  Ref<Button> OpenInboxButton{"_openInboxButton"};
};

class FtueNextGenCrmInboxPresenter final : public views::BasePresenter<FtueNextGenCrmInboxView> {
 public:
  void Initialize() override;

 private:
  void OpenInbox();

  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
};

}  // namespace qs::tutorials
