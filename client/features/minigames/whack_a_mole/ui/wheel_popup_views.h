#pragma once

#include <cstdint>

#include "client/features/minigames/whack_a_mole/ui/event_popup.h"
#include "client/features/minigames/wheel/fortune_wheel_view.h"
#include "engine/ui/text.h"

namespace qs::whack_a_mole {

// The wheel at the end of a stage. Hides itself after the spin.
class MoleWheelPopupView final : public EventPopup {
 public:
  struct WheelTemplate {
    Setting<int> Sectors{"Sectors"};
    TemplateRef<minigames::FortuneWheelView> Wheel{"Template"};
  };

  RecordList<WheelTemplate> Wheels{"_fortuneWheelTypesConfigs"};
  Ref<GameObject> WheelParent{"_fortuneWheelSpawnContainer"};

  // Chooses the wheel by the number of sectors. If there is none, the popup hides at once.
  void Show(const minigames::FortuneWheel& prizes);

 private:
  Task<> HideWithWheel(minigames::FortuneWheelView& wheel);
};

// The coins that the wheel has paid.
class WheelPrizePopupView final : public EventPopup {
 public:
  Ref<Button> CloseButton{"_buttonClose"};
  Ref<Text> Value{"_valueText"};

  void Show(std::int64_t coins);

 private:
  void OnCreated() override;
};

}  // namespace qs::whack_a_mole
