#pragma once

#include "client/core/app/ui_state_model.h"
#include "client/features/slots/unified_player.h"
#include "client/gui/views/base_presenter.h"

namespace qs::notifications {

// For a banner with a button that leads to another screen, from where the player could neither cash out nor stop auto
// spin. So it calls the view's SetUsable(bool) to let the button rest while he plays.
template <class TView>
class BannerLinkPresenter : public views::BasePresenter<TView> {
 public:
  void Initialize() override {
    Player.PlayStarted += {this, [this] { this->View().SetUsable(false); }};
    Player.PlayEnded += {this, [this] { this->View().SetUsable(true); }};
    this->View().SetUsable(!_uiState.GetActiveStatus(app::UIState::IsPlaying));
  }

 protected:
  slots::IUnifiedPlayer& Player = Inject<slots::IUnifiedPlayer>();

 private:
  app::IUIStateModel& _uiState = Inject<app::IUIStateModel>();
};

}  // namespace qs::notifications
