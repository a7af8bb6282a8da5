#pragma once

#include <memory>

#include "client/features/slots/game_screen/ui/slot_bottom_bar_view.h"
#include "client/gui/views/base_presenter.h"

namespace qs::slots {

class IUnifiedPlayer;

// Shows the bar's state and passes its buttons on to the game. Hides the bar if the game draws its own.
class SlotBottomBarPresenter final : public views::BasePresenter<SlotBottomBarView> {
 public:
  void Initialize() override;

 private:
  void FollowState();
  void FollowButtons();
  void ShowSpinFace();
  void OnSpinClicked();
  void ToggleAutoSpin();
  void OnPlayEnded();

  IUnifiedPlayer& _player = Inject<IUnifiedPlayer>();
  std::shared_ptr<const SlotBottomBarState> _state;
  bool _areRulesShown = false;
  bool _isStopping = false;  // the last round of auto spin runs
};

}  // namespace qs::slots
