#pragma once

#include "client/gui/views/sub_view.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/input_field.h"
#include "engine/ui/text.h"

namespace qs::slots {

// QA's panel on the game screen. It shows the state of the game and triggers its features by number.
class SlotGameDebugView final : public views::SubView {
 public:
  Event<int> TriggerButtonPressed;  // the feature id

  Ref<GameObject> DebugPanel{"_debugPanel"};
  Ref<CanvasGroup> TriggerPanel{"_triggerPanel"};
  Ref<Button> TriggerButton{"_triggerButton"};
  Ref<InputField> GaffeKeyInputField{"_gaffeKeyInputField"};
  Ref<Text> DebugInfo{"_debugInfo"};

  void Initialize() override;

  void SetDebugValues(bool isPlaying, bool isAutoPlaying, bool isInteractable);
  void Show();
  void Hide();
  void ShowTriggerPanel();
  // Only dims the panel.
  void HideTriggerPanel();

 private:
  void OnTriggerButtonClicked();
};

}  // namespace qs::slots
