/*
 * Manages the answer buttons that a notice's template provides. Initialize hides them all and
 * ConfigureButton turns on one slot per call, so slots without an answer stay hidden.
 * ShouldEnableButtons alone decides whether they can be pressed, so RefreshButtons has to follow
 * each change of the state it reads.
 */
#include "client/features/notices/ui/base_player_notices_view.h"

#include "engine/assets/skeleton_rule.h"
#include "engine/scene/game_object.h"

namespace qs::notices {
namespace {

const bool kLabelsLieInTheirButtons = FinishSkeleton<BasePlayerNoticesView>([](BasePlayerNoticesView& view) {
  for (const auto& each : view.Buttons) each->Text->Owner().SetParent(&each->Button->Owner());
});

}  // namespace

void BasePlayerNoticesView::Initialize() {
  RootView::Initialize();
  for (const auto& each : Buttons) each->Button->Owner().SetActive(false);
}

void BasePlayerNoticesView::ConfigureButton(std::size_t buttonIndex, const std::string& localeKey,
                                            const std::string& label, Action action) {
  if (buttonIndex >= Buttons.size()) return;
  ButtonGroup& slot = Buttons[buttonIndex];
  slot.Button->Owner().SetActive(true);
  slot.Text->TranslateOrShow(localeKey.empty() ? label : localeKey);
  slot.Text->TranslationKey = localeKey;
  // Handlers add up: configuring the same index twice would make one click run both actions.
  slot.Button->Clicked += std::move(action);
}

void BasePlayerNoticesView::SetWaiting(bool isWaiting) {
  _isWaitingForServerCall = isWaiting;
  RefreshButtons();
}

void BasePlayerNoticesView::RefreshButtons() {
  for (const auto& each : Buttons) each->Button->Interactable = ShouldEnableButtons();
}

}  // namespace qs::notices
