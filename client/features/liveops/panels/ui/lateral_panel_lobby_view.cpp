/*
 * Builds the side panel from a stored config and moves its buttons with animator triggers.
 * Configure stores the config and then rebuilds the panel; later token updates change that config
 * and trigger again. When the list of events is full and the token is available, the last event
 * stays out and the scroll button swaps it with the first. _isScrolledDown tells which of the two
 * is out.
 */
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
  } else if (!IsFullWithoutEvents()) {
    MainPanel->SetActive(false);
  }
  ShowOutOfCoinsToken();
  // The token takes the place of the last event, to which the player can scroll.
  const auto& buttons = Events->EventViews();
  const bool isLastOut = ShouldShowScrollButton() && _config.IsOutOfCoinsTokenAvailable;
  // isLastOut counts as 1 here and holds back the last button: with 4 of them, only 0 to 2 get the
  // trigger.
  for (std::size_t i = 0; i + isLastOut < buttons.size(); ++i) buttons[i]->ButtonAnimator->SetTrigger(kIn);
}

bool LateralPanelLobbyView::IsFullWithoutEvents() const {
  return _config.IsOutOfCoinsTokenAvailable && _config.IsProgressPackAvailable;
}

bool LateralPanelLobbyView::ShouldShowScrollButton() const {
  return Events->EventViews().size() == LiveOpsEventsView::kMaximumEvents && _config.IsOutOfCoinsTokenAvailable;
}

void LateralPanelLobbyView::SetIsOutOfCoinsTokenAvailable(bool isAvailable) {
  if (!_config.IsPlayerInLobby) return;
  const bool couldScroll = ShouldShowScrollButton();
  _config.IsOutOfCoinsTokenAvailable = isAvailable;
  // Only switches the slot on. When the token goes, the object stays active so that its animator
  // can play the Out trigger.
  if (isAvailable) OutOfCoinsTokenSlot->Owner().SetActive(true);
  ShowOutOfCoinsToken();
  // The token has left its place to the event that the player could only reach by scrolling.
  if (couldScroll && !ShouldShowScrollButton()) {
    // If the panel was scrolled down, the first event was out and returns; otherwise the last
    // does. The exchange also resets the panel to unscrolled.
    const auto& buttons = Events->EventViews();
    (std::exchange(_isScrolledDown, false) ? buttons.front() : buttons.back())->ButtonAnimator->SetTrigger(kIn);
  }
}

void LateralPanelLobbyView::ShowOutOfCoinsToken() {
  OutOfCoinsTokenSlot->SetTrigger(_config.IsOutOfCoinsTokenAvailable ? kIn : kOut);
  ScrollButton->Owner().SetActive(ShouldShowScrollButton());
}

void LateralPanelLobbyView::Scroll() {
  const auto& buttons = Events->EventViews();
  if (buttons.empty()) return;
  _isScrolledDown = !_isScrolledDown;
  // The first press sends the first event out and brings the last in; the second press reverses
  // this.
  const auto& out = _isScrolledDown ? buttons.front() : buttons.back();
  const auto& in = _isScrolledDown ? buttons.back() : buttons.front();
  out->ButtonAnimator->SetTrigger(kOut);
  in->ButtonAnimator->SetTrigger(kIn);
  ScrollButtonAnimator->Play(_isScrolledDown ? "SidePanelButtonBottomToTop" : "SidePanelButtonTopToBottom");
}

}  // namespace qs::liveops
