/*
 * Shows the charms button while the player has charms, and opens the charms hub on a click. Init
 * subscribes to the arrival of charms, and the handler compares the result with the state last
 * shown.
 */
#pragma once

#include "client/core/analytics/analytics_source_location.h"
#include "client/features/charms/charms_model.h"
#include "client/features/charms/load_and_open_charms_command.h"
#include "client/features/lobby/bottom_bar/impl/bottom_bar_feature.h"
#include "client/features/lobby/bottom_bar/ui/bottom_bar_feature_buttons.h"

namespace qs::lobby {

class CharmsBottomBarFeature final
    : public BottomBarFeature<BottomBarFeatureType::Charms, GeneralBottomBarFeatureButton> {
  void Init() override { _charms.CharmsReceived += {this, &CharmsBottomBarFeature::OnCharmsReceived}; }
  bool GetButtonActiveState() const override { return _charms.HasAnyCharms(); }
  void Click(const std::string&) override {
    _openCharms.Execute(analytics::AnalyticsSourceLocation::LobbyLowerCase, charms::CharmsDestinationView::HUB);
  }

  // Rebuilds the bar only once. Later changes show when something else rebuilds it.
  void OnCharmsReceived() {
    // With the button hidden and still no charms, this returns and stays subscribed, so a later
    // arrival can still show the button.
    if (_charms.HasAnyCharms() == IsActive()) return;
    // Unsubscribes before the rebuild starts, so an arrival during it does not come back here.
    _charms.CharmsReceived -= {this, &CharmsBottomBarFeature::OnCharmsReceived};
    UpdateActiveState(_charms.HasAnyCharms());
  }

  charms::ICharmsModel& _charms = Inject<charms::ICharmsModel>();
  charms::ILoadAndOpenCharmsCommand& _openCharms = Inject<charms::ILoadAndOpenCharmsCommand>();
};

}  // namespace qs::lobby
