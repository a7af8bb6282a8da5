/*
 * Closes a hint by either of two routes. A tap raises CloseClicked, which the presenter answers
 * with CloseView, while a timeout makes the view call CloseView itself.
 */
#pragma once

#include "client/gui/views/base_presenter.h"
#include "client/gui/views/closable_view.h"
#include "client/gui/widgets/auto_hide_on_time_out.h"

namespace qs::lobby {

// The hint over the bottom bar. It closes on a tap or after a while.
class LobbyBottomBarTutorialView final : public views::BaseClosableView {
 public:
  Ref<widgets::AutoHideOnTimeOut> TimeOut{"_autoHideOnTimeOut"};
  Ref<Button> TapToCloseArea{"_tapToCloseArea"};

  void Initialize() override {
    BaseClosableView::Initialize();
    TapToCloseArea->Clicked += {this, &LobbyBottomBarTutorialView::OnTapped};
    TimeOut->OnTimeOutTriggered += {this, &LobbyBottomBarTutorialView::OnTimedOut};
  }

 private:
  void OnTapped() { CloseClicked(); }
  void OnTimedOut() {
    // The timeout may fire when a tap has already started the closing, and the check keeps it from
    // closing the view a second time.
    if (!IsClosing()) CloseView();
  }
};

class LobbyBottomBarTutorialPresenter final : public views::BaseClosablePresenter<LobbyBottomBarTutorialView> {
 public:
  void Initialize() override { View().CloseClicked += {this, &LobbyBottomBarTutorialPresenter::OnCloseClicked}; }

 private:
  void OnCloseClicked() { CloseView(); }
};

}  // namespace qs::lobby
