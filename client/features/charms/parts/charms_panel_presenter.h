#pragma once

#include <memory>
#include <string>
#include <vector>

#include "client/core/app/server_time_provider.h"
#include "client/core/utils/engine/virtual_engine.h"
#include "client/core/utils/timing/time.h"
#include "client/features/charms/assets/charms_icons_download_manager.h"
#include "client/features/charms/models/charm_socket_model.h"
#include "client/features/charms/models/charms_model.h"
#include "client/features/charms/models/charms_selected_model.h"
#include "client/gui/views/base_presenter.h"

namespace qs::charms {

// The order of the panels: owned charms, rested ones, those with uses left, and then by rarity, uses and level. The
// active charm comes first if `activeCharmFirst` is set, even if it is not in the list.
CharmList SortEligibleCharms(const CharmList& charms, const std::shared_ptr<CharmData>& activeCharm,
                             const std::vector<std::string>& rarities, DateTime now, bool activeCharmFirst);

// The logic of a CharmsPanelView. A panel lists its charms itself.
template <class TView>
class CharmsPanelPresenter : public views::BasePresenter<TView> {
 public:
  void Initialize() override {
    this->View().SetCharmsIconAssetProvider(_icons);
    this->View().CharmSelected += {this, &CharmsPanelPresenter::OnCharmSelected};
    _charms.ActiveCharmUpdated += {this, &CharmsPanelPresenter::OnActiveCharmUpdated};
    _charms.CharmsReceived += {this, &CharmsPanelPresenter::OnCharmsReceived};
    _socket.CharmStatusChanged += {this, &CharmsPanelPresenter::OnCharmStatusChanged};
    _engine.OnPause += {this, &CharmsPanelPresenter::OnPause};
  }

 protected:
  void OnCharmSelected(const std::shared_ptr<CharmData>& charm) {
    _selected.SetCharmSelected(charm);
    this->View().SetCharmSelected(charm->Id());
  }
  virtual void OnActiveCharmUpdated() {}
  // The catalogue has been fetched again. Show the new objects.
  virtual void OnCharmsReceived() {}

  CharmList SortEligibleCharms(const CharmList& charms, bool activeCharmFirst) const {
    return charms::SortEligibleCharms(charms, _charms.ActiveCharm(), _charms.Rarities(), _serverTime.Time().Now(),
                                      activeCharmFirst);
  }

  // Call it once the icons are there.
  void ShowCooldowns() {
    const DateTime now = _serverTime.Time().Now();
    for (const auto& each : _charms.Charms()) {
      this->View().SetCharmCooldown(each->Id(), each->CooldownLeft(now, each == _charms.ActiveCharm()));
    }
  }

  app::IServerTimeProvider& _serverTime = Inject<app::IServerTimeProvider>();
  CharmsSelectedModel& _selected = Inject<CharmsSelectedModel>();
  CharmsIconsDownloadManager& _icons = Inject<CharmsIconsDownloadManager>();
  CharmsModel& _charms = Inject<CharmsModel>();

 private:
  void OnCharmStatusChanged(CharmStatusType status) {
    if (status == CharmStatusType::InCooldown) ShowCooldowns();
  }
  // The icons count only the frames that they see.
  void OnPause(bool isPaused) {
    if (!isPaused) ShowCooldowns();
  }

  CharmSocketModel& _socket = Inject<CharmSocketModel>();
  utils::IVirtualEngine& _engine = Inject<utils::IVirtualEngine>();
};

}  // namespace qs::charms
