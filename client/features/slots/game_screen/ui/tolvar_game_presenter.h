#pragma once

#include "client/features/slots/game_screen/ui/tolvar_game_view.h"
#include "client/features/slots/slot_game_debug_model.h"
#include "client/features/slots/unified_player.h"
#include "client/gui/views/base_presenter.h"

namespace qs::slots {

class TolvarGamePresenter final : public views::BasePresenter<TolvarGameView> {
 public:
  // The layout comes first: the debug overlay shows the sizes that it has stored.
  void Initialize() override {
    View().Initialize(_player.RenderRect());
    _debugModel.IsTolvarDebugAreasEnabled().Bind(Callback<bool>(&View(), &TolvarGameView::SetDebugMode));
  }

 private:
  IUnifiedPlayer& _player = Inject<IUnifiedPlayer>();
  SlotGameDebugModel& _debugModel = Inject<SlotGameDebugModel>();
};

}  // namespace qs::slots
