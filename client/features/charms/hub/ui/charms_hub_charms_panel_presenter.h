#pragma once

#include "client/features/charms/hub/ui/charms_hub_charms_panel_view.h"
#include "client/features/charms/parts/charms_panel_presenter.h"

namespace qs::charms {

class ICharmsJourneysTutorialManager;

// Selects the charm with which the hub opens, and starts the tutorial.
class CharmsHubCharmsPanelPresenter final : public CharmsPanelPresenter<CharmsHubCharmsPanelView> {
 public:
  void Initialize() override;

 private:
  void ShowCharms(const CharmList& charms);
  void OnCharmsReceived() override;
  void SetupCharmsTutorial();

  ICharmsJourneysTutorialManager& _tutorial = Inject<ICharmsJourneysTutorialManager>();
};

}  // namespace qs::charms
