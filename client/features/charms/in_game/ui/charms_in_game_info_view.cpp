/*
 * Folds the details in and out through a bool of the animator, and takes no further click until
 * the movement has ended.
 */
#include "client/features/charms/in_game/ui/charms_in_game_info_view.h"

namespace qs::charms {
namespace {

constexpr const char* kInfoIsOpen = "OpenQuickSelectionInfoPopup";

}  // namespace

void CharmsInGameInfoView::Initialize() {
  CharmsInfoDetailView::Initialize();
  InfoButton->Clicked += {this, &CharmsInGameInfoView::TogglePanel};
  // Both events release the lock that TogglePanel sets; without them, a second click would do
  // nothing until the parent closes.
  PanelAnimator->AddListener("PanelOpened", {this, &CharmsInGameInfoView::OnAnimationEnded});
  PanelAnimator->AddListener("PanelClosed", {this, &CharmsInGameInfoView::OnAnimationEnded});
}

void CharmsInGameInfoView::TogglePanel() {
  if (_isAnimationRunning) return;
  _isAnimationRunning = true;
  _isPanelOpened = !_isPanelOpened;
  PanelAnimator->SetBool(kInfoIsOpen, _isPanelOpened);
}

void CharmsInGameInfoView::ParentIsClosed() {
  _isPanelOpened = false;
  // Released here too, so the button works on the next opening even if the end event never came.
  _isAnimationRunning = false;
  PanelAnimator->SetBool(kInfoIsOpen, false);
}

void CharmsInGameInfoView::ShowCharmInfo(const std::shared_ptr<CharmData>& charm, bool isActive) {
  CharmsInfoDetailView::ShowCharmInfo(charm, isActive);
  if (_isPanelOpened) PanelAnimator->SetTrigger("Refresh");
}

}  // namespace qs::charms
