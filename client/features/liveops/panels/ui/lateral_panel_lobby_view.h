#pragma once

#include <memory>

#include "client/features/liveops/panels/ui/live_ops_events_view.h"
#include "client/gui/views/sub_view.h"
#include "engine/motion/animator.h"
#include "engine/ui/button.h"

namespace qs::liveops {

// What the panel has to show.
struct LateralPanelConfig {
  std::shared_ptr<const ILiveOpsModel::EventList> ActiveEvents;  // may be null
  bool HasActiveEvents = false;
  bool IsOutOfCoinsTokenAvailable = false;  // whether the prize wheel is ready for him
  bool IsPlayerInLobby = false;
  bool IsCrmInSlotAvailable = false;
  bool IsProgressPackAvailable = false;
};

// The panel at the side of the lobby, with the buttons of events and the button to the prize wheel.
class LateralPanelLobbyView : public views::SubView {
 public:
  Ref<GameObject> MainPanel{"mainPanel"};
  Ref<LiveOpsEventsView> Events{"LiveOpsEventsView"};
  Ref<Animator> OutOfCoinsTokenSlot{"_outOfCoinsClaimTokenSlot"};  // holds the button to the prize wheel
  Ref<Button> ScrollButton{"_scrollButton"};
  Ref<Animator> ScrollButtonAnimator{"_scrollButtonAnimator"};

  void Initialize() override { ScrollButton->Clicked += {this, &LateralPanelLobbyView::Scroll}; }

  virtual void Configure(LateralPanelConfig config);
  virtual void ChangeEnabledState(bool isEnabled) { Events->ChangeEnabledState(isEnabled); }
  void SetVisibility(bool isVisible) { MainPanel->SetActive(isVisible); }
  void SetIsOutOfCoinsTokenAvailable(bool isAvailable);
  virtual void SetIsProgressPackAvailable(bool isAvailable) { _config.IsProgressPackAvailable = isAvailable; }

 protected:
  virtual void InitializeSidePanel();
  // Whether the panel holds everything else that it can hold. Then it stays without events.
  virtual bool IsFullWithoutEvents() const;
  virtual bool ShouldShowScrollButton() const;

  const LateralPanelConfig& Config() const { return _config; }

 private:
  void ShowOutOfCoinsToken();
  void Scroll();

  LateralPanelConfig _config;
  bool _isScrolledDown = false;
};

}  // namespace qs::liveops
