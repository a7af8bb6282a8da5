/*
 * Declares the presenter that joins three injected objects to the debug view: the player supplies
 * the state, the debug model the switch and the engine the update tick. It stores no values of its
 * own, so its handlers read the current ones.
 */
#pragma once

#include "client/features/slots/player/slot_game_debug_view.h"
#include "client/features/slots/slot_game_debug_model.h"
#include "client/gui/views/base_presenter.h"

namespace qs::utils {
class IVirtualEngine;
}

namespace qs::slots {

class IUnifiedPlayer;

class SlotGameDebugPresenter final : public views::BasePresenter<SlotGameDebugView> {
 public:
  void Initialize() override;

 private:
  void ShowValues();
  void OnUpdate(float seconds);
  void OnPanelSwitched(bool isEnabled);
  void OnPlayingChanged();
  void OnTriggerButtonPressed(int featureId);

  IUnifiedPlayer& _unifiedPlayer = Inject<IUnifiedPlayer>();
  SlotGameDebugModel& _debugModel = Inject<SlotGameDebugModel>();
  utils::IVirtualEngine& _engine = Inject<utils::IVirtualEngine>();
};

}  // namespace qs::slots
