/*
 * Shows the game's state flags as text and turns a typed number into an event when the trigger
 * button is clicked.
 */
#include "client/features/slots/player/slot_game_debug_view.h"

#include "base/format.h"
#include "base/parse_number.h"
#include "engine/scene/game_object.h"

namespace qs::slots {

void SlotGameDebugView::Initialize() {
  SubView::Initialize();
  TriggerButton->Clicked += {this, &SlotGameDebugView::OnTriggerButtonClicked};
}

void SlotGameDebugView::SetDebugValues(bool isPlaying, bool isAutoPlaying, bool isInteractable) {
  DebugInfo->SetText(
      Format("Playing: {0}, AutoSpin: {1}, Interactable: {2}", isPlaying, isAutoPlaying, isInteractable));
}

void SlotGameDebugView::Show() { DebugPanel->SetActive(true); }
void SlotGameDebugView::Hide() { DebugPanel->SetActive(false); }
void SlotGameDebugView::ShowTriggerPanel() { TriggerPanel->SetAlpha(1); }
// Dims the panel to half opacity and leaves its object active, unlike Hide.
void SlotGameDebugView::HideTriggerPanel() { TriggerPanel->SetAlpha(0.5f); }

void SlotGameDebugView::OnTriggerButtonClicked() {
  // Text that does not parse as an int raises nothing: "12" raises the event with 12, "abc" is
  // ignored.
  if (const auto featureId = TryParseNumber<int>(GaffeKeyInputField->GetText())) TriggerButtonPressed(*featureId);
}

}  // namespace qs::slots
