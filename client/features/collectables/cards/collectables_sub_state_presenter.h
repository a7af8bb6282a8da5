#pragma once

#include <memory>

#include "client/features/collectables/cards/collectables_season_end_handler.h"
#include "client/gui/views/base_presenter.h"

namespace qs::collectables {

// The base of the screens that open above the collectables home. The player leaves them by their own buttons. If the
// season ends while such a screen has the focus, he is told at once.
template <class TView>
class CollectablesSubStatePresenter : public views::BaseClosablePresenter<TView> {
 public:
  CollectablesSubStatePresenter() { this->IgnoreBackButton = true; }

 protected:
  // An override calls these too.
  void OnEnterFocus() override { _seasonEndHandler->Enable(); }
  void OnExitFocus() override { _seasonEndHandler->Disable(); }

 private:
  const std::shared_ptr<CollectablesSeasonEndHandler> _seasonEndHandler = Make<CollectablesSeasonEndHandler>();
};

}  // namespace qs::collectables
