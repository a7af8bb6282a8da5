/*
 * Ties a detail view to the selected charm. The view is filled as soon as the presenter is
 * initialized, and again when the selection changes.
 */
#pragma once

#include <memory>

#include "client/features/charms/models/charms_model.h"
#include "client/features/charms/models/charms_selected_model.h"
#include "client/gui/views/base_presenter.h"

namespace qs::charms {

// Shows the selected charm in a CharmsInfoDetailView.
template <class TView>
class CharmsInfoDetailPresenter : public views::BasePresenter<TView> {
 public:
  void Initialize() override {
    _selected.SelectedCharm().AddListenerAndCallIt({this, &CharmsInfoDetailPresenter::ShowCharmInfo});
  }

 protected:
  virtual void ShowCharmInfo(std::shared_ptr<CharmData> charm) {
    // Compares objects and not ids, so an object from before a new fetch of the catalogue doesn't
    // count as the active charm.
    this->View().ShowCharmInfo(charm, charm == _charms.ActiveCharm());
  }

  CharmsModel& _charms = Inject<CharmsModel>();
  CharmsSelectedModel& _selected = Inject<CharmsSelectedModel>();
};

}  // namespace qs::charms
