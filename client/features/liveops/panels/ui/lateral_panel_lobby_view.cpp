#include "client/features/liveops/panels/ui/lateral_panel_lobby_view.h"

#include <utility>

#include "engine/scene/game_object.h"

template class qs::KnownComponent<qs::liveops::LateralPanelLobbyView>;

namespace qs::liveops {
namespace {

constexpr const char* kIn = "In";
constexpr const char* kOut = "Out";

}  // namespace

void LateralPanelLobbyView::Configure(LateralPanelConfig config) {
  _config = std::move(config);
  InitializeSidePanel();
}

void LateralPanelLobbyView::InitializeSidePanel() {
  Events->RemoveEvents();
  MainPanel->SetActive(true);
  OutOfCoinsTokenSlot->Owner().SetActive(_config.IsOutOfCoinsTokenAvailable);
  if (_config.HasActiveEvents) {
    Events->ShowEvents(*_config.ActiveEvents);
  } else {
    HideWithoutEvents();
  }
  ShowOutOfCoinsToken();
  // The token takes the place of the last event, to which the player can scroll.
  const auto& buttons = Events->EventViews();
  const bool isLastOut = ShouldShowScrollButton() && _config.IsOutOfCoinsTokenAvailable;
  for (std::size_t i = 0; i + isLastOut < buttons.size(); ++i) buttons[i]->ButtonAnimator->SetTrigger(kIn);
}

void LateralPanelLobbyView::HideWithoutEvents() {
  if (!_config.IsOutOfCoinsTokenAvailable || !_config.IsProgressPackAvailable) MainPanel->SetActive(false);
  Events->RemoveEvents();
}

bool LateralPanelLobbyView::ShouldShowScrollButton() const {
  return Events->EventViews().size() == LiveOpsEventsView::kMaximumEvents && _config.IsOutOfCoinsTokenAvailable;
}

void LateralPanelLobbyView::OnEventRefresh() {
  if (Events->EventViews().empty()) {
    InitializeSidePanel();
  } else {
    Events->RefreshEvents();
  }
}

void LateralPanelLobbyView::ResetOutOfCoinsClaimToken(bool isAvailable) {
  if (!_config.IsPlayerInLobby) return;
  _config.IsOutOfCoinsTokenAvailable = isAvailable;
  if (isAvailable) OutOfCoinsTokenSlot->Owner().SetActive(true);
  ShowOutOfCoinsToken();
}

void LateralPanelLobbyView::ShowOutOfCoinsToken() {
  OutOfCoinsTokenSlot->SetTrigger(_config.IsOutOfCoinsTokenAvailable ? kIn : kOut);
  ScrollButton->Owner().SetActive(ShouldShowScrollButton());
}

void LateralPanelLobbyView::Scroll() {
  const auto& buttons = Events->EventViews();
  if (buttons.empty()) return;
  _isScrolledDown = !_isScrolledDown;
  const auto& out = _isScrolledDown ? buttons.front() : buttons.back();
  const auto& in = _isScrolledDown ? buttons.back() : buttons.front();
  out->ButtonAnimator->SetTrigger(kOut);
  in->ButtonAnimator->SetTrigger(kIn);
  ScrollButtonAnimator->Play(_isScrolledDown ? "SidePanelButtonBottomToTop" : "SidePanelButtonTopToBottom");
}

}  // namespace qs::liveops
