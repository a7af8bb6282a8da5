/*
 * Connects the bar's buttons to the screens they open, and mirrors the selected season tab and the
 * enabled state back onto the bar. A click reaches a part through an event of the view. The
 * profile and season parts then go through the orientation command and open their screen from its
 * callback, while the shop opens directly. Missions and rewards clicks each have two listeners,
 * one for hub analytics and one that opens the screen, so the order of registration matters.
 */
#include "client/core/analytics/qs_analytics_model.h"
#include "client/core/app/topbar_model.h"
#include "client/core/app/ui_state_model.h"
#include "client/features/account/profile_view_tab_type.h"
#include "client/features/missions/missions_hub_analytics_model.h"
#include "client/features/missions/missions_hub_model.h"
#include "client/features/seasons/open_seasons_view_command.h"
#include "client/features/seasons/season_model.h"
#include "client/features/shop/open_shop_commands.h"
#include "client/features/topbar/ui/top_bar_part.h"
#include "client/gui/views/open_view_based_on_orientation_command.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::topbar {
namespace {

using app::UILayer;
using app::UIState;
using missions::IMissionsHubAnalyticsModel;
using missions::IMissionsHubModel;
using seasons::IOpenSeasonsViewCommand;
using seasons::ISeasonModel;
using shop::IOpenShopCommands;
using views::ViewDefinitions;

class OpenTab final : public TopBarPart {
  void Start() override {
    // Called on registration too, so a new bar starts with the right tab.
    _seasons.CurrentStateActive().AddListenerAndCallIt(
        {this, [this](seasons::SeasonsViewState tab) { View().SetCurrentScreenState(tab); }});
  }

  ISeasonModel& _seasons = Inject<ISeasonModel>();
};

class EnabledState final : public TopBarPart {
  void Start() override { _topbar.IsEnabled().AddListenerAndCallIt({this, &EnabledState::OnEnabledChanged}); }

  // The arrow is worked out after every change of the enabled state, from the UI state at that
  // moment.
  void OnEnabledChanged(bool isEnabled) {
    View().SetUiEnabled(isEnabled);
    const auto state = _uiState.State().Value();
    // With no state, or with a popup on top, the arrow stays as it was. A popup says nothing about
    // the screen beneath it.
    if (!state || state->Layer == UILayer::Popup) return;
    View().AnimateRewardsButtonArrow(state->Layer == UILayer::Screen && state->Location == UIState::Rewards);
  }

  app::ITopbarModel& _topbar = Inject<app::ITopbarModel>();
  app::IUIStateModel& _uiState = Inject<app::IUIStateModel>();
};

// A button that opens a landscape-only screen. The player may answer the orientation prompt after the bar is destroyed,
// so the callback keeps the part alive.
class LandscapeButton : public TopBarPart {
 protected:
  views::IOpenViewBasedOnOrientationCommand& _inLandscape = Inject<views::IOpenViewBasedOnOrientationCommand>();
  analytics::IQsAnalyticsModel& _analytics = Inject<analytics::IQsAnalyticsModel>();
};

class ProfileButton final : public LandscapeButton {
  void Start() override { View().ProfileButtonClicked += {this, &ProfileButton::OnClicked}; }

  void OnClicked() {
    _inLandscape.Execute([self = Self(this)] { self->Open(); }, false);
  }
  // Can run long after the click, when the bar may be gone, so it uses the injected services and
  // not View().
  void Open() {
    // The payload picks the tab that the profile opens on.
    _views.OpenView(ViewDefinitions::ProfileView, {.Payload = views::Payload(account::ProfileViewTabType::Profile)});
    _analytics.LogProfileFromTopbar();
  }

  views::IQuellstarViewManager& _views = Inject<views::IQuellstarViewManager>();
};

class ShopButtons final : public TopBarPart {
  void Start() override {
    View().ShopButtonClicked += {this, [this] { _shop.OpenDefault(); }};
  }

  IOpenShopCommands& _shop = Inject<IOpenShopCommands>();
};

class MissionsHubClicks final : public TopBarPart {
  void Start() override {
    View().MissionsButtonClicked += {this, [this] { Log("mission_top_bar"); }};
    View().RewardsButtonClicked += {this, [this] { Log("mission_zarnel_top_bar"); }};
  }

  // The location is "lobby" even in a game.
  void Log(const char* item) {
    // With the hub feature off, the click is not logged here, though SeasonsButtons still handles
    // it.
    if (_hub.IsFeatureEnabled()) _analytics.LogMissionsHubFeatureViewClicked(item, "lobby");
  }

  IMissionsHubModel& _hub = Inject<IMissionsHubModel>();
  IMissionsHubAnalyticsModel& _analytics = Inject<IMissionsHubAnalyticsModel>();
};

// Both buttons share one path and differ in the tab, which is copied into the callback and so
// survives the wait for the prompt.
class SeasonsButtons final : public LandscapeButton {
  void Start() override {
    View().MissionsButtonClicked += {this, [this] { OnClicked(UIState::Missions); }};
    View().RewardsButtonClicked += {this, [this] { OnClicked(UIState::Rewards); }};
  }

  void OnClicked(UIState tab) {
    _inLandscape.Execute([self = Self(this), tab] { self->Open(tab); }, true);
  }
  // Like the profile's Open, it must do without View().
  void Open(UIState tab) {
    // Read when the screen opens and not at the click, so it reflects the state after the prompt.
    // Outside Zarnel Strikes the origin is None.
    const UIState from = _uiState.GetActiveStatus(UIState::ZarnelStrikes) ? UIState::ZarnelStrikes : UIState::None;
    _openSeasons.Execute(tab, false, from);
    // OnClicked passes Missions or Rewards, so the other branch means Rewards.
    if (tab == UIState::Missions) {
      _analytics.LogMissionsFromTopbar();
    } else {
      _analytics.LogRewardsFromTopbar();
    }
  }

  IOpenSeasonsViewCommand& _openSeasons = Inject<IOpenSeasonsViewCommand>();
  app::IUIStateModel& _uiState = Inject<app::IUIStateModel>();
};

}  // namespace

void AddButtons(TopBarParts& parts) {
  parts.Add<OpenTab>();
  parts.Add<EnabledState>();
  parts.Add<ProfileButton>();
  parts.Add<ShopButtons>();
  parts.Add<MissionsHubClicks>();  // logs before the screen opens
  parts.Add<SeasonsButtons>();
}

}  // namespace qs::topbar
